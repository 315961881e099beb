/*
 * Builds a row of letter characters, shows and hides it, and lets the letters sound one after
 * another. SetupCharacters comes first: it clears the old row and makes each character hidden, at
 * scale 0. Show then lets them grow, and Hide shrinks them and clears the row a little later. The
 * controller works out times and places, while each character looks after its own scale and sound.
 */
#include "games/spare/letter_row.h"

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"
#include "engine/text/enum_name.h"
#include "engine/time/wait.h"

namespace Stacking {

using namespace Engine;
using Duruzivovaz::AssetLoader;
using Duruzivovaz::WordMagicCharacterDistribution;
using Duruzivovaz::Character::Character2D;
using Tidewell::Audio::AudioManager;

static const Registered<StackingCharacter, StackingCharacterController> registered;

// A letter

void StackingCharacter::Init(Letter::Keys key, bool usesMagicE, bool isVowel, CharacterGameAsset& asset) {
    Log::Info("Initalise Character: {0} | {1} | {2}", EnumName(key), usesMagicE, isVowel);
    m_id = EnumName(key);
    m_usesMagicE = usesMagicE;
    m_isVowel = isVowel;
    m_characterAsset = asset;
    Object().Rename("StackingCharacter-" + m_id);
    ForceHide();
}

Character2D& StackingCharacter::character() {
    if (!m_character) m_character = Object().GetInChildren<Character2D>(true);
    return *m_character;
}

// Stores the model's own scale once, as the size that Show grows to. Without the check a second
// call would store 0, and the letter would stay unseen.
void StackingCharacter::ForceHide() {
    if (m_defaultScale != Vec3::Zero) return;
    m_defaultScale = character().Object().LocalScale();
    character().Object().SetLocalScale(0);
}

// Showing a letter that is already shown does nothing, so its growth does not start over.
void StackingCharacter::Show(float delay) {
    if (std::exchange(m_isShowing, true)) return;
    Tween::Scale(&character().Object(), m_defaultScale, 0.25f).Ease(Ease::OutSine).Delay(delay);
}

void StackingCharacter::Hide() {
    // A sound still waiting would otherwise come from a letter that is gone.
    CancelCalls(&StackingCharacter::Sound);
    m_isShowing = false;
    Tween::Scale(&character().Object(), 0, 0.25f).Ease(Ease::InSine);
}

void StackingCharacter::PlaySound(float delay) { CallLater(delay, &StackingCharacter::Sound); }

void StackingCharacter::Sound() {
    character().Speak(false);
    AudioManager::Sound(m_characterAsset->Sound);
}

// The letter alone does not decide: in a game without the magic e, an e sounds like the others.
bool StackingCharacter::isMagicE() const { return m_usesMagicE && AssetLoader::IsMagicE(m_id); }

// The row

void StackingCharacterController::OnCreated() { m_characterDistribution = Get<WordMagicCharacterDistribution>(); }

void StackingCharacterController::SetupCharacters(const std::vector<std::string>& letters) {
    m_characterLetters = letters;
    // This also cancels the removal that an earlier Hide has planned, which would otherwise clear
    // the new row.
    RemoveCharacters();
    // The last magic e found counts; without one the last place is used.
    int magicE = int(letters.size()) - 1;
    for (int i = 0; i < int(letters.size()); ++i) {
        if (AssetLoader::IsMagicE(letters[std::size_t(i)])) magicE = i;
    }
    for (int i = 0; i < int(letters.size()); ++i) CreateCharacter(i, magicE);
    Start(Distribute());
}

void StackingCharacterController::RemoveCharacters() {
    CancelCalls(&StackingCharacterController::RemoveCharacters);
    m_characters.clear();
    m_characterDistribution->Clear();
}

void StackingCharacterController::CreateCharacter(int place, int magicE) {
    const std::string& letter = m_characterLetters[std::size_t(place)];
    // The vowel stands two places before the magic e. With c, a, k and the magic e at place 3,
    // that is the a at place 1, and its asset is looked up as "a_e".
    const bool usesMagicE = m_stackingActivity->usesMagicE(), isVowel = place == magicE - 2;
    const auto key = EnumFromName<Letter::Keys>(letter);
    auto* asset = m_stackingActivity->GetCharacterAsset(usesMagicE && isVowel ? letter + "_e" : letter);
    if (!key || !asset) return Log::Warning(this, "There is no character for the letter {0}: the row lacks it", letter);
    SceneObject& model = SceneObject::Create(*asset->ModelPrefabSpine, &Object());
    // A model may bring the component with it; it is added only when missing.
    StackingCharacter* character = model.Get<StackingCharacter>();
    if (!character) character = &model.Add<StackingCharacter>();
    character->Init(*key, usesMagicE, isVowel, *asset);
    m_characters.emplace_back(character);
}

// Lays out the row at the end of the frame, after the changes made to it during that frame.
Task<> StackingCharacterController::Distribute() {
    co_await EndOfFrame();
    m_characterDistribution->Distribute();
}

void StackingCharacterController::Show() {
    Start(Distribute());
    float delay = 0;
    // The exchange passes the old delay and stores the next one: the letters start at 0, 0.05, 0.1
    // seconds and so on.
    for (const auto& character : m_characters) character->Show(std::exchange(delay, delay + 0.05f));
}

void StackingCharacterController::Hide() {
    for (const auto& character : m_characters) character->Hide();
    // Two seconds leave time for the shrinking, which takes a quarter of a second.
    CallLater(2, &StackingCharacterController::RemoveCharacters);
}

void StackingCharacterController::PlayWordMagic() {
    for (const auto& character : m_characters) character->PlayWordMagic();
}
void StackingCharacterController::PlayIdle() {
    for (const auto& character : m_characters) character->ReturnToIdle();
}
void StackingCharacterController::PlayMagicHighlight() {
    for (const auto& character : m_characters) character->Highlight();
}

// A silent u and the magic e get no sound and take no time. For c, a, k and a magic e the sounds
// start at 0.65, 1.45 and 2.25 seconds, and 3.05 is returned.
float StackingCharacterController::PlayLetters() {
    float delay = m_stackingActivity->usesMagicE() ? 0.65f : 0;  // the magic e begins
    const int silentU = AssetLoader::SilentUIndex(m_characterLetters);
    for (int i = 0; i < int(m_characters.size()); ++i) {
        StackingCharacter& character = *m_characters[std::size_t(i)];
        if (i != silentU && !character.isMagicE()) character.PlaySound(std::exchange(delay, delay + 0.8f));
    }
    return delay;
}

}  // namespace Stacking
