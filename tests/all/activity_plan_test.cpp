/*
 * Holds the content of the pathway to what the games, menus and album promise with it: names that
 * exist, words that can be spelled and won, wrong answers that really are wrong. Except where raw
 * JSON is read, the tests walk the activities of levels 1 to 5 with Of() or All() and follow their
 * names through Character() and Thing(), which throw when something is missing. Heard() tells
 * which sounds a recording has, and OwnerOf() which letter gives a word's sticker. At() leads a
 * message, so that a failure points to the row to be edited.
 */
#include <algorithm>
#include <map>
#include <set>

#include "core/audio/audio_config.h"
#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/text/parse.h"
#include "games/treasurehunt/round_states.h"
#include "hub/activity_config.h"
#include "hub/characters/asset_manager.h"
#include "hub/characters/letter_choice.h"
#include "hub/launch/load_story_manager.h"
#include "hub/launch/ways.h"
#include "hub/letter.h"
#include "hub/pathway/unlockable_character.h"
#include "tests/hub/hub_app.h"

namespace Hub {
namespace {

using namespace Engine;
using Tidewell::Audio::AudioConfig;

// The activities of the pathway's levels, as the games will take them.
class ActivityPlan : public testing::Test {
protected:
    // Levels count from 1. The position in the returned list is the place on the path, counted
    // from 0, which has to agree with OrderId().
    static std::vector<ActivityConfig*> Of(int level) {
        std::vector<ActivityConfig*> places;
        const auto* step = Content::Find<ActivityStepList>("pathway/0" + std::to_string(level));
        for (const Ref<ActivityConfig>& place : step->List()) places.push_back(place.Get());
        return places;
    }
    static std::vector<ActivityConfig*> All() {
        std::vector<ActivityConfig*> all;
        for (int level = 1; level <= 5; ++level) std::ranges::copy(Of(level), std::back_inserter(all));
        return all;
    }
    // Leads its author to a row: "content/lists/thing.json:34: data/things/cat.json: ".
    static std::string At(const DataAsset& row) { return Content::FileOf("data", row.Key()) + ": "; }

    // What a row names.
    static const CharacterGameAsset& Character(const DataAsset& row, std::string_view letter) {
        return Named<CharacterGameAsset>(row, "characters/" + std::string(letter));
    }
    static const FavouriteThingAsset& Thing(const DataAsset& row, const std::string& word) {
        return Named<FavouriteThingAsset>(row, "things/" + word);
    }
    template <class T>
    static const T& Named(const DataAsset& row, const std::string& key) {
        // Throwing spares the callers a check for null and names the row with the wrong name.
        // GoogleTest counts it as a failure of this test and goes on with the next.
        const T* named = Content::Find<T>(key);
        if (!named) throw std::runtime_error(At(row) + "there is no " + key);
        return *named;
    }
    // The speech sounds of a recording; none while it is still to be made. The end of "buh" only helps a b to be heard.
    static std::vector<std::string> Heard(const AssetReference& voice) {
        std::vector<std::string> sounds;
        for (const SoundClip::Mark& mark : Content::Find<AudioConfig>(voice.Key())->GetAudioClip(0)->marks) {
            if (!mark.label.starts_with('=')) sounds.push_back(mark.label);
        }
        // So {"b", "ah"} becomes {"b"}, but a recording that is nothing but "ah" keeps it.
        if (sounds.size() > 1 && sounds.back() == "ah") sounds.pop_back();
        return sounds;
    }
    // The first of a word's letters that loves it wins the sticker; empty when none does.
    static std::string OwnerOf(const FavouriteThingAsset& thing) {
        const std::string& letters = thing.WordMagicDisplayString;
        // Cuts at the hyphens: "c-a-t" gives c, a and t, while a part of several characters stays
        // whole. After the last hyphen `to` is the end of the text, and the step beyond it ends
        // the loop.
        for (std::size_t from = 0, to = 0; from < letters.size(); from = to + 1) {
            to = std::min(letters.find('-', from), letters.size());
            const std::string letter = letters.substr(from, to - from);
            const auto& things = Character(thing, letter).FavouriteThings;
            // Compared by address: the letter's list must hold this very asset, not one with an
            // equal name.
            if (std::ranges::count(things, &thing, &Ref<FavouriteThingAsset>::Get)) return letter;
        }
        return {};
    }

