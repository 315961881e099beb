/*
 * Checks that the content has a character for each letter of the album, and that its name, sounds,
 * pictures and figure fit the letter. Its favourite things must be spelled with letters that have
 * characters themselves. The fixture opens the built content, and the tests look assets up in it
 * by key. Two tests walk the same set of letters; the last one walks the keys of the data folder,
 * and so also reaches assets that no letter leads to.
 */
#include <algorithm>
#include <set>
#include <sstream>

#include "core/audio/audio_config.h"
#include "engine/data/content.h"
#include "engine/figure/figure.h"
#include "engine/scene/template.h"
#include "games/stickerbook/stickerbook_activity.h"
#include "hub/characters/character_game_asset.h"
#include "hub/letter.h"
#include "tests/test_app.h"

namespace {

using namespace Engine;
using Tidewell::Audio::AudioConfig;

// The app's own content. What it names without having it is logged as an error, which fails the test.
class Characters : public testing::Test {
protected:
    // The member app is built before this body runs. The path is relative, so the tests must start
    // where build lies.
    Characters() { Content::Open("build/content"); }

    // A key that leads to no AudioConfig counts as silent, just as one without clips does.
    static bool CanBeHeard(const AssetReference& sound) {
        const auto* config = Content::Find<AudioConfig>(sound.Key());
        return config && config->TotalClips() > 0;
    }
    static CharacterGameAsset* Find(const std::string& letter) {
        return Content::Find<CharacterGameAsset>("characters/" + letter);
    }

    TestApp app;
};

// A set, so a value that stands in more than one group is tested once.
std::set<std::string> LettersOfTheAlbum() {
    std::set<std::string> letters;
    for (const auto& group :
         {Letter::SingleValues(), Letter::TeamValues(), Letter::BlendValues(), Letter::VowelValues()}) {
        letters.insert(group.begin(), group.end());
    }
    return letters;
}

// A lone "a_e" is its magic e; "y_y" is a "y" that has another sound.
std::string SkinsOf(const std::string& letter) {
    // The ending has to be asked for first, or "a_e" would be cut to "a". Without an underscore,
    // find gives npos and the whole letter stays.
    return letter.ends_with("_e") ? "e_magic" : letter.substr(0, letter.find('_'));
}

TEST_F(Characters, LookAndSoundLikeTheirLetter) {
    for (const std::string& letter : LettersOfTheAlbum()) {
        SCOPED_TRACE(Content::FileOf("data", "characters/" + letter));
        const CharacterGameAsset* character = Find(letter);
        ASSERT_TRUE(character);
        EXPECT_EQ(character->Name, letter);
        EXPECT_TRUE(CanBeHeard(character->Sound));
        EXPECT_TRUE(character->Character2D);
        ASSERT_TRUE(character->BigLetterAsset);
        EXPECT_TRUE(character->BigLetterAsset->Item && CanBeHeard(character->BigLetterAsset->Sound));
        // Both ways round: a magic E needs the second model, and no other type may have one.
        EXPECT_EQ(character->Type == CharacterGameAsset::CharacterGameAssetType::MagicE,
                  bool(character->AltModelPrefabSpine));

        ASSERT_TRUE(character->ModelPrefabSpine);
        SceneObject& model = SceneObject::Create(*character->ModelPrefabSpine);
        app.Frame();
        std::string skins;
        // The skins are joined without a gap, so a model with no figure, or with two in the same
        // skin, fails the comparison below.
        for (const Figure* figure : model.GetAllInChildren<Figure>()) {
            skins += figure->Skin();
            EXPECT_FALSE(figure->LocalBounds().IsEmpty());
        }
        EXPECT_EQ(skins, SkinsOf(letter));
    }
}

// No good word for a beginning reader has the magic e after an e.
TEST_F(Characters, LoveThingsOfTheirOwnThatTheyCanSpell) {
    // Shared by all letters, so a name that comes twice fails wherever it comes.
    std::set<std::string> loved;
    for (const std::string& letter : LettersOfTheAlbum()) {
        SCOPED_TRACE(Content::FileOf("data", "characters/" + letter));
        const auto& things = Find(letter)->FavouriteThings;
        EXPECT_GE(things.size(), letter == "e_e" ? 0u : 3u);
        EXPECT_TRUE(Content::Find<Template>(Stickerbook::StickerbookActivity::CharacterPage(int(things.size()))))
            << "the album has no page for " << things.size() << " things";
        for (const Ref<FavouriteThingAsset>& thing : things) {
            ASSERT_TRUE(thing);
            SCOPED_TRACE(Content::FileOf("data", thing->Key()));
            EXPECT_TRUE(loved.insert(thing->Name).second) << "somebody else loves it, too";
            EXPECT_TRUE(thing->Item && CanBeHeard(thing->Sound));
            EXPECT_LE(thing->Name.size(), 5u);

            // "c-a-k-a_e" gives four parts and the word "cake". The magic e is part 3, and part 1
            // begins with its vowel, "a".
            std::vector<std::string> letters;
            std::istringstream spelling(thing->WordMagicDisplayString);
            for (std::string one; std::getline(spelling, one, '-');) letters.push_back(one);
            EXPECT_TRUE(std::ranges::count(letters, letter));
            std::string word;
            for (std::size_t i = 0; i < letters.size(); ++i) {
                EXPECT_TRUE(Find(letters[i])) << letters[i];
                const bool isMagic = letters[i].ends_with("_e");
                word += isMagic ? "e" : letters[i].substr(0, letters[i].find('_'));
                EXPECT_TRUE(!isMagic || (i >= 2 && letters[i - 2][0] == letters[i][0])) << "no vowel for the magic e";
                EXPECT_TRUE(!isMagic || thing->UsesMagicE);
            }
            EXPECT_EQ(word, thing->Name);
        }
    }
}

TEST_F(Characters, LeaveNothingOutThatTheContentNames) {
    for (const std::string& key : Content::KeysIn("data")) {
        const auto* asset = Content::Find<DataAsset>(key);
        ASSERT_TRUE(asset) << key;
        const auto* sound = dynamic_cast<const AudioConfig*>(asset);
        EXPECT_TRUE(!sound || sound->TotalClips() > 0) << key;
    }
}

}  // namespace
