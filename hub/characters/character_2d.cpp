/*
 * Plays a letter character, which may consist of several figures that act as one. Movements go
 * through ChangeAnimation, which ends what belongs to the old state, notes the new one and then
 * plays or queues clips on each figure. Only the first figure reports the end of a movement.
 * Blinking and highlights run on tracks of their own beside it. Speech goes through a lip sync
 * controller that exists only if the mouth was asked for, so each speaking method also has a way
 * without it.
 */
#include "hub/characters/character_2d.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "core/utilities/list_extensions.h"
#include "engine/base/log.h"
#include "engine/time/wait.h"

namespace Duruzivovaz::Character {

using namespace Engine;
using Tidewell::Audio::AudioGroup;
using Tidewell::Audio::AudioManager;
using Tidewell::LipSync::LipSyncController;
using Tidewell::LipSync::LipSyncFigureRenderer;

static const Registered<Character2D> registered;

void CharacterAnimationGroup::Describe(Fields& field) { FIELDS(field, inAnimation, loopAnimation, outAnimation); }

void Character2D::Describe(Fields& field) {
    FIELDS(field, m_characterType, m_randomiseSkinOnEnable, m_enableBlinking, m_hideAtStart, m_popinAtStart,
           m_popinDelay, m_totalWaveAnimations, m_sound, m_useLipsyncMouth, m_showShadow, m_particleSystem,
           m_rainbowAnimator, m_sfxPopIn, m_animationBlink, m_animationHighlight, m_animationPopIn, m_animationDropIn,
           m_animationIdle, m_animationIdleSide, m_animationReactionLeft, m_animationReactionRight,
           m_animationCelebrate, m_animationWave1, m_animationWave2, m_animationLetterMagic);
}

// Its beginning

void Character2D::OnCreated() {
    // Must be read before the next line can set the scale to 0, since ResetScale and Speak take
    // this as the full size.
    m_defaultScale = Object().LocalScale();
    // A pop-in without delay isn't hidden beforehand, as there is no wait in which the figure
    // would be seen.
    if (m_hideAtStart || (m_popinAtStart && m_popinDelay > 0)) Object().SetLocalScale(0);
    if (!m_characterType) m_characterType = Get<Character2DData>();
    ShowShadow(m_showShadow);
    if (m_useLipsyncMouth) SetupLipSync();
    m_awake = true;
}

void Character2D::OnEnabled() {
    // Takes blinking up again when an idling character is enabled. For an idle that begins later,
    // ChangeAnimation starts it.
    if (IsIdling() && m_enableBlinking) m_blinkRoutine = Start(Blink());
}

void Character2D::OnFirstFrame() {
    if (m_characterType) SetSkin(m_randomiseSkinOnEnable ? m_characterType->RandomId() : m_characterType->Id());
    // Without a pop-in, idling begins only if nobody has asked for another animation before the
    // first frame.
    if (m_popinAtStart) CallLater(m_popinDelay, &Character2D::PlayPopIn);
    else if (m_currentAnimation == CharacterAnimation::None) PlayIdle();
}

void Character2D::SetupLipSync() {
    m_lipSyncController = Object().Add<LipSyncController>();
    for (const Ref<Figure>& figure : Figures()) {
        // A figure without this slot is passed over, and the others still get their mouths.
        if (!figure->HasSlot("mouth_1")) {
            Log::Warning(this, "[Character2d] SetupLipSync: Could not find mouthslot. ID={0}",
                         m_characterType ? m_characterType->Id() : "");
            continue;
        }
        figure->Object().Add<LipSyncFigureRenderer>();
        m_lipSyncController->AddMouth(figure->Object());
    }
}

const std::vector<Ref<Figure>>& Character2D::Figures() const {
    // The list is gathered at the first question and then kept, so figures added later aren't
    // noticed. An empty list is gathered anew each time.
    if (m_skeletonAnimation.empty()) {
        for (Figure* figure : Object().GetAllInChildren<Figure>(true)) m_skeletonAnimation.emplace_back(figure);
    }
    return m_skeletonAnimation;
}

Figure* Character2D::skeleton() const { return Figures().empty() ? nullptr : Figures().front().Get(); }

bool Character2D::isMagicE() const {
    const std::string id = m_characterType ? m_characterType->Id() : "";
    return id.find("_magic") != id.npos || id.find("_e") != id.npos;
}

// All split vowels share one magic e. In a team each letter wears its own skin.
void Character2D::SetSkin(const std::string& skin) {
    if (m_characterType) {
        m_characterType->SetId(skin);
        // The data may refuse an id, so it is read back. After a refusal the figures keep the skin
        // they had.
        if (m_characterType->Id() != skin) return;
    }
    // "a_e" becomes "e_magic", while "sh" is used as it is.
    if (Figures().size() == 1) return Figures()[0]->SetSkin(skin.find("_e") == skin.npos ? skin : "e_magic");
    // Drops the endings and the underscores: "i_g_h_high" becomes "i_g_h" and then "igh", one
    // letter per figure. With more letters than figures the last letters are left out, and with
    // fewer the last figures keep their skin.
    std::string letters = skin.substr(0, skin.find("_high"));
    letters = letters.substr(0, letters.find("_low"));
    std::erase(letters, '_');
    for (std::size_t i = 0; i < std::min(letters.size(), Figures().size()); ++i) {
        Figures()[i]->SetSkin(letters.substr(i, 1));
    }
}

void Character2D::ForceHide() {
    // Before OnCreated only the wish is noted. A scale of 0 set now would be remembered there as
    // the full size, and the character could never grow back.
    if (!m_awake) {
        m_hideAtStart = true;
        return;
    }
    // A squash that still runs would write its own scale over the 0.
    Tween::StopAllOn(Object());
    Object().SetLocalScale(0);
}

void Character2D::ShowShadow(bool isShown) {
    for (const Ref<Figure>& figure : Figures()) {
        if (isShown) figure->ResetPicture("shadow");
        else figure->SetPicture("shadow", "none");
    }
}

// Animations

void Character2D::ChangeAnimation(CharacterAnimation animation, int waveLoops) {
    using enum CharacterAnimation;
    // Stands before the comparison below: a character that idles and has no side clips then counts
    // as unchanged and its idle isn't started anew.
    if (animation == IdleSide && m_animationIdleSide.empty()) animation = Idle;
    // Asking for the running animation does nothing, so a second wave during a wave isn't played
    // and its waveLoops are lost.
    if (animation == m_currentAnimation) return;
    // A pop-in that still waits for its delay would otherwise break into the new animation.
    CancelCalls(&Character2D::PlayPopIn);
    StopBlinkAnimation();
    // Makes the callbacks of earlier idles out of date. One that was queued with 4 finds 5 here
    // and QueueIdle returns, so two chains never run side by side.
    ++_idles;
    // Groups have a closing clip. Idles are appended and not played at once, so they follow after
    // it.
    if (m_currentAnimationGroup && (m_currentAnimation == Wave || m_currentAnimation == WordMagic)) {
        for (const Ref<Figure>& figure : Figures()) figure->Append(m_currentAnimationGroup->outAnimation);
    }
    m_currentAnimation = animation;
    switch (animation) {
        case None: break;
        case Idle:
        case IdleSide:
            // Has to be set before QueueIdle, which picks its clips by it.
            m_currentIdleAnimation = animation;
            for (const Ref<Figure>& figure : Figures()) QueueIdle(figure, _idles);
            if (m_enableBlinking) m_blinkRoutine = Start(Blink());
            break;
        case Wave: {
            const bool isSecond = Random::Shared().Range(0, m_totalWaveAnimations) == 1;
            PlayGroup(isSecond ? m_animationWave2 : m_animationWave1, waveLoops);
            break;
        }
        case PopIn: PlayOnce({m_animationPopIn}, m_sfxPopIn); break;
        case DropIn: PlayOnce({m_animationDropIn}); break;
        case Celebration: PlayOnce(m_animationCelebrate); break;
        case ReactionRight: PlayOnce(m_animationReactionRight); break;
        case ReactionLeft: PlayOnce(m_animationReactionLeft); break;
        case WordMagic: PlayGroup(m_animationLetterMagic, 0); break;
    }
}

// One idle follows the other, as long as nothing else has begun. Each figure has its own, so that no two move in step.
void Character2D::QueueIdle(const Ref<Figure>& figure, int idle) {
    const Clips& clips = m_currentIdleAnimation == CharacterAnimation::IdleSide ? m_animationIdleSide : m_animationIdle;
    if (!figure || clips.empty() || idle != _idles) return;
    const int drawn = Random::Shared().Range(0, int(clips.size()) - 1);
    // Only one clip is queued ahead for a figure. Its end draws the next, with the same number, so
    // the chain lasts until that number is out of date.
    figure->Append(clips[std::size_t(drawn)], MAIN_ANIMATION_TRACK, false,
                   {this, [this, figure, idle] { QueueIdle(figure, idle); }});
}

// The end of a movement is that of the first figure.
Callback<> Character2D::WhenOver(const Figure& figure) {
    // With three figures AnimationComplete would otherwise be called three times for one movement.
    return &figure == skeleton() ? Callback<>(this, &Character2D::AnimationComplete) : Callback<>();
}

void Character2D::PlayOnce(const Clips& clips, const AssetReference& sound) {
    for (const Ref<Figure>& figure : Figures()) {
        // Each figure draws its own clip, so a team may show different ones at the same time.
        figure->Play(ListExtensions::RandomItem(clips), MAIN_ANIMATION_TRACK, false, WhenOver(*figure));
    }
    if (sound.IsValid()) AudioManager::Sound(sound);
}

void Character2D::PlayGroup(const CharacterAnimationGroup& group, int loops) {
    // Keeps the address and no copy, because ChangeAnimation needs the closing clip later. Pass a
    // member, not a temporary group.
    m_currentAnimationGroup = &group;
    for (const Ref<Figure>& figure : Figures()) {
        figure->Play(group.inAnimation);
        // Zero loops means without end: there is no closing clip and no callback until
        // ChangeAnimation moves on. Two loops give in, loop, loop, out and then AnimationComplete.
        if (loops <= 0) {
            figure->Append(group.loopAnimation, MAIN_ANIMATION_TRACK, true);
            continue;
        }
        for (int i = 0; i < loops; ++i) figure->Append(group.loopAnimation);
        figure->Append(group.outAnimation, MAIN_ANIMATION_TRACK, false, WhenOver(*figure));
    }
}

// The clip is started first and the size comes back at the end of the frame, so the character
// isn't seen before its entrance has begun. Without a clip it simply appears.
void Character2D::PlayPopIn() {
    if (!m_animationPopIn.empty()) ChangeAnimation(CharacterAnimation::PopIn);
    Start(ResetScale());
}

Task<> Character2D::ResetScale() {
    co_await EndOfFrame();
    Object().SetLocalScale(m_defaultScale);
}

// What it does meanwhile

Task<> Character2D::Blink() {
    // Runs until StopBlinkAnimation ends it. A round takes 3.5 to 8.5 seconds: the drawn wait,
    // then half a second for the blink before its track is cleared.
    while (true) {
        co_await Seconds(Random::Shared().Range(3.f, 8.f));
        PlayBlink();
        co_await Seconds(0.5);
        for (const Ref<Figure>& figure : Figures()) figure->Clear(BLINK_ANIMATION_TRACK);
    }
}

void Character2D::PlayBlink() {
    if (m_animationBlink.empty()) return;
    for (const Ref<Figure>& figure : Figures()) figure->Append(m_animationBlink, BLINK_ANIMATION_TRACK);
}

void Character2D::StopBlinkAnimation() {
    // The routine may be stopped within that half second and then no longer clears the track, so
    // this is done here.
    m_blinkRoutine.End();
    for (const Ref<Figure>& figure : Figures()) figure->Clear(BLINK_ANIMATION_TRACK);
}

void Character2D::PlayHighlight() {
    if (!m_animationHighlight.empty()) {
        // Has a track of its own, so the movement on the main track goes on.
        for (const Ref<Figure>& figure : Figures()) figure->Play(m_animationHighlight, HIGHLIGHT_ANIMATION_TRACK);
    }
    if (m_particleSystem) m_particleSystem->Play();
}

void Character2D::PlayMagicRainbow(bool show) {
    if (m_rainbowAnimator) m_rainbowAnimator->SetTrigger(show ? "in" : "out");
}

void Character2D::SpanRainbow(const Character2D& vowel) {
    if (!m_rainbowAnimator) return;
    constexpr float drawnWidth = 4.6f;
    SceneObject& rainbow = *m_rainbowAnimator->Object().Parent();
    // The distance is measured in this character's own space and is negative when the vowel stands
    // to the left. For -2.3 the rainbow's middle goes to -1.15 and its width to 2.3 / 4.6 = 0.5,
    // which is why the scale takes the absolute value.
    const float way = Object().ToLocal(vowel.Object().Position()).x;
    rainbow.SetLocalPosition({way / 2, rainbow.LocalPosition().y});
    rainbow.SetLocalScale({std::abs(way) / drawnWidth, 1, 1});
}

// Speaking

void Character2D::Speak(bool playSound) {
    // Brings an earlier squash to its end first. A new one that began at a half pressed size would
    // come back to that size and not to the full one.
    _squash.Complete();
    _squash = Tween::Scale(&Object(), m_defaultScale * Vec3(1, 0.95f, 1), 0.25f).Ease(Ease::InOutSine).ThereAndBack();
    PlayHighlight();
    if (playSound && m_lipSyncController) m_lipSyncController->PlayVO(m_sound);
}

void Character2D::Answer(const AssetReference& line) {
    Speak(false);
    // The pop-in sound stands in when there is no mouth or the controller doesn't take the line.
    if (!m_lipSyncController || !m_lipSyncController->Answer(line)) AudioManager::Sound(m_sfxPopIn);
}

void Character2D::PlayVO(const AssetReference& line, float delay, Callback<> completeCallback) {
    // Without a mouth the callback comes at once, so that whoever waits for the end of the line
    // isn't left hanging.
    if (m_lipSyncController) m_lipSyncController->PlayVO(line, delay, std::move(completeCallback));
    else completeCallback();
}

Task<> Character2D::Say(const AssetReference& line, float delay) {
    // The line starts with the call itself, even if nobody awaits the task. The task only waits
    // for silence, so it also lasts through any other line this character is speaking, and without
    // a mouth it has nothing to wait for.
    PlayVO(line, delay);
    return UntilSilent();
}

Task<> Character2D::UntilSilent() {
    while (m_lipSyncController && m_lipSyncController->IsSpeaking()) co_await NextFrame();
}

void Character2D::PlayVO(const Lines& lines, float delay, Callback<> completeCallback) {
    if (m_lipSyncController) m_lipSyncController->PlayVO(lines, delay, std::move(completeCallback));
    else completeCallback();
}

// Goes straight to the audio manager, so this character's lip sync controller has no part in it
// and UntilSilent doesn't wait for it.
void Character2D::PlayVO(const Tidewell::Audio::AudioConfig& audioConfig) {
    AudioManager::Say(AssetReference(audioConfig.Key()));
}

}  // namespace Duruzivovaz::Character
