/*
 * Holds the real content of the advent against the tables and limits in the code, and tries the
 * small helpers around it: remote values, developer levers, voice lines, frame rate and analytics.
 * Tests on the Season fixture read the "content" folder, and some put a made-up asset beside it to
 * reach cases that the content doesn't have. The plain tests at the end pass numbers to rules that
 * return a new value and change nothing, so their results can be handed on step by step. Developer
 * mode and the analytics sink are set through static calls, not on an object of the fixture.
 */
#include "advent/season/analytics.h"
#include "advent/season/days/bauble_art.h"
#include "advent/season/developer/debug_progress.h"
#include "advent/season/developer/debug_reset.h"
#include "advent/season/developer/debug_unlock_all.h"
#include "advent/season/frame_rate.h"
#include "advent/season/game_data.h"
#include "advent/season/host_names.h"
#include "advent/season/log.h"
#include "advent/season/remote/dev_mode.h"
#include "advent/season/remote/remote_keys.h"
#include "advent/season/remote/remote_read.h"
#include "advent/season/vo_line_gate.h"
#include "engine/data/content.h"
#include "engine/data/text_tables.h"
#include "engine/device/preferences.h"
#include "engine/draw/drawable.h"
#include "engine/sound/sound_clip.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

class Season : public testing::Test {
protected:
    AdventGameData& Data() { return *Content::Find<AdventGameData>("advent/so-advent-game-data"); }
    const AdventCalendarConfig& Config() { return *Data().Config(); }
    TestApp app{"{}", "content"};
    // Members are initialised in the order they stand in, so this must stay below app, whose
    // content it is looked up in.
    const AdventHostNames& names = *Content::Find<AdventHostNames>("advent/so-advent-host-names");
};

TEST_F(Season, HasADayForEachWindow) {
    ASSERT_EQ(Config().Days().size(), 24u);
    for (const AdventActivity* activity : Config().OnNoDay()) ADD_FAILURE() << activity->Slug() << " has no day";
    for (int day = 1; day <= 24; ++day) {
        const AdventDayEntry* entry = Config().DayEntry(day);
        // An assertion and not an expectation, because the entry and its activity are dereferenced
        // next.
        ASSERT_TRUE(entry && entry->activity) << day;
        const AdventActivity& activity = *entry->activity;
        EXPECT_TRUE(AdventActivity::IsValidSlug(activity.Slug()));
        EXPECT_EQ(activity.Brand(), AdventActivity::BrandOf(activity.Slug())) << activity.Slug();
        EXPECT_EQ(AdventActivity::SlugFromName(activity.Name()), activity.Slug());
        // The two checks complement each other: a day has a reward or a picture for its window,
        // never both and never neither.
        EXPECT_EQ(bool(entry->Reward()), day != AdventDayEntry::NO_REWARD_DAY);
        EXPECT_EQ(bool(Config().WindowPictureFor(day)), day == AdventDayEntry::NO_REWARD_DAY);
    }
    EXPECT_EQ(Config().DayEntry(25), nullptr);
}

TEST_F(Season, ItsBaublesLookAsPlanned) {
    ASSERT_EQ(Config().AllItems().size(), AdventBaubleArt::Rows.size());
    for (const auto& [day, id, character, tint] : AdventBaubleArt::Rows) {
        const AdventItem* reward = Config().DayEntry(day)->Reward();
        EXPECT_EQ(reward->Id(), id);
        // The items lie in the order of the days without a gap, so day 1 is at index 0 and day 23
        // at index 22.
        EXPECT_EQ(reward, Config().AllItems()[std::size_t(day - 1)].Get());
        // Colours are compared as hex text, so a difference too small to change that text doesn't
        // matter.
        EXPECT_EQ(AdventBaubleArt::HexOf(reward->Bauble().Tint), AdventBaubleArt::HexOf(tint)) << id;
        ASSERT_TRUE(reward->Bauble().IsComplete()) << id;
        EXPECT_TRUE(reward->Bauble().Character->Key().ends_with(*AdventBaubleArt::CharacterFileOf(id))) << id;
    }
    EXPECT_EQ(AdventBaubleArt::CharacterFileOf("tc-99"), std::nullopt);
}

