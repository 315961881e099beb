/*
 * Checks what the player manager keeps of each child's progress, and how it copes with save files
 * that are old, damaged or incomplete. The fixture plays the part of a restart: Begin replaces the
 * manager with a new one that reads the save file, and BeginWith writes that file first. What a
 * test finds after Begin has therefore been on the disk, while Saved shows what is there without a
 * restart. Begin destroys the manager before it, so pointers and references to the old one, its
 * profiles or its letters must be fetched again.
 */
#include <filesystem>
#include <fstream>

#include "core/player/player_manager.h"
#include "engine/device/save_file.h"
#include "tests/test_app.h"

using namespace Engine;

namespace Player {
namespace {

class Progress : public testing::Test {
protected:
    // The app starts with what is on the disk.
    PlayerManager& Begin() {
        // The old manager goes first, so that nothing it holds in memory can pass for something
        // that was read from the disk.
        if (PlayerManager::IsRegistered()) DestroyNow(&PlayerManager::Instance()->Object());
        AtStart::RunAll();
        return SceneObject::Create("PlayerManager").Add<PlayerManager>();
    }
    PlayerManager& BeginWith(const std::string& savedLines) {
        std::filesystem::create_directories(AppSettings::Current().data);
        // Replaces the whole file, so copies kept from an earlier damaged one are gone too. The
        // stream is a temporary and closes at the end of this statement, before Begin reads.
        std::ofstream(AppSettings::Current().data + "/save") << savedLines;
        return Begin();
    }
    // The entries of one child called Ada.
    static std::string Ada(std::string data) {
        std::erase(data, '\n');  // an entry is one line
        // The data goes in as it stands, without quotes or checks, so a test can pass a value that
        // is no record at all.
        return R"({"key":"profile_count","type":"int","value":1}
{"key":"player_profiles","type":"list of record","value":[{"id":0,"name":"Ada","colour":"red"}]}
{"key":"profile_data_0","type":"record","value":)" +
               data + "}\n";
    }
    static PlayerProfileData Saved(int id = 0) {
        // A new SaveFile is read on each call, so this shows the disk and not what the manager has
        // in memory.
        return SaveFile().Read<PlayerProfileData>("profile_data_" + std::to_string(id));
    }

