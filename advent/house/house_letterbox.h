#pragma once
#include <memory>

#include "advent/presentation/letterbox/letterbox_blur.h"
#include "engine/draw/sorting_group.h"
#include "engine/time/tween.h"

namespace TC::World::Game::AdventCalendar {

class AdventHouse_Logic;

// The frame around the room that is played: it hides the house on wide screens, as bricks or blurred. The room itself
// is drawn above a blurred frame, and so stays sharp.
class AdventHouseLetterbox {
public:
    struct Settings {
        Engine::Ref<AdventLetterboxShadowSettings> Shadow;
        Engine::Ref<AdventLetterboxBlurSettings> Blur;  // none: always bricks
        void Describe(Engine::Fields& field);
    };

    AdventHouseLetterbox(AdventHouse_Logic& logic, const Settings& settings);

    void ShowFor(const AdventHouseRegion* region);  // null: the whole house is seen
    Engine::Tween FadeOut(float seconds);
    void Arm();
    void Tick();

    bool IsBlurShown() const { return _blur.Frame(); }
    bool IsRevealReady() const { return _blur.IsRevealReady(); }
    float RevealWaitSeconds() const { return _settings.Blur ? _settings.Blur->RevealWaitSeconds() : 2; }

    const Engine::Box& RelevanceRect() const { return _blur.RelevanceRect(); }

    void UpdateActivityLift();
    void LowerActivity();
    bool IsActivityLifted() const { return _lift && _lift->IsSwitchedOn(); }

private:
    AdventLetterboxStyle StyleFor(const AdventHouseRegion& region) const;
    AdventLetterboxBlur::HiddenRoots HiddenRoots() const;

    AdventHouse_Logic& _logic;
    Settings _settings;
    AdventLetterboxBlur _blur;
    bool _isArmed = false;
    Engine::Ref<Engine::SortingGroup> _lift;
};

}  // namespace TC::World::Game::AdventCalendar
