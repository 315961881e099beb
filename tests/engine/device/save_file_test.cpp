/*
 * Exercises a file of typed entries, one JSON object to a line, through writing, new starts,
 * damage and failing disks. Tests either write through the fixture's file or put raw text in its
 * place, then call StartAgain to load it anew and compare the values read with the text on the
 * disk. A problem goes into a SaveProblem where one is passed, and is otherwise expected in the
 * log. Damaged or unreadable files are kept beside the save file under numbered names. Folders put
 * in the way of a file make the disk fail on purpose.
 */
#include "engine/device/save_file.h"

#include <sys/stat.h>

#include <ctime>
#include <filesystem>
#include <fstream>
#include <functional>
#include <limits>
#include <map>
#include <optional>

#include "engine/device/preferences.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

namespace fs = std::filesystem;

// A record with a first value for each member. FIELDS names the members that are saved, under
// their own names; one left out there would be lost at the next start and fail the comparison.
struct Shell {
    std::string name;
    float size = 1;
    std::optional<std::string> finder;
    void Describe(Fields& field) { FIELDS(field, name, size, finder); }
    bool operator==(const Shell&) const = default;
};

struct Beach {
    // The shell that is there from the beginning tells two cases apart: it must stay when a record
    // has no shells, and must go when the saved map doesn't contain it.
    std::map<std::string, Shell> shells{{"old", {}}};
    std::map<int, std::vector<bool>> tides;
    void Describe(Fields& field) { FIELDS(field, shells, tides); }
    bool operator==(const Beach&) const = default;
};

struct Saving : testing::Test {
    static fs::path Path(const std::string& name = "save") { return fs::path(AppSettings::Current().data) / name; }
    // A file that is missing or can't be opened gives an empty text, so a search that finds
    // nothing doesn't prove that the file is there.
    static std::string TextOf(const fs::path& path) {
        std::ifstream file(path);
        return {std::istreambuf_iterator<char>(file), {}};
    }
    // The next start of the app, with these files on the disk.
    static void StartAgain() { AtStart::RunAll(); }
    static void StartAgainWith(const std::string& text) {
        fs::create_directories(AppSettings::Current().data);
        // The stream is a temporary and closes at the end of this statement, so the text is on the
        // disk before the start reads it.
        std::ofstream(Path()) << text;
        StartAgain();
    }

    // Members are built in this order and destroyed in reverse, so the app is there before the
    // file and outlasts it.
    TestApp app;
    const SaveFile file;
};

