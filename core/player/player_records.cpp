/*
 * Holds the rules by which a child's progress changes. A profile's record has letters by key, each
 * letter has its stickers, and the pathway levels stand beside them. Unlocking goes down from the
 * profile to the letter and the sticker, and makes records that are missing. After reading,
 * BringUpToDate() fills gaps, corrects places and moves old letter keys. Nothing here writes to a
 * file: whoever changes a record has to save it.
 */
#include "core/player/player_records.h"

#include <algorithm>
#include <array>

#include "engine/base/log.h"
#include "engine/scene/fields.h"
#include "engine/text/letters.h"
#include "engine/time/clock.h"

namespace Player {

using Engine::Fields;
using Engine::Log;
using Engine::Lower;

void PlayerProfile::Describe(Fields& field) { FIELDS(field, id, name, iconID); }

void PlayerStickerData::Describe(Fields& field) { FIELDS(field, StickerKey, Unlocked, _IsNewInStickerBook); }

void PlayerStickerData::Merge(const PlayerStickerData& other) {
    Unlocked |= other.Unlocked;
    // Seen in one record means seen: new and not new together give not new.
    _IsNewInStickerBook &= other._IsNewInStickerBook;
}

// Letters

void PlayerLetterData::Describe(Fields& field) {
    // LetterUnlockCallback isn't listed, so it isn't stored: a record that was read begins without
    // a listener.
    FIELDS(field, LetterKey, StickerData, Unlocked, _IsNewInStickerBook, _isNew);
}

void PlayerLetterData::Unlock() {
    _isNew = true;
    Unlocked = true;
    // Called last, so that a listener finds the letter unlocked. A letter that was unlocked before
    // becomes new again, and the call is repeated.
    LetterUnlockCallback(LetterKey);
}

// Asking uses the answer up: after true, the next call gives false until the letter is unlocked
// again.
bool PlayerLetterData::IsNew() { return std::exchange(_isNew, false); }

void PlayerLetterData::UnlockSticker(const std::string& stickerKey) {
    if (!StickerData) StickerData.emplace();
    // A sticker that is there keeps its entry and its viewed mark. A new one may move the whole
    // vector, which ends pointers from GetSticker() and Stickers().
    if (!GetSticker(stickerKey)) StickerData->emplace_back(stickerKey, stickerKey);
    GetSticker(stickerKey)->Unlock();
}

bool PlayerLetterData::IsStickerUnlocked(const std::string& sticker) const {
    return StickerData && std::ranges::any_of(*StickerData, [&](const auto& entry) {
               return entry.first == sticker && entry.second.IsUnlocked();
           });
}

PlayerStickerData* PlayerLetterData::GetSticker(const std::string& sticker) {
    if (!StickerData) return nullptr;
    const auto found = std::ranges::find(*StickerData, sticker, [](const auto& entry) { return entry.first; });
    return found == StickerData->end() ? nullptr : &found->second;
}

std::vector<PlayerStickerData*> PlayerLetterData::Stickers() {
    std::vector<PlayerStickerData*> stickers;
    if (!StickerData) return stickers;
    for (auto& [key, sticker] : *StickerData) stickers.push_back(&sticker);
    return stickers;
}

void PlayerLetterData::Merge(const PlayerLetterData& other) {
    Unlocked |= other.Unlocked;
    _isNew |= other._isNew;
    _IsNewInStickerBook &= other._IsNewInStickerBook;
    if (!other.StickerData) return;
    if (!StickerData) StickerData.emplace();
    for (const auto& [key, sticker] : *other.StickerData) {
        // Stickers that both records have are joined, and the others go to the end, so this
        // record's own order stays.
        if (PlayerStickerData* mine = GetSticker(key)) mine->Merge(sticker);
        else StickerData->emplace_back(key, sticker);
    }
}

// The pathway

void PlayerPathwayLevel::Describe(Fields& field) { FIELDS(field, LevelNum, Index, Highest); }

void PlayerPathwayLevel::SetIndex(int value) {
    Index = value;
    // With Index and Highest at 5, SetIndex(2) gives 2 and 5; a step forward then gives 3 and 5.
    Highest = std::max(Highest, value);
}

// A profile's progress

PlayerProfileData::PlayerProfileData(int id) : Id(id), CreationDate(Engine::Clock::LocalNow()) {
    Reset();
    Log::Info("[PlayerProfileData] ProfileData Created.");
}

void PlayerProfileData::Describe(Fields& field) {
    FIELDS(field, Id, CreationDate, SessionCount, TimePlayed, LetterData, PathwayLevel, PathwayLevels, Halloween21);
}

void PlayerProfileData::Reset() {
    SessionCount = 0;
    TimePlayed = 0;
    if (LetterData) LetterData->clear();
    PathwayLevel = 0;
    PathwayLevels.clear();
    // The levels are made again at once, since callers look them up with at() and expect 0 to 4.
    AddMissingLevels();
}

static constexpr int LevelCount = 5;

void PlayerProfileData::AddMissingLevels() {
    // try_emplace leaves a level that exists as it is: a record with levels 0 to 2 keeps its
    // places there and gains 3 and 4 at the start.
    for (int level = 0; level < LevelCount; ++level) PathwayLevels.try_emplace(level, PlayerPathwayLevel{level});
}

PlayerLetterData& PlayerProfileData::UnlockLetter(const std::string& letter) {
    if (!LetterData) LetterData.emplace();
    // The first argument is the map's key, the second makes the record. A known letter keeps its
    // stickers, and Unlock() runs for it again.
    PlayerLetterData& data = LetterData->try_emplace(letter, letter).first->second;
    data.Unlock();
    return data;
}

void PlayerProfileData::UnlockSticker(const std::string& letter, const std::string& sticker) {
    // The letter comes first, so a sticker can't be won without its letter. This also marks the
    // letter as new again.
    UnlockLetter(letter).UnlockSticker(sticker);
}

PlayerLetterData* PlayerProfileData::GetLetterData(const std::string& letter) {
    if (!LetterData) LetterData.emplace();
    const auto found = LetterData->find(letter);
    return found == LetterData->end() ? nullptr : &found->second;
}

bool PlayerProfileData::IsLetterUnlocked(const std::string& letter) const {
    if (!LetterData) return false;
    const auto found = LetterData->find(letter);
    return found != LetterData->end() && found->second.IsUnlocked();
}

bool PlayerProfileData::IsStickerUnlocked(const std::string& letter, const std::string& sticker) const {
    if (!LetterData) return false;
    const auto found = LetterData->find(letter);
    return found != LetterData->end() && found->second.IsStickerUnlocked(sticker);
}

std::vector<PlayerLetterData*> PlayerProfileData::Letters() {
    // Old keys move first, so that one letter doesn't appear twice. A record that is merged into
    // another ends here, and pointers to it with it.
    MigrateLetterKeys();
    std::vector<PlayerLetterData*> letters;
    if (!LetterData) return letters;
    for (auto& [key, letter] : *LetterData) letters.push_back(&letter);
    return letters;
}

std::vector<PlayerLetterData*> PlayerProfileData::LettersUnlockedOnly() {
    std::vector<PlayerLetterData*> letters = Letters();
    std::erase_if(letters, [](const PlayerLetterData* letter) { return !letter->IsUnlocked(); });
    // The map puts capitals first, "B" before "a"; comparing in lower case gives "a", "B". Keys
    // that differ in case alone keep the map's order.
    std::stable_sort(letters.begin(), letters.end(),
                     [](const auto* a, const auto* b) { return Lower(a->LetterKey) < Lower(b->LetterKey); });
    return letters;
}

void PlayerProfileData::BringUpToDate() {
    AddMissingLevels();
    // A level or a place that there isn't would lock the path.
    PathwayLevel = std::clamp(PathwayLevel, 0, LevelCount - 1);
    // SetIndex() also lifts a Highest that is too low: a stored index of 3 with a highest of 1
    // becomes 3 and 3, and an index of -2 becomes 0.
    for (auto& [number, level] : PathwayLevels) level.SetIndex(std::max(level.Index, 0));
    MigrateLetterKeys();
}

void PlayerProfileData::MigrateLetterKeys() {
    constexpr std::array oldKeys{"c_l", "c_r", "f_r", "m_p", "n_d", "n_g", "n_k", "n_t", "p_h", "s_t", "w_h"};
    if (!LetterData) return;
    for (auto it = LetterData->begin(); it != LetterData->end();) {
        std::string key = Lower(it->first);
        // The comparison is in lower case, but a key that isn't in the list keeps its spelling.
        if (std::find(oldKeys.begin(), oldKeys.end(), key) == oldKeys.end()) {
            ++it;
            continue;
        }
        std::erase(key, '_');
        // The iterator steps on before its node is taken out, as it couldn't go on from there
        // afterwards. A moved record may be met again later in the loop, but its new key isn't an
        // old one, so it stays.
        auto moved = LetterData->extract(it++);
        moved.key() = moved.mapped().LetterKey = key;
        const auto result = LetterData->insert(std::move(moved));
        // When "ng" exists already, the insertion fails and hands the node back. Its content is
        // merged into the present record, so nothing unlocked under "N_G" is lost.
        if (!result.inserted) result.position->second.Merge(result.node.mapped());
    }
}

}  // namespace Player