    HubApp app;
};

// What has been opened is saved under level and place, so they have to agree with the path.
TEST_F(ActivityPlan, HasEachPlaceWhereItSaysAndEachKindInEveryLevel) {
    for (int level = 1; level <= 5; ++level) {
        const std::vector<ActivityConfig*> places = Of(level);
        ASSERT_GE(places.size(), 6u);
        std::set<ActivityConfig::ActivityType> kinds;
        for (std::size_t place = 0; place < places.size(); ++place) {
            // An activity knows one level and one place. Listed twice, it can agree with only one
            // of them, so the other listing fails here.
            EXPECT_TRUE(places[place]->Level() == level && places[place]->OrderId() == int(place))
                << places[place]->id() << " stands twice in content/lists/level.json";
            kinds.insert(places[place]->GameType());
        }
        EXPECT_EQ(kinds.size(), 4u) << level;
    }
}

TEST_F(ActivityPlan, LeadsSomewhereFromEachPlace) {
    for (const ActivityConfig* activity : All()) {
        // Called only for the exception when a letter has no character.
        for (const std::string& letter : activity->FeaturedLetters()) Character(*activity, letter);
        const bool isStory = activity->GameType() == ActivityConfig::ActivityType::Story;
        // Songs and videos aren't looked up as scenes; their films have a test of their own.
        if (!isStory && activity->GameType() != ActivityConfig::ActivityType::Game) continue;
        const std::string& path = activity->PathFull();
        EXPECT_TRUE(Scenes::Exists(isStory ? LoadStoryManager::SceneOf(path) : path))
            << At(*activity) << "there is no " << path;
    }
}

// But for the letters, which are met on the path.
TEST_F(ActivityPlan, ShowsEachPlaceInTheMenuOfItsKind) {
    std::set<std::string> shown;
    for (const char* menu : {"games", "songs", "stories", "videos"}) {
        for (const Activities& row : Content::Find<FilterActivityList>(std::string("category/") + menu)->List()) {
            for (const Ref<ActivityConfig>& activity : row) shown.insert(activity->id());
        }
    }
    for (const ActivityConfig* activity : All()) {
        // Standing in one of the four menus is enough; which one isn't compared.
        EXPECT_TRUE(activity->IsMeetLwGame() || shown.contains(activity->id()))
            << At(*activity) << "is missing in content/data/category";
    }
}

TEST_F(ActivityPlan, BringsEveryLetterAndEveryGameThreeTimes) {
    std::set<std::string> letters;
    std::map<std::string, std::set<int>> levels;
    for (const ActivityConfig* activity : All()) {
        letters.insert(activity->FeaturedLetters().begin(), activity->FeaturedLetters().end());
        // A set of levels, so a game that comes twice in one level counts once there: "three
        // times" means in three levels.
        levels[activity->PathFull()].insert(activity->Level());
    }
    for (char letter = 'a'; letter <= 'z'; ++letter) {
        EXPECT_TRUE(letters.contains({letter})) << "nothing in content/lists/activity.json is about " << letter;
    }
    for (const char* game :
         {"Game_WordMagic", "Game_Wordle", "Game_TreasureHunt", "Game_Stacking", "Game_SideScrolling"}) {
        // For a game that doesn't come at all, [] makes an empty set, and the check fails with 0.
        EXPECT_GE(levels[game].size(), 3u) << game << " in content/lists/level.json";
    }
}

TEST_F(ActivityPlan, HasAFilmAndASongOfItsOwnInEachLevel) {
    std::set<std::string> films;
    for (const ActivityConfig* activity : All()) {
        const bool isSong = activity->GameType() == ActivityConfig::ActivityType::Song;
        if (!isSong && activity->GameType() != ActivityConfig::ActivityType::Video) continue;
        // Songs and videos of the five levels share one set. The second use of a path isn't
        // inserted and fails, even if one is a song and the other a video.
        EXPECT_TRUE(films.insert(activity->PathFull()).second) << At(*activity) << "repeats " << activity->PathFull();
        EXPECT_TRUE(Content::Text("films", activity->PathFull().substr(6)))
            << At(*activity) << "there is no " << activity->PathFull();
    }
}

// A game draws three words. Each has to be short, and a thing that one of its letters loves: else it gives no sticker.
// Whoever spells it knows its letters by then; on a treasure hunt there is nothing to spell.
TEST_F(ActivityPlan, GivesGamesWordsThatTheyCanUse) {
    std::string known;
    for (int level = 1; level <= 5; ++level) {
        // The letters of the whole level are collected before its games are looked at. A word may
        // therefore use letters from anywhere in its own level or an earlier one, but none that
        // first come later.
        for (const ActivityConfig* activity : Of(level)) {
            for (const std::string& letter : activity->FeaturedLetters()) known += letter;
        }
        for (const ActivityConfig* activity : Of(level)) {
            if (activity->GameType() != ActivityConfig::ActivityType::Game || activity->IsMeetLwGame()) continue;
            EXPECT_GE(activity->FeaturedWords().size(), 3u) << At(*activity);
            const std::string& game = activity->PathFull();
            for (const std::string& word : activity->FeaturedWords()) {
                EXPECT_FALSE(OwnerOf(Thing(*activity, word)).empty())
                    << At(*activity) << "no letter of it loves " << word;
                EXPECT_LE(word.size(), game == "Game_Wordle" ? 3u : 5u) << At(*activity) << word;
                // Looked up by single characters: with "sat" known, "cat" fails at its c.
                const bool isKnown = game == "Game_TreasureHunt" || word.find_first_not_of(known) == word.npos;
                EXPECT_TRUE(isKnown) << At(*activity) << word;
            }
        }
    }
}

// The picture of a game promises friends and things that are met in it.
TEST_F(ActivityPlan, ShowsOnEachPictureWhatItsGameHas) {
    const Json rows = Json::Read("content/lists/activity.json"), things = Json::Read("content/lists/thing.json");
    for (const Json& row : rows.items) {
        std::string letters;
        std::set<std::string> pictures;
        for (const Json& word : row["game"]["words"].items) {
            // The words are strung together, "cat" and "pig" to "catpig", and a friend is looked
            // up in them as a piece of text.
            letters += word.text;
            pictures.insert(things[word.text]["picture"]["set"].text);
        }
        for (const char* picture : {"theatre", "bakery", "beach", "toys", "sky"}) {
            for (const Json& shown : row[picture].items) {
                // A friend is given by its letter, which has to be found in the words. Other
                // entries name a picture set, which has to be that of a thing among the words.
                EXPECT_TRUE(shown.name == "friend" ? letters.find(shown.text) != letters.npos
                                                   : pictures.contains(shown.text))
                    << "content/lists/activity.json:" << shown.line << ": no word of " << row.name << " has this "
                    << shown.text;
            }
        }
    }
}

// What the album shows in grey is a promise: who traces a letter wins it as a big one, and things are won in games. The
// bakery gives none.
TEST_F(ActivityPlan, LetsEachStickerOfTheAlbumBeWon) {
    // `won` holds letter and thing together, like "c cat", because a thing may be loved by several
    // letters and the album wants its sticker for each.
    std::set<std::string> traced, won;
    for (const ActivityConfig* activity : All()) {
        if (activity->PathFull() == "Game_TreasureHunt") {
            for (const std::string& letter : activity->FeaturedLetters()) {
                for (const auto& thing : Character(*activity, letter).FavouriteThings) {
                    won.insert(letter + " " + thing->Name);
                }
            }
        } else if (activity->IsMeetLwGame()) {
            traced.insert(activity->FeaturedLetters().front());
        } else if (activity->PathFull() != "Game_Wordle") {
            for (const std::string& word : activity->FeaturedWords()) {
                // A word's sticker goes to one letter only, the first that loves the thing. If
                // another letter loves it as well, that sticker has to come from elsewhere, such
                // as a treasure hunt, which gives whatever its letter loves.
                won.insert(OwnerOf(Thing(*activity, word)) + " " + word);
            }
        }
    }
    // The scenes count from 0, so 0 to 4 are the levels 1 to 5. Friends who stand there count as
    // traced, and their objects have to be named after their letters.
    for (int level = 0; level < 5; ++level) {
        app.Open(HubGlobals::PathwayScene(level));
        app.Frame(2);
        for (const UnlockableCharacter* onlooker : app["Friends"].GetAllInChildren<UnlockableCharacter>()) {
            traced.insert(std::string(onlooker->Object().Name()));
        }
    }
    for (const auto& letters :
         {Letter::SingleValues(), Letter::TeamValues(), Letter::BlendValues(), Letter::VowelValues()}) {
        for (const std::string& letter : letters) {
            EXPECT_TRUE(traced.contains(letter)) << letter << " is nowhere on the path of content/lists/level.json";
            EXPECT_TRUE(AssetManager::Instance()->GetTraceActionAssetReference(letter).IsValid()) << letter;
            const auto* character = Content::Find<CharacterGameAsset>("characters/" + letter);
            // An ASSERT, since the loop below uses the pointer; the checks above let the test go
            // on to the next letter.
            ASSERT_TRUE(character) << letter << " is missing in content/lists/letter.json";
            for (const auto& thing : character->FavouriteThings) {
                EXPECT_TRUE(won.contains(letter + " " + thing->Name))
                    << At(*character) << "no game gives a " << thing->Name;
            }
        }
    }
}

// Whatever a child calls a thing that lies about as a wrong answer, it mustn't begin with the sound that is looked for.
TEST_F(ActivityPlan, HidesNoDoubtfulThingsInATreasureHunt) {
    for (const ActivityConfig* activity : All()) {
        if (activity->PathFull() != "Game_TreasureHunt") continue;
        for (const std::string& letter : activity->FeaturedLetters()) {
            const CharacterGameAsset& character = Character(*activity, letter);
            EXPECT_GE(character.FavouriteThings.size(), 3u) << letter;
            const auto wrong = HubGlobals::ChooseSafeDistractoryLetters(letter, activity->SafeDistractorLetters());
            EXPECT_GE(wrong.size(), 6u) << At(*activity);
            for (const std::string& other : wrong) {
                bool hasWrongThing = false;
                for (const auto& thing : Character(*activity, other).FavouriteThings) {
                    if (TreasureHunt::CouldBelongTo(character, *thing)) continue;  // the hunt leaves it out
                    hasWrongThing = true;
                    // Stricter than the rule for sounds: the letter mustn't be written anywhere in
                    // the name, not only at its start.
                    EXPECT_EQ(thing->Name.find(letter), std::string::npos)
                        << At(*activity) << thing->Name << " for " << letter;
                    const auto heard = Heard(thing->Sound);
                    // Catches what the spelling misses: "cup" has no k in it but begins with the
                    // sound of one. A thing without marked sounds passes for now.
                    EXPECT_TRUE(heard.empty() || heard.front() != Heard(character.Sound).front())
                        << At(*activity) << thing->Name << " for " << letter;
                }
                EXPECT_TRUE(hasWrongThing) << At(*activity) << "all that " << other << " loves could be " << letter;
            }
        }
    }
}

// Flights and bakeries leave out what is written in the word. What is left mustn't be heard in it: no k for a cup.
TEST_F(ActivityPlan, OffersOnlyLettersThatAreWrongForTheWord) {
    // How many wrong letters must be left for each single word once those written in it are taken
    // out.
    const std::map<std::string, int> needed = {{"Game_SideScrolling", 3}, {"Game_Wordle", 7}};
    for (const ActivityConfig* activity : All()) {
        if (!needed.contains(activity->PathFull())) continue;
        for (const std::string& word : activity->FeaturedWords()) {
            const auto heard = Heard(Thing(*activity, word).Sound);
            int offered = 0;
            for (const std::string_view letter : Split(activity->SafeDistractorLetters(), ',')) {
                if (word.find(letter) != word.npos) continue;
                ++offered;
                for (const std::string& sound : Heard(Character(*activity, letter).Sound)) {
                    // For "cup" the c drops out as written, but a k would stay, and its sound is
                    // heard in the word. Such a k has to leave the activity's list of distractors.
                    EXPECT_EQ(std::ranges::count(heard, sound), 0) << At(*activity) << letter << " for " << word;
                }
            }
            EXPECT_GE(offered, needed.at(activity->PathFull())) << At(*activity) << word;
        }
    }
}

// Who puts a k where the c of "cake" belongs hears that it is a different sound.
TEST_F(ActivityPlan, GivesTheTheatreNoWordWithTwoLettersOfOneSound) {
    for (const ActivityConfig* activity : All()) {
        if (activity->PathFull() != "Game_WordMagic") continue;
        for (const std::string& word : activity->FeaturedWords()) {
            const FavouriteThingAsset& thing = Thing(*activity, word);
            // Leads from the sounds to the letter that had them first. The views point into the
            // thing's own text, so that has to outlive the map.
            std::map<std::vector<std::string>, std::string_view> letters;
            for (const std::string_view letter : Split(thing.WordMagicDisplayString, '-')) {
                const auto heard = Heard(Character(thing, letter).Sound);
                // emplace() leaves an existing entry alone and returns it. In "cake" the k finds
                // the c under the same sounds and fails, whereas a letter that comes twice finds
                // itself and passes.
                EXPECT_TRUE(heard.empty() || letters.emplace(heard, letter).first->second == letter)
                    << At(*activity) << letter << " in " << word;
            }
        }
    }
}

// "There's a cap on some grass." A word with an s at its end is read out as something that nobody counts.
TEST_F(ActivityPlan, StacksThingsThatCanBeReadOutAndToldApart) {
    for (const ActivityConfig* activity : All()) {
        if (activity->PathFull() != "Game_Stacking") continue;
        const std::vector<std::string>& words = activity->FeaturedWords();
        for (const std::string& word : words) {
            // "There's a" is read before the word, so a vowel at its start would need "an".
            EXPECT_EQ(std::string_view("aeiou").find(word.front()), std::string_view::npos)
                << At(*activity) << "There's a " << word;
            EXPECT_TRUE(!word.ends_with('s') || word == "grass") << At(*activity) << "There's some " << word;
            // If another name of a picture were a word of the same row, the picture would fit two
            // words.
            for (const std::string& name : Thing(*activity, word).alsoCalled) {
                EXPECT_EQ(std::ranges::count(words, name), 0)
                    << At(*activity) << "the picture of a " << word << " is a " << name << ", too";
            }
        }
    }
}

}  // namespace
}  // namespace Hub
