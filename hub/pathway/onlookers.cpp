/*
 * Stands letter characters between the places of a level and keeps those on the far side clear of
 * open previews. Arrive runs when the zone is ready, since it needs the number of places and the
 * path. It records the far ones in _farSide, and OnUpdate works out anew in each frame where they
 * should be.
 */
#include "hub/pathway/onlookers.h"

#include <cmath>

#include "engine/draw/sorting_group.h"
#include "engine/physics/collider.h"
#include "hub/pathway/unlockable_character.h"

namespace Hub {

using namespace Engine;

static const Registered<Onlookers> registered;

void Onlookers::Describe(Fields& field) {
    field("zone", _zone);
    field("friends", _friends);
    field("near", _near);
    field("far", _far);
}

void Onlookers::Arrive() {
    constexpr float halfPreview = 2.3f;  // with its green sign
    const float spacing = _zone->DistanceOf(1) - _zone->DistanceOf(0);
    const int gaps = _zone->ActivityCount(), count = int(_friends.size());
    const int rows = count > gaps ? 2 : 1;
    for (int i = 0; i < count; ++i) {
        // With 4 friends and 3 places there are two rows, and room is 0, 2, 3 and 5. Even numbers
        // are near, odd ones far, so the homes are -0.5 and 0.5 near, 0.5 and 1.5 far.
        const int room = (2 * i + 1) * rows * gaps / (2 * count);  // of all there is, so that they are evenly spread
        const bool isNear = room % rows == 0;
        const float home = float(room / rows) - 0.5f;
        const Vec3 between = _zone->PlaceOf(home);
        const auto source = _friends[std::size_t(i)].Get();
        // An empty entry still uses up its room, so the others don't move up.
        if (!source) continue;
        SceneObject& onlooker = SceneObject::Create(*source, &Object());
        onlooker.Rename(source->Key().substr(source->Key().rfind('/') + 1));  // the letters it stands for
        onlooker.SetPosition({between.x, isNear ? _near : between.y + _far});
        if (isNear) continue;
        onlooker.Get<SortingGroup>()->order = 0;  // behind the places
        const float halfWidth = onlooker.Get<Collider>()->Bounds().Size().x / 2;
        _farSide.push_back({onlooker.Get<UnlockableCharacter>(), home, (halfPreview + halfWidth) / spacing});
    }
}

// The nearest place to its own where a preview covers nothing of somebody.
static float Beside(int preview, float place, float room) {
    // With room 0.75, somebody at 1.5 moves to 1.75 for a preview at 1, and to 1.25 for one at 2.
    const float away = place - float(preview);
    return std::abs(away) < room ? float(preview) + std::copysign(room, away) : place;
}

void Onlookers::OnUpdate() {
    for (const auto& [letter, home, room] : _farSide) {
        // Starting from home, not from where it stands, is what brings it back once the preview
        // closes.
        float place = home;
        for (const Ref<ActivityButton>& button : _zone->ButtonManager().Buttons()) {
            if (button->HasOpenPreview()) place = Beside(button->Index, place, room);
        }
        letter->HopTo(_zone->PlaceOf(place) + Vec3(0, _far));
    }
}

}  // namespace Hub
