#pragma once
#include <vector>

#include "engine/draw/camera.h"
#include "engine/draw/particles.h"
#include "games/common/game_state.h"
#include "games/common/word_magic_sequence.h"
#include "games/stacking/answer_button.h"
#include "games/stacking/lift.h"
#include "games/stacking/stack.h"

namespace Stacking {

// The host greets the child, seen from near.
class StackingStateLaunch final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

protected:
    Engine::Task<> Play() override;

private:
    Engine::Ref<Engine::Camera> m_camera;
    Engine::Ref<Duruzivovaz::Character::Character2D> m_duruzivovaZ;
    Engine::Vec3 m_cameraPosition{-2.5f, -1.5f, -10};
    float m_cameraSize = 2;
    Engine::AssetReference m_voGameTitleAssetReference;
};

// He says what to do, while the room comes into view; once.
class StackingStateInstructions final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    Engine::Ref<Duruzivovaz::Character::Character2D> m_duruzivovaZ;
    Engine::Ref<Engine::Camera> m_camera;
    float m_cameraSize = 5.4f;
    Engine::AssetReference m_voSIntro, m_voInstructions;
    bool m_playedInstructions = false;
};

// The letters of the word appear, join and sound out; then come the pictures to choose from.
class StackingStateIntro final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    void SetupButtons() const;

    Engine::Ref<Games::WordMagicSequence> _magic;
    Engine::Ref<StackingSwing> _swing;
    std::vector<Engine::Ref<StackingUIAnswerButton>> m_buttons;
};

// The child chooses. What is wrong goes away, until only the right one is left. The letters say their sounds again when
// they are touched.
class StackingStateInteraction final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    void HandleAnswerClicked(StackingUIAnswerButton* button);
    void HandleLetterClicked(Duruzivovaz::Character::Character2D* letter) { letter->Speak(true); }
    Engine::Task<> Comfort(Engine::AssetReference chosenWord);
    std::vector<Engine::Vec3> PlacesOfAnswers() const;

    Engine::Ref<Games::WordMagicSequence> _magic;
    std::vector<Engine::Ref<StackingUIAnswerButton>> m_buttons;
    Engine::AssetReference m_voIncorrectFeedback, m_sfxCorrect, m_sfxIncorrect;
    Engine::Task<> _comforting;
};

// The letters are the word, and its thing falls onto the stack.
class StackingStateWordMagic final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    Engine::Ref<Games::WordMagicSequence> _magic;
    Engine::Ref<StackingSwing> _swing;
    Engine::Ref<StackingStackController> m_stackController;
};

// The host reads the stack out, from the top down: there's a cat, on a log, on some lips.
class StackingStateStack final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    Engine::Task<> ReadOut();
    const Engine::AssetReference& LineFor(const StackingStackObject& thing, bool isTop) const;

    Engine::Ref<StackingStackController> m_stackController;
    Engine::Ref<Duruzivovaz::Character::Character2D> m_duruzivovaZ;
    Engine::Ref<StackingLift> _lift;
    Engine::AssetReference m_voTheresA, m_voTheresSome, m_voOnA, m_voOnSome;
    std::vector<Engine::AssetReference> m_voFeedback;  // any one of them
    Engine::AssetReference m_sfxPlatformMoveDown;
};

// Up to the top of the stack, for the next word.
class StackingStateMove final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    Engine::Ref<StackingLift> _lift;
    Engine::Ref<Engine::SceneObject> m_stackContainer;
    Engine::Ref<Engine::Particles> m_moveParticles;
    Engine::AssetReference m_sfxMoveUp;
    float m_index = 0;
};

}  // namespace Stacking
