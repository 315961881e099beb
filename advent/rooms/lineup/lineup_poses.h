#pragma once
#include "advent/activity/lineup/lineup_pose_rules.h"
#include "advent/presentation/two_frame_fade.h"

namespace TC::World::Game::AdventCalendar {

// How a character looks in one pose: a picture, or a clip for a figure. Pictures may be drawn around different points:
// the offset is how far this one lies from where the character stands.
struct AdventLineupPosePicture : AdventFrame {
    Engine::Vec2 offset{};

    void Describe(Engine::Fields& field);
};

// A character of a lineup. It waits, holds out its hands from the moment when it is carried, and celebrates in the end.
// A figure needs no pictures for that.
class AdventLineupPoses : public Engine::Component {
public:
    void ResetToWaiting() { Show(AdventLineupPhase::Waiting); }
    void Hold() { Move(AdventLineupMoment::PassesSlop); }
    void LetGo() { Move(AdventLineupMoment::SpringsBack); }
    void Place() { Move(AdventLineupMoment::Kept); }
    void Show(AdventLineupPhase phase);  // at once

    // For a sequence; dead when the picture stays the same, and then it is in its new phase already.
    Engine::Tween FadeTo(AdventLineupMoment moment, float seconds);

    AdventTwoFrameFade* Fade() const { return _fade.Get(); }
    AdventLineupRole Role() const { return _role; }
    AdventLineupPose Pose() const { return _pose; }
    AdventLineupPhase Phase() const { return _phase; }
    AdventLineupPoseArt Art() const;
    bool InLineup() const { return _role != AdventLineupRole::Wrong; }
    const AdventLineupPosePicture& PictureOf(AdventLineupPose pose) const;
    AdventLineupPose PoseIn(AdventLineupPhase phase) const;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

private:
    void Move(AdventLineupMoment moment);
    void BeginFade(AdventLineupPose target);

    Engine::Ref<AdventTwoFrameFade> _fade;
    AdventLineupRole _role = AdventLineupRole::Piece;
    AdventLineupPosePicture _idle, _magic, _celebrate;

    Engine::Vec2 _shown;  // the offset of the present picture
    AdventLineupPose _pose = AdventLineupPose::None;
    AdventLineupPhase _phase = AdventLineupPhase::Waiting;
};

}  // namespace TC::World::Game::AdventCalendar
