/*
 * Loads the template in the first frame and puts its content below this object; a failed load
 * leaves a line in the log instead.
 */
#include "core/loading/made_when_shown.h"

#include "engine/base/log.h"

using namespace Engine;

static const Registered<MadeWhenShown> registered;

void MadeWhenShown::OnFirstFrame() { Load<Template>(this, _template).Then(this, &MadeWhenShown::Make); }

void MadeWhenShown::Make(LoadHandle load) {
    if (const auto* source = load.Get<Template>()) SceneObject::Create(*source, &Object());
    else Log::Error(this, "{0} stays away: {1}", _template.Key(), load.Problem());
}