TEST_F(Saving, EverythingIsThereAfterTheNextStart) {
    // The values are awkward ones: 0.1f has no exact binary form, the quotes and the line break
    // must not end the text or the line of the entry, and the keys of the tides are numbers, while
    // JSON knows only text as keys.
    const Beach beach{{{"a", {"cowrie", 0.1f, "Ada"}}, {"b", {"cone \"of\"\nlight", -3, {}}}}, {{4, {true, false}}}};
    file.Write("beach", beach);
    file.Write("count", 2);
    // This is beyond 2^53, up to which a double holds every whole number. Passing through one
    // would lose the final 1.
    file.Write("ticks", std::int64_t(638'000'000'000'000'001));
    file.Write("isOpen", true);
    file.Write("days", std::vector{3, 1, 2});
    file.Write("names", std::vector<std::string>{});
    file.Write("count", 3);
    file.Write("gone", 1);
    file.Delete("gone");
    // Another file may use the same key; its 4 must not get mixed up with the 3 in this one.
    SaveFile("other").Write("count", 4);
    StartAgain();

    EXPECT_EQ(file.Read<Beach>("beach"), beach);
    EXPECT_EQ(file.Read<int>("count"), 3);
    EXPECT_EQ(file.Read<std::int64_t>("ticks"), 638'000'000'000'000'001);
    EXPECT_TRUE(file.Read<bool>("isOpen"));
    EXPECT_EQ(file.Read<std::vector<int>>("days"), (std::vector{3, 1, 2}));
    // An empty list is still an entry, unlike one that was deleted.
    EXPECT_TRUE(file.Has("names"));
    EXPECT_FALSE(file.Has("gone"));
    EXPECT_EQ(file.Read("gone", 7), 7);
    EXPECT_EQ(SaveFile("other").Read<int>("count"), 4);

    file.DeleteAll();
    // Deleting all entries removes the file itself, too.
    EXPECT_FALSE(file.Has("count") || fs::exists(Path()));
}

TEST_F(Saving, ManyValuesInOneEntryAreKeptQuickly) {
    std::map<std::string, std::string> shells;
    // With so many members, work that grows with the square of their number shows at once.
    for (int i = 0; i < 100'000; ++i) shells["shell " + std::to_string(i)] = "round";
    const std::clock_t start = std::clock();  // of the processor: others may use it, too
    file.Write("shells", shells);
    EXPECT_EQ(file.Read("shells", decltype(shells)()), shells);
    // The division is one of whole numbers, so a fraction of a second is dropped and anything
    // below ten full seconds passes.
    EXPECT_LT((std::clock() - start) / CLOCKS_PER_SEC, 10) << "it once took 22 s";
}

TEST_F(Saving, RecordsOfOtherVersionsKeepWhatTheyHave) {
    // The colour is unknown to Shell and is passed over; the size is missing and stays 1.
    StartAgainWith(R"({"key":"shell","type":"record","value":{"color":"red","name":"cone"}})");
    EXPECT_EQ(file.Read<Shell>("shell"), (Shell{"cone", 1, {}}));
    EXPECT_EQ(file.Read<Beach>("shell"), Beach()) << "what is absent keeps its first value";
    // JSON has no form for this number. It comes back as 0, not as the member's first value 1, and
    // the name beside it is unharmed.
    file.Write("shell", Shell{"cone", std::numeric_limits<float>::quiet_NaN(), {}});
    EXPECT_EQ(file.Read<Shell>("shell"), (Shell{"cone", 0, {}})) << "an impossible number costs no more than itself";
}

TEST_F(Saving, AnEntryThatCantBeReadStaysUntilItIsOverwritten) {
    // This is sound JSON whose value doesn't suit its type, so the start has nothing to report and
    // only reading the entry fails.
    const std::string days = R"({"key":"days","type":"int","value":"two"})";
    StartAgainWith(days + "\n" + R"({"key":"count","type":"int","value":5})" + "\n");
    SaveProblem problem;
    EXPECT_EQ(file.Read<int>("days", 9, &problem), 9);
    EXPECT_EQ(problem.kind, SaveProblem::Kind::Other);
    // A read that succeeds clears what the last one left in the problem, so one variable can serve
    // for many calls.
    EXPECT_EQ(file.Read<int>("count", 0, &problem), 5);
    EXPECT_FALSE(problem);

    app.ExpectError("Reading days in the save file save has failed: it is of type int, not string");
    EXPECT_EQ(file.Read<std::string>("days"), "");
    file.Write("count", 6);
    // Writing another entry rewrites the file, but the line that can't be read is carried over
    // byte for byte.
    EXPECT_EQ(TextOf(Path()).substr(0, days.size()), days);
    // Each call makes a further copy under the next free number, even though the entry hasn't
    // changed in between.
    EXPECT_EQ(file.KeepCopy("days"), "days copy 1");
    EXPECT_EQ(file.KeepCopy("days"), "days copy 2");
    file.Write("days", 8);
    EXPECT_EQ(file.Read<int>("days"), 8);
    EXPECT_NE(TextOf(Path()).find(R"({"key":"days copy 1","type":"int","value":"two"})"), std::string::npos);
}

TEST_F(Saving, WhatCouldNotBeReadIsKeptWhenItIsOverwritten) {
    StartAgainWith(R"({"key":"days","type":"int","value":"two"})");
    SaveProblem problem;
    file.Read<int>("days", 0, &problem);
    // Here nobody calls KeepCopy: overwriting an entry that couldn't be read makes the copy by
    // itself.
    file.Write("days", 8);
    EXPECT_TRUE(file.Has("days copy 1"));
}

TEST_F(Saving, ADamagedFileIsKeptAsideAndItsGoodEntriesAreUsed) {
    // The first line is whole, the second breaks off within its key, as when writing stops
    // halfway.
    const std::string good = R"({"key":"count","type":"int","value":5})", torn = good + "\n{\"key\":\"da";
    app.ExpectError("The 1 entries that can be read are used");
    StartAgainWith(torn);
    EXPECT_EQ(file.Read<int>("count"), 5);
    EXPECT_EQ(TextOf(Path("save.damaged1")), torn);
    // This start finds the repaired file, so no further error is expected.
    StartAgain();
    EXPECT_EQ(file.Read<int>("count"), 5);

    app.ExpectError("The 0 entries that can be read are used");
    // A hundred zeros are another damage than the torn text. They get a second copy, and the first
    // one stays as it was.
    StartAgainWith(std::string(100, '\0'));
    EXPECT_FALSE(file.Has("count"));
    EXPECT_EQ(TextOf(Path("save.damaged1")), torn);
    EXPECT_TRUE(fs::exists(Path("save.damaged2")));

    app.ExpectError("The 1 entries that can be read are used");
    StartAgainWith(torn);
    EXPECT_EQ(file.Read<int>("count"), 5);
    EXPECT_FALSE(fs::exists(Path("save.damaged3"))) << "the same damage is kept once";
}

TEST_F(Saving, OneWrongByteCostsNoMoreThanItsValue) {
    const std::string count = R"({"key":"count","type":"int","value":5})",
                      name = R"({"key":"name","type":"string","value":"Ada"})";
    // The line break between two entries is lost, turned into a space, or has its highest bit
    // flipped: 0x0a becomes 0x8a. Both entries must be found without it.
    for (const std::string between : {"", " ", "\x8a"}) {
        app.ExpectError("The 2 entries that can be read are used");
        StartAgainWith(count + between + name);
        EXPECT_EQ(file.Read<int>("count"), 5);
        EXPECT_EQ(file.Read<std::string>("name"), "Ada");
    }
    const std::string days = R"({"key":"days","type":"map of int","value":{"one":1,"two":"2","three":3}})",
                      misspelt = R"({"key":"shell","type":"record","value":{"nbme":"cone","size":3.0}})";
    // The text "2" is no int, so that member alone becomes 0. In the other entry the name is
    // misspelt and keeps its first value, while the size is read as 3.
    app.ExpectError("A part of days can't be read and begins anew");
    StartAgainWith(days + "\n" + misspelt);
    EXPECT_EQ((file.Read<std::map<std::string, int>>("days")),
              (std::map<std::string, int>{{"one", 1}, {"two", 0}, {"three", 3}}));
    EXPECT_EQ(file.Read<Shell>("shell"), (Shell{"", 3, {}}));
    // The first round replaces the damaged entries and makes a copy of each. The second replaces
    // sound ones and must add none, which leaves four keys.
    for (int i = 0; i < 2; ++i) {
        file.Write("days", std::map<std::string, int>());
        file.Write("shell", Shell());
    }
    EXPECT_EQ(file.Keys(), (std::vector<std::string>{"days", "shell", "days copy 1", "shell copy 1"}));
    EXPECT_NE(TextOf(Path()).find(R"({"nbme":"cone","size":3.0})"), std::string::npos);
}

TEST_F(Saving, WhatCanBeReadOfADamagedListStays) {
    const std::string days = R"({"key":"days","type":"list of int","value":[1,2,3,14]})";
    // The first occurrence of a part is replaced, and the numbers left must still be read. Losing
    // a comma joins two members, so "2x3" costs both 2 and 3. Without the closing bracket 14 is
    // dropped as well, since a number at the torn end may have had more digits. Damage to the
    // words around the list costs no number at all.
    const struct {
        const char *part, *damaged;
        std::vector<int> left;
    } cases[] = {
        {"[1", "[x", {2, 3, 14}},
        {"2", "\x8a", {1, 3, 14}},
        {"3", "\"", {1, 2, 14}},
        {"14", "1x", {1, 2, 3}},
        {"2,", "2x", {1, 14}},
        {"2,", "2.", {1, 14}},
        {"2,3", "2,0.5e234567", {1, 2, 14}},
        {"]}", "", {1, 2, 3}},
        {"list", "lisu", {1, 2, 3, 14}},
        {"type", "tzpe", {1, 2, 3, 14}},
        {"value", "vblue", {1, 2, 3, 14}},
        {"key", "kez", {1, 2, 3, 14}},
    };
    for (const auto& [part, damaged, left] : cases) {
        // Two reports are expected for each case, one that names the save file and one for the
        // entry.
        app.ExpectError("save");
        app.ExpectError("A part of days can't be read");
        StartAgainWith(std::string(days).replace(days.find(part), std::string_view(part).size(), damaged));
        EXPECT_EQ(file.Read<std::vector<int>>("days"), left) << damaged;
    }
    app.ExpectError("save");
    // Cut off before the bracket, the entry has its key and type but nothing to read. The caller
    // gets the default and the reason.
    StartAgainWith(days.substr(0, days.find('[')));
    SaveProblem problem;
    EXPECT_TRUE(file.Read<std::vector<int>>("days", {}, &problem).empty());
    EXPECT_EQ(problem.text, "it has no value");
}

// A disk that fails gives back a whole sector of zeros.
TEST_F(Saving, ALostSectorCostsNoMoreThanWhatStoodThere) {
    constexpr std::size_t sector = 4096;
    std::map<std::string, Shell> shells;
    // All shells are one entry and so one long line. Each takes roughly 55 characters, so a sector
    // holds about 75 of them, and the 900 demanded below leave room for those torn at its edges.
    for (int i = 0; i < 1000; ++i) shells["shell " + std::to_string(i)] = {"whelk", float(i), "Ada"};
    file.Write("count", 5);
    file.Write("shells", shells);
    file.Write("name", std::string("Ada"));
    const std::string whole = TextOf(Path());
    // The first sector is spared, as "count" stands there and is expected to survive each round.
    for (std::size_t at = sector; at < whole.size(); at += sector) {
        std::string damaged = whole;
        // The last sector may be shorter than the others, and filling must stop at the end of the
        // text.
        std::fill_n(damaged.begin() + long(at), std::min(sector, whole.size() - at), '\0');
        fs::remove_all(AppSettings::Current().data);  // with the copies of earlier damage
        StartAgainWith(damaged);
        const auto found = file.Read<std::map<std::string, Shell>>("shells");
        // A name that was never written makes at() throw, so damage can't invent a shell
        // unnoticed.
        const auto isAsBefore = [&](const auto& shell) { return shells.at(shell.first) == shell.second; };
        EXPECT_GE(std::ranges::count_if(found, isAsBefore), 900) << at;
        EXPECT_EQ(file.Read<int>("count"), 5);
        // This entry was written last and stands at the end, so it is lost just when the last
        // sector is.
        EXPECT_EQ(file.Has("name"), at + sector < whole.size());
    }
    app.lines.clear();  // they tell of each damage
}

TEST_F(Saving, OfTwoMembersWithOneNameTheFirstStays) {
    app.ExpectError("the key \"a\" stands twice");
    // The second "a" is reported and dropped, so the cone stays. The empty record "c" is a shell
    // with its first values.
    StartAgainWith(
        R"({"key":"shells","type":"map of record","value":{"a":{"name":"cone"},"a":{"name":"cowrie"},"c":{}}})");
    EXPECT_EQ((file.Read<std::map<std::string, Shell>>("shells")),
              (std::map<std::string, Shell>{{"a", {"cone", 1, {}}}, {"c", {}}}));
}

// Whatever byte is hit, and wherever the file ends too early.
TEST_F(Saving, DamageReachesNoOtherEntry) {
    const std::vector<std::string> keys{"sand", "sun", "water"};
    const std::vector days{3, 12};
    for (const std::string& key : keys) file.Write(key, days);
    const std::string whole = TextOf(Path());
    const auto countAfter = [&](const std::string& damaged) {
        fs::remove_all(AppSettings::Current().data);  // with the copies of earlier damage
        StartAgainWith(damaged);
        // An entry counts only if its whole list is right; one that is there with other numbers
        // doesn't.
        return std::ranges::count_if(keys, [&](const auto& key) { return file.Read<std::vector<int>>(key) == days; });
    };
    for (std::size_t at = 0; at < whole.size(); ++at) {
        std::string damaged = whole;
        // The remainder is taken first, then the shift, then the exclusive or. So one bit is
        // flipped in each byte, and the bit moves on with the place: bit 0 at place 0, bit 1 at
        // place 9.
        damaged[at] = char(damaged[at] ^ 1 << at % 8);
        EXPECT_GE(countAfter(damaged), 2) << damaged;
        damaged = whole.substr(0, at);
        // Each line break left in the text ends a whole entry that must be read. A cut just before
        // a line break may leave one more, hence at least.
        EXPECT_GE(countAfter(damaged), std::ranges::count(damaged, '\n')) << damaged;
    }
    app.lines.clear();  // they tell of each damage
}

// A named pipe would wait for ever, and a huge file fill the memory.
TEST_F(Saving, WhatIsNoFileForTheAppIsPutAside) {
    const std::function<void()> cases[] = {
        [] { mkfifo(Path().c_str(), 0600); },
        [] {
            std::ofstream(Path()) << "{";
            // The file grows to 2^30 bytes, one gibibyte, with zeros behind the brace.
            fs::resize_file(Path(), 1 << 30);
        },
    };
    for (int i = 0; i < 2; ++i) {
        // What the last round wrote must go first, as mkfifo fails where a file already stands.
        file.DeleteAll();
        fs::create_directories(AppSettings::Current().data);
        cases[i]();
        StartAgain();
        // What was put aside in the first round is still there in the second, so the number goes
        // up.
        const std::string kept = "save.unreadable" + std::to_string(i + 1);
        app.ExpectError("The save file save can't be read and begins anew; it is kept as " + kept);
        // The old name is free again after that, and a new file under it must work as usual.
        file.Write("count", 5);
        StartAgain();
        EXPECT_EQ(file.Read<int>("count"), 5);
        EXPECT_TRUE(fs::exists(Path(kept)));
    }
}

TEST_F(Saving, ChangesThatBelongTogetherAreSavedTogether) {
    file.Write("old", 1);
    // Until the function returns, the disk shows the state before it: the old entry is there and
    // the new one isn't. A crash in between would thus find no half of the change.
    file.AtOnce([&] {
        file.Delete("old");
        file.Write("new", 2);
        EXPECT_NE(TextOf(Path()).find("old"), std::string::npos);
        EXPECT_EQ(TextOf(Path()).find("new"), std::string::npos);
    });
    StartAgain();
    EXPECT_EQ(file.Keys(), std::vector<std::string>{"new"});

    // A change may consist of others, and may begin with an empty file.
    const std::string before = TextOf(Path());
    file.AtOnce([&] {
        file.DeleteAll();
        // The end of an inner change writes nothing; the text is still the old one after it, and
        // only the end of the outermost change saves.
        file.AtOnce([&] { file.Write("first", 1); });
        file.Write("second", 2);
        EXPECT_EQ(TextOf(Path()), before);
    });
    StartAgain();
    EXPECT_EQ(file.Keys(), (std::vector<std::string>{"first", "second"}));

    app.ExpectError("Changing entries in the save file save has failed: the shell is broken");
    // The exception ends here as a logged error, and the deletion before it is undone: both
    // entries are there when the third is added.
    file.AtOnce([&] {
        file.DeleteAll();
        throw std::runtime_error("the shell is broken");
    });
    file.Write("third", 3);
    StartAgain();
    EXPECT_EQ(file.Keys(), (std::vector<std::string>{"first", "second", "third"}));
}

TEST_F(Saving, ADamagedFileStaysUntilTheRepairedOneIsSafe) {
    const std::string good = R"({"key":"count","type":"int","value":5})", torn = good + "\n{\"key\":\"da";
    // The copy of the damaged file is first written under this name. A folder that isn't empty
    // can't be replaced by it, so no copy can be made.
    fs::create_directories(Path(".save.damaged1") / "in the way");
    app.ExpectError("The 1 entries that can be read are used");
    app.ExpectError("Repairing the save file save");
    StartAgainWith(torn);
    EXPECT_EQ(file.Read<int>("count"), 5);
    // Without a copy the damaged text exists only here, so the repair must leave it alone, though
    // its good entry is already in use.
    EXPECT_EQ(TextOf(Path()), torn);

    file.Write("count", 6);
    EXPECT_NE(TextOf(Path()).find("{\"key\":\"da"), std::string::npos) << "what has no copy yet isn't overwritten";
    fs::remove_all(Path(".save.damaged1"));
    // With the way clear, this start makes the copy at last, and the 6 written in the meantime
    // isn't lost.
    StartAgain();
    EXPECT_EQ(file.Read<int>("count"), 6);
    EXPECT_TRUE(fs::exists(Path("save.damaged1")));
}

// A disk that stumbles once must cost nothing: a folder in the file's place stands for it.
TEST_F(Saving, AFileThatCantBeReadIsNotOverwritten) {
    file.Write("count", 5);
    // The good file is put aside and a folder takes its name, so the start finds something there
    // that it can't read.
    fs::rename(Path(), Path("whole"));
    fs::create_directories(Path());
    StartAgain();
    app.ExpectError("The save file save can't be read");
    EXPECT_EQ(file.Read<int>("count", 1), 1);
    fs::remove(Path());
    fs::rename(Path("whole"), Path());

    SaveProblem problem;
    // The good file is back, but the app hasn't read it, so writing now would destroy the 5. The
    // write reports a storage problem, and the 6 is known only until the next start.
    file.Write("count", 6, &problem);
    EXPECT_EQ(problem.kind, SaveProblem::Kind::Storage);
    EXPECT_EQ(file.Read<int>("count"), 6);
    StartAgain();
    EXPECT_EQ(file.Read<int>("count"), 5);

    fs::rename(Path(), Path("whole"));
    fs::create_directories(Path());
    StartAgain();
    file.Write("count", 7, &problem);
    // This time nothing is left in the file's place, so trying again may write the 7.
    fs::remove(Path());
    EXPECT_TRUE(SaveFile::TryAgain()) << "there is none to lose";
    StartAgain();
    EXPECT_EQ(file.Read<int>("count"), 7);
}

TEST_F(Saving, AFailedWriteLeavesTheOldFileAndComesWithTheNextOne) {
    file.Write("count", 1);
    const std::string old = TextOf(Path());
    // New text goes to ".save" before it takes the place of the old file. The folder there makes
    // that first step fail, while the old file stays whole.
    fs::create_directories(Path(".save") / "in the way");

    SaveProblem problem;
    file.Write("count", 2, &problem);
    EXPECT_EQ(problem.kind, SaveProblem::Kind::Storage);
    app.ExpectError("Writing days in the save file save has failed");
    file.Write("days", std::vector{1});
    EXPECT_EQ(TextOf(Path()), old);
    // Reading gives the new value even though the disk still has the old one.
    EXPECT_EQ(file.Read<int>("count"), 2);

    fs::remove_all(Path(".save"));
    // The whole state is written each time, so this success also brings the count and the days
    // that failed before.
    file.Write("isOpen", true, &problem);
    EXPECT_FALSE(problem);
    StartAgain();
    EXPECT_EQ(file.Read<int>("count"), 2);
    EXPECT_TRUE(file.Has("days"));
}

TEST_F(Saving, WhatCouldNotBeWrittenIsTriedAgainByItself) {
    // Leaves behind a count that isn't on the disk yet. Attempts fail as long as the folder is in
    // the way; it is removed only at the end, so whatever saves the count must come later.
    const auto tryInVain = [&](int count) {
        fs::create_directories(Path(".save") / "in the way");
        SaveProblem problem;
        file.Write("count", count, &problem);
        EXPECT_TRUE(problem);
        app.Run(40);
        EXPECT_FALSE(SaveFile::TryAgain());
        fs::remove_all(Path(".save"));
    };
    tryInVain(1);
    // Nothing is written or asked for here: letting the app run this long is enough for the next
    // attempt to come.
    app.Run(31);
    StartAgain();
    EXPECT_EQ(file.Read<int>("count"), 1);

    tryInVain(2);
    // A pause saves at once, without waiting for the next attempt, since an app may be ended while
    // it is paused.
    App::SetPaused(true);
    StartAgain();
    EXPECT_EQ(file.Read<int>("count"), 2);
}

TEST_F(Saving, NamesNeverLeadOutOfTheFolder) {
    // Both kinds of slash are refused, as are names that begin with a dot, which would meet the
    // unfinished files such as ".save". The kind is Other and not Storage because the name is at
    // fault, not the disk.
    for (const char* name : {"", ".", "..", "../save", "a/b", "a\\b", "/tmp/x", ".save"}) {
        SaveProblem problem;
        SaveFile(name).Write("count", 1, &problem);
        EXPECT_EQ(problem.kind, SaveProblem::Kind::Other) << name;
    }
}

TEST_F(Saving, PreferencesAreKept) {
    EXPECT_EQ(Preferences::Get("music", 1), 1);
    Preferences::Set("music", 0);
    StartAgain();
    EXPECT_TRUE(Preferences::Has("music"));
    // A saved 0 isn't the same as nothing saved, so the default 1 must not take its place.
    EXPECT_EQ(Preferences::Get("music", 1), 0);
}

}  // namespace
}  // namespace Engine
