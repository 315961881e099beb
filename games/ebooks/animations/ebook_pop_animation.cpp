/*
 * Builds one endless sequence at each enabling: a pause, then growth from nothing with a fade laid
 * over its second half. Disabling stops it and hides the picture.
 */
#include "games/ebooks/animations/ebook_pop_animation.h"

using namespace Engine;

static const Registered<EBookPopAnimation> registered;

void EBookPopAnimation::Describe(Fields& field) {
    FIELDS(field, m_targetScale, m_startDelay, m_duration, m_spriteRenderer);
}

void EBookPopAnimation::OnEnabled() {
    if (!m_spriteRenderer) m_spriteRenderer = *Get<Sprite>();
    Vanish();
    Sequence cycle(this);
    // The fade leaves alpha at 0, so each round has to set it to 1 again.
    cycle.AppendPause(m_startDelay).AppendCall(this, &EBookPopAnimation::Appear);
    cycle.Append(Tween::Scale(&Object(), m_targetScale, m_duration).From(0).Ease(Ease::OutSine));
    // With a delay of 1 and a duration of 1 the fade runs from 1.5 to 2 and ends together with the
    // growth.
    cycle.Insert(m_startDelay + m_duration / 2,
                 Tween::Alpha(m_spriteRenderer.Get(), 0, m_duration / 2).Ease(Ease::InSine));
    cycle.Repeat();
    m_sequence = cycle;
}

void EBookPopAnimation::Appear() { m_spriteRenderer->color.a = 1; }

void EBookPopAnimation::Vanish() {
    m_spriteRenderer->color.a = 0;
    Object().SetLocalScale(0);
}

void EBookPopAnimation::OnDisabled() {
    m_sequence.Stop();
    if (m_spriteRenderer) Vanish();
}
