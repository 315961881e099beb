/*
 * Checks the advent's saved progress against a real file: what is kept after each step, who is
 * told of it, and what happens when a value is damaged, the season changes or the disk refuses.
 * Steps arrive as events through Tell or as direct calls, and a counter listens to the update
 * event. Memory and disk are looked at apart: Get shows what the child plays with, GetAnew lets
 * that go and reads it again, and File opens the saved values themselves. Tests of a failing disk
 * put something in the way of the file and clear it later.
 */
#include "advent/season/progress/profile_data.h"

#include <array>
#include <filesystem>
#include <fstream>

#include "engine/data/content.h"
#include "engine/device/save_file.h"
#include "engine/device/user_files.h"
#include "tests/test_app.h"

namespace TC::World::Core::Profiles {
namespace {

using namespace Engine;
using Placed = AdventPlacedDecoration;
using Progress = SOProfileAdventData;
using Tidewell::VorUziv::Core::GameEvents::GameEvent_Int;
using Tidewell::VorUziv::Core::GameEvents::GameEvent_String;
using Tidewell::VorUziv::Core::GameEvents::GameEvent_Void;
using Tidewell::VorUziv::Core::GameEvents::IGameEventListener;
using Tidewell::VorUziv::Core::GameEvents::VoidEventValue;

class AdventProgress : public testing::Test {
protected:
    struct Counter : IGameEventListener<VoidEventValue> {
        int count = 0;
        void OnEventRaised(VoidEventValue) override { ++count; }
    };

    AdventProgress() : app("{}", "content") {
        Content::Find<GameEvent_Void>("advent/events/ProfileAdventEvent_OnUpdate")->RegisterListener(&updates);
    }
    Progress& Get() { return *Content::Find<Progress>("advent/so-profile-advent-data"); }
    // What the app would find if it were killed now.
    Progress& GetAnew() {
        // The object stays the same one, so a reference taken from Get remains good; only what it
        // holds is dropped and read again.
        Get().OnDisabled();
        Get().OnEnabled();
        return Get();
    }
    static SaveFile File() { return SaveFile(std::string(Progress::FILE_NAME)); }
    template <class Event>
    void Tell(std::string_view event, const auto& value) {
        // "DoDayCompleted" becomes "advent/events/ProfileAdventEvent_DoDayCompleted". The template
        // argument must be the type of that event asset.
        Content::Find<Event>("advent/events/ProfileAdventEvent_" + std::string(event))->Raise(value);
    }

