/*
 * Shows a letter by tweens and routines: popping in and out scales the whole object, a tap
 * squashes m_letterling, and each eyelid is switched on and off by a loop of its own. The eyelids
 * are gathered on the first frame, so a change of layer or order before that reaches only the body
 * and its shadows.
 */
#include "hub/characters/view/letterling.h"

#include "core/audio/audio_manager.h"
#include "engine/math/random.h"
#include "engine/scene/layers.h"
#include "engine/time/wait.h"
#include "hub/characters/view/character_3d_animation.h"

using namespace Engine;
using Duruzivovaz::Character3DAnimation;
using Tidewell::Audio::AudioManager;

static const Registered<Letterling> registered;

static void PlayEffect(const AssetReference& sound, float delay = 0) {
    if (sound.IsValid()) AudioManager::Sound(sound, delay);
}

void Letterling::Describe(Fields& field) {
    FIELDS(field, m_key, m_forceWordMagicSprite, m_letterling, m_duruzivovaZprite, m_particleSystem, m_shadows,
           m_letterSoundReference, m_PlaySoundOnSelect, m_wordMagicSprite, m_blinkEyes, m_letterlingEyesInterval,
           m_letterlingEyesDuration, m_hideOnStart, m_popinSoundReference, m_isInteractive);
}

void Letterling::OnCreated() {
    // Read before the object is hidden, since PlayPopIn grows back to this scale; the other way
    // round it would stay at 0.
    _startScale = Object().LocalScale();
    if (m_hideOnStart) Object().SetLocalScale(0);
}

void Letterling::OnFirstFrame() {
    if (!m_duruzivovaZprite) return;
    for (Sprite* eyelid : m_duruzivovaZprite->Object().GetAllInChildren<Sprite>(true)) {
        // The search can give the body's own sprite too, which would vanish and blink if it were
        // taken for an eyelid.
        if (eyelid == m_duruzivovaZprite.Get()) continue;
        m_letterlingEyes.emplace_back(eyelid);
        eyelid->Object().SetActive(false);
        if (m_blinkEyes) Start(Blink(eyelid));
    }
}

Task<> Letterling::Blink(Ref<Sprite> eyelid) {
    while (true) {
        // A new wait is drawn for each blink. With the default values an eyelid is hidden for 3 to
        // 8 seconds and then shown for 0.12.
        co_await Seconds(Random::Shared().Range(m_letterlingEyesInterval.x, m_letterlingEyesInterval.y));
        eyelid->Object().SetActive(true);
        co_await Seconds(m_letterlingEyesDuration);
        eyelid->Object().SetActive(false);
    }
}

void Letterling::Initalise(bool isInteractive, bool forceWordMagicSprite) {
    m_isInteractive = isInteractive;
    // False leaves the pictures alone; it doesn't bring back the usual one after an earlier call
    // with true.
    if (!forceWordMagicSprite) return;
    m_forceWordMagicSprite = true;
    m_duruzivovaZprite->picture = m_wordMagicSprite;
    m_duruzivovaZprite->Object().SetLocalScale(s_wordMagicScale);
    m_duruzivovaZprite->Object().SetLocalPosition({0, -0.04f, 0});
}

// Touches

void Letterling::OnPointerClick(PointerEvent&) {
    if (m_isInteractive) Select(true);
    Event_Click.Raise(*this);
}

void Letterling::Select(bool playSound) {
    // Brings a squash that is still running to its end first, so that quick taps don't start the
    // next one from a half-squashed scale.
    _squash.Complete();
    _squash = Tween::Scale(m_letterling.Get(), s_squashSquishScale, 0.25f).Ease(Ease::InOutSine).ThereAndBack();
    if (m_particleSystem) m_particleSystem->Play();
    if (m_PlaySoundOnSelect && playSound) AudioManager::Answer(m_letterSoundReference);
}

// Coming and going

void Letterling::PlayPopIn(float delay, float) {
    // Set at once and not after the delay, so the letter is out of sight while it waits.
    Object().SetLocalScale(0);
    // The wave comes when the growing ends: with a delay of 1 second, 1.3 seconds after the call.
    Tween::Scale(&Object(), _startScale, 0.3f).Ease(Ease::OutBack).Delay(delay).Then(this, &Letterling::Greet);
    PlayEffect(m_popinSoundReference, delay);
}

void Letterling::Greet() {
    if (auto body = Get<Character3DAnimation>()) body->PlayWave(0, 0);
}

void Letterling::PopOut(float delay) {
    // Only the scale goes to 0. The object stays, and PlayPopIn can bring it back.
    Tween::Scale(&Object(), 0, 0.3f).Ease(Ease::InBack).Delay(delay);
    PlayEffect(m_popinSoundReference, delay);
}

void Letterling::PlayCelebration() {
    if (auto body = Get<Character3DAnimation>()) body->PlayCelebration(0, 0);
}

// Where its pictures are drawn

std::vector<Sprite*> Letterling::Pictures() const {
    // Gathered anew for each call, so eyelids that were found in the meantime are included and
    // empty references are left out.
    std::vector<Sprite*> pictures;
    const auto add = [&](const Ref<Sprite>& picture) {
        if (picture) pictures.push_back(picture.Get());
    };
    add(m_duruzivovaZprite);
    for (const Ref<Sprite>& shadow : m_shadows) add(shadow);
    for (const Ref<Sprite>& eyelid : m_letterlingEyes) add(eyelid);
    return pictures;
}

void Letterling::SetLayer(int layer) {
    for (const Sprite* picture : Pictures()) picture->Object().layer = layer;
}

void Letterling::SetLayer(std::string_view layerName) { SetLayer(Layers::Named(layerName)); }

void Letterling::SetSortingLayer(const std::string& name) {
    for (Sprite* picture : Pictures()) picture->layer = name;
}

void Letterling::SetSortingLayerNum(int num) {
    if (!m_duruzivovaZprite) return;
    // Adds to the present order, so calls add up: 10 and then 10 again raise each picture by 20,
    // while their order among themselves stays the same.
    for (Sprite* picture : Pictures()) picture->order += num;
}
