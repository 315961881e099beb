/*
 * Runs the bake tool as a separate program on small content roots and checks what it leaves
 * behind: the index, the baked files, the exit code and the error lines. A test writes sources
 * below a temporary folder, calls Run, and reads the results through Entry, PageOf or Read. Film
 * starts a second program on the same output, so it comes after a Run. Both overwrite the file of
 * mistakes, so Mistakes speaks of the latest call alone. Several tests change the sources and run
 * again, to see what is kept and what is made anew.
 */
#include <gtest/gtest.h>
#include <sndfile.h>
#include <sys/resource.h>

#include <array>
#include <cmath>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <sstream>

#include "engine/data/json.h"
#include "tools/bake/command.h"
#include "tools/bake/pictures/image.h"

namespace fs = std::filesystem;
using Engine::Json;

namespace {

constexpr const char* Dot = R"(<svg xmlns="http://www.w3.org/2000/svg" width="60" height="40" pivot="30 40">
  <circle cx="20" cy="20" r="10" fill="#f00"/>
</svg>)";

// Binary, so that films and pages can be compared byte by byte. A file that can't be opened reads
// as an empty text.
std::string Read(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

// A content root of a few texts, baked by the tool itself.
class Bake : public testing::Test {
protected:
    // mkdtemp replaces the X's in the name itself and makes the folder, so tests that run at the
    // same time don't meet. The output folder isn't made here: the tool has to do that.
    Bake() {
        std::string name = fs::temp_directory_path() / "bake-test-XXXXXX";
        _folder = mkdtemp(name.data());
        fs::create_directories(_folder / "root");
    }
    ~Bake() override { fs::remove_all(_folder); }

    // Replaces a file that is already there. The stream is a temporary that closes at the end of
    // its statement, so the text is on the disk before the tool starts.
    void Write(const std::string& path, const std::string& text) {
        fs::create_directories((_folder / "root" / path).parent_path());
        std::ofstream(_folder / "root" / path) << text;
    }
    // Makes a silent recording with one channel: half a second is 12000 samples. Its title tells
    // what it was made of, its comment holds the marks of the words. Both are set before the
    // samples, because an Ogg file carries its tags at the front.
    void Record(const std::string& path, double seconds, const std::string& madeOf, const std::string& marks) {
        const fs::path file = _folder / "root" / path;
        fs::create_directories(file.parent_path());
        SF_INFO info{0, 24000, 1, SF_FORMAT_OGG | SF_FORMAT_VORBIS, 0, 0};
        SNDFILE* recording = sf_open(file.c_str(), SFM_WRITE, &info);
        sf_set_string(recording, SF_STR_TITLE, madeOf.c_str());
        sf_set_string(recording, SF_STR_COMMENT, marks.c_str());
        const std::vector<float> silence(std::size_t(seconds * info.samplerate));
        sf_writef_float(recording, silence.data(), sf_count_t(silence.size()));
        sf_close(recording);
    }
    // Takes bytes from the end, so the file still begins like a whole recording.
    void CutOff(const std::string& path, std::size_t bytes) {
        const fs::path file = _folder / "root" / path;
        fs::resize_file(file, fs::file_size(file) - bytes);
    }
    void Remove(const std::string& path) { fs::remove(_folder / "root" / path); }

    // True when the tool ends with exit code 0. Warnings can stand in Mistakes even then, so tests
    // that care look at both.
    bool Run(const std::string& program = BAKE) {
        return Do(::Bake::Quoted(program) + " " + (_folder / "root").string());
    }
    // The film program is given the output folder and not the root, so a changed source reaches it
    // only through another Run.
    bool Film(const std::string& kind = "films") { return Do(::Bake::Quoted(FILM) + " " + kind); }
    std::string Mistakes() const { return Read(_folder / "mistakes"); }
    fs::path Output() const { return _folder / "output"; }

    // The entry of that key in a list of the index; a null value when there is none.
    Json Entry(const std::string& list, const std::string& key) const {
        const Json index = Json::Read((Output() / "index.json").string());
        for (const Json& entry : index[list].items) {
            if (entry.items[0].text == key) return entry;
        }
        return {};
    }
    // The file of the page that a picture lies on.
    std::string PageOf(const std::string& picture) const {
        // The second value of a picture's entry is a position in the list of pages, and a page
        // begins with its file name. A picture without an entry makes at() throw, which fails the
        // test.
        const Json index = Json::Read((Output() / "index.json").string());
        return index["pages"].items.at(std::size_t(Entry("pictures", picture).items.at(1).integer)).items[0].text;
    }

private:
    bool Do(const std::string& program) {
        // The shell's 2> empties the file before it writes. The output path is the last argument
        // for both programs.
        const std::string command = program + " " + Output().string() + " 2>" + (_folder / "mistakes").string();
        return std::system(command.c_str()) == 0;
    }
    fs::path _folder;
};

TEST_F(Bake, TellsWherePicturesLie) {
    Write("pictures/shapes/dot.svg", Dot);
    Write("pictures/shapes/set.json", R"({ "sun": { "set": "sun-with-face", "size": 64, "pivot": [32, 64] } })");
    ASSERT_TRUE(Run()) << Mistakes();

    const Json dot = Entry("pictures", "shapes/dot");
    // The circle reaches from 10 to 30 both ways, so 20 by 20 pixels are kept of 60 by 40. On its
    // left 10 are cut away, and below it 40 - 30 = 10.
    const int wanted[] = {20, 20, 60, 40, 10, 10};  // trimmed size, size, what is left of it and below
    for (std::size_t i = 0; i < 6; ++i) EXPECT_EQ(dot.items.at(4 + i).integer, wanted[i]) << i;
    // The pivot as a share of the size: 30 of 60 is 0.5, and 40, the lower edge, is 0 because
    // heights count from below.
    EXPECT_EQ(dot.items[10].real, 0.5);
    EXPECT_EQ(dot.items[11].real, 0);

    // Counts the pairs that could be read in full. The circle's middle is 20 from above and from
    // below, so the check holds whichever way y runs; a point may be 9 to 17 away from it.
    int points = 0;
    std::istringstream outline(dot.items[13].text);
    for (int x = 0, y = 0; outline >> x >> y; ++points) {
        EXPECT_NEAR(std::hypot(x - 20, y - 20), 13, 4) << "a little outside of the circle";
    }
    EXPECT_TRUE(points >= 3 && points <= 24) << points;
    EXPECT_EQ(Entry("pictures", "shapes/sun").items.at(6).integer, 64);
    // A picture drawn here and one from a set share the page of their folder.
    EXPECT_EQ(PageOf("shapes/dot"), PageOf("shapes/sun"));
}

// What lies there would be seen again beyond the picture's edge.
TEST_F(Bake, LeavesAClearPixelAroundALargePicture) {
    Write(
        "pictures/hill.svg",
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="1200" height="300"><ellipse cx="600" cy="200" rx="550" ry="90"/></svg>)");
    ASSERT_TRUE(Run()) << Mistakes();
    const ::Bake::Image page = ::Bake::DecodeWebp(Read(Output() / PageOf("hill")));
    // The ellipse is 1100 wide and 180 high; a clear pixel on either side makes 1102. The four
    // points below are where it comes closest to the edges.
    EXPECT_EQ(page.width, 1102);
    for (const auto& [x, y] : {std::pair{0, 91}, {1101, 91}, {551, 0}, {551, 181}}) {
        EXPECT_EQ(page.At(x, y).alpha, 0) << x << " " << y;
    }
}

// From afar a page is seen in an eighth of its size.
TEST_F(Bake, MixesNoNeighboursInTheSmallestCopyOfAPage) {
    // Neither 21 nor 30 can be divided by 8, so a picture can't end with a block on both sides
    // unless its colour goes on beyond its edge.
    for (const std::string color : {"red", "lime", "blue"}) {
        Write("pictures/plain/" + color + ".svg",
              R"(<svg xmlns="http://www.w3.org/2000/svg" width="21" height="30"><rect width="21" height="30" fill=")" +
                  color + R"("/></svg>)");
    }
    ASSERT_TRUE(Run()) << Mistakes();
    const ::Bake::Image page = ::Bake::DecodeWebp(Read(Output() / PageOf("plain/red")));
    const auto colorAt = [&](int x, int y) {
        const auto [red, green, blue, alpha] = page.At(x, y);
        return std::array{red, green, blue, alpha};
    };
    for (int y = 0; y < page.height; ++y) {
        // x / 8 * 8 is the first column of the block: 21 becomes 16. Each pixel must equal its
        // block's corner, alpha included, so a block is one colour or wholly clear.
        for (int x = 0; x < page.width; ++x) ASSERT_EQ(colorAt(x, y), colorAt(x / 8 * 8, y / 8 * 8)) << x << " " << y;
    }
}

TEST_F(Bake, LetsEachFolderHaveItsPageWhereTogetherTheyNeedMore) {
    const auto write = [&](const std::string& folder, int count) {
        for (int i = 0; i < count; ++i) {
            Write(
                "pictures/" + folder + "/" + std::to_string(i) + ".svg",
                R"(<svg xmlns="http://www.w3.org/2000/svg" width="500" height="500"><rect width="500" height="500"/></svg>)");
        }
    };
    // Eight squares of 500 pixels fit on one page, so both small folders share it. Nine fit as
    // well but eighteen don't, and then the pages are parted by folder.
    for (const char* folder : {"small/near", "small/far"}) write(folder, 4);
    for (const char* folder : {"large/near", "large/far"}) write(folder, 9);
    ASSERT_TRUE(Run()) << Mistakes();
    EXPECT_EQ(PageOf("small/near/0"), PageOf("small/far/0"));
    EXPECT_EQ(PageOf("large/near/0"), PageOf("large/near/8"));
    EXPECT_NE(PageOf("large/near/0"), PageOf("large/far/0"));
}

TEST_F(Bake, FillsATextInForEachRowOfAList) {
    // The row "*" fills gaps in the parts that a row has, but adds no part. So "ann" keeps her 50,
    // "bo" with his empty look gets 40, and "cy", who has no look, gets no picture.
    Write("lists/person.json", R"({ "*": { "look": { "width": 40 } }, "ann": { "look": { "width": 50 } },
                                    "cy": {} })");
    // A file in the folder named after a list adds rows to it. It has its own "*".
    Write("lists/person/more.json", R"({ "*": { "look": { "width": 40 } },
                                         "bo": { "look": {}, "likes": { "all": ["dot", "bo/head"], "most": 2 } },
                                         "di": { "friend": { "of": "bo" } } })");
    Write("lists/party.json", R"({ "may": { "room": 3, "guests": ["ann", "di"], "host": "bo" } })");
    Write(
        "pictures/people/{person.look}/head.svg",
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="$width" height="30"><rect width="$width" height="30"/></svg>)");
    Write("pictures/people/dot.svg", Dot);
    Write("data/{person.likes}.json",
          R"({ "Likes": { "who": "$person", "pictures": ["people/$all"], "most": "$most" } })");
    // For "di", "of" leads to "bo", whose likes have 2 as "most". The party is found because "di"
    // is among its guests: its room is 3, and her place in that list, counted from 0, is 1.
    Write("data/{person.friend}.json",
          R"({ "Friend": { "most": "$of.likes.most", "room": "$party.room", "seat": "$party.guests" } })");
    ASSERT_TRUE(Run()) << Mistakes();
    EXPECT_EQ(Entry("pictures", "people/ann/head").items.at(6).integer, 50);
    EXPECT_EQ(Entry("pictures", "people/bo/head").items.at(6).integer, 40);
    EXPECT_TRUE(Entry("pictures", "people/cy/head").items.empty());
    // Folders that were filled in from rows don't share a page here, small as they are.
    EXPECT_NE(PageOf("people/ann/head"), PageOf("people/bo/head"));
    EXPECT_EQ(Read(Output() / "data/bo.json"),
              R"({ "Likes": { "who": "bo", "pictures": ["people/dot", "people/bo/head"], "most": 2 } })");
    EXPECT_EQ(Read(Output() / "data/di.json"), R"({ "Friend": { "most": 2, "room": 3, "seat": 1 } })");
    EXPECT_FALSE(fs::exists(Output() / "data/ann.json"));
    // The index notes which row a file was filled in from, here the second line of the added list.
    const std::string row = Json::Read((Output() / "index.json").string())["rows"]["data/bo.json"].text;
    EXPECT_TRUE(row.ends_with("lists/person/more.json:2")) << row;
}

