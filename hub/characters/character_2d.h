#pragma once
#include <string>
#include <vector>

#include "core/audio/audio_config.h"
#include "engine/draw/particles.h"
#include "engine/figure/animator.h"
#include "engine/figure/figure.h"
#include "engine/tween/tween.h"
#include "hub/characters/character_2d_data.h"
#include "hub/characters/i_character_2d.h"
#include "hub/characters/lip_sync/lip_sync_controller.h"

namespace Duruzivovaz::Character {

enum class CharacterAnimation {
    None,
    Idle,
    IdleSide,
    Wave,
    PopIn,
    DropIn,
    Celebration,
    ReactionRight,
    ReactionLeft,
    WordMagic,
};

// Three clips that belong together: into a movement that goes on, and out of it again.
struct CharacterAnimationGroup {
    void Describe(Engine::Fields& field);
    std::string inAnimation, loopAnimation, outAnimation;
};

// A letter character. It idles and blinks until somebody wants it to do something, and goes back to that by itself. Its
// figure is on its own object; the letters of a team are figures below it that do everything together.
class Character2D : public Engine::Component, public ICharacter2D {
public:
    static constexpr int MAIN_ANIMATION_TRACK = 0;
    static constexpr int BLINK_ANIMATION_TRACK = 1;
    static constexpr int HIGHLIGHT_ANIMATION_TRACK = 2;
    using Lines = std::vector<Engine::AssetReference>;  // of lip-sync configurations

    Engine::Event<Character2D*> Event_Click;

    // What it does. Asking for what it does already changes nothing.
    void PlayIdle() override { ChangeAnimation(CharacterAnimation::Idle); }
    void PlaySideIdle() override { ChangeAnimation(CharacterAnimation::IdleSide); }
    void PlayWave(int loops) override { ChangeAnimation(CharacterAnimation::Wave, loops); }
    void PlayPopIn() override;
    virtual void PlayDropIn() { ChangeAnimation(CharacterAnimation::DropIn); }
    void PlayReactionRight() override { ChangeAnimation(CharacterAnimation::ReactionRight); }
    virtual void PlayReactionLeft() { ChangeAnimation(CharacterAnimation::ReactionLeft); }
    void PlayCelebration() override { ChangeAnimation(CharacterAnimation::Celebration); }
    void PlayWordMagic() { ChangeAnimation(CharacterAnimation::WordMagic); }

    // What it does meanwhile
    virtual void PlayBlink();
    virtual void PlayHighlight();
    void PlayMagicRainbow(bool show);
    void SpanRainbow(const Character2D& vowel);  // it leads from this magic e to there
    void StopBlinkAnimation();

    // Squashes, glows and says the sound of its letter.
    void Speak(bool playSound) override;
    // What it does when it is touched: the same, or with another line. While somebody speaks it only pops.
    void Answer() override { Answer(m_sound); }
    void Answer(const Engine::AssetReference& line);
    // Lines that move its mouth. One that can't be spoken is over at once.
    void PlayVO(const Engine::AssetReference& line, float delay = 0, Engine::Callback<> completeCallback = {});
    void PlayVO(const Lines& lines, float delay, Engine::Callback<> completeCallback);  // any one of them
    // To wait for: over however the line ends.
    Engine::Task<> Say(const Engine::AssetReference& line, float delay = 0);
    // Somebody else's voice: its mouth stays shut.
    void PlayVO(const Tidewell::Audio::AudioConfig& audioConfig);

    void SetSkin(const std::string& skin);
    void ForceHide() override;
    void ShowShadow(bool isShown);

    Engine::Figure* skeleton() const;
    Character2DData* data() const { return m_characterType.Get(); }
    Tidewell::LipSync::LipSyncController* lipSyncController() const { return m_lipSyncController.Get(); }
    const CharacterAnimationGroup& animationLetterMagic() const { return m_animationLetterMagic; }
    CharacterAnimation currentAnimation() const { return m_currentAnimation; }
    bool isMagicE() const;
    Engine::SceneObject& gameObject() const override { return Object(); }

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override { StopBlinkAnimation(); }
    void OnPointerClick(Engine::PointerEvent&) override { Event_Click.Raise(this); }

private:
    using Clips = std::vector<std::string>;

    const std::vector<Engine::Ref<Engine::Figure>>& Figures() const;
    bool IsIdling() const {
        return m_currentAnimation == CharacterAnimation::Idle || m_currentAnimation == CharacterAnimation::IdleSide;
    }
    void SetupLipSync();
    void ChangeAnimation(CharacterAnimation animation, int waveLoops = 3);
    void QueueIdle(const Engine::Ref<Engine::Figure>& figure, int idle);
    void PlayOnce(const Clips& clips, const Engine::AssetReference& sound = {});
    void PlayGroup(const CharacterAnimationGroup& group, int loops);
    Engine::Callback<> WhenOver(const Engine::Figure& figure);
    void AnimationComplete() { ChangeAnimation(m_currentIdleAnimation); }
    Engine::Task<> Blink();
    Engine::Task<> UntilSilent();
    Engine::Task<> ResetScale();

    // What its text says
    Engine::Ref<Character2DData> m_characterType;
    bool m_randomiseSkinOnEnable = false;
    bool m_enableBlinking = true;
    bool m_hideAtStart = true;
    bool m_popinAtStart = true;
    float m_popinDelay = 1;
    int m_totalWaveAnimations = 1;
    Engine::AssetReference m_sound;  // of its letter, as a lip-sync configuration
    bool m_useLipsyncMouth = true;
    bool m_showShadow = true;
    Engine::Ref<Engine::Particles> m_particleSystem;
    Engine::Ref<Engine::Animator> m_rainbowAnimator;
    Engine::AssetReference m_sfxPopIn;
    std::string m_animationBlink, m_animationHighlight, m_animationPopIn, m_animationDropIn;
    Clips m_animationIdle;  // one after the other, by chance; the last one never comes
    Clips m_animationIdleSide, m_animationReactionLeft, m_animationReactionRight, m_animationCelebrate;
    CharacterAnimationGroup m_animationWave1, m_animationWave2, m_animationLetterMagic;

    mutable std::vector<Engine::Ref<Engine::Figure>> m_skeletonAnimation;
    CharacterAnimation m_currentAnimation = CharacterAnimation::None;
    CharacterAnimation m_currentIdleAnimation = CharacterAnimation::None;  // what it goes back to
    const CharacterAnimationGroup* m_currentAnimationGroup = nullptr;
    int _idles = 0;  // how often it has begun to idle
    Engine::Vec3 m_defaultScale = Engine::Vec3::One;
    Engine::Task<> m_blinkRoutine;
    Engine::Tween _squash;
    bool m_awake = false;
    Engine::Ref<Tidewell::LipSync::LipSyncController> m_lipSyncController;
};

}  // namespace Duruzivovaz::Character
