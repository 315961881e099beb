/*
 * Uncovers a picture by filling its mask while a particle spark runs along a list of points, and
 * fades the picture out again on Hide.
 */
#include "games/wordmagic/word_magic_magic.h"

#include <ranges>

#include "core/audio/audio_manager.h"

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<WordMagicMagic> registered;

void WordMagicMagic::Describe(Fields& field) {
    FIELDS(field, m_mask, m_particles, m_sfxSparkle, m_path);
    field.Method("Play", this, &WordMagicMagic::Play);
    field.Method("Hide", this, &WordMagicMagic::Hide);
}

void WordMagicMagic::OnCreated() {
    m_mask->fill = 0.1f;
    m_particles->Stop();
    m_particles->Object().SetActive(false);
    if (!m_path.empty()) Spark().SetAnchored(m_path.front());
}

void WordMagicMagic::Play() {
    m_particles->Object().SetActive(true);
    m_particles->Play();
    // The fill takes half a second however long the path is, and the particles stop with it. At
    // 0.1 seconds a step, a path of six points has five steps and ends at the same moment.
    Tween::Fill(m_mask.Get(), 1, 0.5f).Ease(Ease::InOutSine).Then(m_particles.Get(), &Particles::Stop);
    m_animatedPath.Stop();
    // The spark is set on the first point at once, so the steps below begin with the second.
    if (!m_path.empty()) Spark().SetAnchored(m_path.front());
    Sequence way(this);
    for (const Vec2 point : m_path | std::views::drop(1)) {
        way.Append(Tween::Anchored(&Spark(), point, 0.1f).Ease(Ease::Linear));
    }
    m_animatedPath = way;
    AudioManager::Sound(m_sfxSparkle);
}

void WordMagicMagic::Hide() {
    m_particles->Stop();
    Tween::Alpha(m_mask->Object().GetInChildren<Image>(), 0, 0.2f).Ease(Ease::InOutSine);
}

void WordMagicMagic::OnDisabled() {
    if (m_particles) m_particles->Stop();
    if (m_mask) Tween::StopAll(m_mask.Get());
}
