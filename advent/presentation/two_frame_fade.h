#pragma once
#include "engine/draw/drawable.h"
#include "engine/draw/picture.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventTwoFrameFadeState { AtA, FadingToB, AtB, Looping, FadingToA };

// One look of a two-frame picture: a picture, or for a figure a clip that it plays.
struct AdventFrame {
    Engine::Ref<Engine::Picture> picture{};
    std::string clip{};

    bool IsSet() const { return picture || !clip.empty(); }
    bool operator==(const AdventFrame&) const = default;
};

// Gives something drawn a second look: a door that opens, a character that changes its pose. A sprite crossfades to
// another picture, which a child named "FrameB" draws over it; a figure goes over from one clip to another.
//     "AdventTwoFrameFade": { "_frameB": "advent/door-open" }       on a sprite
//     "AdventTwoFrameFade": { "_clipB": "celebrate" }               on a figure
class AdventTwoFrameFade : public Engine::Component {
public:
    static constexpr std::string_view FRAME_B = "FrameB";
    static constexpr float FRAME_B_Z = -0.001f;

    bool EnsureFrameB();  // false when there is nothing to fade to
    void ResetToA();
    void ShowB();

    // Tweens for the caller to run or to put into a sequence; dead when there is nothing to fade. Seconds of 0 or less
    // take the author's.
    Engine::Tween PlayLoop();
    Engine::Tween OneShotTween(float seconds);
    Engine::Tween ReleaseTween(float seconds);

    void SetFrames(const AdventFrame& a, const AdventFrame& b, Engine::Vec2 frameBOffset);
    void Settle();  // a loop that was stopped from outside leaves A
    void Stop();

    void Apply(float frameBAlpha);

    Engine::Drawable* FrameA() const;
    const Engine::Ref<Engine::Picture>& FrameBSprite() const { return _frameB; }
    Engine::Vec2 FrameBOffset() const { return _frameBOffset; }
    Engine::Drawable* FrameBRenderer() const { return _frameBRenderer.Get(); }
    float FrameBScale() const;
    float FadeSeconds() const;
    float HoldSeconds() const;
    float StartDelaySeconds() const;
    AdventTwoFrameFadeState State() const { return _state; }
    float FrameBAlpha() const { return _frameBAlpha; }
    bool IsPlaying() const { return _loop.IsAlive(); }

    void Describe(Engine::Fields& field) override;
    void OnCreated() override { EnsureFrameB(); }
    void OnDisabled() override { Stop(); }

private:
    float FadeOf(float seconds) const;
    void ShowOnlyA();
    void ApplyOneShot(float frameBAlpha);
    void ApplyRelease(float frameBAlpha);
    void PlaceFrameB(const Engine::Drawable& frameA);
    void PlayClip(const std::string& clip);

    mutable Engine::Ref<Engine::Drawable> _frameA;
    Engine::Ref<Engine::Picture> _frameB;
    std::string _clipA = "idle", _clipB;  // of a figure, in place of pictures
    Engine::Vec2 _frameBOffset;
    float _frameBScale = 1;
    float _fadeSeconds = 0.6f;
    float _holdSeconds = 0.5f;
    float _startDelaySeconds = 0;

    Engine::Ref<Engine::Drawable> _frameBRenderer;
    Engine::Tween _loop;
    float _authoredAlpha = -1;  // of A; unknown at first
    float _frameBAlpha = 0;
    AdventTwoFrameFadeState _state = AdventTwoFrameFadeState::AtA;
};

}  // namespace TC::World::Game::AdventCalendar
