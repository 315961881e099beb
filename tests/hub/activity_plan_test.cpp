/*
 * Checks the activities of the five pathway levels against the rules that the games depend on. The
 * fixture collects a level's activities, or those of all levels in order, and the tests look at
 * their places, scenes, films, letters and words. Words are followed on to the things and
 * characters they name, so a change to one asset can break a rule for an activity that wasn't
 * touched. Failures name the activity, or else the letter, level or game concerned.
 */
#include <algorithm>
#include <map>
#include <set>

#include "engine/data/content.h"
#include "hub/activity_config.h"
#include "hub/characters/character_game_asset.h"
#include "hub/characters/letter_choice.h"
#include "hub/launch/load_story_manager.h"
#include "hub/launch/ways.h"
#include "tests/test_app.h"

namespace Hub {
namespace {

using namespace Engine;

// The activities of the pathway's levels, as the games will take them.
class ActivityPlan : public testing::Test {
protected:
    // Builds keys such as "pathway/01", so it holds for levels of one digit. The step list is
    // dereferenced unchecked: a level without one ends the run instead of failing a test.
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
    static const CharacterGameAsset& Character(const std::string& letter) {
        return *Content::Find<CharacterGameAsset>("characters/" + letter);
    }
    static bool IsLoved(const std::string& word) {
        const auto* thing = Content::Find<FavouriteThingAsset>("things/" + word);
        if (!thing) return false;
        const std::string& letters = thing->WordMagicDisplayString;
        // Cuts the display string at its hyphens: for "c-a-t", from is 0, 2, 4 and to is 1, 3, 5,
        // which gives "c", "a" and "t". The last part has no hyphen after it, so npos is capped to
        // the length and the loop ends. Each part must name an existing character.
        for (std::size_t from = 0, to = 0; from < letters.size(); from = to + 1) {
            to = std::min(letters.find('-', from), letters.size());
            const auto& things = Character(letters.substr(from, to - from)).FavouriteThings;
            // Compares pointers, not names, so the character has to refer to the very asset that
            // was found above.
            if (std::ranges::count(things, thing, &Ref<FavouriteThingAsset>::Get)) return true;
        }
        return false;
    }

    TestApp app{"{}", "content"};
};

// What has been opened is saved under level and place, so they have to agree with the path.
TEST_F(ActivityPlan, HasEachPlaceWhereItSaysAndASongAtTheEnd) {
    for (int level = 1; level <= 5; ++level) {
        const std::vector<ActivityConfig*> places = Of(level);
        ASSERT_GE(places.size(), 6u);
        std::set<ActivityConfig::ActivityType> kinds;
        for (std::size_t place = 0; place < places.size(); ++place) {
            EXPECT_EQ(places[place]->Level(), level) << places[place]->id();
            // Places count from 0, in the order of the list.
            EXPECT_EQ(places[place]->OrderId(), int(place)) << places[place]->id();
            kinds.insert(places[place]->GameType());
        }
        // The set holds each kind once, so a level must offer four different kinds, however often
        // they repeat.
        EXPECT_EQ(kinds.size(), 4u) << level;
        EXPECT_EQ(places.back()->GameType(), ActivityConfig::ActivityType::Song);
    }
}

TEST_F(ActivityPlan, LeadsSomewhereFromEachPlace) {
    for (const ActivityConfig* activity : All()) {
        const bool isStory = activity->GameType() == ActivityConfig::ActivityType::Story;
        if (!isStory && activity->GameType() != ActivityConfig::ActivityType::Game) continue;
        const std::string& path = activity->PathFull();
        // A story's path must first be turned into the name of its scene; a game's path is that
        // name already. Films and songs were skipped above, as they open no scene of their own.
        EXPECT_TRUE(HubGlobals::CanOpen(isStory ? LoadStoryManager::SceneOf(path) : path)) << activity->id();
    }
}

TEST_F(ActivityPlan, BringsEveryLetterAndEveryGameThreeTimes) {
    std::set<std::string> letters;
    std::map<std::string, std::set<int>> levels;
    for (const ActivityConfig* activity : All()) {
        letters.insert(activity->FeaturedLetters().begin(), activity->FeaturedLetters().end());
        // Collects levels and not visits, so a game that comes twice in one level counts once. It
        // has to appear in three different levels.
        levels[activity->PathFull()].insert(activity->Level());
    }
    for (char letter = 'a'; letter <= 'z'; ++letter) EXPECT_TRUE(letters.contains({letter})) << letter;
    for (const char* game :
         {"Game_WordMagic", "Game_Wordle", "Game_TreasureHunt", "Game_Stacking", "Game_SideScrolling"}) {
        // The index operator makes an empty set for a game that no level has, which then fails
        // with a size of 0.
        EXPECT_GE(levels[game].size(), 3u) << game;
    }
}

TEST_F(ActivityPlan, HasAFilmAndASongOfItsOwnInEachLevel) {
    std::set<std::string> films;
    for (const ActivityConfig* activity : All()) {
        const bool isSong = activity->GameType() == ActivityConfig::ActivityType::Song;
        if (!isSong && activity->GameType() != ActivityConfig::ActivityType::Video) continue;
        // The insertion fails for a path that is already there. Films and songs share one set
        // across all levels, so a song may not reuse a film's path either.
        EXPECT_TRUE(films.insert(activity->PathFull()).second) << activity->id() << " repeats " << activity->PathFull();
        // The text is looked up without the path's first six characters; a path shorter than that
        // makes substr throw.
        EXPECT_TRUE(Content::Text("films", activity->PathFull().substr(6))) << activity->id();
    }
}

// A game draws three words. Each has to be short, and a thing that one of its letters loves: else it gives no sticker.
TEST_F(ActivityPlan, GivesGamesWordsThatTheyCanUse) {
    for (const ActivityConfig* activity : All()) {
        if (activity->GameType() != ActivityConfig::ActivityType::Game || activity->IsMeetLwGame()) continue;
        EXPECT_GE(activity->FeaturedWords().size(), 3u) << activity->id();
        for (const std::string& word : activity->FeaturedWords()) {
            EXPECT_TRUE(IsLoved(word)) << activity->id() << ": " << word;
            // "cat" fits every game, "cake" fits the others but not Game_Wordle, and "umbrella" is
            // too long for any.
            EXPECT_LE(word.size(), activity->PathFull() == "Game_Wordle" ? 3u : 5u) << activity->id() << ": " << word;
        }
    }
}

// Nothing that lies about as a wrong answer may have the letter in it that the child looks for.
TEST_F(ActivityPlan, HidesNoDoubtfulThingsInATreasureHunt) {
    for (const ActivityConfig* activity : All()) {
        if (activity->PathFull() != "Game_TreasureHunt") continue;
        for (const std::string& letter : activity->FeaturedLetters()) {
            EXPECT_GE(Character(letter).FavouriteThings.size(), 3u) << letter;
            const auto wrong = HubGlobals::ChooseSafeDistractoryLetters(letter, activity->SafeDistractorLetters());
            EXPECT_GE(wrong.size(), 6u) << activity->id();
            // Goes through everything that the wrong letters' characters love, since any of it
            // might be laid out. With "a" as the wanted letter, a "cat" loved by "c" would fail,
            // because the letter counts anywhere in the name and not just at its start.
            for (const std::string& other : wrong) {
                for (const auto& thing : Character(other).FavouriteThings) {
                    EXPECT_EQ(thing->Name.find(letter), std::string::npos) << thing->Name << " for " << letter;
                }
            }
        }
    }
}

}  // namespace
}  // namespace Hub
