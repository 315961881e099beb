#pragma once
#include "engine/draw/camera.h"
#include "engine/scene/state_machine.h"
#include "engine/ui/button.h"
#include "hub/pathway/level_zone.h"
#include "hub/pathway/pathway_arrow_btn.h"
#include "hub/pathway/pathway_mini_map.h"

namespace Hub {

// One level of the pathway, the app's main road: places along a path that the child opens one after the other. It
// knows where the child is and leads into activities and to other levels; what happens meanwhile is told by the states
// below it.
class PathwayStateManager : public Engine::Component {
public:
    // The name of a member is the name of its state.
    enum class State { Setup, Unlock_Activity, Unlock_Character, User_Control, Video_Player };

    static int CURRENT_LEVEL;  // of the open scene, from 0

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

    void ChangeState(State newState);

    // Where the child is. A level may have fewer places than when its progress was saved: then it is the last one.
    int CurrentIndex() const;
    ActivityButton* GetCurrentButton() const;
    void ShowCurrentButtonPreview() const;
    void EndBehindLastPlace() const;  // with the signpost to another level

    // Coming back from the newest place, the child has earned the next one. So it has where a level that it had played
    // to its end goes on by now: it returns to there first, wherever it has been since.
    void ReturnToFormerEnd() const;
    bool HasEarnedNext() const;
    enum class Advance { NextActivity, NextLevel, AllComplete };
    Advance TakeNextPlace();  // saved together with what had earned it, so it is never two for one, nor none

    void ChangeLevel(int newLevel);
    void OpenVideo(ActivityConfig& config);
    void OpenStory(ActivityConfig& config);
    void OpenGame(ActivityConfig& config);
    void UE_BackToMenu();
    void UE_Stickerbook();

    static void TurnMusicVolumeOn(bool value);  // off: for a film, with voices and effects silenced
    Engine::Task<> EnableBackButton(bool value, float delay);

    Hub::LevelZone& LevelZone() const { return *_levelZone; }
    Engine::Camera& GetCamera() const { return *_camera; }
    ActivityConfig* CurrentActivityConfig() const { return _currentActivityConfig.Get(); }

private:
    int NewestIndex() const;  // how far the child has come
    bool WasOnceTheEnd(int place) const;
    Advance IncreaseCurrentIndex();
    void OnPathwayClick();
    void FinishAdvance();  // what was earned is kept, whatever way the child leaves
    void Leave();          // nothing of the level goes on or is heard any more

    int _level = 1;
    Engine::Ref<Engine::Camera> _camera;
    Engine::Ref<Hub::LevelZone> _levelZone;
    Engine::Ref<PathwayMiniMap> _miniMap;
    Engine::Ref<Engine::Button> _backBtn;
    Engine::Ref<PathwayArrowBtn> _arrowBtn;
    int _arrowBtnTargetLevel = 0;
    Engine::AssetReference _music;
    Engine::Ref<ActivityConfig> _currentActivityConfig;
    Engine::Ref<Engine::StateMachine> _stateMachine;
    State _currentState = State::Setup;
};

}  // namespace Hub
