#pragma once
#include "hub/pathway/pathway_state_manager.h"
#include "hub/video/video_player_vimeo_manager.h"

// What happens on a level of the pathway, one after the other. Each is a child of the machine that the level's
// PathwayStateManager owns.
namespace Hub {

class PathwayState : public Engine::Component {
protected:
    PathwayStateManager& Pathway() const { return *Object().GetInParents<PathwayStateManager>(); }
};

// Lays out the places and puts the camera on the one where the child is.
class PathwayState_Setup : public PathwayState {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    void OnReady();
    void PlayIntro();

    std::vector<Engine::AssetReference> _voIntro;
    float _voDelay = 0;
};

// When the child comes back from the newest place, that one is done and the next one opens.
class PathwayState_UnlockActivity : public PathwayState {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    Engine::Task<> UnlockNextActivity();
    Engine::Task<> GoToNext();
    Engine::Task<> Praise(const Engine::AssetReference& line) const;
    void ShowRewardParticles(Engine::Vec3 from);

    Engine::AssetReference _sfxActivityCompleted, _sfxActivityUnlocked;
    Engine::AssetReference _voPositive, _voLevelComplete, _voGameComplete;
    float _pauseBeforeShowingComplete = 0.5f, _pauseWhileRewardingStar = 1, _pauseBeforeMovingToNext = 0.5f;
    float _pauseBeforeUnlockingNext = 0.5f, _pauseBeforeChangingState = 0.5f;
    Engine::Ref<Engine::Template> _rewardParticles;
    Engine::Ref<Engine::SceneObject> _feast;  // at the end of a level
    Engine::AssetReference _sfxFeast;
    Engine::Ref<Engine::SceneObject> _stickerButton;
};

class PathwayState_UnlockCharacter : public PathwayState {};  // nothing leads to it yet

// The child looks about and picks a place.
class PathwayState_UserControl : public PathwayState {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnOpenActivity(ActivityConfig& config);
};

// A film or a song is played over the path. It counts as played however it ends.
class PathwayState_VideoPlayer : public PathwayState {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, _videoPlayer); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnVideoExit();

    Engine::Ref<VideoPlayerVimeoManager> _videoPlayer;
    bool _hadMusic = true;  // the parents may have switched it off
};

}  // namespace Hub
