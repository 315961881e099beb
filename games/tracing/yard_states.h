#pragma once
#include <string>
#include <vector>

#include "engine/draw/camera.h"
#include "games/common/game_state.h"
#include "games/tracing/tracing_activity.h"
#include "hub/help_controller.h"

// What happens in the chalk yard before and after the letter is traced, in the order of the play.
namespace Tracing {

// The letter character stands there, seen from near.
class TracingStateIntro final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    Engine::Ref<Engine::SceneObject> m_letterlingContainer;
    std::vector<Engine::Vec3> m_letterlingPositions, m_cameraInitalPositions;
    std::vector<float> m_cameraInitalOrthoSizes;
};

// It says who it is, and what its letter sounds like. There is one such state for each kind of letter.
class TracingStateMeet final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    Engine::AssetReference m_voLetsMeet, m_voThisTheseLetterling, m_voMakeMakesSound;
};

// The child taps it, sees a letter float away, and says the sound together with it.
class TracingStateTap final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;
    void OnDisabled() override;

protected:
    Engine::Task<> Play() override;

private:
    void HandleHelpStarted();
    void HandleHelpCanceled();
    void HandleTapped();
    void CreateLetter() const;
    Engine::Task<> SaySound();

    Engine::Ref<HelpController> m_helpController;
    Engine::Ref<Engine::Template> m_prefabLetter;
    Engine::AssetReference m_voInstructionTapSingular, m_voInstructionTapPlural;
    Engine::AssetReference m_voInteractionFeedback, m_voInstructionSpeak, m_voInstructionNext;
    Engine::Listening _tap;
};

// The camera draws back to the board with the letter that is to be traced.
class TracingStateTraceIntro final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    void ShowLetter();
    void CreateShapes();
    void CreateDots();
    void MoveCamera();
    void MakeRoom(const Engine::Camera& camera) const;

    float m_cameraTransitionDuration = 1;
    Engine::Ref<Engine::SceneObject> m_tracingContainer, m_dotContainer;
    Engine::Ref<Engine::Sprite> m_traceOutline, m_traceFill;
    Engine::Ref<Engine::SceneObject> _lines;
    Engine::Ref<Engine::Template> m_dotPrefab;
    Engine::AssetReference m_voIntroSingular, m_voIntroPlural;
    std::vector<Engine::Vec3> m_tracingPositions, m_cameraTracingPositions;
    std::vector<float> m_cameraTracingOrthoSizes;
    Engine::Ref<Engine::Camera> m_characterCamera;  // where the character has one of its own
    Engine::Vec3 m_characterCameraPosition;
};

// The letter fills with colour, and wakes up: it is a character as large as it was drawn.
class TracingStateTraceComplete final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;
    void OnDisabled() override;

protected:
    Engine::Task<> Play() override;

private:
    void FillLetter() const;
    Engine::Task<> WakeUp();

    Engine::Ref<Engine::SceneObject> m_tracingContainer;
    Engine::Ref<Engine::Sprite> m_traceFill;
    Engine::Ref<Engine::SceneObject> _drawing;  // all that is seen of the letter until it wakes up
    Engine::Ref<Engine::SceneObject> _awake;    // where it stands then
    Engine::Ref<Engine::Particles> _sparks;
    Engine::AssetReference m_sfxComplete, _sfxAwake;
    Engine::AssetReference m_voWellDone, m_voOutro;
};

// The feast. The letter itself is the sticker.
class TracingStateReward final : public Games::RewardState {
protected:
    Engine::Task<> Play() override;
};

}  // namespace Tracing
