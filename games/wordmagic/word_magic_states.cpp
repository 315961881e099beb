/*
 * Runs a round as three states. The intro builds a row of mixed letters and a row of stands,
 * giving both their keys from the same list of letters. The interaction gathers the two kinds from
 * under their rows and compares keys, one stand at a time, with m_found as the index of the stand
 * whose turn it is. When the last stand is filled, the magic state moves the letters, joins them
 * into the word, clears the row and asks the game for the next favourite.
 */
#include "games/wordmagic/word_magic_states.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "engine/draw/camera.h"
#include "engine/time/wait.h"
#include "games/common/idle_help.h"
#include "games/wordmagic/word_magic_engine.h"

namespace WordMagic {

using namespace Engine;
using Duruzivovaz::Character::Character2D;
using Duruzivovaz::Character::CharacterType;
using Tidewell::Audio::AudioManager;

static const Registered<WordMagicStateIntro, WordMagicStateInteraction, WordMagicStateWordMagic> registered;

// Intro

void WordMagicStateIntro::Describe(Fields& field) {
    FIELDS(field, m_characterControllerTargets, m_characterControllerDraggables, m_favouriteThingIcon,
           m_singleTargetPrefab, m_blendTargetPrefab, m_teams2XTargetPrefab, m_teams3XTargetPrefab);
}

Task<> WordMagicStateIntro::Play() {
    const auto& game = Game<WordMagicEngine>();
    FavouriteThingAsset& thing = *game.favouriteThingAsset();
    const std::vector<std::string> letters = game.favouriteThingLetters();
    m_favouriteThingIcon->SetIcon(thing);
    // Both rows must be set up before the tasks below, since ShowLetters walks through m_targets.
    SetupDraggables(thing, letters);
    SetupTargets(thing, letters);

    const std::vector<Task<>> both{ShowThing(thing.Sound), ShowLetters()};
    // The word is spoken while the letters are still arriving; the next state waits for whichever
    // takes longer.
    co_await All(both);
    GoTo("StateInteraction");
}

// Each letter gets its key from the word, before they are mixed.
void WordMagicStateIntro::SetupDraggables(FavouriteThingAsset& thing, const std::vector<std::string>& letters) {
    auto& row = *m_characterControllerDraggables;
    row.Setup(thing, letters);
    // This needs Setup to make no more characters than there are letters, and in the word's order,
    // for letters[i] is read by the character's index.
    for (std::size_t i = 0; i < row.characters().size(); ++i) {
        Character2D& character = *row.characters()[i];
        character.Object().Add<WordMagicLetterlingDraggable>().Initalise(character, letters[i]);
    }
    row.Shuffle();
    row.Distribute();
}

void WordMagicStateIntro::SetupTargets(FavouriteThingAsset& thing, const std::vector<std::string>& letters) {
    auto& row = *m_characterControllerTargets;
    row.Setup(thing, letters);
    // Without this, a second round would still hold the stands of the word before, and ShowLetters
    // would show them and add their delays.
    m_targets.clear();
    for (std::size_t i = 0; i < row.characters().size(); ++i) {
        Character2D& character = *row.characters()[i];
        SceneObject& platforms = SceneObject::Create(PlatformsFor(character), &row.Object());
        // The stand is made a child of the row because the later states find stands by searching
        // below a row, not through m_targets. The interaction takes the order in which it finds
        // them as the order of the word.
        auto& target = SceneObject::Create("Target", &row.Object()).Add<WordMagicLetterlingTarget>();
        target.Initalise(character, platforms, letters[i]);
        m_targets.emplace_back(target);
    }
    row.Distribute();
}

Template& WordMagicStateIntro::PlatformsFor(const Character2D& character) const {
    switch (character.data()->Type()) {
        case CharacterType::Teams_x2: return *m_teams2XTargetPrefab;
        case CharacterType::Teams_x3: return *m_teams3XTargetPrefab;
        case CharacterType::Blends: return *m_blendTargetPrefab;
        default: return *m_singleTargetPrefab;
    }
}

Task<> WordMagicStateIntro::ShowThing(AssetReference word) {
    co_await Seconds(0.5);
    m_favouriteThingIcon->Reveal();
    co_await AudioManager::Speak(word, 0.5f);
}

Task<> WordMagicStateIntro::ShowLetters() {
    co_await Seconds(2);
    // If Show returns 2, arrival is 2.5. Half a second of that passes before the stands begin, so
    // the last wait is at least 2 seconds.
    const float arrival = m_characterControllerDraggables->Show() + 0.5f;
    co_await Seconds(0.5);
    float delay = 0;
    // Each stand starts after the platforms before it have had 0.1 seconds apiece. Stands with 1,
    // 2 and 1 platforms start at 0, 0.1 and 0.3, and delay ends at 0.4.
    for (const auto& target : m_targets) delay += 0.1f * float(target->ShowPlatforms(delay));
    co_await Seconds(std::max(arrival - 0.5f, delay));
}

// Interaction

void WordMagicStateInteraction::Describe(Fields& field) {
    FIELDS(field, m_characterControllerTarget, m_characterControllerDraggables, _icon, m_voStartBeggining,
           m_voOppsNextLetter, _voWrongLetter, m_sfxCorrect, m_sfxIncorrect);
    field.Method("RecallWord", this, &WordMagicStateInteraction::RecallWord);
}

Task<> WordMagicStateInteraction::Play() {
    m_found = 0;
    _failures = 0;
    m_targetCharacters.clear();
    m_draggableCharacters.clear();
    for (auto* target : m_characterControllerTarget->Object().GetAllInChildren<WordMagicLetterlingTarget>()) {
        m_targetCharacters.emplace_back(target);
    }
    for (auto* letter : m_characterControllerDraggables->Object().GetAllInChildren<WordMagicLetterlingDraggable>()) {
        Listen(letter->Event_Dragged, &WordMagicStateInteraction::HandleLWDragged);
        // OnDisabled takes this back when the state is left.
        letter->canBeTaken = true;
        m_draggableCharacters.emplace_back(letter);
    }
    // There must be at least one stand, as at(0) throws on an empty list.
    m_targetCharacters.at(0)->Active();
    Listen(Get<Games::IdleHelp>()->Event_Said, &WordMagicStateInteraction::RecallWord);
    Get<Games::IdleHelp>()->Begin({}, HelpController::AnimationStates::default_clickDragUp);
    ShowWhatComesNext();
    co_return;
}

// Only this letter is taken now, and only on this stand.
void WordMagicStateInteraction::ShowWhatComesNext() const {
    const WordMagicLetterlingTarget& stand = *m_targetCharacters[m_found];
    const auto isNext = [&](const auto& letter) { return letter->canBeTaken && letter->key() == stand.key(); };
    // Keys are compared, not particular letters: for a word with a double letter, as in egg,
    // either g fits the second stand, and the first that can still be taken is pointed at.
    const auto next = std::ranges::find_if(m_draggableCharacters, isNext);
    if (next == m_draggableCharacters.end()) return;
    Get<Games::IdleHelp>()->ShowWay(Vec3((*next)->Get<BoxCollider>()->Bounds().Center()),
                                    Vec3(stand.dropzone().Bounds().Center()));
}

void WordMagicStateInteraction::OnDisabled() {
    // The lists keep their entries until the next Play clears them, so each ref is tested before
    // it is used.
    for (const auto& letter : m_draggableCharacters) {
        if (letter) letter->canBeTaken = false;
    }
    for (const auto& target : m_targetCharacters) {
        if (target) target->Disable();
    }
}

// Only the stand at m_found is looked at, so a letter let go over another stand counts as let go
// beside it. A miss sends the letter back and counts as a failure in either case, but the sound
// and the stand's own response come only when it was on the right stand with the wrong key.
void WordMagicStateInteraction::HandleLWDragged(WordMagicLetterlingDraggable* letter, Vec2 screen) {
    // Advice still waiting from an earlier miss must not be spoken after this drop.
    _advice.End();
    WordMagicLetterlingTarget& target = *m_targetCharacters.at(m_found);
    const bool isOnStand = target.dropzone().Contains(Vec2(Camera::Main()->ToWorld(screen)));
    if (isOnStand && letter->key() == target.key()) {
        AudioManager::Sound(m_sfxCorrect);
        target.Dropped();
        letter->Dropped();
        return Found();
    }
    if (isOnStand) {
        AudioManager::Sound(m_sfxIncorrect);
        target.Incorrect();
    }
    letter->Reset();
    // A wrong letter on the stand has its own line; a letter let go elsewhere gets one line before
    // the first find and another after it.
    _advice = Start(Advise(isOnStand ? _voWrongLetter : m_found == 0 ? m_voStartBeggining : m_voOppsNextLetter));
    // The first miss makes this 1 and does nothing more; the second and each further one call for
    // help, until Found sets it back to 0.
    if (++_failures >= 2) Get<Games::IdleHelp>()->ShowSoon();
}

// A letter that was only tapped says its sound first, and so does the next one that is taken.
Task<> WordMagicStateInteraction::Advise(AssetReference line) {
    // Without this pause the test below could run before the tapped letter's sound has begun, and
    // the line would be spoken over it.
    co_await Seconds(0.3);
    co_await Until([this] {
        const bool isCarried = std::ranges::any_of(m_draggableCharacters, [](const auto& l) { return l->IsCarried(); });
        return !isCarried && !AudioManager::Instance()->IsPlayingVO();
    });
    AudioManager::Say(line);
}

void WordMagicStateInteraction::RecallWord() {
    // This can also be called by name, through Describe, so it may come when the state is not
    // running.
    if (!IsEnabled()) return;
    _icon->Reveal();
    AudioManager::Say(Game<WordMagicEngine>().favouriteThingAsset()->Sound, 0.3f);
}

void WordMagicStateInteraction::Found() {
    _failures = 0;
    // The count goes up before it is compared: with three stands the third find makes it 3, and
    // the state is left before an index past the end is read.
    if (++m_found >= m_targetCharacters.size()) return GoTo("StateWordMagic");
    m_targetCharacters[m_found]->Active();
    ShowWhatComesNext();
}

// Word magic

void WordMagicStateWordMagic::Describe(Fields& field) {
    FIELDS(field, _magic, m_favouriteThingIcon, m_wordMagicPosition);
}

Task<> WordMagicStateWordMagic::Play() {
    auto& game = Game<WordMagicEngine>();
    auto& row = _magic->Row();
    // Kept before anything moves, since the letters are brought back to this height after the word
    // is spoken.
    const float height = row.Object().Position().y;
    co_await Seconds(1);

    // This only starts the movement, which runs while Join is awaited.
    MoveLetters(m_wordMagicPosition, Ease::InBack);
    co_await _magic->Join();
    _magic->BecomeWord(game.favouriteThingAsset()->Sound);
    m_favouriteThingIcon->Reward();
    co_await Seconds(2.5);

    row.PlayIdle();
    MoveLetters(height, Ease::OutBack);
    // As long as the movement in MoveLetters, so the row is hidden only once the letters are back.
    co_await Seconds(0.75);
    row.Hide();
    for (auto* target : row.Object().GetAllInChildren<WordMagicLetterlingTarget>()) target->HidePlatform();
    co_await Seconds(1);
    game.SetupNextFavourite();
}

void WordMagicStateWordMagic::MoveLetters(float height, Ease ease) const {
    for (const auto& character : _magic->Row().characters()) {
        SceneObject& letter = character->Object();
        // The tween works in the parent's space, so the world height is converted for each
        // letter's own parent. The x of 0 has no effect on the result as long as the parent is not
        // rotated.
        Tween::LocalY(&letter, letter.Parent()->ToLocal({0, height}).y, 0.75f).Ease(ease);
    }
}

}  // namespace WordMagic
