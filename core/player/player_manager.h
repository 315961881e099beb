#pragma once
#include <string>
#include <vector>

#include "core/player/player_records.h"
#include "engine/scene/singleton.h"

namespace Player {

// Keeps the children of this device and the progress of the one who plays: letters, stickers, places on the pathway.
// Every change is saved at once, unless its comment says otherwise. Until there is a child, changes do nothing, and
// questions get the answer for nobody: false, -1, null.
class PlayerManager : public Engine::SceneSingleton<PlayerManager> {
public:
    const std::vector<PlayerProfile>& profiles() const { return m_playerProfiles; }
    PlayerProfile CreateProfile(const std::string& name, std::optional<std::string> iconID);
    void SetProfile(const PlayerProfile& profile);
    void DeleteProfile(const PlayerProfile* profile);  // never the last one
    Engine::Event<> activeProfileChangeEvent;

    int PathwayLevel() const;
    void SetPathwayLevel(int level);  // saved with the next change
    int GetPathwayIndex(int level) const;
    int GetPathwayHighest(int level) const;
    void PathwaySetIndex(int index, int level);
    void PathwayIncreaseIndex(int level);

    std::vector<PlayerLetterData*> Letters();
    std::vector<PlayerLetterData*> LettersUnlockedOnly();
    PlayerLetterData* GetLetterData(const std::string& letter);
    void UnlockLetter(const std::string& letter);
    void UnlockSticker(const std::string& letter, const std::string& sticker);
    bool IsLetterUnlocked(const std::string& letter) const;
    bool IsStickerUnlocked(const std::string& letter, const std::string& sticker) const;

    bool SpecialHalloween21() const;
    void SetHalloween21();

    void ResetData();
    void Save();

    void OnRegistration() override;

private:
    static constexpr auto ES3_PROFILE_COUNT = "profile_count";
    static constexpr auto ES3_PLAYER_PROFILES = "player_profiles";
    static constexpr auto ES3_PROFILE_DATA = "profile_data_";

    void Count(int id);  // a child's number that is taken
    void LoadProfiles();
    void FindUnlisted();
    void LoadProfileData();
    void MarkFile();
    std::string DataKey(const PlayerProfile& profile) const { return ES3_PROFILE_DATA + std::to_string(profile.id); }
    bool HasData() const;  // says so in the log when there is none

    std::vector<PlayerProfile> m_playerProfiles;
    PlayerProfile m_currentProfile;
    std::optional<PlayerProfileData> m_currentProfileData;
    int m_profileCount = 0;  // the next profile's id: none is used twice
};

}  // namespace Player
