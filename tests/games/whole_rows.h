#pragma once
#include "engine/scene/object.h"
#include "engine/ui/scroll_view.h"

namespace Games {

// No item of the list is cut in two where it has stopped.
inline bool ShowsWholeRows(const Engine::ScrollView& list) {
    const Engine::Box seen = list.Viewport()->WorldArea();
    for (const auto* item : list.content->Object().Children()) {
        const Engine::Box whole = item->Get<Engine::Rect>()->WorldArea();
        const Engine::Box area = Engine::Box::Around(whole.Center(), whole.Size() * 0.99f);  // edges may meet
        if (seen.Overlaps(area) && !(seen.Contains(area.min) && seen.Contains(area.max))) return false;
    }
    return true;
}

}  // namespace Games
