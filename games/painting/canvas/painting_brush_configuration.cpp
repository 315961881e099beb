/*
 * Gives each stamp its look. Size, alpha and blend mode are taken once in OnCreated, while
 * GetConfiguration renews picture and rotation at each call, so asking has an effect: it moves a
 * sequence of pictures on.
 */
#include "games/painting/canvas/painting_brush_configuration.h"

#include "engine/math/random.h"

namespace Painting {

using namespace Engine;

static const Registered<PaintingBrushConfiguration> registered;

void PaintingBrushConfiguration::Describe(Fields& field) {
    FIELDS(field, brushSize, brushAlpha, blendMode, randomTextureRotate, androidBrushTextureStyle,
           androidBrushTextures);
}

void PaintingBrushConfiguration::OnCreated() {
    // The pixels have to be there before GetBrushTexture is called below. It hands out pointers
    // into this vector, so the vector must not grow while a stamp still holds one.
    for (const auto& picture : androidBrushTextures) androidBrushTextureBytes.emplace_back(Pixels::Of(*picture));
    m_configInfo = {GetBrushSize(), GetBrushRotation(), GetPaintAlpha(), GetBrushTexture(), blendMode};
}

PaintingBrushConfigurationInfo PaintingBrushConfiguration::GetConfiguration(PaintingBlob) {
    m_configInfo.texture = GetBrushTexture();
    m_configInfo.rotation = GetBrushRotation();
    return m_configInfo;
}

const BrushTip* PaintingBrushConfiguration::GetBrushTexture() {
    const int count = int(androidBrushTextureBytes.size());
    if (count == 0) return nullptr;
    int index = 0;
    switch (androidBrushTextureStyle) {
        case BrushTextureStyles::Single: break;
        case BrushTextureStyles::Sequential: index = IncrementBrushTextureIndex(); break;
        case BrushTextureStyles::Random: index = brushTextureIndex = Random::Shared().Range(0, count - 1); break;
    }
    return &androidBrushTextureBytes[std::size_t(index)];
}

int PaintingBrushConfiguration::IncrementBrushTextureIndex() {
    const int index = brushTextureIndex++;
    // Four pictures give 0, 1, 2, 0, 1, 2, and a single one gives 0 each time. OnCreated already
    // uses up the first 0.
    if (brushTextureIndex >= int(androidBrushTextureBytes.size()) - 1) brushTextureIndex = 0;
    return index;
}

float PaintingBrushConfiguration::GetBrushRotation() const {
    return randomTextureRotate ? float(Random::Shared().Range(0, 360)) : 0;
}

}  // namespace Painting
