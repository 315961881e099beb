/*
 * Keeps the list of children under one key of the save file, and the progress of each under a key
 * made from the child's id. OnRegistration() restores the id count, loads and repairs the list,
 * then picks a child. SetProfile() brings that child's progress into m_currentProfileData, which
 * the progress methods below read and change; Save() writes the whole record back.
 */
#include "core/player/player_manager.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/device/save_file.h"
#include "engine/text/parse.h"

namespace Player {

using namespace Engine;

static const Registered<PlayerManager> registered;

// Profiles

void PlayerManager::OnRegistration() {
    // The file holds the next free id, while Count() takes one that is in use: a stored 3 becomes
    // Count(2), which sets 3 again. A missing or negative number becomes Count(-1), which changes
    // nothing.
    Count(std::max(SaveFile().Read<int>(ES3_PROFILE_COUNT), 0) - 1);
    LoadProfiles();
    SaveFile().AtOnce([this] {
        // From here on the list has at least one child, which DeleteProfile() keeps true.
        if (m_playerProfiles.empty()) CreateProfile("default", {});
        else SetProfile(m_playerProfiles.front());
        MarkFile();
    });
}

// Only a file that is new or damaged lacks the mark. Both are marked, and whatever the child has reached is kept.
void PlayerManager::MarkFile() {
    if (!SaveFile().Has("Version")) SaveFile().Write("Version", 1);
}

void PlayerManager::Count(int id) {
    constexpr int most = 1'000'000;  // what lies beyond comes from damage
    // The count only rises: with 3, id 7 makes it 8, and id 2 leaves it at 3.
    if (id >= m_profileCount && id < most) m_profileCount = id + 1;
}

void PlayerManager::LoadProfiles() {
    SaveProblem problem;
    m_playerProfiles = SaveFile().Read<std::vector<PlayerProfile>>(ES3_PLAYER_PROFILES, {}, &problem);
    if (problem) {
        // The copy is taken here, before the new list is written over the damaged one below.
        Log::Error("[PlayerManager] The list of children can't be read and is made anew; it is kept as {0}: {1}",
                   SaveFile().KeepCopy(ES3_PLAYER_PROFILES), problem.text);
    }
    const std::size_t listed = m_playerProfiles.size();
    // Children found again must be in the list before the ids are counted, or a new child could
    // get the id, and so the progress, of one of them.
    FindUnlisted();
    for (const PlayerProfile& profile : m_playerProfiles) Count(profile.id);
    if (problem || m_playerProfiles.size() > listed) SaveFile().Write(ES3_PLAYER_PROFILES, m_playerProfiles);
    Log::Info("[PlayerManager] Loaded Player Accouts: {0}", m_playerProfiles.size());
}

// Damage may have taken the list, but each child's progress stands in an entry of its own.
void PlayerManager::FindUnlisted() {
    for (const std::string& key : SaveFile().Keys()) {
        if (!key.starts_with(ES3_PROFILE_DATA)) continue;
        // "profile_data_7" gives 7. A key whose rest is no number is skipped, and so is an id that
        // is listed already. The progress holds no name, so the child comes back as "default".
        const auto id = ParseInt(key.substr(std::string_view(ES3_PROFILE_DATA).size()));
        if (id && !std::ranges::count(m_playerProfiles, *id, &PlayerProfile::id)) {
            m_playerProfiles.push_back({*id, "default", {}});
        }
    }
}

PlayerProfile PlayerManager::CreateProfile(const std::string& name, std::optional<std::string> iconID) {
    const PlayerProfile profile{m_profileCount++, name, std::move(iconID)};
    m_playerProfiles.push_back(profile);
    // The count is stored apart from the list because the list forgets: after ids 0, 1 and 2, with
    // 2 deleted, the list alone would give out 2 again.
    SaveFile().Write(ES3_PROFILE_COUNT, m_profileCount);
    SaveFile().Write(ES3_PLAYER_PROFILES, m_playerProfiles);
    SetProfile(profile);
    return profile;
}

// The progress is loaded before the event, so listeners already see that of the new child.
// Pointers to letters of the child before end here.
void PlayerManager::SetProfile(const PlayerProfile& profile) {
    m_currentProfile = profile;
    LoadProfileData();
    activeProfileChangeEvent.Raise();
}

void PlayerManager::LoadProfileData() {
    const std::string key = DataKey(m_currentProfile);
    // A child without an entry is a new one, not an error: the record is made and saved at once.
    if (!SaveFile().Has(key)) {
        Log::Info("[PlayerManager] Player Profile not found: {0}", m_currentProfile.name);
        m_currentProfileData = PlayerProfileData(m_currentProfile.id);
        return Save();
    }
    SaveProblem problem;
    m_currentProfileData = SaveFile().Read<PlayerProfileData>(key, {}, &problem);
    if (problem) {
        // KeepCopy() must run before Save(), which writes the fresh record under the same key.
        Log::Error(
            "[PlayerManager] The progress of {0} can't be read and begins anew; what there was is kept as {1}: {2}",
            m_currentProfile.name, SaveFile().KeepCopy(key), problem.text);
        m_currentProfileData = PlayerProfileData(m_currentProfile.id);
        Save();
    }
    // Adds levels that the stored record lacks. The pathway methods read them with at(), which
    // throws for a level that isn't there.
    m_currentProfileData->BringUpToDate();
    m_currentProfileData->Active();
}

void PlayerManager::DeleteProfile(const PlayerProfile* profile) {
    if (!profile) return Log::Info("[PlayerManager] No player profile is null");
    if (m_playerProfiles.size() == 1) return Log::Info("[PlayerManager] Unable to Delete profile!");

    // The id and the key are taken first, because the pointer may lead into m_playerProfiles,
    // where erasing moves or ends what it points to.
    const int id = profile->id;
    const std::string key = DataKey(*profile);
    SaveFile(key).DeleteAll();
    SaveFile().Delete(key);
    std::erase_if(m_playerProfiles, [id](const PlayerProfile& p) { return p.id == id; });
    SaveFile().Write(ES3_PLAYER_PROFILES, m_playerProfiles);
    // Runs after the erasing, so front() can't be the deleted child. The list isn't empty, as the
    // last child is refused above.
    if (id == m_currentProfile.id) SetProfile(m_playerProfiles.front());
}

// Progress

bool PlayerManager::HasData() const {
    if (!m_currentProfileData) Log::Info("[PlayerManager] No Player profile data available");
    return m_currentProfileData.has_value();
}

int PlayerManager::PathwayLevel() const { return HasData() ? m_currentProfileData->PathwayLevel : -1; }

void PlayerManager::SetPathwayLevel(int level) {
    if (HasData()) m_currentProfileData->PathwayLevel = level;
}

int PlayerManager::GetPathwayIndex(int level) const {
    return HasData() ? m_currentProfileData->PathwayLevels.at(level).Index : -1;
}

int PlayerManager::GetPathwayHighest(int level) const {
    return HasData() ? m_currentProfileData->PathwayLevels.at(level).Highest : -1;
}

void PlayerManager::PathwaySetIndex(int index, int level) {
    if (!HasData()) return;
    // A step back lowers the index but not the highest place reached.
    m_currentProfileData->PathwayLevels.at(level).SetIndex(index);
    Save();
}

void PlayerManager::PathwayIncreaseIndex(int level) {
    if (!HasData()) return;
    m_currentProfileData->PathwayLevels.at(level).IncreaseIndex();
    Save();
}

// What is changed through these pointers, such as a letter marked as viewed, reaches the file with
// the next Save().
std::vector<PlayerLetterData*> PlayerManager::Letters() {
    return HasData() ? m_currentProfileData->Letters() : std::vector<PlayerLetterData*>();
}

std::vector<PlayerLetterData*> PlayerManager::LettersUnlockedOnly() {
    return HasData() ? m_currentProfileData->LettersUnlockedOnly() : std::vector<PlayerLetterData*>();
}

PlayerLetterData* PlayerManager::GetLetterData(const std::string& letter) {
    return HasData() ? m_currentProfileData->GetLetterData(letter) : nullptr;
}

void PlayerManager::UnlockLetter(const std::string& letter) {
    if (!HasData()) return;
    m_currentProfileData->UnlockLetter(letter);
    Save();
}

void PlayerManager::UnlockSticker(const std::string& letter, const std::string& sticker) {
    if (!HasData()) return;
    // This unlocks the letter too, if it wasn't yet.
    m_currentProfileData->UnlockSticker(letter, sticker);
    Save();
}

bool PlayerManager::IsLetterUnlocked(const std::string& letter) const {
    return HasData() && m_currentProfileData->IsLetterUnlocked(letter);
}

bool PlayerManager::IsStickerUnlocked(const std::string& letter, const std::string& sticker) const {
    return HasData() && m_currentProfileData->IsStickerUnlocked(letter, sticker);
}

bool PlayerManager::SpecialHalloween21() const { return HasData() && m_currentProfileData->Halloween21; }

void PlayerManager::SetHalloween21() {
    if (!HasData()) return;
    m_currentProfileData->Halloween21 = true;
    Save();
}

void PlayerManager::ResetData() {
    if (!HasData()) return;
    m_currentProfileData->Reset();
    Save();
}

void PlayerManager::Save() {
    if (!m_currentProfileData) return Log::Info("[PlayerManager] Current Profile Data is null");
    // The key comes from m_currentProfile and the content from m_currentProfileData, so both must
    // belong to the same child. SetProfile() changes them together.
    SaveFile().Write(DataKey(m_currentProfile), *m_currentProfileData);
}

}  // namespace Player