TEST_F(Bake, FillsATextInForEachEffectThatHasNoneOfItsOwn) {
    for (const char* effect : {"sfx/pop.sox", "sfx/boom.sox"}) Write(effect, "synth 0.05 sine 300");
    // In a file name, "sfx" stands for the effects themselves, with no list of that name. "boom"
    // has a text of its own, which must win over the one filled in.
    Write("data/{sfx}.json", R"({ "Heard": "sfx/$sfx" })");
    Write("data/boom.json", R"({ "Heard": "sfx/boom", "volume": 0.5 })");
    Write("scenes/yard.json", R"({ "Heard": "audio/sfx/bell" })");
    ASSERT_TRUE(Run()) << Mistakes();
    // The run has succeeded although the scene names a sound that isn't there: it is reported with
    // its line, but stops nothing.
    EXPECT_NE(Mistakes().find("yard.json:1: there is no \"audio/sfx/bell\" yet"), std::string::npos) << Mistakes();
    EXPECT_EQ(Read(Output() / "data/pop.json"), R"({ "Heard": "sfx/pop" })");
    EXPECT_EQ(Read(Output() / "data/boom.json"), R"({ "Heard": "sfx/boom", "volume": 0.5 })");
}

// As on a full disk, what programs hand to each other finds no room. They don't report that.
TEST_F(Bake, CutsNoSoundOff) {
    Write("sfx/hum.sox", "synth 3 sine 300");
    // With the signal ignored, a write beyond the limit returns an error instead of ending the
    // program. Child processes inherit both the limit and the ignored signal, so this reaches the
    // programs that the tool starts.
    const auto former = std::signal(SIGXFSZ, SIG_IGN);
    rlimit room;
    getrlimit(RLIMIT_FSIZE, &room);
    // Only the soft limit goes down, since a lowered hard one couldn't be raised again. Three
    // seconds at 24000 samples of two bytes would take 144000 bytes, more than the limit.
    const rlimit small{100'000, room.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    // An expectation and no assertion, because the test has to go on and restore the limit and the
    // signal.
    EXPECT_TRUE(Run()) << Mistakes();
    setrlimit(RLIMIT_FSIZE, &room);
    std::signal(SIGXFSZ, former);
    EXPECT_EQ(Entry("sounds", "sfx/hum").items.at(2).real, 3);
}

TEST_F(Bake, PlacesFriendsSideBySide) {
    // By default the friends are the characters of the row's own name, so "aba" has three, with
    // widths 2, 1 and 2. "b_b" names its own and has one.
    Write("lists/person.json", R"({ "*": { "team": { "friends": "$person" } }, "a": { "width": 2 }, "b": { "width": 1 },
                                    "ab": { "team": {} }, "aba": { "team": {} }, "b_b": { "team": { "friends": "b" } } })");
    Write("data/{person.team}.json", R"({ "Row": { "wide": "$width", "first": "$first", "people": {
  "Friend $number": { "each": "friends", "is": "$friend",
    "at": ["$at", 0] } }, "places": [{ "each": "friends", "at": "$at", "wide": "$friend.width" }] } })");
    Write("pictures/dot.svg", Dot);
    // The places are scaled by 100, while the inner .01 brings the dot back to its own size. So a
    // step of 1.36 moves it by 136 pixels.
    Write("pictures/{person.team}.svg", R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="400" height="60">
        <use each="friends" href="picture:dot" transform="translate(200 0) scale(100) translate($at .3) scale(.01)"/></svg>)svg");
    ASSERT_TRUE(Run()) << Mistakes();

    const Json row = Json::Parse(Read(Output() / "data/aba.json"), "aba")["Row"];
    EXPECT_NEAR(row["wide"].real, 4.72, 0.001) << "they overlap a little";
    EXPECT_EQ(row["first"].text, "a");
    EXPECT_EQ(row["people"]["Friend 2"]["is"].text, "b");
    // Half of 2 plus half of 1 is 1.5, less an overlap of 0.14 makes 1.36. From end to end that is
    // 2 * 1.36 + 2 = 4.72.
    const double places[] = {-1.36, 0, 1.36};
    for (std::size_t i = 0; i < 3; ++i) EXPECT_NEAR(row["places"].items.at(i)["at"].real, places[i], 0.001) << i;
    EXPECT_EQ(row["places"].items[1]["wide"].integer, 1);
    EXPECT_EQ(Json::Parse(Read(Output() / "data/b_b.json"), "b_b")["Row"]["people"].items.size(), 1u);
    const auto widthOf = [&](const char* picture) { return Entry("pictures", picture).items.at(4).integer; };
    // Both widths contain one whole dot, so the difference is the way between the outer dots, 2 *
    // 136.
    EXPECT_EQ(widthOf("aba") - widthOf("b_b"), 272) << "from the first dot to the last";
}