// Everything that is said is in the table of voices, under the key that its configuration names.
TEST_F(Season, ItsLinesCanBeHeard) {
    // Fixed lines, both pools and the prompt of each day go into one list, so that they all pass
    // the same checks below.
    std::vector<AdventAudioReference> lines{Config().VoIntroWelcome(),      Config().VoIntroTapWindow(),
                                            Config().VoNewWindow(),         Config().VoWindowLocked(),
                                            Config().VoDayComplete(),       Config().VoFreePlayDragCharacters(),
                                            Config().VoActivityEncourage(), Config().VoCelebrateMerryChristmas()};
    for (const auto* pool : {&Config().VoPraisePool(), &Config().VoRewardPool()}) {
        EXPECT_GE(pool->size(), 2u) << "never the same one twice";
        lines.insert(lines.end(), pool->begin(), pool->end());
    }
    for (const AdventDayEntry& day : Config().Days()) lines.push_back(*day.Prompt());
    for (const AdventAudioReference& line : lines) {
        const auto* config = Content::Find<Tidewell::VorUziv::Audio::AudioConfig>(line.Key());
        ASSERT_TRUE(config) << line.Key();
        EXPECT_TRUE(config->GetAssetKey().starts_with(names.VoKeyPrefix())) << config->GetAssetKey();
        // A line leads to its clip in two ways: through the asset key and the table, and through
        // the config's own reference. The last check of the loop makes sure that both end at the
        // same clip.
        const std::string* clip = TextTables::Find(names.AudioAssetTable(), config->GetAssetKey());
        ASSERT_TRUE(clip) << line.Key();
        EXPECT_TRUE(Content::Find<SoundClip>(*clip)) << *clip;
        EXPECT_TRUE(clip->starts_with(names.VoGroup() + "/")) << *clip;
        EXPECT_EQ(*clip, config->GetAssetReference().Key());
    }
}

TEST_F(Season, ItsPartsAreWhereToolsLookForThem) {
    const auto isThere = [](const std::string& group, std::string_view name) {
        return Content::Find<DataAsset>(group + "/" + std::string(name)) != nullptr;
    };
    // An asset's name is the remote key itself, so a key that is renamed in the code alone is
    // found here.
    for (const auto& keys : {AdventRemoteKeys::All, AdventRemoteKeys::AllDevelopment}) {
        for (const std::string_view key : keys) EXPECT_TRUE(isThere(names.DataGroup(), key)) << key;
    }
    for (const char* news : {"OnLoad", "OnUpdate", "DoHwmServer", "DoWindowOpened", "DoDayCompleted", "DoItemCollected",
                             "DoHouseUnlocked"}) {
        EXPECT_TRUE(isThere(names.EventsGroup(), std::string("ProfileAdventEvent_") + news)) << news;
    }
    for (const auto& activity : Config().Activities()) {
        EXPECT_TRUE(activity->Key().starts_with(names.AdventGroup() + "/")) << activity->Key();
    }
    EXPECT_TRUE(Scenes::Exists(names.PersistentScenePath()));
    const std::vector<AdventSortingLayerName> layers = names.SourceSortingLayers();
    // The sizes are compared first, as the loop would not notice a layer that is missing from the
    // list.
    ASSERT_EQ(layers.size(), SortingLayers::All().size());
    for (const AdventSortingLayerName& layer : layers) EXPECT_EQ(SortingLayers::IndexOf(layer.Name()), layer.Id());
}

