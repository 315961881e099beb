#pragma once
#include <vector>

#include "engine/draw/picture.h"
#include "engine/scene/component.h"
#include "games/painting/canvas/painting_blob.h"
#include "games/painting/canvas/painting_compute.h"

namespace Painting {

class IPaintingBrushConfigProvider {
public:
    virtual ~IPaintingBrushConfigProvider() = default;
    // For one stamp: each call may give another picture and rotation.
    virtual PaintingBrushConfigurationInfo GetConfiguration(PaintingBlob paintBlob) = 0;
    virtual float GetBrushSize() const = 0;
};

// What a tool's stroke looks like. Only the opacity of its pictures counts; the colour comes from the paint.
class PaintingBrushConfiguration : public Engine::Component, public IPaintingBrushConfigProvider {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

    PaintingBrushConfigurationInfo GetConfiguration(PaintingBlob paintBlob) override;
    float GetBrushSize() const override { return brushSize; }
    float GetPaintAlpha() const { return brushAlpha; }
    float GetBrushRotation() const;
    const BrushTip* GetBrushTexture();
    int IncrementBrushTextureIndex();  // gives the one before

private:
    enum class BrushTextureStyles { Single, Sequential, Random };  // the last two never take the last picture

    float brushSize = 1;  // the height of its pictures, as a part of the canvas
    float brushAlpha = 1;
    PaintingBlendModes blendMode = PaintingBlendModes::Additive;
    bool randomTextureRotate = false;
    BrushTextureStyles androidBrushTextureStyle = BrushTextureStyles::Single;
    std::vector<Engine::Ref<Engine::Picture>> androidBrushTextures;
    std::vector<BrushTip> androidBrushTextureBytes;
    int brushTextureIndex = 0;
    PaintingBrushConfigurationInfo m_configInfo;
};

}  // namespace Painting
