/*
 * Covers the rooms of the house with dusk, takes it away again room by room, and sets off rockets
 * until told to stop. LightUp sorts the dark rooms by distance; Wake, a routine spread over
 * frames, takes them from the front of the list and hands each to Light. End stops the routines
 * and removes the dusk that is still in the list.
 */
#include "advent/house/free_roam/feast.h"

#include <algorithm>

#include "advent/presentation/effect.h"
#include "advent/presentation/frame/house_region.h"
#include "advent/presentation/stage.h"
#include "engine/draw/sprite.h"
#include "engine/figure/figure.h"
#include "engine/math/random.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHouseFeast> registered;

static constexpr std::string_view joy = "celebrate", rest = "idle";

void AdventHouseFeast::Describe(Fields& field) {
    FIELDS(field, _dusk, _sparks, _rocket, _effectsRoot, _sfxLight, _sfxRocket, _rocketEverySeconds);
}

void AdventHouseFeast::LightUp(const Box& litRoom, float seconds) {
    for (const AdventHouseRegion* region : Object().GetAllInChildren<AdventHouseRegion>()) {
        const Box area = region->WorldRect();
        // The lit room is known by its box alone, so the caller must pass exactly what that
        // region's WorldRect gives.
        if (area == litRoom) continue;
        SceneObject& dusk = SceneObject::Create(*_dusk, &Object());
        dusk.SetPosition(Vec3(area.Center()));
        dusk.Get<Sprite>()->size = area.Size();
        _dark.push_back({area, Distance(area.Center(), litRoom.Center()), dusk});
    }
    std::ranges::sort(_dark, {}, &Room::distance);
    Cheer(litRoom);
    Play(_sfxLight);
    Start(Wake(seconds));
}

Task<> AdventHouseFeast::Wake(float seconds) {
    if (_dark.empty()) co_return;
    const double start = Clock::Unscaled();
    const float farthest = _dark.back().distance;
    while (!_dark.empty()) {
        // The light spreads evenly and gets to the farthest room after `seconds`: with 3 s and
        // rooms at distances 4, 8 and 12, they light up at about 1, 2 and 3 s.
        const double reached = (Clock::Unscaled() - start) / seconds * farthest;
        while (!_dark.empty() && _dark.front().distance <= reached) {
            Light(_dark.front());
            _dark.erase(_dark.begin());
        }
        co_await NextFrame();
    }
}

void AdventHouseFeast::Light(const Room& room) {
    // The callback holds its own reference to the dusk, because Wake erases the room from the list
    // right after this call.
    Tween::Alpha(room.dusk->Get<Sprite>(), 0, 0.4f).Unscaled().Then(Callback<>(room.dusk.Get(), [dusk = room.dusk] {
        Destroy(dusk);
    }));
    AdventEffect::Play(*_sparks, *_effectsRoot, room.area.Center(), 1);
    Cheer(room.area);
}

// Whoever sleeps, sleeps on.
void AdventHouseFeast::Cheer(const Box& room) {
    for (Figure* figure : Object().GetAllInChildren<Figure>()) {
        const bool isAtHome = room.Contains(Vec2(figure->Object().Position()));
        if (isAtHome && figure->Playing() == rest && figure->ClipLength(joy)) figure->Play(joy, 0, true);
    }
}

void AdventHouseFeast::Fireworks(const Box& sky) { Start(Launch(sky)); }

// The box is taken by value, as the loop outlives the call that passed it. It has no end of its
// own: End stops it.
Task<> AdventHouseFeast::Launch(Box sky) {
    Random& random = Random::Shared();
    while (true) {
        const Vec2 at{random.Range(sky.min.x, sky.max.x), random.Range(sky.min.y, sky.max.y)};
        AdventEffect::Play(*_rocket, *_effectsRoot, at, sky.Size().y * random.Range(0.1f, 0.16f));
        Play(_sfxRocket);
        co_await UnscaledSeconds(_rocketEverySeconds);
    }
}

void AdventHouseFeast::End() {
    StopRoutines();
    for (const Room& room : std::exchange(_dark, {})) Destroy(room.dusk);
    for (Figure* figure : Object().GetAllInChildren<Figure>()) {
        if (figure->Playing() == joy) figure->Append(rest, 0, true);
    }
}

void AdventHouseFeast::Play(const AdventAudioReference& sound) {
    const auto& bus = AdventStage::Of(*this).audioBus;
    if (bus && AdventAudio::IsSet(sound)) bus->DispatchPlay(sound);
}

}  // namespace TC::World::Game::AdventCalendar
