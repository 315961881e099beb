/*
 * Settles which tables hold the audio, lip-sync and copy entries, and looks entries up in them. A
 * name set by code comes first, then the one in the configuration asset, then the built-in
 * default. All helpers share one state, and names are resolved again at each lookup, so a change
 * takes effect with the next one. Loading and releasing clips also needs the tables to be
 * initialised first.
 */
#include "core/voruziv/locale/localization_helpers.h"

#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/sound/sound_clip.h"
#include "engine/text/parse.h"

namespace Tidewell::VorUziv {

using namespace Engine;

static const Registered<LocalizationTableNames> registered;

namespace {

struct State {
    Ref<LocalizationTableNames> names;
    // Remembers a search that found nothing as well, so a missing asset is looked for once and not
    // at every lookup.
    bool hasSearched = false;
    std::string audioTable, lipSyncTable, copyTable;  // what code has put in their place; empty: nothing
    bool isInitialised = false;
};
State state;
// Clears everything together: the cached asset, the names set by code and the ready flag.
const AtStart reset([] { state = {}; });

}  // namespace

// Names of the tables

void LocalizationTableNames::Describe(Fields& field) {
    FIELDS(field, _audioAssetTable, _lipSyncAssetTable, _copyStringTable);
}

LocalizationTableNames* LocalizationTableNames::activeConfig() {
    if (state.names || state.hasSearched) return state.names.Get();
    state.hasSearched = true;
    // The asset with the expected file name wins; failing that, the first one that FindMade
    // returns is used. With neither, the result is null and the callers fall back to the defaults.
    state.names = Content::Find<LocalizationTableNames>(FILE_NAME);
    if (!state.names) {
        const auto made = Content::FindMade<LocalizationTableNames>();
        if (!made.empty()) state.names = made.front();
    }
    if (state.names) {
        Log::Info("[LocalizationTableNames] Using '{0}' — audio '{1}', lipsync '{2}', copy '{3}'.", state.names->Name(),
                  state.names->_audioAssetTable, state.names->_lipSyncAssetTable, state.names->_copyStringTable);
    }
    return state.names.Get();
}

// Forgets only the asset, so the next lookup searches again. Names set by code stay in force.
void LocalizationTableNames::ResetCache() {
    state.names = nullptr;
    state.hasSearched = false;
}

// A name of nothing but spaces counts as not set. Trimming serves only this test: a name with
// spaces around it is returned with them.
std::string LocalizationTableNames::Resolve(std::string_view configured, std::string_view fallback) {
    return std::string(Trimmed(configured).empty() ? fallback : configured);
}

std::string LocalizationTableNames::AudioAssetTable() {
    const LocalizationTableNames* names = activeConfig();
    return Resolve(names ? names->_audioAssetTable : "", DEFAULT_AUDIO_ASSET_TABLE);
}
std::string LocalizationTableNames::LipSyncAssetTable() {
    const LocalizationTableNames* names = activeConfig();
    return Resolve(names ? names->_lipSyncAssetTable : "", DEFAULT_LIPSYNC_ASSET_TABLE);
}
std::string LocalizationTableNames::CopyStringTable() {
    const LocalizationTableNames* names = activeConfig();
    return Resolve(names ? names->_copyStringTable : "", DEFAULT_COPY_STRING_TABLE);
}

// Each present name is its own fallback, so a blank argument keeps what was set before. Init("A",
// "", "") followed by Init("", "B", "") leaves "A" for audio and "B" for lip-sync.
void LocalizationHelper::Init(std::string_view audioTable, std::string_view lipSyncTable, std::string_view copyTable) {
    state.audioTable = LocalizationTableNames::Resolve(audioTable, state.audioTable);
    state.lipSyncTable = LocalizationTableNames::Resolve(lipSyncTable, state.lipSyncTable);
    state.copyTable = LocalizationTableNames::Resolve(copyTable, state.copyTable);
}

// What stands in them

std::string CopyLocalizationHelper::COPY_STRING_TABLE_NAME() {
    return state.copyTable.empty() ? LocalizationTableNames::CopyStringTable() : state.copyTable;
}
const std::string* CopyLocalizationHelper::GetLocalizedCopy(std::string_view key) {
    return TextTables::Find(COPY_STRING_TABLE_NAME(), key);
}

namespace Audio {
namespace {

// The flag turns true only when initialisation has finished. LoadAssetTable doesn't wait for this
// task, so Init may return while isInitialised is still false.
Task<> WaitForTables() {
    co_await TextTables::Initialise();
    state.isInitialised = true;
}

bool CheckIsInitialised() {
    if (!state.isInitialised) Log::Error("[AudioLocalizationHelper] Helper has not been Initialised!!");
    return state.isInitialised;
}

}  // namespace

void AudioLocalizationHelper::Init() {
    TextTables::SetSynchronous(true);
    LoadAssetTable();
}
void AudioLocalizationHelper::LoadAssetTable() { WaitForTables().Run(); }
bool AudioLocalizationHelper::isInitialised() { return state.isInitialised; }

std::string AudioLocalizationHelper::AUDIO_ASSET_TABLE_NAME() {
    return state.audioTable.empty() ? LocalizationTableNames::AudioAssetTable() : state.audioTable;
}
// Unlike LocalizationHelper::Init, this stores the name as it is. An empty one removes the
// override, and the asset or the default applies again.
void AudioLocalizationHelper::SetAudioAssetTableName(std::string name) { state.audioTable = std::move(name); }

LoadHandle AudioLocalizationHelper::GetAudioClipAssetReference(const Referable* owner, std::string_view key) {
    // Before the tables are ready the caller gets an empty handle and an error in the log.
    if (!CheckIsInitialised()) return {};
    return TextTables::LoadAsset<SoundClip>(owner, AUDIO_ASSET_TABLE_NAME(), key);
}
void AudioLocalizationHelper::ReleaseReference(std::string_view key) {
    // The table name is resolved anew here, so it must still be the one under which the clip was
    // loaded.
    if (CheckIsInitialised()) TextTables::ReleaseAsset(AUDIO_ASSET_TABLE_NAME(), key);
}
// Goes to the table without the ready check that loading and releasing make, so it logs no error
// before initialisation.
bool AudioLocalizationHelper::DoesTableContainKey(std::string_view key) {
    return TextTables::Find(AUDIO_ASSET_TABLE_NAME(), key);
}

std::string LipSyncLocalizationHelper::LIPSYNC_ASSET_TABLE_NAME() {
    return state.lipSyncTable.empty() ? LocalizationTableNames::LipSyncAssetTable() : state.lipSyncTable;
}
bool LipSyncLocalizationHelper::DoesTableContainKey(std::string_view key) {
    return TextTables::Find(LIPSYNC_ASSET_TABLE_NAME(), key);
}

}  // namespace Audio
}  // namespace Tidewell::VorUziv
