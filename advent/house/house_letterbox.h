#pragma once
#include <optional>
#include <string>

#include "advent/presentation/letterbox/letterbox_blur.h"
#include "engine/draw/sorting_group.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

class AdventDraggable;
class AdventHouse_Logic;
class IAdventDropTarget;
enum class AdventLetterboxStyleOverride;

// The frame around the room that is played: it hides the house on wide screens, as bricks or blurred. The room itself
// is drawn above a blurred frame, and so stays sharp.
class AdventHouseLetterbox : public Engine::Referable {
public:
    struct Settings {
        Engine::Ref<AdventLetterboxShadowSettings> Shadow;
        Engine::Ref<AdventLetterboxBlurSettings> Blur;  // none: always bricks
        void Describe(Engine::Fields& field);
    };

    AdventHouseLetterbox(AdventHouse_Logic& logic, const Settings& settings);

    void ShowFor(const AdventHouseRegion* region);  // null: the whole house is seen
    Engine::Tween FadeOut(float seconds);
    void Arm();  // the house is ready to be captured
    void Tick();
    void RequestRecapture();  // it may look different now

    bool IsBlurShown() const { return _blur.Frame(); }
    bool IsRevealReady() const { return _blur.IsRevealReady(); }
    float RevealWaitSeconds() const { return _settings.Blur ? _settings.Blur->RevealWaitSeconds() : 2; }

    const Engine::Box& RelevanceRect() const { return _blur.RelevanceRect(); }

    void UpdateActivityLift();
    void LowerActivity();
    bool IsActivityLifted() const;

    AdventLetterboxStyle StyleFor(const AdventHouseRegion* region) const;

private:
    struct Sorting {
        std::string Layer;
        int Order;
        bool IsEnabled;
    };

    AdventLetterboxStyle SharedStyle() const;
    AdventLetterboxStyleOverride StyleOverride() const;
    void Check(const AdventHouseRegion& region, const AdventRegionLetterbox* shown);
    AdventLetterboxBlur::HiddenRoots HiddenRoots() const;
    void HandleDropped(const AdventDraggable& item);
    void Take(Engine::SceneObject& room);

    AdventHouse_Logic& _logic;
    Settings _settings;
    AdventLetterboxBlur _blur;
    bool _isArmed = false;
    bool _warnedNoBlurredFrame = false;
    Engine::Ref<Engine::SortingGroup> _lift;  // of the room that is played; stays there, switched off, when it is ours
    std::optional<Sorting> _liftWas;          // when it isn't
};

}  // namespace TC::World::Game::AdventCalendar
