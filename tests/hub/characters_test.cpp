/*
 * Checks the app's own letter characters against the letters they stand for, working on the real
 * content instead of data made for the test. The first test goes through the look, sound and scene
 * model of each letter, the second spells the favourite things letter by letter, and the third
 * loads every data key. The letter is the thread between them, since it forms the content key, the
 * expected name and the expected skin. ASSERT checks guard pointers that the following lines use,
 * and they end the whole test, not just the current letter.
 */
#include <algorithm>
#include <sstream>

#include "core/audio/audio_config.h"
#include "engine/data/content.h"
#include "engine/figure/figure.h"
#include "hub/characters/character_game_asset.h"
#include "hub/letter.h"
#include "tests/test_app.h"

namespace {

using namespace Engine;
using Tidewell::Audio::AudioConfig;

// The app's own content. What it names without having it is logged as an error, which fails the test.
class Characters : public testing::Test {
protected:
    Characters() { Content::Open("build/content"); }

    // A key that names nothing and a config without clips both count as silent, so callers need no
    // null check of their own.
    static bool CanBeHeard(const AssetReference& sound) {
        const auto* config = Content::Find<AudioConfig>(sound.Key());
        return config && config->TotalClips() > 0;
    }
    static CharacterGameAsset* Find(const std::string& letter) {
        return Content::Find<CharacterGameAsset>("characters/" + letter);
    }

    TestApp app;
};

// The split vowels are added by hand, because the looks are checked for the single letters and for
// these five.
std::vector<std::string> SinglesAndSplitVowels() {
    std::vector<std::string> letters = Letter::SingleValues();
    for (const char* vowel : {"a_e", "e_e", "i_e", "o_e", "u_e"}) letters.emplace_back(vowel);
    return letters;
}

TEST_F(Characters, LookAndSoundLikeTheirLetter) {
    for (const std::string& letter : SinglesAndSplitVowels()) {
        SCOPED_TRACE(letter);
        const CharacterGameAsset* character = Find(letter);
        ASSERT_TRUE(character);
        EXPECT_EQ(character->Name, letter);
        EXPECT_TRUE(CanBeHeard(character->Sound));
        EXPECT_TRUE(character->Character2D);
        ASSERT_TRUE(character->BigLetterAsset);
        EXPECT_TRUE(character->BigLetterAsset->Item && CanBeHeard(character->BigLetterAsset->Sound));
        // The second model goes with the magic e type in both directions: such a character must
        // have one, and another must not.
        EXPECT_EQ(character->Type == CharacterGameAsset::CharacterGameAssetType::MagicE,
                  bool(character->AltModelPrefabSpine));

        ASSERT_TRUE(character->ModelPrefabSpine);
        const Figure* figure = SceneObject::Create(*character->ModelPrefabSpine).Get<Figure>();
        ASSERT_TRUE(figure);
        // A single letter wears the skin of its own name, while "a_e" and the other split vowels
        // share "e_magic".
        EXPECT_EQ(figure->Skin(), letter.size() == 1 ? letter : "e_magic");
        app.Frame();
        EXPECT_FALSE(figure->LocalBounds().IsEmpty());
    }
}

// No good word for a beginning reader has the magic e after an e, and some teams have none either.
TEST_F(Characters, LoveThreeThingsThatTheyCanSpell) {
    for (const std::string& letter : Letter::KeyValues()) {
        SCOPED_TRACE(letter);
        // Some key values have no character data. They are passed over here, before the result of
        // Find is used without a null check.
        if (!Content::Text("data", "characters/" + letter)) continue;
        const auto& things = Find(letter)->FavouriteThings;
        // A single letter must have exactly three things. Longer ones such as "sh" may also have
        // none, but not one or two.
        EXPECT_TRUE(things.size() == 3 || (things.empty() && letter.size() > 1));
        for (const Ref<FavouriteThingAsset>& thing : things) {
            ASSERT_TRUE(thing);
            SCOPED_TRACE(thing->Name);
            EXPECT_TRUE(thing->Item && CanBeHeard(thing->Sound));
            EXPECT_LE(thing->Name.size(), 5u);

            std::vector<std::string> letters;
            std::istringstream spelling(thing->WordMagicDisplayString);
            for (std::string one; std::getline(spelling, one, '-');) letters.push_back(one);
            EXPECT_TRUE(std::ranges::count(letters, letter));
            std::string word;
            for (std::size_t i = 0; i < letters.size(); ++i) {
                EXPECT_TRUE(Find(letters[i])) << letters[i];
                // The magic e is spelled as the split vowel after the consonant: "c-a-k-a_e" gives
                // c, a, k and then "e", which makes "cake". Two places before "a_e" stands the "a"
                // that it changes, so i is 3 and letters[1] starts with the same letter.
                const bool isMagic = letters[i].ends_with("_e");
                word += isMagic ? "e" : letters[i];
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
