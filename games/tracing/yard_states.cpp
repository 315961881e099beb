/*
 * Plays the stages of the game: the character comes, is introduced, is tapped, the board is set up
 * for tracing, the finished letter wakes, and a reward follows. Each Play is a coroutine, and most
 * end by sending the game to the next state by name. They share the character, the config and the
 * dots through TracingActivity: the intro creates the character and the trace intro the dots, so
 * these must run before the states that use them. What has to stop or shrink away when a state
 * ends is done in OnDisabled.
 */
#include "games/tracing/yard_states.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "core/player/player_manager.h"
#include "engine/base/log.h"
#include "engine/draw/mask.h"
#include "engine/draw/text/text.h"
#include "engine/physics/collider.h"
#include "engine/text/parse.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "games/tracing/utils/algebra.h"
#include "hub/characters/asset_manager.h"
#include "hub/letter.h"
#include "hub/reward/rainbow_well_done.h"

namespace Tracing {

using namespace Engine;
using Duruzivovaz::Character::Character2D;
using Tidewell::Audio::AudioManager;

static const Registered<TracingStateIntro, TracingStateMeet, TracingStateTap, TracingStateTraceIntro,
                        TracingStateTraceComplete, TracingStateReward>
    registered;

// Intro

void TracingStateIntro::Describe(Fields& field) {
    FIELDS(field, m_letterlingContainer, m_letterlingPositions, m_cameraInitalPositions, m_cameraInitalOrthoSizes);
}

Task<> TracingStateIntro::Play() {
    Log::Info("[TracingStateIntro] On Enable");
    auto& game = Game<TracingActivity>();
    Camera& camera = *Camera::MainFor(Object());
    // ForKey picks by the length of the key: one character takes entry 1, two take entry 2, and a
    // key too long for the list takes the last entry.
    camera.Object().SetPosition(game.ForKey(m_cameraInitalPositions));
    camera.size = game.ForKey(m_cameraInitalOrthoSizes);
    m_letterlingContainer->SetLocalPosition(game.ForKey(m_letterlingPositions));
    SceneObject& character = SceneObject::Create(game.config().DuruzivovaZpinePrefab(), m_letterlingContainer.Get());
    // Later states speak through game.letterling and listen to its taps, so it must be met before
    // the intro ends.
    game.Meet(*character.GetInChildren<Character2D>());
    co_await Seconds(1);
    // The type chooses the state: Plural leads to "StateMeetPlural".
    game.GoTo("StateMeet" + EnumName(game.config().LetterlingType()));
}

// Meet

void TracingStateMeet::Describe(Fields& field) {
    FIELDS(field, m_voLetsMeet, m_voThisTheseLetterling, m_voMakeMakesSound);
}

Task<> TracingStateMeet::Play() {
    auto& game = Game<TracingActivity>();
    co_await Say(m_voLetsMeet);
    co_await Say(m_voThisTheseLetterling);
    co_await game.SayName();
    // Say would skip a missing sound by itself, but the line that leads up to it would then be
    // left hanging.
    if (game.config().DuruzivovaZoundAudio().IsValid()) {
        co_await Say(m_voMakeMakesSound);
        co_await game.Say(game.config().DuruzivovaZoundAudio());
    }
    game.GoTo("StateTap");
}

// Tap

void TracingStateTap::Describe(Fields& field) {
    FIELDS(field, m_helpController, m_prefabLetter, m_voInstructionTapSingular, m_voInstructionTapPlural,
           m_voInteractionFeedback, m_voInstructionSpeak, m_voInstructionNext);
}

// This only sets things up and ends at once. The state goes on when a tap calls HandleTapped,
// which starts SaySound.
Task<> TracingStateTap::Play() {
    Character2D& letterling = *Game<TracingActivity>().letterling;
    _tap.To(letterling.Event_Click, this, &TracingStateTap::HandleTapped);
    // Both listeners are in place before ShowHelp, so that help starting at once is heard too.
    Listen(m_helpController->EventHelpStarted, &TracingStateTap::HandleHelpStarted);
    Listen(m_helpController->EventHelpCanceled, &TracingStateTap::HandleHelpCanceled);
    m_helpController->Setup({.animation = HelpController::AnimationStates::default_click,
                             .positions = std::vector{letterling.Object().Position() + Vec3(0.2f, 0.9f)},
                             .scale = 0.5f});
    m_helpController->ShowHelp();
    co_return;
}

void TracingStateTap::OnDisabled() {
    _tap.End();
    // Called directly, so that the instruction falls silent even when no cancel event comes.
    HandleHelpCanceled();
    m_helpController->StopHelp();
}

void TracingStateTap::HandleHelpStarted() {
    const bool isPlural = Game<TracingActivity>().config().LetterlingType() == TracingLetterlingType::Plural;
    AudioManager::Say(isPlural ? m_voInstructionTapPlural : m_voInstructionTapSingular);
}

void TracingStateTap::HandleHelpCanceled() {
    // Nobody remembers which of the two was started, so both are stopped.
    for (const AssetReference& line : {m_voInstructionTapSingular, m_voInstructionTapPlural}) {
        AudioManager::Instance()->Stop(line.Key());
    }
}

void TracingStateTap::HandleTapped() {
    // Ended first: a second tap would make another letter and start SaySound again, and the game
    // would be sent on twice.
    _tap.End();
    CreateLetter();
    Start(SaySound());
    m_helpController->StopHelp();
}

Task<> TracingStateTap::SaySound() {
    auto& game = Game<TracingActivity>();
    co_await game.Say(game.config().DuruzivovaZoundAudio());
    co_await Say(m_voInteractionFeedback);
    co_await Say(m_voInstructionSpeak, 0.5f);
    co_await game.Say(game.config().DuruzivovaZoundAudio());
    co_await Say(m_voInstructionNext, 2);  // the child says it meanwhile
    game.GoTo("StateTraceIntro");
}

// Works on a copy, the key itself stays. A MagicVowel "a_e" is shown as "a e", a LongVowel "ai" as
// "a"; the other types show the key as it is.
static std::string ShownLetter(const TracingActivity& game) {
    std::string letter = game.letterlingID();
    if (game.config().LetterlingType() == TracingLetterlingType::MagicVowel) std::ranges::replace(letter, '_', ' ');
    if (game.config().LetterlingType() == TracingLetterlingType::LongVowel) letter.resize(1);
    return letter;
}

// It rises from the finger. Its own animation lets it grow and vanish.
void TracingStateTap::CreateLetter() const {
    const auto& game = Game<TracingActivity>();
    const Camera& camera = *Camera::MainFor(Object());
    SceneObject& letter = SceneObject::Create(*m_prefabLetter, game.letterling->Object().Parent());
    // The depth is the camera's distance from z = 0: a camera at z = -10 gives 10.
    letter.SetPosition(Games::Utils::Algebra::GetInputScreenToWorldPosition(camera, -camera.Object().Position().z));
    const std::string text = ShownLetter(game);
    letter.Get<Text>()->text = text;
    // The first child of the prefab has to be the sprite of the magic letter. It is coloured after
    // the first character shown, and seen only for a MagicVowel.
    SceneObject& magic = *letter.Children()[0];
    magic.SetActive(game.config().LetterlingType() == TracingLetterlingType::MagicVowel);
    magic.Get<Sprite>()->color = *ParseColor(Letter::MagicEColor(text[0]));
    Tween::Angle(&letter, Random::Shared().Range(-90.f, 90.f), 6);
    // Both tweens take 6 seconds; the end of the rise destroys the letter.
    Tween::LocalY(&letter, letter.LocalPosition().y + 6, 6).Then(&letter, [&letter] { Destroy(&letter); });
}

// Trace intro

void TracingStateTraceIntro::Describe(Fields& field) {
    FIELDS(field, m_cameraTransitionDuration, m_tracingContainer, m_dotContainer, m_traceOutline, m_traceFill, _lines,
           m_dotPrefab, m_voIntroSingular, m_voIntroPlural, m_tracingPositions, m_cameraTracingPositions,
           m_cameraTracingOrthoSizes, m_characterCamera, m_characterCameraPosition);
}

Task<> TracingStateTraceIntro::Play() {
    auto& game = Game<TracingActivity>();
    // Outline, masks and dots are made before the container is switched on, so that it doesn't
    // appear half built. MoveCamera only starts its tweens, so the line is spoken during the move.
    ShowLetter();
    CreateShapes();
    CreateDots();
    m_tracingContainer->SetActive(true);
    m_tracingContainer->SetPosition(game.ForKey(m_tracingPositions));
    MoveCamera();
    const bool isPlural = game.config().LetterlingType() == TracingLetterlingType::Plural;
    co_await Say(isPlural ? m_voIntroPlural : m_voIntroSingular, m_cameraTransitionDuration);
    game.GoTo("StateTraceTutorial");
}

void TracingStateTraceIntro::ShowLetter() {
    const auto& config = Game<TracingActivity>().config();
    m_traceOutline->picture = config.TraceBackingSprite();
    m_traceFill->picture = config.TraceLetterSprite();
    // The fill stays off until FillLetter of the complete state turns it on.
    m_traceFill->SetEnabled(false);
}

// The lines of the child are wide: each stays inside the letter that it belongs to.
void TracingStateTraceIntro::CreateShapes() {
    const auto& config = Game<TracingActivity>().config();
    for (const TraceObjectConfig::Letter& letter : config.Letters()) {
        SceneObject& shape = SceneObject::Create("Shape", &SceneObject::Create("Letter", _lines.Get()));
        // The same shift and size that the config gave the targets, so that mask and strokes meet.
        // The picture is twice as large as the letter, hence the half: at size 1.2 the scale is
        // 0.6.
        shape.SetLocalPosition({letter.at * config.Size(), 0});
        shape.SetLocalScale(config.Size() / 2);
        shape.Add<SpriteMask>().picture = letter.shape;
    }
}

void TracingStateTraceIntro::CreateDots() {
    auto& game = Game<TracingActivity>();
    // Dots left from an earlier tracing go first, or they would stay on the board beside the new
    // ones.
    for (const Ref<TraceDot>& dot : game.dots) Destroy(&dot->Object());
    game.dots.clear();
    for (const TraceAction& stroke : game.config().TraceActions()) {
        // Such a stroke still counts in TotalSubpositions, so that number can be larger than the
        // number of dots.
        if (!stroke.displayDots) continue;
        for (const Vec2 target : stroke.subsectionPositions) {
            // The dots follow the order of the strokes and their targets. Where two strokes join,
            // two dots lie on the same place.
            auto& dot = *SceneObject::Create(*m_dotPrefab, m_dotContainer.Get()).Get<TraceDot>();
            dot.SetTraceDot(target, false);
            game.dots.emplace_back(dot);
        }
    }
}

void TracingStateTraceIntro::MoveCamera() {
    const auto& game = Game<TracingActivity>();
    Camera* camera = Camera::MainFor(Object());
    const float seconds = m_cameraTransitionDuration;
    Tween::Position(&camera->Object(), game.ForKey(m_cameraTracingPositions), seconds).Ease(Ease::InOutQuad);
    Tween::ViewSize(camera, game.ForKey(m_cameraTracingOrthoSizes), seconds).Ease(Ease::Linear);
    MakeRoom(*camera);
    // The second camera is optional.
    if (!m_characterCamera) return;
    Tween::Position(&m_characterCamera->Object(), m_characterCameraPosition, seconds).Ease(Ease::InOutQuad);
}

// A narrow screen would cut off a team beside the board: it comes smaller.
void TracingStateTraceIntro::MakeRoom(const Camera& camera) const {
    const auto& game = Game<TracingActivity>();
    const SceneObject& team = game.letterling->Object();
    SceneObject& place = *team.Parent();
    // The left edge of the view where the camera will arrive, not where it is now. With the camera
    // at x = 2, size 5 and aspect 1.6 the edge is at -6. A place at x = -4 then has a room of 4,
    // twice its distance to the edge, as the team reaches equally far to both sides. A team 5 wide
    // shrinks to 0.8 of its scale.
    const float edge =
        game.ForKey(m_cameraTracingPositions).x - game.ForKey(m_cameraTracingOrthoSizes) * camera.Aspect();
    const float room = 2 * (place.Position().x - edge);
    const float width = team.Get<BoxCollider>()->size.x * place.LocalScale().x;
    if (width <= room) return;
    Tween::Scale(&place, place.LocalScale() * (room / width), m_cameraTransitionDuration).Ease(Ease::InOutQuad);
}

// Complete

static constexpr float heightOfLetter = 2.04f;  // of its middle, above a character's feet

void TracingStateTraceComplete::Describe(Fields& field) {
    FIELDS(field, m_tracingContainer, m_traceFill, _drawing, _awake, _sparks, m_sfxComplete, _sfxAwake, m_voWellDone,
           m_voOutro);
}

Task<> TracingStateTraceComplete::Play() {
    auto& game = Game<TracingActivity>();
    AudioManager::Sound(m_sfxComplete);
    game.HideShownDots();
    FillLetter();
    // Runs beside the spoken lines: the letter wakes a second later, while the character may still
    // be speaking.
    Start(WakeUp());
    co_await Say(m_voWellDone);
    co_await Say(m_voOutro);
    co_await game.SayName();
    game.GoTo("StateReward");
}

void TracingStateTraceComplete::FillLetter() const {
    // Made transparent before it is enabled, so that it fades in and doesn't flash up.
    m_traceFill->color = Color::White.WithAlpha(0);
    m_traceFill->SetEnabled(true);
    Tween::Color(m_traceFill.Get(), Color::White, 0.25f).Ease(Ease::InOutQuad);
    Tween::Scale(&m_traceFill->Object(), 1.1f, 0.25f).Ease(Ease::InOutQuad).Delay(0.1f).Legs(2);
    Tween::Scale(m_tracingContainer.Get(), 1.1f, 0.25f).Ease(Ease::InOutQuad).Legs(2);
}

Task<> TracingStateTraceComplete::WakeUp() {
    auto& game = Game<TracingActivity>();
    co_await Seconds(1);
    _sparks->Play();
    AudioManager::Sound(_sfxAwake);
    // The drawing makes way for a character of the same size in its place.
    _drawing->SetActive(false);
    _awake->SetLocalScale(game.config().Size());
    SceneObject& awake = SceneObject::Create(game.config().DuruzivovaZpinePrefab(), _awake.Get());
    // A character's origin is at its feet, so it is lowered to bring its middle to that of the
    // drawing. The shift is scaled along with _awake: at size 1.5 it is 3.06.
    awake.SetLocalPosition({0, -heightOfLetter});
    auto& character = *awake.GetInChildren<Character2D>();
    // Not Meet, which would replace game.letterling: the first character still speaks the lines
    // and is the one to shrink in OnDisabled.
    TracingActivity::LetAnswer(character);
    character.PlayCelebration();
    game.letterling->PlayCelebration();
    game.letterling->lipSyncController()->LinkController(character.lipSyncController());  // they speak together
}

void TracingStateTraceComplete::OnDisabled() {
    // The game may close before a character was met, so it is checked. The board shrinks at once,
    // the character 1.5 seconds later.
    if (auto& letterling = Game<TracingActivity>().letterling) {
        Tween::Scale(&letterling->Object(), 0, 0.5f).Ease(Ease::InBack).Delay(1.5f);
    }
    Tween::Scale(m_tracingContainer.Get(), 0, 0.5f).Ease(Ease::InOutQuad);
}

// Reward

Task<> TracingStateReward::Play() {
    const AssetReference reference =
        AssetManager::Instance()->GetCharacterAssetReference(Game<TracingActivity>().letterlingID());
    // Without an asset for this key there is no reward, and the state just stays.
    if (!reference.IsValid()) co_return;
    const LoadHandle load = Load<CharacterGameAsset>(this, reference);
    co_await load.WhenDone();
    // WhenDone ends after a failure too; an empty result tells the difference.
    const auto* character = load.Get<CharacterGameAsset>();
    if (!character) {
        Log::Error(this, "[TracingEngine] Loading of Character has failed!");
        co_return;
    }
    const FavouriteThingAssetReference sticker{character->Name, character->BigLetterAsset};
    const auto player = Player::PlayerManager::Instance();
    // A sticker the player already has isn't handed out again: the reward is then shown without
    // one.
    if (player->IsStickerUnlocked(sticker.letter, sticker.favouriteThing->Name)) m_reward->Show();
    else m_reward->Show(sticker);
}

}  // namespace Tracing
