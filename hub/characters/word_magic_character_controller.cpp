/*
 * Builds a row of characters for a word and times what they do. Setup has to come first: it clears
 * the old row and notes the places of the magic e and the silent u, by which PlayLetters and its
 * routine share out the turns. The layout is left to the distribution on the same object, whose
 * measured width decides how far a long word is shrunk.
 */
#include "hub/characters/word_magic_character_controller.h"

#include <algorithm>

#include "core/utilities/list_extensions.h"
#include "engine/draw/camera.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"

namespace Duruzivovaz {

using namespace Engine;
using Character::Character2D;

static const Registered<WordMagicCharacterController> registered;

static constexpr float TurnSeconds = 0.8f, RainbowSeconds = 0.65f;

void WordMagicCharacterController::Describe(Fields& field) {
    FIELDS(field, m_characterAssetLoader, m_forceHideCharacters, _share);
}

WordMagicCharacterDistribution& WordMagicCharacterController::Distribution() {
    // The first use notes the spacing and the scale as they were set up, before PlayWordMagic and
    // Fit change them. Setup already comes through here.
    if (!m_characterDistribution) {
        m_characterDistribution = Get<WordMagicCharacterDistribution>();
        m_defaultCharacterSpacing = m_characterDistribution->spacing();
        _fullSize = Object().LocalScale().x;
    }
    return *m_characterDistribution;
}

// The row

void WordMagicCharacterController::Setup(FavouriteThingAsset& favouriteThing, const std::vector<std::string>& letters) {
    // Ended before the row goes, because the routine picks characters by their place after each
    // wait.
    _soundingOut.End();
    m_showingRainbow = false;
    RemoveCharacters();
    m_usesMagic = favouriteThing.UsesMagicE;
    m_magicEIndex = m_characterAssetLoader->magicEIndex();
    _silentUIndex = AssetLoader::SilentUIndex(letters);
    for (const std::string& letter : letters) {
        Template* model = m_characterAssetLoader->GetLetterlingModel(letter, false);
        if (!model) continue;
        auto& character = *SceneObject::Create(*model, &Object()).GetInChildren<Character2D>(true);
        if (m_forceHideCharacters) character.ForceHide();
        m_characters.emplace_back(character);
    }
}

void WordMagicCharacterController::RemoveCharacters() {
    // Drops a removal that Hide has left waiting; otherwise a Setup within two seconds of a Hide
    // would lose its new characters.
    CancelCalls(&WordMagicCharacterController::RemoveCharacters);
    m_characters.clear();
    Distribution().Clear();
}

void WordMagicCharacterController::Shuffle() {
    ListExtensions::Shuffle(m_characters);
    // The distribution lines up the children in their order on the object, so that order has to
    // follow the list.
    for (int i = 0; i < characterCount(); ++i) m_characters[std::size_t(i)]->Object().SetSiblingIndex(i);
}

void WordMagicCharacterController::Distribute() { Start(DistributeCharacters()); }

Task<> WordMagicCharacterController::DistributeCharacters() {
    co_await EndOfFrame();
    // Also lays out the row, which refreshes the width that the next line reads.
    Distribution().SetSpacing(m_defaultCharacterSpacing);
    if (_share > 0 && distributedWidth() > 0) Fit();
}

void WordMagicCharacterController::Fit() {
    // The scale of everything above the row, which turns the width in the view into the units of
    // the row's parent. With a view 20 wide, a share of 0.8 and a scale of 2 there, the room is 8;
    // a word 10 wide then gets the scale 0.8, if _fullSize is 1.
    const float scaleAround = Object().Scale().x / Object().LocalScale().x;
    const float room = _share * Camera::ViewOf(Camera::MainFor(Object())).Size().x / scaleAround;
    Object().SetLocalScale(std::min(_fullSize, room / distributedWidth()));
    // The row's offset depends on its scale, so it has to be centred again.
    Distribution().Distribute();
}

// What it does

float WordMagicCharacterController::Show() {
    float delay = 0;
    for (const auto& character : m_characters) {
        Tween::Scale(&character->Object(), 1, 0.25f).Ease(Ease::OutSine).Delay(delay);
        delay += 0.05f;
    }
    // Four characters start at 0, 0.05, 0.1 and 0.15 seconds and give 0.2.
    return delay;
}

void WordMagicCharacterController::Hide() {
    for (const auto& character : m_characters) {
        Tween::Scale(&character->Object(), 0, 0.25f).Ease(Ease::InSine);
    }
    // Clears the mark as it reads it, so the rainbow is put away once, and the magic e is only
    // reached for when it has one showing.
    if (std::exchange(m_showingRainbow, false)) MagicE().PlayMagicRainbow(false);
    CallLater(2, &WordMagicCharacterController::RemoveCharacters);
}

float WordMagicCharacterController::PlayLetters() {
    const float delay = m_usesMagic ? RainbowSeconds : 0;
    if (m_usesMagic) {
        m_showingRainbow = true;
        // The vowel stands two places before the magic e: with the e at 3 it is at 1.
        MagicE().SpanRainbow(*m_characters.at(std::size_t(m_magicEIndex - 2)));
        MagicE().PlayMagicRainbow(true);
    }
    _soundingOut.End();
    _soundingOut = Start(SoundOut(delay));
    int turns = 0;
    for (int i = 0; i < characterCount(); ++i) turns += HasTurn(i);
    // Four characters with a magic e among them have three turns: 0.65 + 3 * 0.8 = 3.05 seconds.
    return delay + TurnSeconds * float(turns);
}

bool WordMagicCharacterController::HasTurn(int place) const {
    // Without a silent u its index is -1, which no place equals.
    return place != _silentUIndex && !(m_usesMagic && place == m_magicEIndex);
}

Task<> WordMagicCharacterController::SoundOut(float delay) {
    co_await Seconds(delay);
    // The count is read again after each wait, so the loop ends by itself when the row has been
    // emptied.
    for (int i = 0; i < characterCount(); ++i) {
        if (!HasTurn(i)) continue;
        PlayLetter(i);
        co_await Seconds(TurnSeconds);
    }
}

// The vowel's mouth moves with the voice of its magic e.
void WordMagicCharacterController::PlayLetter(int turn) {
    Character2D& character = *m_characters[std::size_t(turn)];
    // With a q at 0 and its u at 1, the u is set going in turn 0.
    if (turn + 1 == _silentUIndex) m_characters.at(std::size_t(_silentUIndex))->Speak(false);
    if (!m_usesMagic || turn != m_magicEIndex - 2) return character.Speak(true);
    Character2D& magicE = MagicE();
    if (magicE.lipSyncController() && character.lipSyncController()) {
        magicE.lipSyncController()->LinkController(character.lipSyncController());
    }
    character.Speak(false);
    magicE.Speak(true);
}

void WordMagicCharacterController::PlayMagicHighlight() {
    // Turns that are still to come would otherwise speak into the highlight.
    _soundingOut.End();
    for (const auto& character : m_characters) character->PlayHighlight();
}

void WordMagicCharacterController::PlayWordMagic() {
    for (const auto& character : m_characters) character->PlayWordMagic();
    Distribution().TweenTo(0, 0.5f);
}

void WordMagicCharacterController::PlayIdle() {
    for (const auto& character : m_characters) character->PlayIdle();
}

}  // namespace Duruzivovaz
