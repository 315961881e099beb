#pragma once
#include <limits>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/math/date_time.h"

namespace Engine {
class Fields;
}

// What the app remembers of a child. The records are stored under the names that their Describe lists; a name that a
// file doesn't have keeps the value that a new record begins with.
namespace Player {

// One more; but the largest number, which only damage can have written, stays.
constexpr int After(int number) { return number + (number < std::numeric_limits<int>::max()); }

// One child on this device.
struct PlayerProfile {
    int id = 0;
    std::string name;
    std::optional<std::string> iconID;

    void Describe(Engine::Fields& field);
};

// A sticker of a letter character: one of its favourite things.
class PlayerStickerData {
public:
    PlayerStickerData() = default;
    explicit PlayerStickerData(std::string key) : StickerKey(std::move(key)) {}

    void Unlock() { Unlocked = true; }
    bool IsUnlocked() const { return Unlocked; }
    bool IsNewInStickerBook() const { return _IsNewInStickerBook; }
    void ViewedInStickerBook() { _IsNewInStickerBook = false; }
    void Merge(const PlayerStickerData& other);

    void Describe(Engine::Fields& field);

    std::string StickerKey;
    bool Unlocked = false;

private:
    bool _IsNewInStickerBook = true;
};

// A letter character that the child has met.
class PlayerLetterData {
public:
    PlayerLetterData() = default;
    explicit PlayerLetterData(std::string key) : LetterKey(std::move(key)), StickerData(std::in_place) {}

    void Unlock();
    bool IsUnlocked() const { return Unlocked; }
    bool IsNew();  // once after each unlocking
    bool IsNewInStickerBook() const { return _IsNewInStickerBook; }
    void HasViewedInStickerBook() { _IsNewInStickerBook = false; }

    void UnlockSticker(const std::string& stickerKey);
    bool IsStickerUnlocked(const std::string& sticker) const;
    PlayerStickerData* GetSticker(const std::string& sticker);  // until the next one is unlocked
    std::vector<PlayerStickerData*> Stickers();

    // Takes over what another record of the same letter has: whatever is unlocked in one of them stays unlocked.
    void Merge(const PlayerLetterData& other);

    void Describe(Engine::Fields& field);

    std::string LetterKey;
    std::optional<std::vector<std::pair<std::string, PlayerStickerData>>> StickerData;  // by key, as they were won
    bool Unlocked = false;
    Engine::Callback<const std::string&> LetterUnlockCallback;

private:
    bool _IsNewInStickerBook = true;
    bool _isNew = false;
};

// Where the child stands on one level of the pathway. Highest is never below Index after a change of it.
struct PlayerPathwayLevel {
    int LevelNum = 0;
    int Index = 0;
    int Highest = 0;

    void SetIndex(int value);
    void IncreaseIndex() { SetIndex(After(Index)); }
    void Describe(Engine::Fields& field);
};

// All progress of one profile.
class PlayerProfileData {
public:
    PlayerProfileData() { Reset(); }
    explicit PlayerProfileData(int id);  // of a child who begins today

    void Reset();  // keeps who it is, since when, and the Halloween flag
    void Active() { SessionCount = After(SessionCount); }

    PlayerLetterData& UnlockLetter(const std::string& letter);
    void UnlockSticker(const std::string& letter, const std::string& sticker);
    PlayerLetterData* GetLetterData(const std::string& letter);
    bool IsLetterUnlocked(const std::string& letter) const;
    bool IsStickerUnlocked(const std::string& letter, const std::string& sticker) const;

    std::vector<PlayerLetterData*> Letters();
    std::vector<PlayerLetterData*> LettersUnlockedOnly();  // by their keys

    void BringUpToDate();  // what an earlier version has written

    void Describe(Engine::Fields& field);

    int Id = 0;
    Engine::DateTime CreationDate;
    int SessionCount = 0;
    float TimePlayed = 0;
    std::optional<std::map<std::string, PlayerLetterData>> LetterData;
    int PathwayLevel = 0;
    std::map<int, PlayerPathwayLevel> PathwayLevels;
    bool Halloween21 = false;

private:
    void AddMissingLevels();
    // Some letter keys once had a line ("N_G" for "ng"). Their records move to the present key.
    void MigrateLetterKeys();
};

}  // namespace Player
