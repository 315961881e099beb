#pragma once
#include <functional>
#include <span>

#include "advent/presentation/letterbox/blur_capture.h"
#include "advent/presentation/letterbox/blur_settings.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

class AdventHouseRegion;
class AdventLetterboxShadowSettings;
class AdventRegionLetterbox;

// Looks after the frames around the days' rooms: which one is seen, and that a blurred one shows the house as it is
// now. A room that is entered waits for the first capture; later ones follow what changes in the house, never while
// the child drags something. Times are unscaled seconds.
//
//     if (AdventLetterboxBlur::ShowFrames(regions, region, style, shadow) == region->LetterboxBlurred()) {
//         blur.Show(*region, isHouseReady, now);
//     } else blur.Hide();
class AdventLetterboxBlur {
public:
    using HiddenRoots = std::vector<Engine::Ref<Engine::SceneObject>>;
    // `hiddenRoots` tells what must not be captured. Without settings the frame shows nothing.
    AdventLetterboxBlur(const AdventLetterboxBlurSettings* settings, const Engine::Camera* source,
                        Engine::SceneObject& parent, std::function<HiddenRoots()> hiddenRoots);
    ~AdventLetterboxBlur() { Hide(); }

    // Shows the frame of one region, in its style, and hides those of all others. Returns the one that is shown.
    static AdventRegionLetterbox* ShowFrames(std::span<const Engine::Ref<AdventHouseRegion>> regions,
                                             const AdventHouseRegion* shown,
                                             const std::function<AdventLetterboxStyle(const AdventHouseRegion&)>& style,
                                             const AdventLetterboxShadowSettings* shadow);

    // `isArmed`: the house is ready, and captures may be taken. Else that begins with Arm().
    void Show(const AdventHouseRegion& region, bool isArmed, double now);
    void Arm(long frame = Engine::Clock::Frame());
    // In each frame. `isBusy`: something is being dragged; `isLoading`: what the capture would show isn't there yet.
    void Tick(double now, bool isBusy, bool isLoading, long frame = Engine::Clock::Frame());
    void BeginFade();  // the frame is fading out: it takes no capture any more, and goes when it can't be seen
    void Hide();

    void RequestRecapture(double now);
    bool OnDropped(const Engine::Box& bounds, double now);  // something now lies there; true: it will be captured
    bool CaptureNow(std::string_view reason);

    AdventRegionLetterbox* Frame() const;  // the blurred one, while it is shown
    bool IsRevealReady() const { return !Frame() || _revealReady; }
    bool IsPending() const { return _pending; }
    bool IsFading() const { return _isFading; }
    bool HasTextures() const { return _capture.HasTextures(); }
    int CaptureCount() const { return _captureCount; }
    const Engine::Box& RelevanceRect() const { return _relevance; }  // what lies there can be seen in the frame

    static Engine::Box WorldBounds(const Engine::SceneObject* item);

private:
    Engine::Box CaptureRect() const;
    std::optional<double> Capture();
    void TickReveal(bool isBusy, bool isLoading, long frame);
    void WritePieces();
    void Fail(std::string_view reason, std::string_view why);

    Engine::Ref<const AdventLetterboxBlurSettings> _settings;
    Engine::Ref<const Engine::Camera> _source;
    std::function<HiddenRoots()> _hiddenRoots;
    AdventLetterboxBlurCapture _capture;

    Engine::Ref<const AdventHouseRegion> _region;  // whose frame is shown
    bool _armed = false;
    bool _captured = false;  // this region, at least once
    bool _pending = false;
    double _dueAt = 0;
    bool _wasLoading = false;
    bool _revealReady = false;
    bool _isFading = false;
    bool _hasFailed = false;                    // and said so
    long _armedFrame = -1, _settledFrame = -1;  // -1: not yet
    Engine::Box _relevance;
    int _captureCount = 0;
};

}  // namespace TC::World::Game::AdventCalendar