    TestApp app;
};

TEST_F(Progress, BeginsWithOneChildAndGoesOnWithIt) {
    // Puts local time an hour away from UTC. Without it a creation date taken in UTC would pass
    // the check below.
    app.SetUtcOffset(3600);
    Begin();
    EXPECT_EQ(SaveFile().Read<int>("profile_count"), 1);
    ASSERT_EQ(PlayerManager::Instance()->profiles().size(), 1u);
    EXPECT_EQ(Saved().CreationDate, Clock::LocalNow());
    EXPECT_EQ(Saved().SessionCount, 0);
    EXPECT_EQ(Saved().PathwayLevels.size(), 5u);

    PlayerManager& player = Begin();
    ASSERT_EQ(player.profiles().size(), 1u);
    EXPECT_EQ(player.profiles()[0].name, "default");
    EXPECT_FALSE(player.profiles()[0].iconID);
    EXPECT_EQ(Saved().SessionCount, 0) << "counted, but saved with the next change";
    player.Save();
    EXPECT_EQ(Saved().SessionCount, 1);
}

TEST_F(Progress, ThePathwayRemembersHowFarAChildHasCome) {
    PlayerManager* player = &Begin();
    // Captures the pointer by reference, so it asks the new manager after the restart below.
    const auto place = [&] { return std::pair(player->GetPathwayIndex(2), player->GetPathwayHighest(2)); };
    // The index comes first, then the level. The highest follows the index up but not down: 3
    // gives (3, 3), then 1 gives (1, 3), and one step up gives (2, 3).
    player->PathwaySetIndex(3, 2);
    EXPECT_EQ(place(), std::pair(3, 3));
    player->PathwaySetIndex(1, 2);
    EXPECT_EQ(place(), std::pair(1, 3));
    player->SetPathwayLevel(2);
    player->PathwayIncreaseIndex(2);
    player = &Begin();
    EXPECT_EQ(place(), std::pair(2, 3));
    EXPECT_EQ(player->PathwayLevel(), 2);
    EXPECT_EQ(player->GetPathwayHighest(0), 0);
}

// Each change is there at the next start although nothing else was saved after it.
TEST_F(Progress, LettersAndStickersStayUnlocked) {
    PlayerManager* player = &Begin();
    EXPECT_FALSE(player->IsStickerUnlocked("a", "apple"));
    EXPECT_EQ(player->GetLetterData("a"), nullptr);

    player->UnlockLetter("a");
    player = &Begin();
    ASSERT_TRUE(player->IsLetterUnlocked("a"));
    // "sh" itself is never unlocked by name: its first sticker does that.
    for (const char* sticker : {"ship", "shell", "shoe"}) player->UnlockSticker("sh", sticker);
    player = &Begin();
    ASSERT_TRUE(player->IsLetterUnlocked("sh") && player->IsStickerUnlocked("sh", "shoe"));
    // Asking changes the answer. IsNew gives true once and clears the mark, so it can't be called
    // just to look.
    EXPECT_TRUE(player->GetLetterData("sh")->IsNew());
    EXPECT_FALSE(player->GetLetterData("sh")->IsNew()) << "news only once";
    player->GetLetterData("sh")->GetSticker("ship")->ViewedInStickerBook();
    player->GetLetterData("sh")->HasViewedInStickerBook();
    player->Save();

    player = &Begin();
    PlayerLetterData& letter = *player->GetLetterData("sh");
    EXPECT_FALSE(letter.IsNewInStickerBook() || letter.GetSticker("ship")->IsNewInStickerBook());
    // In alphabetical order "ship" would be at 1, so this tells the order of winning from a sorted
    // one.
    EXPECT_EQ(letter.Stickers().at(1)->StickerKey, "shell") << "in the order in which they were won";
    EXPECT_TRUE(player->GetLetterData("a")->IsNewInStickerBook());
    ASSERT_EQ(player->LettersUnlockedOnly().size(), 2u);
    EXPECT_EQ(player->LettersUnlockedOnly()[0]->LetterKey, "a");

    player->SetHalloween21();
    player = &Begin();
    EXPECT_TRUE(player->SpecialHalloween21());
    player->ResetData();
    player = &Begin();
    EXPECT_TRUE(player->Letters().empty());
    EXPECT_TRUE(player->SpecialHalloween21()) << "the only thing that a new beginning keeps";
}

TEST_F(Progress, RecordsOfOlderVersionsAreUnderstood) {
    // Fields that are missing take their defaults: a letter without "Unlocked" is locked, one
    // without a mark for the sticker book is new there, and levels that aren't listed stand at 0.
    PlayerManager* player = &BeginWith(Ada(R"({"LetterData":{"b":{"LetterKey":"b","StickerData":{"ball":{}}}}})"));
    EXPECT_EQ(player->profiles()[0].name, "Ada");
    EXPECT_EQ(player->GetPathwayIndex(4), 0);
    EXPECT_FALSE(player->SpecialHalloween21() || player->IsLetterUnlocked("b"));
    EXPECT_TRUE(player->GetLetterData("b")->IsNewInStickerBook());
    EXPECT_TRUE(player->GetLetterData("b")->GetSticker("ball")->IsNewInStickerBook());

    player = &BeginWith(Ada(R"({"PathwayLevels":{"0":{"LevelNum":0,"Index":7,"Highest":9}}})"));
    EXPECT_EQ(player->GetPathwayIndex(0), 7);
    EXPECT_EQ(player->GetPathwayIndex(4), 0) << "it had fewer levels";
}

TEST_F(Progress, LettersMoveToTheirPresentKeys) {
    // Two records may end up under one key. "N_G" joins "ng", and what either had unlocked stays:
    // "king" comes from the first, "ring" from the second. An underscore alone doesn't make a key
    // old, as "a_e" keeps its own.
    PlayerManager& player = BeginWith(Ada(
        R"({"LetterData":{
"N_G":{"LetterKey":"N_G","Unlocked":true,"StickerData":{"king":{"Unlocked":true,"_IsNewInStickerBook":false},"ring":{}}},
"ng":{"LetterKey":"ng","Unlocked":false,"StickerData":{"ring":{"Unlocked":true},"king":{}}},
"c_l":{"LetterKey":"c_l","Unlocked":true}, "P_H":{"LetterKey":"ph","Unlocked":true},
"Sh":{"LetterKey":"Sh","Unlocked":true}, "a_e":{"LetterKey":"a_e","Unlocked":true}}})"));
    std::string unlocked;
    for (const PlayerLetterData* letter : player.LettersUnlockedOnly()) unlocked += letter->LetterKey + " ";
    // Neither the order of the file nor plain character order, which would put the capital of "Sh"
    // first.
    EXPECT_EQ(unlocked, "a_e cl ng ph Sh ");
    EXPECT_TRUE(player.IsLetterUnlocked("cl") && player.IsLetterUnlocked("ng"));
    EXPECT_TRUE(player.IsLetterUnlocked("ph")) << "an earlier version has renamed the record only";
    EXPECT_TRUE(player.IsStickerUnlocked("ng", "king") && player.IsStickerUnlocked("ng", "ring"));
    EXPECT_FALSE(player.GetLetterData("ng")->GetSticker("king")->IsNewInStickerBook());
}

TEST_F(Progress, SeveralChildrenHaveTheirOwn) {
    PlayerManager& player = Begin();
    int changes = 0;
    player.activeProfileChangeEvent.Add(&app, [&] { ++changes; });
    // The only child can't be deleted. The call just logs, and no change is counted for it.
    player.DeleteProfile(&player.profiles()[0]);
    EXPECT_TRUE(app.HasLogged("[PlayerManager] Unable to Delete profile!"));

    player.UnlockLetter("a");
    // A copy, not a reference into the manager's list, so it can still be handed to SetProfile
    // after the list has been used and changed.
    const PlayerProfile ben = player.CreateProfile("Ben", "star");
    EXPECT_EQ(ben.id, 1);
    EXPECT_FALSE(player.IsLetterUnlocked("a"));
    player.UnlockLetter("b");
    player.SetProfile(player.profiles()[0]);
    EXPECT_TRUE(player.IsLetterUnlocked("a"));
    EXPECT_FALSE(player.IsLetterUnlocked("b"));

    player.SetProfile(ben);
    player.DeleteProfile(&player.profiles()[1]);
    EXPECT_TRUE(player.IsLetterUnlocked("a")) << "the other child is the present one now";
    EXPECT_FALSE(SaveFile().Has("profile_data_1"));
    // One each for creating Ben, going back to the first child, returning to Ben and deleting him
    // while he was the present one.
    EXPECT_EQ(changes, 4);
    EXPECT_EQ(player.CreateProfile("Cleo", {}).id, 2) << "no number is given twice";
}

TEST_F(Progress, DamageTakesNoMoreThanItHasHit) {
    // The list of children, as unreadable and as lost; then the progress itself.
    const std::string data =
        R"({"key":"profile_data_0","type":"record","value":{"LetterData":{"a":{"Unlocked":true}}}})";
    const std::string count = R"({"key":"profile_count","type":"int","value":1})";
    app.ExpectError("it is kept as player_profiles copy 1");
    // Three losses, each worse than the last: a list of the wrong type, no list, and neither list
    // nor count. The child's own entry is enough to find the progress each time.
    EXPECT_TRUE(BeginWith(count + "\n" + data + "\n" + R"({"key":"player_profiles","type":"int","value":3})")
                    .IsLetterUnlocked("a"));
    EXPECT_TRUE(BeginWith(count + "\n" + data).IsLetterUnlocked("a"));
    EXPECT_TRUE(BeginWith(data).IsLetterUnlocked("a"));

    app.ExpectError("A part of profile_data_0 can't be read");
    EXPECT_TRUE(
        BeginWith(
            Ada(R"({"CreationDate":"2026-32-01T00:00:00","PathwayLevel":8,"LetterData":{"a":{"Unlocked":true}}})"))
            .IsLetterUnlocked("a"));
    EXPECT_EQ(PlayerManager::Instance()->PathwayLevel(), 4) << "there is no ninth level";

    app.ExpectError("what there was is kept as profile_data_0 copy 1");
    std::string other = Ada("3");
    // The last "record" is the type of the progress entry. The list of children names the same
    // word earlier and has to stay intact, so the search runs from the end.
    other.replace(other.rfind("record"), 6, "int");
    EXPECT_FALSE(BeginWith(other).IsLetterUnlocked("a"));
    EXPECT_TRUE(SaveFile().Has("profile_data_0 copy 1"));
}

TEST_F(Progress, ChildrenAreFoundByTheirOwnEntries) {
    // Three of these keys are children: 0, 7 and 2147483647. The copy isn't one, although its key
    // begins like that of child 0.
    const std::string data = R"({"key":"profile_data_0","type":"record","value":{}}
{"key":"profile_data_7","type":"record","value":{"LetterData":{"a":{"Unlocked":true}}}}
{"key":"profile_data_2147483647","type":"record","value":{}}
{"key":"profile_data_0 copy 1","type":"record","value":{}})";
    PlayerManager* player = &BeginWith(data);
    ASSERT_EQ(player->profiles().size(), 3u);
    player->SetProfile(player->profiles()[1]);
    EXPECT_TRUE(player->IsLetterUnlocked("a"));
    // One more than the largest number would overflow an int, so that entry doesn't count here and
    // the next number is 7 + 1 = 8.
    EXPECT_EQ(player->CreateProfile("Ben", {}).id, 8);