// Its hand, a disc around its pivot, is where the joints and the skin have it; its hat stays at home.
TEST_F(Bake, DrawsAFigureAtRest) {
    Write("pictures/doll/disc.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="20" pivot="0 10">
        <circle cx="10" cy="10" r="10"/></svg>)");
    Write("figures/doll.json", R"({ "pictures": "doll",
        "joints": { "hips": { "at": [0, 20] }, "hand": { "parent": "hips", "at": [10, 0], "angle": 90 } },
        "slots": { "hat": { "joint": "hips", "picture": "disc" }, "hand": { "joint": "hand" } },
        "skins": { "ann": { "pictures": { "hand": "disc" }, "joints": { "hand": { "at": [5, 0], "scale": 2 } } } } })");
    Write("pictures/ann.svg", R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="100" height="100">
        <use href="figure:doll/ann" without="hat" transform="translate(50 100)"/></svg>)svg");
    ASSERT_TRUE(Run()) << Mistakes();
    const Json picture = Entry("pictures", "ann");
    // The skin's 5 is added to the joint's 10, so the hand is at 15, 20. Turned by 90 degrees and
    // doubled, the disc has its middle 20 above that and a radius of 20. It covers -5 to 35 across
    // and 20 to 60 upwards; moved by 50, it begins at 45.
    const int wanted[] = {40, 40, 100, 100, 45, 20};  // trimmed size, size, what is left of it and below
    for (std::size_t i = 0; i < 6; ++i) EXPECT_NEAR(picture.items.at(4 + i).real, wanted[i], 1) << i;

    Write("pictures/bo.svg",
          R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><use href="figure:doll/bo"/></svg>)");
    EXPECT_FALSE(Run());
    EXPECT_NE(Mistakes().find("bo.svg:1: there is no figure \"doll/bo\""), std::string::npos) << Mistakes();
}

