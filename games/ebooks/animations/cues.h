#pragma once
#include "core/audio/audio_channel.h"
#include "engine/data/loading.h"
#include "games/ebooks/time_code_trigger.h"

// Small things that a word sets off.

// Shows or hides the picture on its object; leaving the page takes that back.
class EBookActivateAnimation final : public EBooks::TimeCodeTrigger {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, m_activate); }
    void OnDisabled() override { Show(!m_activate); }
    void Select(bool /*playVO*/) override { Show(m_activate); }
    void Deselect() override {}

private:
    void Show(bool isShown);

    bool m_activate = true;
};

// Lets the animator on its object play a state, once in each visit.
class EBookTweenAnimation final : public EBooks::TimeCodeTrigger {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, m_tween); }
    void OnEnabled() override { m_tiggered = false; }
    void Select(bool playVO) override;
    void Deselect() override {}

private:
    std::string m_tween = "touched";
    bool m_tiggered = false;
};

namespace EBooks {

// Plays a sound, unless it is still to be heard. Leaving the page ends it.
class EBookAudioAnimation final : public TimeCodeTrigger {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, m_audioReference); }
    void OnDisabled() override { m_audioChannel.Stop(); }
    void Select(bool playVO) override;
    void Deselect() override {}

private:
    Engine::AssetReference m_audioReference;
    Tidewell::Audio::KeptSound<Tidewell::Audio::AudioChannel> m_audioChannel;
};

}  // namespace EBooks