    // Declared before app and so destroyed after it, because the event was given a pointer to this
    // listener.
    Counter updates;
    TestApp app;
};

TEST_F(AdventProgress, IsThereAfterEveryStep) {
    // Called for its effect alone: the progress has to be there before events are raised that it
    // should hear.
    Get();
    Tell<GameEvent_Int>("DoWindowOpened", 3);
    EXPECT_TRUE(GetAnew().HasOpenedWindow(3));
    Tell<GameEvent_Int>("DoDayCompleted", 3);
    EXPECT_TRUE(GetAnew().HasCompletedDay(3));
    Tell<GameEvent_String>("DoItemCollected", "tk-green");
    EXPECT_TRUE(GetAnew().HasCollectedItem("tk-green"));
    Tell<GameEvent_Int>("DoHwmServer", 30);
    // Days end at 24, so the 30 is cut down to it.
    EXPECT_EQ(GetAnew().hwmServer(), 24);
    Get().SaveServerAnchor(200, 100);
    EXPECT_EQ(GetAnew().lastServerUtcTicks(), 200);
    EXPECT_TRUE(Get().hasEverAnchored());
    Get().SaveHouseMove("lw-a", {0.25f, 0.5f});
    EXPECT_EQ(GetAnew().houseMoves(), (Placed::List{{"lw-a", 0.25f, 0.5f}}));
    Get().SaveTreeBaubles({{"tc-1", 1, 0}, {"", 0, 0}, {"tc-1", 1, 0}});
    // The entry without an id is dropped, but two baubles with the same id and place both stay:
    // three go in and two come out.
    EXPECT_EQ(GetAnew().treeBaubles(), (Placed::List{{"tc-1", 1, 0}, {"tc-1", 1, 0}}));
    Content::Find<GameEvent_Void>("advent/events/ProfileAdventEvent_DoHouseUnlocked")->Raise();
    EXPECT_TRUE(GetAnew().houseUnlocked());
    // Eight steps were taken above, and SaveServerAnchor is the one that raises no update.
    EXPECT_EQ(updates.count, 7) << "what a server has said is saved silently";
}

TEST_F(AdventProgress, TellsOnlyOfWhatIsNew) {
    Get();
    // The second round says the same again. Only the first window 3 and the first 5 count, which
    // makes 2; the -3 and the empty id count in neither round.
    for (int i = 0; i < 2; ++i) {
        Tell<GameEvent_Int>("DoWindowOpened", 3);
        Tell<GameEvent_Int>("DoHwmServer", 5);
        Tell<GameEvent_Int>("DoHwmServer", -3);
        Tell<GameEvent_String>("DoItemCollected", "");
    }
    EXPECT_EQ(updates.count, 2);
    EXPECT_EQ(Get().hwmServer(), 5);
    EXPECT_TRUE(Get().SaveServerAnchor(200, 100));
    // The same server time with another device time is no news, so the pair saved first stays
    // whole: 200 belongs to 100, not to 300.
    EXPECT_FALSE(Get().SaveServerAnchor(200, 300));
    EXPECT_EQ(Get().deviceUtcAtCaptureTicks(), 100);
}

// Whoever tells of a day before the progress was read, or after it was let go, adds to what is saved.
TEST_F(AdventProgress, AddsToWhatIsSavedAtAnyTime) {
    Get().GE_SaveDayCompleted(1);
    Get().GE_SaveHwmServer(9);
    Get().EnsureSeason("2025|2025");
    Get().OnDisabled();
    // The progress has been let go, so this call has to read the file before it adds. Otherwise
    // {2} would replace {1} on the disk.
    Get().GE_SaveDayCompleted(2);
    EXPECT_EQ(File().Read<std::vector<int>>(Progress::DataKeyCompletedDays), (std::vector{1, 2}));
    Get().OnDisabled();
    Get().GE_SaveHwmServer(4);
    // The value only rises, and the 4 must be compared with the saved 9 though nothing was in
    // memory.
    EXPECT_EQ(Get().hwmServer(), 9);
    Get().OnDisabled();
    EXPECT_TRUE(Get().EnsureSeason("2026|2026")) << "another season was there";
    EXPECT_EQ(Get().completedDayCount(), 0);
}

TEST_F(AdventProgress, DamageToOneValueCostsNoOther) {
    // A text where a list of numbers is expected. It is written before the first Get, so the first
    // reading meets it.
    File().Write(Progress::DataKeyOpenedWindows, std::string("damaged"));
    File().Write(Progress::DataKeyCompletedDays, std::vector{1, 2});
    EXPECT_EQ(Get().completedDayCount(), 2);
    EXPECT_TRUE(Get().openedWindows().empty());
    EXPECT_TRUE(app.HasLogged("Failed loading profile-advent-opened-windows, deleting it"));
    EXPECT_FALSE(File().Has(Progress::DataKeyOpenedWindows));
    // The damaged value is set aside under another key before its own key is deleted.
    EXPECT_EQ(File().Read<std::string>("profile-advent-opened-windows copy 1"), "damaged");
}

TEST_F(AdventProgress, BeginsAnewWithEachSeason) {
    EXPECT_FALSE(Get().EnsureSeason("")) << "nobody knows which season it is";
    Get().GE_SaveDayCompleted(1);
    // EnsureSeason returns true only when progress had to make way. An empty name changes nothing,
    // and the first real name adopts the day that was saved without one.
    EXPECT_FALSE(Get().EnsureSeason("2026|2026")) << "the first one takes over what is there";
    EXPECT_FALSE(Get().EnsureSeason("2026|2026"));
    EXPECT_EQ(GetAnew().completedDayCount(), 1);
    EXPECT_TRUE(Get().EnsureSeason("2027|2027"));
    EXPECT_EQ(GetAnew().completedDayCount(), 0);
    // The finished days have left their usual key, but they are put away and not lost, as the
    // return to "2026|2026" below shows.
    EXPECT_FALSE(File().Has(Progress::DataKeyCompletedDays));
    Get().GE_SaveDayCompleted(2);
    Get().SaveHouseMove("lw-a", {0.25f, 0.5f});

    // Each season gets back its own: day 1 belongs to 2026, day 2 and the moved decoration to
    // 2027.
    EXPECT_TRUE(Get().EnsureSeason("2026|2026")) << "the other one was named by mistake";
    EXPECT_TRUE(GetAnew().HasCompletedDay(1) && !Get().HasCompletedDay(2));
    EXPECT_TRUE(Get().EnsureSeason("2027|2027"));
    EXPECT_TRUE(GetAnew().HasCompletedDay(2));
    EXPECT_EQ(Get().houseMoves(), (Placed::List{{"lw-a", 0.25f, 0.5f}}));

    Get().ClearAdventData();
    // Clearing also removes the seasons that were put away, so neither of the two can bring its
    // days back.
    EXPECT_TRUE(File().Keys().empty());
    for (const char* season : {"2027|2027", "2026|2026"}) {
        Get().EnsureSeason(season);
        EXPECT_EQ(GetAnew().completedDayCount(), 0) << "who begins anew means it";
    }
}

TEST_F(AdventProgress, OneWrongByteEndsNoSeason) {
    const std::string season = "2026|2026", damaged = "2926|2026";
    Get().EnsureSeason(season);
    // The season key is stored three times, once by itself and twice as spares. One wrong digit in
    // any one place is outvoted by the other two.
    for (const auto& [first, second, third] : {std::array{damaged, season, season}, std::array{season, damaged, season},
                                               std::array{season, season, damaged}}) {
        File().Write(Progress::DataKeySeasonKey, first);
        File().Write(Progress::DataKeySeasonKeySpares, std::vector{second, third});
        EXPECT_EQ(GetAnew().seasonKey(), season);
    }
    File().Delete(Progress::DataKeySeasonKey);
    EXPECT_EQ(GetAnew().seasonKey(), season);
}

// Until there is room for both, the disk holds the old one.
TEST_F(AdventProgress, ASeasonMakesWayOnlyWhenItIsKept) {
    Get().EnsureSeason("2026|2026");
    Get().GE_SaveDayCompleted(1);
    const std::string name(Progress::FILE_NAME), before = *UserFiles::Read(name);
    // With a folder at this name saving fails. It has another folder inside, so a plain remove
    // can't clear it away either.
    const auto inTheWay = UserFiles::Folder() / ("." + name);
    std::filesystem::create_directories(inTheWay / "full");
    // One error for the change of season and one for the finished day: each tries to write and
    // fails.
    for (int i = 0; i < 2; ++i) app.ExpectError("advent-profile.es3 is open elsewhere or the storage is full");
    EXPECT_TRUE(Get().EnsureSeason("2027|2027"));
    Get().GE_SaveDayCompleted(2);
    EXPECT_EQ(*UserFiles::Read(name), before);
    EXPECT_TRUE(Get().HasCompletedDay(2) && !Get().HasCompletedDay(1)) << "the child goes on playing";

    std::filesystem::remove_all(inTheWay);
    // The new season has lived in memory alone until now; this writes what was held back, with the
    // old season beside it.
    EXPECT_TRUE(SaveFile::TryAgain());
    EXPECT_TRUE(GetAnew().HasCompletedDay(2));
    Get().EnsureSeason("2026|2026");
    EXPECT_TRUE(Get().HasCompletedDay(1));
}

// The disk never holds one without the other, and whoever watches hears of a full one once.
TEST_F(AdventProgress, ARewardIsKeptWithItsDay) {
    Get().GE_SaveDayCompleted(1);
    const std::string name(Progress::FILE_NAME), before = *UserFiles::Read(name);
    const auto solve = [&](int day) {
        Get().SaveAtOnce([&] {
            Get().GE_SaveItemCollected("bauble" + std::to_string(day));
            // Inside SaveAtOnce nothing reaches the disk, so a bauble can't be found there without
            // its day if the app ends between the two calls.
            EXPECT_EQ(*UserFiles::Read(name), before);
            Get().GE_SaveDayCompleted(day);
        });
    };
    const auto inTheWay = UserFiles::Folder() / ("." + name);
    std::filesystem::create_directories(inTheWay / "full");
    app.ExpectError("advent-profile.es3 is open elsewhere or the storage is full");
    solve(2);
    EXPECT_EQ(*UserFiles::Read(name), before);
    EXPECT_FALSE(SaveFile::TryAgain());

    std::filesystem::remove_all(inTheWay);
    // The write for day 2 failed, so the disk still equals before and the check inside solve holds
    // again. This write then carries days 2 and 3 together.
    solve(3);
    for (const int day : {1, 2, 3}) EXPECT_TRUE(GetAnew().HasCompletedDay(day)) << day;
    EXPECT_TRUE(Get().HasCollectedItem("bauble2") && Get().HasCollectedItem("bauble3"));
}

TEST_F(AdventProgress, ShowsWhatCouldNotBeSaved) {
    Get();
    std::filesystem::remove_all(UserFiles::Folder());
    // A plain file now stands where the folder was, so nothing can be created below it.
    std::ofstream(UserFiles::Folder()) << "no folder";
    app.ExpectError("[SOProfileAdventData] advent-profile.es3 is open elsewhere or the storage is full");
    Get().GE_SaveDayCompleted(1);
    EXPECT_TRUE(Get().HasCompletedDay(1));
    // Whoever watches is told although the save failed, because the progress in memory did change.
    EXPECT_EQ(updates.count, 1);
}

TEST(PlacedDecorations, TheLastOneLiesOnTop) {
    const Placed::List house{{"a", 1, 1}, {"prop-ball", 0, 0}, {"b", 0, 0}, {"c", 0, 0}};
    // The moved "a" leaves the front and goes to the back. A placement without an id adds nothing,
    // so the four stay four.
    EXPECT_EQ(Placed::PlacedLast(house, {"a", 0, 0}).back(), (Placed{"a", 0, 0}));
    EXPECT_EQ(Placed::PlacedLast(house, {}).size(), 4u);
    // In the house neither "prop-ball" nor the "c" named in the last argument remains, so "b" and
    // the newly placed "a" are left.
    EXPECT_EQ(Placed::PlacedLastInHouse(house, {"a", 0, 1}, {"c"}), (Placed::List{{"b", 0, 0}, {"a", 0, 1}}));
}

}  // namespace
}  // namespace TC::World::Core::Profiles
