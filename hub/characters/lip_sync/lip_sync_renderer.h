#pragma once
#include <string>

#include "core/utilities/serialized_dictionary.h"
#include "engine/draw/sprite.h"
#include "engine/figure/figure.h"

namespace Tidewell::LipSync {

// The shapes of a mouth, each for a group of speech sounds. Rest is the closed, silent one.
enum class LipSyncPhonetic { AI, E, ETC, FV, L, MBP, O, U, WQ, Rest };

// A mouth that can take a shape.
class ILipSyncRenderer : public Engine::Component {
public:
    virtual void SetFrame(LipSyncPhonetic phonetic) = 0;
};

// The mouth of a figure on the same object: a slot that shows "mouth/ai" and the like. At rest its clips and its skin
// say again what is there, so that it can still laugh.
class LipSyncFigureRenderer : public ILipSyncRenderer {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, slot); }
    void SetFrame(LipSyncPhonetic phonetic) override;

    std::string slot = "mouth_1";
};

// The mouth of something that isn't a figure: a sprite that shows a picture for each shape.
class LipSyncSpriteRenderer : public ILipSyncRenderer {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override { FindSprite(); }
    void SetFrame(LipSyncPhonetic phonetic) override;

private:
    bool FindSprite();

    SerializedDictionary<LipSyncPhonetic, Engine::Ref<Engine::Picture>> m_sprites;
    Engine::Ref<Engine::Sprite> m_spriteRenderer;
};

// Stands where a character has a mouth that keeps its shape.
class LipSyncMorphRenderer : public ILipSyncRenderer {
public:
    void SetFrame(LipSyncPhonetic) override {}
};

}  // namespace Tidewell::LipSync