TEST_F(Season, ADayKeepsItsRewardWhateverIsPlayed) {
    // Day 10's activity is played on day 2, and the reward stays day 2's "lw-a": it belongs to the
    // day and not to what is played.
    AdventActivity* bed = Config().DayEntry(10)->activity.Get();
    const AdventDayEntry second = Config().DayEntry(2)->WithActivity(bed);
    EXPECT_EQ(second.activity, bed);
    EXPECT_EQ(second.Reward()->Id(), "lw-a");

    // An activity with a reward of its own and a negative time for praise.
    app.Put("data", "generous",
            R"({ "AdventActivity": { "_reward": "advent/items/so-advent-item-a", "_praiseAtSeconds": -2 } })");
    auto* generous = Content::Find<AdventActivity>("generous");
    AdventDayEntry bare;
    bare.activity = generous;
    // An entry without a reward of its own takes the activity's, and the time of -2 is raised to
    // 0.
    EXPECT_EQ(bare.Reward()->Id(), "lw-a");
    EXPECT_EQ(bare.PraiseAtSeconds(), 0);
    // Day 24 gives nothing even when its activity has a reward. Passing null keeps the activity
    // that the day already has.
    EXPECT_EQ(Config().DayEntry(24)->WithActivity(generous).Reward(), nullptr);
    EXPECT_EQ(Config().DayEntry(24)->WithActivity(nullptr).activity->Slug(), "all-decorate-tree");
}

TEST_F(Season, ABaubleHasTheOutlineOfItsOuterPicture) {
    const AdventBaubleLayers whole = Config().DayEntry(2)->Reward()->Bauble();
    AdventBaubleLayers bauble = whole;
    // The outline comes from the outermost layer that has a picture: Overlay, then Colour, then
    // Character. A layer that is missing prints as "-".
    EXPECT_EQ(bauble.Shape(), whole.Overlay);
    bauble.Overlay = nullptr;
    EXPECT_EQ(bauble.Shape(), whole.Colour);
    EXPECT_EQ(bauble.ToString(), "bauble bauble_colour #61EEFF + bauble_character_a + -");
    bauble.Colour = nullptr;
    EXPECT_EQ(bauble.Shape(), whole.Character);
    EXPECT_FALSE(AdventBaubleLayers().HasPicture());
}

TEST_F(Season, DevelopersReadValuesOfTheirOwn) {
    const AdventRemoteKeySet& live = *Data().RemoteKeys();
    for (std::size_t i = 0; i < AdventRemoteKeys::All.size(); ++i) {
        EXPECT_EQ(live.All()[i]->Key(), AdventRemoteKeys::All[i]);
        EXPECT_EQ(live.Development()->All()[i]->Key(), AdventRemoteKeys::AllDevelopment[i]);
    }
    EXPECT_EQ(live.Enabled()->DefaultValue(), AdventRemoteKeys::EnabledDefault(false));
    EXPECT_EQ(live.Development()->Enabled()->DefaultValue(), AdventRemoteKeys::EnabledDefault(true));

    int changes = 0;
    Referable listener;
    AdventDevMode::Changed().Add({&listener, [&] { ++changes; }});
    AdventDevMode::Set(true);
    // Turning the mode on has no effect until the app registers a switch for it. Both steps tell
    // their listeners, which makes the 2 changes counted below.
    EXPECT_EQ(live.Active(), &live) << "this app has no switch for it";
    AdventDevMode::RegisterSwitch();
    EXPECT_EQ(live.Active(), live.Development());
    // The development set is its own active set, so asking twice leads no further.
    EXPECT_EQ(live.Development()->Active(), live.Development());
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(Preferences::Get("advent_dev_mode"), 1);
}

