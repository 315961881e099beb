/*
 * Puts a mouth shape on screen in one of two ways: as a slot picture whose name is built from the
 * shape, or as a picture looked up in the component's own table. Each call settles one shape by
 * itself, so the calls need no order among themselves.
 */
#include "hub/characters/lip_sync/lip_sync_renderer.h"

#include "engine/base/log.h"
#include "engine/text/letters.h"

namespace Tidewell::LipSync {

using namespace Engine;

static const Registered<LipSyncFigureRenderer, LipSyncSpriteRenderer, LipSyncMorphRenderer> registered;

void LipSyncFigureRenderer::SetFrame(LipSyncPhonetic phonetic) {
    Figure* figure = Get<Figure>();
    if (!figure) return;
    if (phonetic == LipSyncPhonetic::Rest) return figure->ResetPicture(slot);
    figure->SetPicture(slot, "mouth/" + Lower(EnumName(phonetic)));
}

void LipSyncSpriteRenderer::Describe(Fields& field) { FIELDS(field, m_sprites, m_spriteRenderer); }

bool LipSyncSpriteRenderer::FindSprite() {
    // Looked for again at each call until one turns up, so a sprite that is added after creation
    // still gets its shapes.
    if (!m_spriteRenderer) m_spriteRenderer = Object().GetInChildren<Sprite>(true);
    if (!m_spriteRenderer)
        Log::Warning(this, "[LipSyncSpriteController] No Sprite Renderer can be found on: {0}", Name());
    return bool(m_spriteRenderer);
}

void LipSyncSpriteRenderer::SetFrame(LipSyncPhonetic phonetic) {
    if (!FindSprite()) return;
    if (const auto found = m_sprites.find(phonetic); found != m_sprites.end() && found->second) {
        m_spriteRenderer->picture = found->second;
        return;
    }
    Log::Warning(this, "[LipSyncSpriteController] No Sprite found for: {0}", phonetic);
    const auto rest = m_sprites.find(LipSyncPhonetic::Rest);
    // Without an entry for Rest either, the mouth keeps the picture that it has.
    if (rest != m_sprites.end()) m_spriteRenderer->picture = rest->second;
}

}  // namespace Tidewell::LipSync
