#pragma once
#include <optional>

#include "engine/figure/animators.h"
#include "engine/figure/clips/animated_property.h"
#include "engine/figure/clips/clip_book.h"
#include "engine/figure/clips/mixer.h"
#include "engine/scene/component.h"

namespace Engine {

// Moves its object and those below it by clips. It is in one state at a time, which plays one clip; a trigger is the
// name of the state that it leads to with the next frame's animators. In text: "Animator": "help_hand".
//
// Whenever it is enabled it begins with the state "Default", if there is one. What a clip has moved and the next one
// doesn't goes back to where it was at first.
class Animator : public Component, private Animated {
public:
    void Describe(Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

    bool HasState(std::string_view state) const;
    const std::string& State() const { return _state; }

    void SetTrigger(std::string_view state);
    void ResetTrigger(std::string_view state);

    // At once, from a part (0 to 1) of its clip; unlike a trigger it also begins the present state anew.
    void Play(std::string_view state, float startAt = 0);
    // Softly, over a part of the length of the clip that plays now.
    void CrossFade(std::string_view state, float part, float startAt = 0);

    std::optional<float> ClipLength(std::string_view clip) const;

    void Update(float seconds);  // of 0: shows now what was asked for since the last frame

    Ref<ClipBook> clips;
    float speed = 1;
    bool isUnscaled = false;

private:
    void Animate() override;
    bool IsReady();  // gets ready when it isn't
    void Enter(std::string_view state, float startAt, std::optional<float> blend);
    void FollowOn();

    std::string _state;
    std::vector<std::string> _triggers;         // in the order in which they were set
    const ClipBook* _known = nullptr;           // what all below was made for
    std::vector<AnimatedProperty> _properties;  // of the channels of its clips
    Mixer _mixer;
};

}  // namespace Engine