TEST_F(Season, ValuesSayWhereTheyComeFrom) {
    using Read = AdventRemoteRead;
    using enum RemoteConfig::RemoteConfigValueSource;
    EXPECT_EQ(Read::Origin(Default, false, "empty"), "not fetched");
    EXPECT_EQ(Read::Origin(Default, true, "empty"), "default");
    EXPECT_EQ(Read::Origin(Remote, true, "Cloud (14 remote)"), "remote");
    // The description joins its sources with " + ", and each ends in a count in brackets. Only the
    // local ones are named, and only the last brackets are cut off, so "Kin (dle)" keeps its own.
    EXPECT_EQ(Read::Origin(Local, true, "Cloud (14 remote) + Kin (dle) (3 local) + List (1 local)"),
              "local (Kin (dle), List)");
    // When no local source can be found in the description, the whole of it is shown.
    EXPECT_EQ(Read::Origin(Local, true, "empty"), "local (empty)");
    EXPECT_EQ(Read::LocalBackends(" "), "?");

    AdventRemoteValues defaults = AdventRemoteValues::CodeDefaults("x", "y");
    // Set to show that the flag isn't carried over: values read from an empty snapshot didn't come
    // from a server, even if the defaults claim it. The season's "x" is still taken from them.
    defaults.FromServer = true;
    const AdventRemoteValues read = Read::Values(RemoteConfig::RemoteConfigSnapshot::Empty, nullptr, defaults);
    EXPECT_FALSE(read.FromServer);
    EXPECT_EQ(read.SeasonId, "x");
}

TEST_F(Season, DevelopersCanBeginAnew) {
    auto& profile = *Data().Profile();
    profile.GE_SaveWindowOpened(1);
    profile.GE_SaveWindowOpened(2);
    profile.GE_SaveHouseUnlocked();
    // With false as its second argument Clear changes nothing and returns no result.
    EXPECT_EQ(AdventDebugReset::Clear(Data(), false), std::nullopt);
    EXPECT_TRUE(profile.houseUnlocked());

    AdventDevMode::Set(true);
    AdventDevMode::RegisterSwitch();
    EXPECT_TRUE(AdventDebugUnlockAll::Toggle());
    EXPECT_EQ(Data().DebugSettings()->UnlockDebug(), (AdventUnlockDebug{{}, true}));
    const auto cleared = AdventDebugReset::Clear(Data(), true);
    // The 2 stands for the two opened windows. No other progress was saved, hence the zeros, and
    // the two flags fit the unlocked house and the lever that was on.
    EXPECT_EQ(cleared, (AdventDebugReset::Cleared{2, 0, 0, 0, true, true}));
    EXPECT_FALSE(profile.houseUnlocked() || AdventDebugUnlockAll::IsOn());
    EXPECT_TRUE(AdventDebugReset::LogLine(*cleared, 3).ends_with("; padlock off; windows restored to day 3"));
}

TEST_F(Season, DevelopersCanBeginLate) {
    const auto days = AdventDebugProgress::DaysThrough(Config().Days(), 24);
    // Day 24 has no reward and is left out, which leaves 23 entries. Day 5 is at index 4.
    EXPECT_EQ(days.size(), 23u);
    EXPECT_EQ(days[4], (AdventDebugDay{5, "tc-2"}));
    EXPECT_EQ(AdventDebugProgress::MissingDays(days, 24), std::vector{24});
    EXPECT_EQ(AdventDebugProgress::PlaceableIds(Config().AllItems()).size(), 23u);
}

// In a build for the store no lever does anything.
TEST_F(Season, LeversRestInTheStore) {
    // Where debug tools are allowed the levers do work, so the test has a meaning only in builds
    // without them.
    if (AdventLog::DebugToolsAllowed) GTEST_SKIP();
    // Each lever is set to something other than its resting value, so a getter that passed its
    // field through would be noticed.
    app.Put("data", "levers", R"({ "AdventDebugSettings": { "_overrideUnlockedDay": true, "_forcedUnlockedDay": 9,
        "_ignoreServerClock": true, "_skipTransitions": true, "_letterboxStyle": "Blurred", "_editorSelectedDay": 7 } })");
    const auto& levers = *Content::Find<AdventDebugSettings>("levers");
    EXPECT_EQ(levers.UnlockDebug(), AdventUnlockDebug());
    EXPECT_FALSE(levers.SkipTransitions());
    EXPECT_EQ(levers.LetterboxStyle(), AdventLetterboxStyleOverride::UseShared);
    EXPECT_EQ(levers.EditorSelectedDay(), 1);
}