    player = &BeginWith(data + "\n" + R"({"key":"profile_count","type":"int","value":2147483647})");
    EXPECT_EQ(player->CreateProfile("Ben", {}).id, 8) << "a damaged count is none";
}

TEST_F(Progress, NumbersStayInTheirRange) {
    // Starting counts a session and PathwayIncreaseIndex adds a step, and both must stop at the
    // largest int. Negative places become 0, and a highest below its index is raised to it, from 1
    // to 5.
    PlayerManager& player = BeginWith(Ada(R"({"SessionCount":2147483647,"PathwayLevels":{
"0":{"Index":2147483647,"Highest":2147483647},"1":{"Index":-3,"Highest":-7},"2":{"Index":5,"Highest":1}}})"));
    const auto place = [&](int level) {
        return std::pair(player.GetPathwayIndex(level), player.GetPathwayHighest(level));
    };
    player.PathwayIncreaseIndex(0);
    EXPECT_EQ(Saved().SessionCount, 2147483647);
    EXPECT_EQ(place(0), std::pair(2147483647, 2147483647));
    EXPECT_EQ(place(1), std::pair(0, 0));
    EXPECT_EQ(place(2), std::pair(5, 5));
}

// The app was ended between saving the new child and its progress.
TEST_F(Progress, AChildWithoutProgressBeginsAnew) {
    BeginWith(R"({"key":"profile_count","type":"int","value":1}
{"key":"player_profiles","type":"list of record","value":[{"id":0,"name":"Ada"}]})")
        .UnlockLetter("a");
    EXPECT_TRUE(app.HasLogged("[PlayerManager] Player Profile not found: Ada"));
    PlayerManager& player = Begin();
    EXPECT_TRUE(player.IsLetterUnlocked("a"));
    // No child 5 is known, so there is no progress to load. Ada's, which was in use until now,
    // must not stay in its place.
    player.SetProfile({5, "Ben", {}});
    EXPECT_FALSE(player.IsLetterUnlocked("a")) << "nor does it take over another child's";
}

TEST_F(Progress, IsNobodysBeforeThereIsAChild) {
    SceneObject& asleep = SceneObject::Create("Asleep");
    // Has to come before Add: in an object that is switched off, the manager is left without a
    // profile. Changes are then dropped with a log, numbers read as -1, and letters as null or an
    // empty list.
    asleep.SetActive(false);
    PlayerManager& player = asleep.Add<PlayerManager>();
    player.UnlockSticker("a", "apple");
    player.SetPathwayLevel(3);
    EXPECT_TRUE(app.HasLogged("[PlayerManager] No Player profile data available"));
    EXPECT_EQ(player.PathwayLevel(), -1);
    EXPECT_EQ(player.GetPathwayHighest(0), -1);
    EXPECT_EQ(player.GetLetterData("a"), nullptr);
    EXPECT_TRUE(player.Letters().empty());
}

}  // namespace
}  // namespace Player