TEST_F(Bake, BakesOnlyWhatHasChanged) {
    Write("pictures/a/dot.svg", Dot);
    Write("pictures/b/dot.svg", Dot);
    Write("pictures/b/more.svg", Dot);
    Write("scenes/field.json", R"({ "children": { "Dot": { "Sprite": "b/more" } } })");
    ASSERT_TRUE(Run()) << Mistakes();
    const std::string a = PageOf("a/dot"), b = PageOf("b/dot");
    const auto time = fs::last_write_time(Output() / a);

    // The scene still names the picture, so the run has to fail and leave the former index in
    // place.
    Remove("pictures/b/more.svg");
    EXPECT_FALSE(Run());
    EXPECT_NE(Mistakes().find("scenes/field.json:1: there is no picture \"b/more\""), std::string::npos) << Mistakes();
    EXPECT_FALSE(Entry("pictures", "b/more").items.empty()) << "after a mistake all stays as it was";

    Write("scenes/field.json", "{}");
    ASSERT_TRUE(Run()) << Mistakes();
    EXPECT_TRUE(Entry("pictures", "b/more").items.empty());
    EXPECT_EQ(Read(Output() / "scenes/field.json"), "{}");
    // The page that lost a picture is gone under its old name. The other keeps its name and its
    // time, which shows that it wasn't written again.
    EXPECT_FALSE(fs::exists(Output() / b));
    EXPECT_EQ(PageOf("a/dot"), a);
    EXPECT_EQ(fs::last_write_time(Output() / a), time);

    fs::remove(Output() / a);
    ASSERT_TRUE(Run()) << Mistakes();
    EXPECT_TRUE(fs::exists(Output() / a)) << "what is missing comes back, although no text has changed";
}