TEST(AdventDebugButtons, AreAsLargeAsAFinger) {
    constexpr auto size = AdventDebugUnlockAll::TapTargetUnits;
    // With a resolution of 0 the size can't be worked out, and the upper limit is taken.
    EXPECT_EQ(size(0, 1, 1.5f, 130, 260), 260);
    EXPECT_EQ(size(320, 2, 1.5f, 130, 260), 130);
    // 320 × 1.5 / 2.54 gives 189. At a scale of 2 that is halved to 94.5 and raised to 130; at 640
    // it would be 378 and is cut to 260.
    EXPECT_NEAR(size(320, 1, 1.5f, 130, 260), 189, 0.1f);
    EXPECT_EQ(size(640, 1, 1.5f, 130, 260), 260);
    // When the lower limit is above the upper one, the lower limit wins.
    EXPECT_EQ(size(640, 1, 1.5f, 300, 260), 300);
}

TEST(AdventVoLine, IsNotStartedOverItself) {
    auto gate = AdventVoLineGate::Idle();
    EXPECT_TRUE(gate.CanPlay(0, 3));
    gate = gate.Started(5);
    const int first = gate.Request();
    EXPECT_TRUE(gate.IsPlaying(14.9f));
    // Started at 5, the line counts as playing for 10 s at most, so a lost end can't silence the
    // voice for good.
    EXPECT_FALSE(gate.IsPlaying(15)) << "its end was never told";
    // The pause of 3 s is measured from the start of the last line: 5 + 3 = 8, so 6 is too early
    // and 8 is not.
    EXPECT_FALSE(gate.Finished(first).CanPlay(6, 3));
    EXPECT_TRUE(gate.Finished(first).CanPlay(8, 3));
    gate = gate.Started(6);
    // The end of the first request arrives late, while the second is playing. Its number no longer
    // matches, so it must not end the newer line.
    EXPECT_TRUE(gate.Finished(first).InFlight());
    EXPECT_FALSE(gate.Finished(gate.Request()).InFlight());
}

TEST(AdventFrameRate, GoesBackWhenTheLastSceneCloses) {
    using Scope = AdventFrameRateScope;
    // The scope holds how many scenes are open and the rate found by the first. The second finds
    // 60, which the advent itself has set, and must not store it over the 30.
    const auto first = Scope::Opened(Scope::Closed, 30), second = Scope::Opened(first.Scope, 60);
    EXPECT_EQ(first.TargetToSet, 60);
    // A target of 0 means that there is nothing to set. Only the first opening and the last
    // closing change the rate.
    EXPECT_EQ(second, (Scope::Change{{2, 30}, 0}));
    EXPECT_EQ(Scope::ClosedOne(second.Scope), (Scope::Change{{1, 30}, 0}));
    EXPECT_EQ(Scope::ClosedOne(first.Scope), (Scope::Change{Scope::Closed, 30}));
    EXPECT_EQ(Scope::ClosedOne(Scope::Closed), (Scope::Change{Scope::Closed, 0}));
}

TEST_F(Season, AFailingSinkOfEventsDoesNoHarm) {
    // No sink has been set yet, so nothing takes the event and the answer is false.
    EXPECT_FALSE(AdventAnalytics::LogEvent("opened", "day", "1"));
    std::string heard;
    AdventAnalytics::SetSink([&](const std::string& event, const std::string&, const std::string& value) {
        // An exception thrown by the sink must end inside LogEvent and come out as false, so that
        // lost statistics can't stop the game.
        if (value.empty()) throw std::runtime_error("no value");
        heard += event + value;
    });
    EXPECT_TRUE(AdventAnalytics::LogEvent("opened", "day", "1"));
    EXPECT_FALSE(AdventAnalytics::LogEvent("opened", "day", ""));
    // An event without a name never reaches the sink, or its "2" would stand in heard.
    EXPECT_FALSE(AdventAnalytics::LogEvent("", "day", "2"));
    EXPECT_EQ(heard, "opened1");
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
