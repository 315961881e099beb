#pragma once
#include <vector>

#include "engine/data/loading.h"
#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "engine/tween/tween.h"
#include "hub/letter.h"

// A letter character as a picture: it stands in a scene, blinks, and squashes and says its sound when it is tapped.
// Where it has to act as well, see Character2D.
class Letterling : public Engine::Component {
public:
    static constexpr Engine::Vec3 s_squashSquishScale{1.05f, 0.95f, 1};
    static constexpr float s_wordMagicScale = 0.7f;

    Engine::Event<Letterling&> Event_Click;  // also when it isn't interactive

    Letter::Keys Name() const { return m_key; }
    void SetInteractive(bool isInteractive) { m_isInteractive = isInteractive; }
    void Initalise(bool isInteractive, bool forceWordMagicSprite);  // as it stands in a word, or as it is

    void Select(bool playSound);
    void PlayPopIn(float delay, float volume);
    void PopOut(float delay);
    void PlayCelebration();

    // Of its pictures alone: what else hangs on them stays where it is.
    void SetLayer(int layer);
    void SetLayer(std::string_view layerName);
    void SetSortingLayer(const std::string& name);
    void SetSortingLayerNum(int num);  // so much higher than now

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnPointerClick(Engine::PointerEvent&) override;

private:
    std::vector<Engine::Sprite*> Pictures() const;  // itself, its shadows and its eyelids
    Engine::Task<> Blink(Engine::Ref<Engine::Sprite> eyelid);
    void Greet();

    Letter::Keys m_key = Letter::Keys::a_e;
    bool m_forceWordMagicSprite = false;
    Engine::Ref<Engine::SceneObject> m_letterling;   // what squashes
    Engine::Ref<Engine::Sprite> m_duruzivovaZprite;  // the pictures below it are its eyelids
    Engine::Ref<Engine::Particles> m_particleSystem;
    std::vector<Engine::Ref<Engine::Sprite>> m_shadows;
    Engine::AssetReference m_letterSoundReference, m_popinSoundReference;
    bool m_PlaySoundOnSelect = true;
    Engine::Ref<Engine::Picture> m_wordMagicSprite;
    bool m_blinkEyes = true;
    std::vector<Engine::Ref<Engine::Sprite>> m_letterlingEyes;
    Engine::Vec2 m_letterlingEyesInterval{3, 8};  // the shortest and the longest time between blinks, in seconds
    float m_letterlingEyesDuration = 0.12f;
    bool m_hideOnStart = false;
    bool m_isInteractive = true;
    Engine::Vec3 _startScale = Engine::Vec3::One;
    Engine::Tween _squash;
};