// A run that finds everything as it was reads nothing, so it has to see each change from outside.
TEST_F(Bake, SeesWhetherAnythingHasChanged) {
    const fs::path data = Output().parent_path() / "root/data", builder = Output().parent_path() / "bake";
    // Sets the stamp back to the clock's zero and looks whether the run has touched it. Before the
    // first run there is no stamp to set back.
    const auto bakesAnew = [&](const std::string& program = BAKE) {
        const fs::path stamp = Output() / "stamp";
        if (fs::exists(stamp)) fs::last_write_time(stamp, {});
        EXPECT_TRUE(Run(program)) << Mistakes();
        return fs::last_write_time(stamp) != fs::file_time_type();
    };
    Write("data/ann.json", R"({ "likes": "tea" })");
    EXPECT_TRUE(bakesAnew());
    EXPECT_FALSE(bakesAnew());

    Write("data/ann.json", R"({ "likes": "jam" })");
    // "tea" and "jam" are equally long, so the size gives nothing away. The time is now older than
    // before, so asking for newer files alone would miss the change.
    fs::last_write_time(data / "ann.json", {});
    EXPECT_TRUE(bakesAnew()) << "an older file has come back";
    EXPECT_EQ(Read(Output() / "data/ann.json"), R"({ "likes": "jam" })");
    fs::rename(data / "ann.json", data / "bo.json");
    EXPECT_TRUE(bakesAnew()) << "another name";
    EXPECT_TRUE(fs::exists(Output() / "data/bo.json") && !fs::exists(Output() / "data/ann.json"));
    Remove("data/bo.json");
    EXPECT_TRUE(bakesAnew()) << "a file less";
    fs::copy(BAKE, builder);
    // The copy has the same bytes, yet a builder in another place counts as another one.
    EXPECT_TRUE(bakesAnew(builder)) << "another builder";

    Write("scenes/yard.json", R"({ "template": "yard" })");
    // A failed run mustn't note the sources as done, or the second one would find nothing changed
    // and keep silent about the mistake.
    for (int run = 1; run <= 2; ++run) {
        EXPECT_FALSE(Run());
        EXPECT_NE(Mistakes().find("there is no template \"yard\""), std::string::npos) << run;
    }
}

