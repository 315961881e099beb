/*
 * Speaks a line and moves the mouths to it. PlayVO loads the config, OnLoaded hands it to DoPlay,
 * which starts the sound, and OnUpdate then picks the frame by the channel's time until LineEnded
 * rests the mouths and reports completion. Answer is a shorter way that skips the load and takes
 * no callback. A set m_lipSyncConfig means that a line is under way.
 */
#include "hub/characters/lip_sync/lip_sync_controller.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "core/utilities/list_extensions.h"
#include "engine/base/log.h"
#include "engine/data/content.h"

namespace Tidewell::LipSync {

using namespace Engine;
using Audio::AudioManager;

static const Registered<LipSyncController> registered;

void LipSyncController::Initalise() {
    if (!std::exchange(m_initalised, true)) SetRestingFrame();
}

void LipSyncController::AddMouth(SceneObject& mouth) {
    auto renderer = mouth.Get<ILipSyncRenderer>();
    if (!renderer) return;
    renderer->SetFrame(LipSyncPhonetic::Rest);
    m_lipSyncRenderers.emplace_back(renderer);
}

void LipSyncController::PlayVO(const std::vector<AssetReference>& lines, float delay, Completion completeCallback) {
    // An empty list becomes an invalid reference, which the other overload ends at once.
    PlayVO(lines.empty() ? AssetReference() : ListExtensions::RandomItem(lines), delay, std::move(completeCallback));
}

void LipSyncController::PlayVO(const AssetReference& line, float delay, Completion completeCallback) {
    UnLoad();
    // Stored before the check below, so that a line that can't be spoken still reports its end,
    // within this very call.
    m_completeCallback = std::move(completeCallback);
    m_delay = delay;
    if (!line.IsValid()) {
        Log::Warning(this, "[LipSyncControllerCharacter2D] Lip Sync Config is not valid: {0}", line.Key());
        return LineEnded();
    }
    Initalise();
    m_loadHandle = Load<LipSyncConfig>(this, line);
    m_loadHandle.Then(this, &LipSyncController::OnLoaded);
}

bool LipSyncController::Answer(const AssetReference& line) {
    // PlayVO holds the handle until UnLoad, so a touch doesn't cut into such a line.
    if (m_loadHandle.IsValid()) return false;
    auto* config = Content::Find<LipSyncConfig>(line.Key());
    Audio::AudioChannel* channel = config ? AudioManager::Answer(config->audioConfig()) : nullptr;
    if (!channel) return false;
    // Has to be set before SetCurrentFrame, which reads the frame from it.
    m_lipSyncConfig = config;
    m_audioChannel = channel;
    SetCurrentFrame(0);
    return true;
}

void LipSyncController::OnLoaded(LoadHandle load) {
    m_lipSyncConfig = load.Get<LipSyncConfig>();
    if (m_lipSyncConfig) return DoPlay();
    Log::Warning(this, "[LipSyncControllerCharacter2D] Unable To Load Lip Sync Config: {0} {1}", load.Status(),
                 load.Problem());
    LineEnded();
}

void LipSyncController::DoPlay() {
    if (!m_lipSyncConfig) return;
    SetCurrentFrame(0);
    AudioManager* audio = AudioManager::Instance();
    Audio::AudioChannel* channel =
        audio ? audio->PlayVO(m_lipSyncConfig->audioConfig(), m_delay, {this, &LipSyncController::LineEnded}) : nullptr;
    if (!m_lipSyncConfig) return;  // it was refused, and has ended within the call
    m_audioChannel = channel;
    // Without a channel nothing would report the end later, so it is reported here.
    if (!m_audioChannel) LineEnded();
}

void LipSyncController::LineEnded() {
    UnLoad();
    SetRestingFrame();
    // The member is emptied before the call, so the callback can start another line with PlayVO
    // and the new callback isn't lost.
    std::exchange(m_completeCallback, {})();
}

void LipSyncController::UnLoad() {
    m_lipSyncConfig = nullptr;
    m_audioChannel = {};
    std::exchange(m_loadHandle, {}).Release();
}

void LipSyncController::OnUpdate() {
    if (!m_lipSyncConfig) return;
    if (!m_audioChannel) {  // somebody else speaks now
        UnLoad();
        return SetRestingFrame();
    }
    if (!m_audioChannel->isPlaying()) return;
    const auto& frames = m_lipSyncConfig->frames();
    // The search starts at the current frame and so never goes back. With frames from 0 to 0.25
    // and 0.25 to 0.5, the first stays at exactly 0.25 and the second comes just after. A time in
    // no frame leaves the mouth as it is.
    const auto found =
        std::find_if(frames.begin() + std::min(m_currentFrameID, int(frames.size())), frames.end(),
                     [now = m_audioChannel->time()](const LipSyncFrame& frame) { return frame.Contains(now); });
    const int id = int(found - frames.begin());
    if (found != frames.end() && id != m_currentFrameID) SetCurrentFrame(id);
}

void LipSyncController::SetCurrentFrame(int id) {
    m_currentFrameID = id;
    // A config without frames gives null here, and the mouths keep their shape while the sound
    // plays.
    if (const LipSyncFrame* frame = m_lipSyncConfig->GetFrame(id)) SetFrame(frame->phonetic);
}

void LipSyncController::SetFrame(LipSyncPhonetic phonetic) {
    for (const Ref<ILipSyncRenderer>& mouth : m_lipSyncRenderers) {
        if (mouth) mouth->SetFrame(phonetic);
    }
    if (m_linkedController) m_linkedController->SetFrame(phonetic);
}

}  // namespace Tidewell::LipSync
