/*
 * Two components, one for interface images and one for sprites, turn a pair of flags into the
 * saturation and outline width of the picture on the same object. Each flag setter stores its flag
 * and then writes both values anew, so the look follows from the flags whatever the order of
 * calls.
 */
#include "hub/outline_image.h"

using namespace Engine;

static const Registered<OutlineImage, OutlineSprite> registered;

void OutlineImage::Describe(Fields& field) {
    FIELDS(field, m_desaturated, m_outline, m_outlineThinkness, m_maskingEnabled);
}

// Looked up on first use and then kept, so a setter works even before OnCreated has run.
Image* OutlineImage::image() {
    if (!m_image) m_image = Get<Image>();
    return m_image.Get();
}

void OutlineImage::SetDesaturated(bool isDesaturated) {
    m_desaturated = isDesaturated;
    UpdateProperties();
}

void OutlineImage::SetOutline(bool hasOutline) {
    m_outline = hasOutline;
    UpdateProperties();
}

void OutlineImage::UpdateProperties() {
    image()->look.saturation = m_desaturated ? 0 : 1;
    image()->look.outline = m_outline ? m_outlineThinkness : 0;
}

void OutlineSprite::Describe(Fields& field) { FIELDS(field, m_desaturated, m_outline); }

Sprite* OutlineSprite::spriteRenderer() {
    if (!m_spriteRenderer) m_spriteRenderer = Get<Sprite>();
    return m_spriteRenderer.Get();
}

void OutlineSprite::SetDesaturated(bool isDesaturated) {
    m_desaturated = isDesaturated;
    UpdateProperties();
}

void OutlineSprite::SetOutline(bool hasOutline) {
    m_outline = hasOutline;
    UpdateProperties();
}

void OutlineSprite::UpdateProperties() {
    constexpr float thickness = 6;
    spriteRenderer()->look.saturation = m_desaturated ? 0 : 1;
    spriteRenderer()->look.outline = m_outline ? thickness : 0;
}