TEST_F(Bake, TakesWhatAnotherCheckoutHasMade) {
    const fs::path elsewhere = Output().parent_path() / "elsewhere";
    // The tool inherits this variable. The cache lies outside the output, so it is still there
    // when the output has been moved away.
    setenv("BAKE_CACHE", (elsewhere / "cache").c_str(), 1);
    Write("pictures/a/dot.svg", Dot);
    ASSERT_TRUE(Run()) << Mistakes();
    fs::rename(Output(), elsewhere / "output");
    ASSERT_TRUE(Run()) << Mistakes();
    unsetenv("BAKE_CACHE");
    // True only if both paths lead to the same file on the disk; an equal copy wouldn't do.
    EXPECT_TRUE(fs::equivalent(Output() / PageOf("a/dot"), elsewhere / "output" / PageOf("a/dot")));
}

TEST_F(Bake, NamesAllMistakesByFileAndLine) {
    // Each message follows its file name directly, so a wrong line number fails too. All cases lie
    // in one root and are baked in one run: a mistake in one mustn't hide the others.
    const struct {
        const char *file, *text, *message;
    } cases[] = {
        {"scenes/broken.json", "{\n\"a\": }", ":2: no JSON"},
        {"pictures/x/open.svg", "<svg width=\"9\" height=\"9\"\n xmlns=\"http://www.w3.org/2000/svg\"><g>\n</svg>",
         ":3: "},
        {"pictures/x/two.svg", "<svg width=\"9\" height=\"9\">\n<use href=\"picture:x/dot\"/><g>\n</svg>", ":3: "},
        {"pictures/x/size.svg", "\n<svg xmlns=\"http://www.w3.org/2000/svg\"/>", ":2: <svg> wants width and height"},
        {"pictures/x/name.svg", "<svg width=\"9\" height=\"9\">\n<use href=\"#moon\"/></svg>", ":2: nothing in this"},
        {"pictures/x/set.json", "{\n\"odd\": { \"set\": \"no-such-thing\", \"size\": 20 } }",
         ":2: the picture set has no"},
        {"pictures/{hat}.svg", "<svg width=\"9\"\n height=\"$tall\"/>", ":2: \"red\" has no \"tall\""},
        {"pictures/{cap}.svg", Dot, ":1: there is no list \"cap\""},
        {"data/{hat}.json", R"({ "size": "$head.size" })", ":1: \"red\" stands beside no \"size\" in "},
        {"clips/{hat}.json", "{}", ":1: \"red\" is also in "},
        {"voices/bob.json",
         "{ \"speaker\": \"ann\", \"lines\": {\n\"hi\": { \"speaker\": \"bob\", \"say\": \"Hi!\" } } }",
         ":2: there is nobody called \"bob\" in cast.json"},
        {"music/tune.abc", "X:1\nM:4/4\nK:C\n\"C c d e|\n", ":4: "},
        {"music/still.abc", "X:1\nM:4/4\nK:C\n", ":1: is shorter than a beat"},
        {"sfx/pop.sox", "# Pop\nsynth 0.1 sign 300", ":2: sox failed"},
        {"sfx/whee.sox", "synth 0.1 sine 900/300\nsynth 0.1 triangle 900/300", ":2: isn't heard"},
        {"fonts.json", "{\n\"round\": { \"debian\": \"no-such-package\", \"file\": \"round.ttf\" } }",
         ":2: no-such-package"},
        {"picture/dot.svg", Dot, ":1: nothing reads a file here"},
    };
    // Sound files that the cases lean on. "red" is in two files of its list, which the case of the
    // clips needs, and no head has it among its hats, so "$head.size" finds nothing.
    Write("pictures/x/dot.svg", Dot);
    Write("lists/hat.json", "{\n\n\"red\": {} }");
    Write("lists/hat/more.json", R"({ "red": {} })");
    Write("lists/head.json", R"({ "ann": { "size": 3, "hats": ["blue"] } })");
    for (const auto& [file, text, message] : cases) Write(file, text);
    EXPECT_FALSE(Run());
    for (const auto& [file, text, message] : cases) {
        EXPECT_NE(Mistakes().find(std::string(file) + message), std::string::npos) << file;
    }
    EXPECT_NE(Mistakes().find("lists/hat.json:3: "), std::string::npos) << "the row is named too";
    // Printed once at the end, as the same long text with each failed case would bury the rest.
    if (HasFailure()) std::cout << Mistakes();
}

