/*
 * Checks how letters and things are looked up, how missing stickers and the lovers of a thing are
 * found, and how a game is given the letters of its words. The catalogue answers its searches
 * through events, so the fixture turns each answer into a short text and compares the texts in
 * order. The loader is tested through a small game that asks for one word after another and notes
 * what it receives.
 */
#include "hub/characters/asset_manager.h"

#include "core/player/player_manager.h"
#include "hub/characters/asset_loader.h"
#include "tests/hub/hub_app.h"

using namespace Engine;
using Texts = std::vector<std::string>;

namespace Hub {

class Catalogue : public testing::Test {
protected:
    Catalogue() {
        manager.Event_StickerUnlockFound.Add(&app, [this](const AssetManager::Stickers& found) {
            for (const auto& sticker : found) answers.push_back(sticker.letter + ":" + sticker.favouriteThing->Name);
        });
        manager.Event_StickerUnlockNotFound.Add(&app, [this] { answers.push_back("none"); });
        manager.Event_CharacterFound.Add(
            &app, [this](const FavouriteThingAssetReference& found) { answers.push_back(found.letter); });
        manager.Event_CharacterNotFound.Add(&app, [this] { answers.push_back("nobody"); });
    }
    Texts Answers() {
        // Gives the searches five frames to answer, then hands over the texts and empties the
        // list, so that each check sees the answers since the last one.
        app.Frame(5);
        return std::exchange(answers, {});
    }

    // Has to be declared before manager: members are initialised in this order, and the manager's
    // instance is asked for once the app exists.
    HubApp app;
    AssetManager& manager = *AssetManager::Instance();
    Texts answers;
};

TEST_F(Catalogue, KnowsLettersExactlyAndThingsInAnyCase) {
    EXPECT_EQ(manager.GetCharacterAssetReference("a").Key(), "characters/a");
    EXPECT_EQ(manager.GetFavouriteThingAssetReference("Cake").Key(), "things/cake");
    // A single letter is found as a thing too, under the big letters and not under "things".
    EXPECT_EQ(manager.GetFavouriteThingAssetReference("a").Key(), "big_letters/a");
    EXPECT_FALSE(manager.GetFavouriteThingAssetReference("dinosaur").IsValid());
    app.ExpectError("[AssetManager] GetCharacterAssetReference returning null. Letter=A");
    EXPECT_FALSE(manager.GetCharacterAssetReference("A").IsValid());
}

TEST_F(Catalogue, FindsTheStickersThatAreStillMissing) {
    // Puts a character of the test's own in place, so that the expected stickers don't depend on
    // what the letter otherwise loves.
    const auto love = [&](const std::string& letter, const std::string& things) {
        app.Put("data", "characters/" + letter,
                R"({ "CharacterGameAsset": { "Name": ")" + letter + R"(", "FavouriteThings": [)" + things + "] } }");
    };
    love("c", R"("things/cat", "things/cap", "things/crab")");
    love("a", R"("things/ant", "things/bag")");
    auto& player = *Player::PlayerManager::Instance();
    player.UnlockSticker("c", "cap");
    manager.FindStickersToUnlock(Texts{"c", "a"});
    // "cap" is already unlocked and left out. The others come in the order of the letters asked
    // for, and within a letter in the order of its things.
    EXPECT_EQ(Answers(), (Texts{"c:cat", "c:crab", "a:ant", "a:bag"}));

    for (const char* thing : {"cat", "crab"}) player.UnlockSticker("c", thing);
    manager.FindStickersToUnlock("c");
    manager.LoadCharacterAssetMultiple({"a"});  // another's load is no answer
    // Exactly one answer is expected: the search for "c" finds nothing left, and the load of "a"
    // must not be mistaken for a second result.
    EXPECT_EQ(Answers(), Texts{"none"});

    // A search that can't load anything still answers.
    app.ExpectError("returning null. Letter=?");
    manager.FindStickersToUnlock("?");
    EXPECT_EQ(Answers(), Texts{"none"});
}

TEST_F(Catalogue, FindsWhoLovesAThing) {
    auto* cat = Content::Find<FavouriteThingAsset>("things/cat");
    manager.GetFavouriteThingCharacter(cat, {"a", "c"});
    manager.GetFavouriteThingCharacter(cat, {"a"});
    // The same thing is sought twice: with "c" among the letters its lover is found, with "a"
    // alone nobody is.
    EXPECT_EQ(Answers(), (Texts{"c", "nobody"}));
}

// A game that only writes down what it is told: "c-a-t 2/0" for a word with its places of magic e and vowel.
class WordList : public Duruzivovaz::AssetLoader {
public:
    void FavouriteThingsLoaded() override { SetFavouriteThing(); }
    // Notes the word whose letters have arrived and then asks for the next, which leads back here.
    // The words thus load one at a time, and the chain ends when the index reaches the number of
    // things.
    void Ready() override {
        std::string word;
        for (const auto& character : characterGameAssets()) word += (word.empty() ? "" : "-") + character->Name;
        words.push_back(word + " " + std::to_string(magicEIndex()) + "/" + std::to_string(vowelIndex()));
        if (++m_currentFavourite < int(m_favouriteThingAssets.size())) SetFavouriteThing();
    }
    Texts words;
};
static const Registered<WordList> registered;

TEST(AssetLoader, BringsTheLettersOfUpToThreeShortWords) {
    // Words that can't be used are dropped: two featured words leave one in each of the first two
    // cases. Of the five short ones three are taken, and the empty string leaves open which comes
    // first.
    const struct {
        const char* featured;
        std::size_t count;
        std::string first;
    } cases[] = {
        {R"(["cake", "umbrella"])", 1, "c-a-k-a_e 3/1"},
        {R"(["cat", "unknown"])", 1, "c-a-t 2/0"},
        {R"(["pig", "cat", "dog", "sun", "bat"])", 3, ""},
    };
    for (const auto& expected : cases) {
        // A fresh app for each case, so that the log lines checked below can't stem from an
        // earlier one.
        HubApp app;
        app.Put("data", "words",
                Format(R"({ "Hub.ActivityConfigGame": { "_featuredWords": {0} } })", expected.featured));
        app.Put("templates", "list", R"({ "WordList": { "m_defaultActivityConfig": "words" } })");
        const Texts& words = app.Make("list").Get<WordList>()->words;
        // Long enough for up to three words to load one after another.
        app.Frame(12);
        ASSERT_EQ(words.size(), expected.count) << expected.featured;
        EXPECT_TRUE(app.HasLogged("Load Favourite Things: [\""));
        EXPECT_TRUE(app.HasLogged(Format("Load Favourite Things: {0}", expected.count)));
        if (!expected.first.empty()) {
            EXPECT_EQ(words[0], expected.first);
        }
    }
}

}  // namespace Hub
