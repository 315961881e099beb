/*
 * Shows or hides a menu button by the remote enabled flag. On creation it notes the button's look
 * and its place among its siblings, decides once, and decides again whenever the config snapshot
 * changes. Hiding makes the button transparent, deaf to touches and ignored by the layout, and
 * moves it to the end; showing puts the noted look and place back.
 */
#include "advent/season/entry/menu_button_gate.h"

#include "advent/season/entry/enabled_read.h"
#include "advent/season/log.h"
#include "advent/season/remote/remote_config.h"
#include "advent/season/remote/remote_keys.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using ButtonLook = AdventMenuButtonGate::ButtonLook;

static const Registered<AdventMenuButtonGate> registered;

ButtonLook ButtonLook::Of(const CanvasGroup* canvasGroup, const Rect* layoutElement) {
    ButtonLook look;
    // This replaces the whole look, IgnoreLayout included, so the layout element has to be read
    // after it. A part that is null leaves the defaults of a visible, touchable button.
    if (canvasGroup) look = {canvasGroup->alpha, canvasGroup->isInteractable, canvasGroup->takesTouches};
    if (layoutElement) look.IgnoreLayout = layoutElement->ignoresLayout;
    return look;
}

void ButtonLook::ApplyTo(CanvasGroup* canvasGroup, Rect* layoutElement) const {
    if (canvasGroup) {
        canvasGroup->alpha = Alpha;
        canvasGroup->isInteractable = Interactable;
        canvasGroup->takesTouches = BlocksRaycasts;
    }
    if (layoutElement) layoutElement->ignoresLayout = IgnoreLayout;
}

void AdventMenuButtonGate::Describe(Fields& field) { FIELDS(field, _enabledKey); }

template <class T>
T& AdventMenuButtonGate::GetOrAdd() {
    T* present = Get<T>();
    return present ? *present : Object().template Add<T>();
}

void AdventMenuButtonGate::OnCreated() {
    _canvasGroup = GetOrAdd<CanvasGroup>();
    _layoutElement = GetOrAdd<Rect>();
    // Has to be read before the first Evaluate, which may write the hidden look over these values;
    // the button could then never be shown as it was.
    _shownLook = ButtonLook::Of(_canvasGroup.Get(), _layoutElement.Get());
    _shownSiblingIndex = Object().SiblingIndex();
    Evaluate("awake");
    AdventRemoteConfig.SnapshotChanged.Add({this, [this](const auto&) { Evaluate("config changed"); }});
}

void AdventMenuButtonGate::Evaluate(std::string_view trigger) {
    std::string origin;
    const bool enabled = AdventEnabledRead::Read(_enabledKey.Get(), origin);
    if (origin == AdventEnabledRead::ORIGIN_NO_KEY_ASSET) {
        Log::Warning(this,
                     "[Advent] The menu button gate has no seasonal_xmas_advent_enabled key asset: the button stays "
                     "hidden");
    }
    // _shown is empty until the first call, so the first answer is applied whatever it is. Later
    // calls act only when the answer differs.
    if (_shown == enabled) return;
    const bool isFirst = !std::exchange(_shown, enabled).has_value();
    if (enabled) {
        _shownLook.ApplyTo(_canvasGroup.Get(), _layoutElement.Get());
        Object().SetSiblingIndex(_shownSiblingIndex);
    } else {
        ButtonLook::Hidden().ApplyTo(_canvasGroup.Get(), _layoutElement.Get());
        // The place is noted again right before the move, as siblings may have shifted since
        // creation. A button at index 2 among five children goes to index 4, and returns to 2 when
        // it is shown.
        _shownSiblingIndex = Object().SiblingIndex();
        if (const SceneObject* parent = Object().Parent()) {
            Object().SetSiblingIndex(int(parent->Children().size()) - 1);
        }
    }
    AdventLog::Milestone(this, "[Advent] Menu button {0} ({1}): {2} = {3} (config {4}){5}",
                         enabled ? "shown" : "hidden", trigger, AdventRemoteKeys::EnabledName(false), enabled, origin,
                         isFirst ? "" : ", changed after a fetch");
}

}  // namespace TC::World::Game::AdventCalendar
