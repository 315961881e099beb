/*
 * Sets a group of drawables to a starting alpha and fades them to their final one, after a delay
 * or on Select. The group is collected once, through Faded, which the text version overrides to
 * take the texts of its object in place of sprites. Enabling sets the starting alpha again, and
 * disabling stops the tweens.
 */
#include "games/ebooks/animations/fades.h"

#include "engine/draw/sprite.h"
#include "engine/draw/text/text.h"
#include "engine/tween/tween.h"

namespace EBooks {

using namespace Engine;

static const Registered<EBookFadeAnimation, EBookTMPFadeAnimation> registered;

void EBookFadeAnimation::Describe(Fields& field) {
    FIELDS(field, m_defaultAlpha, m_fromAlpha, m_delay, m_duration, m_trigger, m_repeat);
}

void EBookFadeAnimation::OnCreated() {
    // Faded is virtual, so this can't move into the constructor, where the override would not be
    // reached.
    for (Drawable* drawable : Faded()) m_children.emplace_back(drawable);
}

std::vector<Drawable*> EBookFadeAnimation::Faded() const {
    const auto sprites = Object().GetAllInChildren<Sprite>();
    return {sprites.begin(), sprites.end()};
}

std::vector<Drawable*> EBookTMPFadeAnimation::Faded() const {
    const auto texts = Object().GetAll<Text>();
    return {texts.begin(), texts.end()};
}

void EBookFadeAnimation::OnEnabled() {
    for (const auto& drawable : m_children) drawable->color.a = m_fromAlpha;
    if (!m_trigger) CallLater(m_delay, &EBookFadeAnimation::Animate);
}

void EBookFadeAnimation::Animate() {
    for (const auto& drawable : m_children) {
        // A word that is read again would otherwise put a second tween on the same alpha.
        Tween::StopAll(drawable.Get());
        Tween fade = Tween::Alpha(drawable.Get(), m_defaultAlpha, m_duration).Ease(Ease::InOutSine);
        if (m_repeat) fade.ThereAndBack(Tween::Endless);
    }
}

void EBookFadeAnimation::OnDisabled() {
    for (const auto& drawable : m_children) {
        if (drawable) Tween::StopAll(drawable.Get());
    }
}

}  // namespace EBooks
