#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/data/loading.h"
#include "engine/draw/picture.h"
#include "engine/math/color.h"
#include "engine/scene/data_asset.h"
#include "engine/scene/template.h"
#include "games/tracing/trace_action.h"

namespace Tracing {

enum class TracingLetterlingType { Singular, Plural, MagicVowel, LongVowel };

// How one letter, or a team of letters, is traced: its strokes, what it looks like meanwhile, and who it is.
class TraceObjectConfig : public Engine::DataAsset {
public:
    // One letter of those that stand there, on a drawing of 400 x 460, as wide as its character.
    struct Letter {
        void Describe(Engine::Fields& field);
        std::string strokes;
        Engine::Ref<Engine::Picture> shape;  // filled, drawn twice as large
        float at = 0;                        // how far aside it stands
    };

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

    std::string Identifier() const;  // "TraceObject_letter_a", "TraceObject_letters_sh"

    const Engine::AssetReference& LetterlingNameAudio() const { return letterlingNameAudioLS; }
    const Engine::AssetReference& DuruzivovaZoundAudio() const { return duruzivovaZoundAudioLS; }
    const Engine::AssetReference& CustomIntroAudio() const { return customIntroAudio; }
    Engine::Template& DuruzivovaZpinePrefab() const { return *duruzivovaZpinePrefab; }
    Engine::Picture* TraceBackingSprite() const { return traceBackingSprite.Get(); }
    Engine::Picture* TraceLetterSprite() const { return traceLetterSprite.Get(); }
    Engine::Color LetterFillColor() const { return letterFillColor; }
    TracingLetterlingType LetterlingType() const { return letterlingType; }
    float MaxDistance() const { return maxDistance; }
    float MinDistance() const { return minDistance; }
    float Size() const { return size; }
    const std::vector<TraceAction>& TraceActions() const { return traceActions; }
    const std::vector<Letter>& Letters() const { return letters; }
    const std::array<Engine::Vec2, 2>& TracingBounds() const { return tracingBounds; }
    int TotalSubpositions() const { return totalSubpositions; }

    void AddTouchAction();
    void UpdateTotalValues();  // there must be a stroke

private:
    Engine::AssetReference letterlingNameAudio, letterlingNameAudioLS;
    Engine::AssetReference duruzivovaZoundAudio, duruzivovaZoundAudioLS;
    Engine::AssetReference customIntroAudio;
    Engine::Ref<Engine::Template> duruzivovaZpinePrefab;
    Engine::Ref<Engine::Picture> traceBackingSprite, traceLetterSprite;
    Engine::Color letterFillColor{0, 0, 0, 0};
    TracingLetterlingType letterlingType = TracingLetterlingType::Singular;
    float maxDistance = 1.5f;  // how far the finger may stray
    float minDistance = 0.5f;  // how near it has to come to a target
    std::vector<Letter> letters;
    float size = 1;  // how much larger than its character it is drawn

    float totalLength = 0;
    int totalSubpositions = 0;
    std::array<Engine::Vec2, 2> tracingBounds;
    std::vector<TraceAction> traceActions;
};

}  // namespace Tracing
