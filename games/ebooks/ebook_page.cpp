/*
 * Runs one page from its enabling to OnPageComplete. After a delay Begin either starts the
 * narration, which OnUpdate follows word by word, or, without narration, fires all triggers and
 * completes the page at once. m_lastTimeCode is the word lit last and m_curWordIndex its place,
 * from which the search goes on. Pause, OnDisabled and the end of the narration all go through
 * ForgetWord, so that no pointer or light is left over.
 */
#include "games/ebooks/ebook_page.h"

#include <algorithm>

#include "core/audio/audio_manager.h"

namespace EBooks {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<EBookPage> registered;

static bool IsBetween(double time, double a, double b) { return time >= std::min(a, b) && time <= std::max(a, b); }

void EBookPage::Describe(Fields& field) { FIELDS(field, m_addedStartDelay, m_usesMagicLetter, m_pageData); }

void EBookPage::OnEnabled() {
    if (!m_pageData) m_pageData = Get<EBookData>();
    m_narrationComplete = false;
    m_curWordIndex = 0;
    m_pageData->FillText();
    if (AudioManager::Instance()) PlaySFX();
    else CallLater(0.2f, &EBookPage::PlaySFX);
    // With the default delay of 0.5 and the added one of 1, the reading begins after 1.5 seconds.
    CallLater(m_startDelay + (m_addedStartDelay ? PAGE_ADDED_DELAY : 0), &EBookPage::Begin);
}

void EBookPage::PlaySFX() {
    m_sfxChannels.clear();
    auto audio = AudioManager::Instance();
    if (!audio) return;
    for (const AssetReference& sound : m_pageData->sfxReferences()) m_sfxChannels.push_back(audio->PlaySFX(sound));
}

void EBookPage::Begin() {
    auto audio = AudioManager::Instance();
    if (!m_narrationEnabled || !audio) {
        for (NarratorTimeCodeData& token : m_pageData->timecodes()) token.TriggerEvents();
        return HandleVOComplete();
    }
    // After Resume the index still stands at the word last lit, and the search, which only goes
    // forward, would miss the words before it.
    m_curWordIndex = 0;
    m_voChannel = audio->Read(m_pageData->audioReference(), {this, &EBookPage::HandleVOComplete});
}

void EBookPage::OnUpdate() {
    if (m_voChannel && m_voChannel->isPlaying()) Follow(float(m_voChannel->time()));
}

void EBookPage::Follow(float time) {
    std::vector<NarratorTimeCodeData>& tokens = m_pageData->timecodes();
    const auto isSaid = [&](const auto& token) { return IsBetween(time, token.startTime, token.endTime); };
    if (m_usesMagicLetter) {
        // Each token is judged by itself here, so several may be lit at once, and m_lastTimeCode
        // stays null.
        for (NarratorTimeCodeData& token : tokens) isSaid(token) ? token.Select() : token.Deselect();
        return m_pageData->FillText();
    }
    // In a gap between two words nothing is found, and the last word stays lit until the next one
    // begins.
    const auto found = std::find_if(tokens.begin() + std::ptrdiff_t(m_curWordIndex), tokens.end(), isSaid);
    if (found != tokens.end()) {
        if (&*found == m_lastTimeCode) return;
        // This has to come before m_lastTimeCode moves on, as it starts from there: if token 2 was
        // lit and 5 is found, 3 and 4 are fired.
        PassWords(&*found);
        if (m_lastTimeCode) m_lastTimeCode->Deselect();
        m_lastTimeCode = &*found;
        m_curWordIndex = std::size_t(found - tokens.begin());
        found->Select();
    }
    m_pageData->FillText();
}

// What was said between two frames wasn't lit, but what it sets off belongs to the story.
void EBookPage::PassWords(const NarratorTimeCodeData* until) {
    NarratorTimeCodeData* word = m_lastTimeCode ? m_lastTimeCode + 1 : m_pageData->timecodes().data();
    for (; word < until; ++word) word->TriggerEvents();
}

void EBookPage::HandleVOComplete() {
    if (m_voChannel && m_voChannel->isFading()) return;  // the child has left before the end
    if (m_voChannel && !m_usesMagicLetter) PassWords(m_pageData->timecodes().data() + m_pageData->timecodes().size());
    ForgetWord();
    m_voChannel = {};
    // Set before the event, so that a listener who asks narrationComplete gets true.
    m_narrationComplete = true;
    OnPageComplete.Raise();
}

void EBookPage::Pause() {
    CancelCalls(&EBookPage::Begin);
    StopNarration();
    for (const Sound& sound : m_sfxChannels) sound.FadeOut(0.5f);
    ForgetWord();
}

void EBookPage::Resume() {
    // A page that was read to its end isn't read again, so it doesn't complete a second time.
    if (!m_narrationComplete) CallLater(PAGE_RESUME_DELAY, &EBookPage::Begin);
}

void EBookPage::OnDisabled() {
    CancelCalls(&EBookPage::Begin);
    CancelCalls(&EBookPage::PlaySFX);
    StopNarration();
    // With the magic letter several tokens may be lit, and ForgetWord knows of one at most.
    for (NarratorTimeCodeData& token : m_pageData->timecodes()) token.Deselect();
    ForgetWord();
    for (const Sound& sound : m_sfxChannels) sound.Stop();
    m_sfxChannels.clear();
}

void EBookPage::StopNarration() {
    m_voChannel.Stop();
    m_voChannel = {};
}

void EBookPage::ForgetWord() {
    if (m_lastTimeCode) m_lastTimeCode->Deselect();
    m_lastTimeCode = nullptr;
    m_pageData->FillText();
}

}  // namespace EBooks