TEST_F(Bake, NamesWhatAFilmMisses) {
    Write("films/race.json", "{\n\"says\": \"voice/ann/go\",\n\"template\": \"films/field\" }");
    // Sounds and templates that a film names are looked up while baking, so Film isn't needed to
    // find these mistakes.
    EXPECT_FALSE(Run());
    for (const char* mistake : {"films/race.json:2: there is no sound \"voice/ann/go\"",
                                "films/race.json:3: there is no template \"films/field\""}) {
        EXPECT_NE(Mistakes().find(mistake), std::string::npos) << Mistakes();
    }
}

// The studio reads from a list what there is to do, and notes in each file which line it is of.
TEST_F(Bake, BringsLinesAndRecordingsTogether) {
    const auto studio = [&] { return Json::Read((Output() / "studio.json").string()); };
    // Puts the line on the second row of the file, hence the ":2:" in the messages. The run must
    // succeed each time: a line without a recording is reported but is no mistake.
    const auto says = [&](const std::string& line) {
        Write("voices/ann.json", "{ \"speaker\": \"ann\", \"lines\": {\n" + line + " } }");
        EXPECT_TRUE(Run()) << Mistakes();
    };
    Write("cast.json", R"({ "ann": { "voice": "a_girl", "pitch": 4 } })");

    says(R"("hi": { "say": "Hello, you!", "pitch": 5 })");
    EXPECT_NE(Mistakes().find("ann.json:2: \"Hello, you!\" is silent until"), std::string::npos) << Mistakes();
    // Until there is a recording, silence of a likely length takes its place, with marks for the
    // words, so that what follows the words can already run.
    const Json silence = Entry("sounds", "voice/ann/hi");
    EXPECT_GT(silence.items.at(2).real, 0.5);
    EXPECT_EQ(silence.items[4].items.at(1).items.at(2).text, "=you");
    Run();
    EXPECT_NE(Mistakes().find("Hello"), std::string::npos) << "it is named until it is recorded";
    EXPECT_EQ(Entry("sounds", "voice/ann/hi").Write(), silence.Write()) << "its films would be made anew";

    const Json line = studio()["record"]["recordings/ann/hi.ogg"];
    EXPECT_EQ(line["voice"].text, "a_girl");
    // The line's own pitch, 5, goes before the 4 of the cast; the voice comes from the cast.
    EXPECT_EQ(line["pitch"].real, 5);
    // The title repeats what the studio's list asked for. That is how the tool knows that the
    // recording belongs to the line as it is now written, and has nothing left to report.
    Record("recordings/ann/hi.ogg", 0.5, line["madeOf"].text, R"([[0.1, 0.4, "=Hello"], [0.1, 0.2, "hh"]])");
    ASSERT_TRUE(Run());
    EXPECT_EQ(Mistakes(), "");
    const Json entry = Entry("sounds", "voice/ann/hi");
    EXPECT_NEAR(entry.items.at(2).real, 0.5, 0.001);
    EXPECT_EQ(entry.items[4].items.at(0).items.at(2).text, "=Hello");

    says(R"("hi": "Good morning!")");
    EXPECT_NE(Mistakes().find("ann.json:2: \"Good morning!\" sounds as before until"), std::string::npos) << Mistakes();
    // After a change of the text the old recording stays in use, marks included, until a new one
    // comes.
    EXPECT_EQ(Entry("sounds", "voice/ann/hi").Write(), entry.Write());

    says(R"("bye": "Goodbye!")");
    EXPECT_NE(Mistakes().find("hi.ogg:1: nobody says this any more"), std::string::npos) << Mistakes();
    EXPECT_EQ(studio()["remove"].items.at(0).text, "recordings/ann/hi.ogg");
}

