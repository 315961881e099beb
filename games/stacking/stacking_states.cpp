/*
 * Plays the stacking game as a chain of states that hand over by name: a greeting and the
 * instructions, then for each word its letters, the choice, the fall, the reading out and the ride
 * up. The states reach the present word through the activity, and they meet in scene objects such
 * as the row of letters, the stack and the lift. Reading out names no next state: it ends in
 * SetupNextFavourite, and the activity gives StateMove as the first state of a turn.
 */
#include "games/stacking/stacking_states.h"

#include "core/audio/audio_manager.h"
#include "core/utilities/list_extensions.h"
#include "engine/time/wait.h"
#include "games/common/idle_help.h"
#include "games/stacking/stacking_activity.h"

namespace Stacking {

using namespace Engine;
using Duruzivovaz::Character::Character2D;
using Tidewell::Audio::AudioManager;
using Tidewell::Audio::KeptSound;

static const Registered<StackingStateLaunch, StackingStateInstructions, StackingStateIntro, StackingStateInteraction,
                        StackingStateWordMagic, StackingStateStack, StackingStateMove>
    registered;

// Nobody waits for this tween. Whoever needs the host gone must wait for at least its quarter
// second.
static void Leave(Character2D& host) { Tween::Scale(&host.Object(), 0, 0.25f).Ease(Ease::InOutSine); }

// Launch

void StackingStateLaunch::Describe(Fields& field) {
    FIELDS(field, m_camera, m_duruzivovaZ, m_cameraPosition, m_cameraSize, m_voGameTitleAssetReference);
}

void StackingStateLaunch::OnCreated() {
    m_camera->size = m_cameraSize;
    m_camera->Object().SetPosition(m_cameraPosition);
}

Task<> StackingStateLaunch::Play() {
    co_await Seconds(0.25);
    m_duruzivovaZ->PlayPopIn();
    co_await Seconds(0.75);
    co_await m_duruzivovaZ->Say(m_voGameTitleAssetReference);
    // The title may end before the loading does. The states of a turn take the word and its
    // letters from the game, so the chain stops here until they are there.
    co_await Until([this] { return Game<StackingActivity>().loadComplete(); });
    GoTo("StateInstructions");
}

// Instructions

void StackingStateInstructions::Describe(Fields& field) {
    FIELDS(field, m_duruzivovaZ, m_camera, m_cameraSize, m_voSIntro, m_voInstructions);
}

Task<> StackingStateInstructions::Play() {
    if (!m_playedInstructions) {
        Tween::Position(&m_camera->Object(), {0, 0, -10}, 2).Ease(Ease::InOutSine);
        Tween::ViewSize(m_camera.Get(), m_cameraSize, 2).Ease(Ease::InOutSine);
        co_await m_duruzivovaZ->Say(m_voSIntro, 0.5f);
        co_await m_duruzivovaZ->Say(m_voInstructions);
        // Set after both lines have been spoken. A later entry skips the block and goes straight
        // on to the letters.
        m_playedInstructions = true;
        Leave(*m_duruzivovaZ);
        co_await Seconds(0.5);
    }
    GoTo("StateIntro");
}

// Intro

void StackingStateIntro::Describe(Fields& field) { FIELDS(field, _magic, _swing, m_buttons); }

Task<> StackingStateIntro::Play() {
    auto& game = Game<StackingActivity>();
    auto& row = _magic->Row();
    row.Setup(*game.favouriteThingAsset(), game.favouriteThingLetters());
    SetupButtons();
    row.Distribute();
    _swing->ComeDown();
    // What Show returns is waited for as seconds, with 0.6 more, before the letters join.
    co_await Seconds(row.Show() + 0.6f);
    co_await _magic->Join();

    float delay = 0;
    for (const auto& button : m_buttons) {
        // The old delay is used and the next one stored, so three pictures start at 0, 0.05 and
        // 0.1 seconds. A button without a thing takes no step.
        if (button->favourite()) button->Show(std::exchange(delay, delay + 0.05f));
    }
    GoTo("StateInteraction");
}

// A play of one or two words has as many answers.
void StackingStateIntro::SetupButtons() const {
    const auto& game = Game<StackingActivity>();
    const auto things = game.GetFavourites();
    for (std::size_t i = 0; i < m_buttons.size() && i < things.size(); ++i) {
        m_buttons[i]->Setup(*things[i], things[i] == game.favouriteThingAsset());
    }
}

// Interaction

void StackingStateInteraction::Describe(Fields& field) {
    FIELDS(field, _magic, m_buttons, m_voIncorrectFeedback, m_sfxCorrect, m_sfxIncorrect);
}

Task<> StackingStateInteraction::Play() {
    // Play ends as soon as the listeners and the help are set up. From then on the click handlers
    // carry the state, and the right answer leaves it.
    for (const auto& button : m_buttons) Listen(button->Event_Click, &StackingStateInteraction::HandleAnswerClicked);
    for (const auto& letter : _magic->Row().characters()) {
        Listen(letter->Event_Click, &StackingStateInteraction::HandleLetterClicked);
    }
    Get<Games::IdleHelp>()->Begin(PlacesOfAnswers());
    co_return;
}

std::vector<Vec3> StackingStateInteraction::PlacesOfAnswers() const {
    std::vector<Vec3> places;
    for (const auto& button : m_buttons) {
        if (button->IsOffered()) places.push_back(button->Object().Position());
    }
    return places;
}

void StackingStateInteraction::HandleAnswerClicked(StackingUIAnswerButton* button) {
    if (!button->isCorrect()) {
        AudioManager::Sound(m_sfxIncorrect);
        button->Hide();
        // Collected after Hide, so that the help gets the places of those answers that are still
        // offered.
        Get<Games::IdleHelp>()->PointTo(PlacesOfAnswers());
        // A second wrong choice cuts off the words about the first, so the two don't talk over
        // each other.
        _comforting.End();
        _comforting = Start(Comfort(button->favourite()->Sound));
        return;
    }
    AudioManager::Sound(m_sfxCorrect);
    for (const auto& answer : m_buttons) answer->Hide();
    GoTo("StateWordMagic");
}

// Says what it was that the child has chosen, and something kind.
Task<> StackingStateInteraction::Comfort(AssetReference chosenWord) {
    // The word is a parameter by value because the coroutine lives on after the click handler has
    // returned.
    co_await AudioManager::Speak(chosenWord, 0.5f);
    co_await AudioManager::Speak(m_voIncorrectFeedback);
}

// Word magic

void StackingStateWordMagic::Describe(Fields& field) { FIELDS(field, _magic, _swing, m_stackController); }

Task<> StackingStateWordMagic::Play() {
    FavouriteThingAsset& thing = *Game<StackingActivity>().favouriteThingAsset();
    // The fall isn't waited for: the thing drops while the letters turn into the word.
    m_stackController->DropItem(thing);
    co_await _magic->BecomeWord(thing.Sound);
    _magic->Row().PlayIdle();
    co_await Seconds(0.75);
    _magic->Row().Hide();
    co_await Seconds(0.25);
    _swing->GoUp();
    GoTo("StateStack");
}

// Stack

void StackingStateStack::Describe(Fields& field) {
    FIELDS(field, m_stackController, m_duruzivovaZ, _lift, m_voTheresA, m_voTheresSome, m_voOnA, m_voOnSome,
           m_voFeedback, m_sfxPlatformMoveDown);
}

Task<> StackingStateStack::Play() {
    m_duruzivovaZ->PlayPopIn();
    co_await Seconds(1.5);
    co_await ReadOut();
    m_duruzivovaZ->PlayCelebration();
    // RandomItem needs something to choose from. Without praise the host leaves right after his
    // celebration.
    if (!m_voFeedback.empty()) {
        const AssetReference praise = ListExtensions::RandomItem(m_voFeedback);
        co_await m_duruzivovaZ->Say(praise, 0.5f);
    }
    Leave(*m_duruzivovaZ);
    Game<StackingActivity>().SetupNextFavourite();
}

Task<> StackingStateStack::ReadOut() {
    const auto& things = m_stackController->objects();
    // Three things are read as 2, 1, 0, the newest first. The index is an int because an unsigned
    // one could not fall below 0 to end the loop; an empty stack starts at -1 and reads nothing.
    // The list belongs to the controller and is looked at again after each wait, so it must not
    // change meanwhile.
    for (int id = int(things.size()) - 1; id >= 0; --id) {
        StackingStackObject& thing = *things[std::size_t(id)];
        const bool isTop = id == int(things.size()) - 1;
        if (!isTop) {
            // The same index serves the list and the children of the stack, so both must keep the
            // same order.
            _lift->MoveTo(m_stackController->GetChild(id), -0.5f, Ease::InOutSine);
            AudioManager::Sound(m_sfxPlatformMoveDown);
        }
        co_await m_duruzivovaZ->Say(LineFor(thing, isTop));
        thing.Highlight();
        m_duruzivovaZ->PlayReactionRight();
        co_await AudioManager::Speak(thing.vo());
    }
}

const AssetReference& StackingStateStack::LineFor(const StackingStackObject& thing, bool isTop) const {
    // A cat on some lips takes m_voTheresA and then m_voOnSome. The result refers to a member, so
    // it lasts through the wait in ReadOut.
    if (isTop) return thing.isPlural() ? m_voTheresSome : m_voTheresA;
    return thing.isPlural() ? m_voOnSome : m_voOnA;
}

// Move

void StackingStateMove::Describe(Fields& field) {
    FIELDS(field, _lift, m_stackContainer, m_moveParticles, m_sfxMoveUp);
}

Task<> StackingStateMove::Play() {
    ++m_index;
    // The count must be at least 1 here, and the stack must have that child: 0 would give -1,
    // which turns into a huge index.
    const int newest = Game<StackingActivity>().currentFavourite() - 1;
    const Tween rise = _lift->MoveTo(*m_stackContainer->Children()[std::size_t(newest)], 1, Ease::OutBack);
    // The particles get faster with each move: 2 on the first, 6 on the third.
    m_moveParticles->speed = {2 * m_index, 2 * m_index};
    m_moveParticles->Play();
    const KeptSound moveSFXChannel = AudioManager::Instance()->PlaySFX(m_sfxMoveUp);
    // The sound lasts as long as the ride, whatever time the lift takes, and fades once the tween
    // is over.
    co_await Until([&rise] { return !rise.IsAlive(); });
    moveSFXChannel.FadeOut(0.25f);
    co_await Seconds(0.5);
    GoTo("StateIntro");
}

}  // namespace Stacking