TEST_F(Bake, NamesDamagedRecordingsAndGivesNoneAway) {
    Write("cast.json", R"({ "ann": { "voice": "a_girl" } })");
    Write("voices/ann.json", R"({ "speaker": "ann", "lines": { "a": "One", "b": "Two", "c": "Three" } })");
    // Nobody can tell which lines this broken file has, so the recording of "bob/a" mustn't be
    // called unused or be listed for removal.
    Write("voices/bob.json", "{ no JSON");
    for (const char* line : {"ann/a", "ann/b", "ann/c", "bob/a"}) {
        Record("recordings/" + std::string(line) + ".ogg", 9, "", "[]");
    }
    CutOff("recordings/ann/a.ogg", 10);
    Write("recordings/ann/b.ogg", "noise");
    EXPECT_FALSE(Run());
    EXPECT_NE(Mistakes().find("ann/a.ogg: the recording is cut off"), std::string::npos) << Mistakes();
    EXPECT_NE(Mistakes().find("ann/b.ogg: "), std::string::npos) << Mistakes();
    EXPECT_EQ(Mistakes().find("nobody says this"), std::string::npos) << Mistakes();
    EXPECT_TRUE(Json::Read((Output() / "studio.json").string())["remove"].items.empty());
}

// A film is made again when its text or something that it shows has changed, and then only.
TEST_F(Bake, FilmsWhatHasChanged) {
    // Ends in the middle of the file name, so that the tests below can add one weight or another.
    const std::string fonts = R"({ "round": { "npm": "@fontsource/fredoka", "file": "files/fredoka-latin-)";
    const fs::path film = Output() / "films/hop.mp4", tune = Output() / "films/hop without words.mp4";
    // Whether both were made anew.
    const auto isFilmed = [&] {
        // Bakes, sets the times of both films to the clock's zero, films, and looks which times
        // have moved. The film with words and the one without must agree.
        EXPECT_TRUE(Run()) << Mistakes();
        for (const fs::path& made : {film, tune}) {
            if (fs::exists(made)) fs::last_write_time(made, {});
        }
        EXPECT_TRUE(Film()) << Mistakes();
        EXPECT_EQ(fs::last_write_time(film) == fs::file_time_type(), fs::last_write_time(tune) == fs::file_time_type());
        return fs::last_write_time(film) != fs::file_time_type();
    };
    Write("pictures/menu/dot.svg", Dot);
    Write("fonts.json", fonts + R"(700-normal.woff2" } })");
    Write("films/hop.json", R"({
        "Hub.Screenplay": { "beat": 0.1, "beats": 3, "cues": [{ "who": "Dot", "to": [1, 0], "words": ["Hop!"] }] },
        "children": { "Dot": { "Sprite": "menu/dot" }, "Name": { "Label": { "text": "Dot", "font": "round" } } } })");
    EXPECT_TRUE(isFilmed());
    // The new picture changes the page that the dot lies on, but not the dot. The film must depend
    // on the picture and not on the page's file.
    Write("pictures/menu/a_neighbour.svg", Dot);
    EXPECT_FALSE(isFilmed()) << "another picture on its page";
    Write("pictures/menu/dot.svg", std::string(Dot).replace(std::string(Dot).find("#f00"), 4, "#00f"));
    EXPECT_TRUE(isFilmed()) << "another picture";
    Write("fonts.json", fonts + R"(400-normal.woff2" } })");
    EXPECT_TRUE(isFilmed()) << "another font";

    // A draft never replaces a finished film. Where there is none it fills the gap with a smaller
    // file, and the next full film replaces it with the same bytes as before.
    const std::string before = Read(film);
    EXPECT_TRUE(Film("drafts"));
    EXPECT_EQ(Read(film), before) << "better than a draft";
    fs::remove(film);
    EXPECT_TRUE(Film("drafts"));
    EXPECT_LT(fs::file_size(film), before.size());
    EXPECT_TRUE(Film());
    EXPECT_EQ(Read(film), before) << "takes the place of the draft";

    Write("films/hop.json", R"({ "Hub.Screenplay": { "cues": [{ "who": "Spot" }] } })");
    // Baking doesn't look up who acts in a film; that shows while filming. The failed attempt has
    // to leave the earlier film as it was.
    ASSERT_TRUE(Run()) << Mistakes();
    EXPECT_FALSE(Film());
    EXPECT_NE(Mistakes().find("there is no object \"Spot\""), std::string::npos) << Mistakes();
    EXPECT_EQ(Read(film), before);
}

TEST_F(Bake, LeavesForeignFoldersAlone) {
    // An output folder that holds something but wasn't made by the tool is refused, so a mistyped
    // path can't cost anyone their files.
    fs::create_directories(Output());
    std::ofstream(Output() / "letter.txt") << "Dear Ann";
    EXPECT_FALSE(Run());
    EXPECT_TRUE(fs::exists(Output() / "letter.txt"));
}

}  // namespace
