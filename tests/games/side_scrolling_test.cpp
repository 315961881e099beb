/*
 * Plays the side-scrolling letter game through touches and simulated time, then checks its states,
 * speeds, heights and sounds. Sky steers in a loop: look up the wanted object among the spawner's
 * children, press or release depending on the plane's height, let a little time pass, look again.
 * WaitForPlay has to come before that loop, since it waits for the flight and clears the
 * remembered finger. Some tests skip the steering and place an object in the plane's path or call
 * the player directly. The tests at the end leave the fixture aside; the power bar and the lanes
 * get small scenes of their own.
 */
#include <algorithm>
#include <set>

#include "engine/draw/screen.h"
#include "engine/input/touches.h"
#include "games/sidescrolling/play_state.h"
#include "games/sidescrolling/side_scrolling_activity.h"
#include "hub/help_controller.h"
#include "hub/launch/load_game_manager.h"
#include "tests/games/played_game.h"

using namespace Engine;

namespace SideScrolling {

// Googletest builds a new fixture for each TEST_F, so the app and the remembered finger start
// afresh and no test depends on the one before.
class Sky : public Games::PlayedGame {
protected:
    Sky() : PlayedGame("Game_SideScrolling") { app.frameTime = 0.1f; }

    SideScrollingPlayer& Player() { return app.Get<SideScrollingPlayer>("Player"); }
    SideScrollingActivity& Game() { return app.Get<SideScrollingActivity>("Game"); }
    std::vector<SideScrollingSpawnObject*> Flying() {
        auto things = app["Spawner"].GetAllInChildren<SideScrollingSpawnObject>();
        std::erase_if(things, [this](const auto* thing) {
            // Things count as flying until they are more than one unit behind the player: with the
            // player at x 10, one at 9.5 stays and one at 8.9 goes.
            return thing->collided || thing->Object().Position().x < Player().x() - 1;
        });
        return things;
    }
    // The nearest thing of a kind that is still ahead; null without one.
    SideScrollingSpawnObject* Next(SideScrollingSpawnObjectType type) {
        // Returns the first match in the order Flying delivers, so "nearest" rests on the
        // spawner's children being listed nearest first.
        for (auto* thing : Flying()) {
            if (thing->spawnType == type) return thing;
        }
        return nullptr;
    }
    // A finger is down while the plane has to climb.
    void Steer(float height) {
        const bool climbs = Player().childTarget().Position().y < height;
        // std::exchange stores the new wish and returns the old one, so a touch is sent only when
        // the two differ. Two steps in a row below the target give one press, and the second step
        // merely lets time pass.
        if (climbs != std::exchange(_isDown, climbs)) {
            if (climbs) app.Press(Vec2{600, 300});
            else app.Release();
        }
        app.Run(0.2f);
    }
    void FlyTo(SideScrollingSpawnObjectType type, int steps = 1) {
        for (int i = 0; i < steps; ++i) {
            // The target is looked up anew at each step, because the last one may have been caught
            // or passed in the meantime. Without a target the plane makes for height 0.5.
            const auto* wanted = Next(type);
            Steer(wanted ? wanted->Object().Position().y : 0.5f);
        }
    }
    void WaitForPlay() {
        WaitFor("Play");
        // A flight can end with the finger still noted as down. Were that kept, the first climb of
        // the next flight would look like no change to Steer, and no press would be sent.
        _isDown = false;
    }

    float FarthestOf(std::string_view row) {
        // The starting value is also the result for a row without blocks, which then fails a check
        // such as "farther than the player".
        float farthest = -1000;
        for (const SceneObject* block : app[row].Children()) farthest = std::max(farthest, block->Position().x);
        return farthest;
    }
    // Something that the plane is about to fly into.
    SideScrollingSpawnObject& PutAhead(std::string_view what, SideScrollingSpawnObjectType type) {
        // The spawner is the parent so that Flying and Next find this object like those the game
        // has put there.
        SceneObject& object = SceneObject::Create(*Content::Find<Template>(what), &app["Spawner"]);
        auto& thing = *object.Get<SideScrollingSpawnObject>();
        thing.Show({}, 0);
        // Set after Show, so that the type the test asks for has the last word.
        thing.spawnType = type;
        // Level with the plane itself and 2.5 units ahead of it, so it is met without steering.
        object.SetPosition(Player().childTarget().Position() + Vec3{2.5f, 0});
        return thing;
    }

private:
    // Holds what Steer last wanted. Touches sent straight through app.Press or app.Release are not
    // noted here, so a test that mixes both ways has to keep them in step.
    bool _isDown = false;
};

// Three words, each with a flight of its own: letters are caught in their order, and what they spell joins the others.
TEST_F(Sky, CatchesTheLettersOfThreeWords) {
    for (int word = 0; word < 3; ++word) {
        WaitForPlay();
        ASSERT_EQ(Game().currentFavourite(), word);
        // At 0.2 seconds a step, 900 steps give a word up to 180 seconds of play. The loop ends
        // sooner when the state changes, and the assertion below tells the two endings apart.
        for (int i = 0; i < 900 && IsIn("Play"); ++i) FlyTo(SideScrollingSpawnObjectType::Collectable);
        ASSERT_TRUE(IsIn("Complete")) << word;
        EXPECT_FALSE(Player().canMove());
        EXPECT_FLOAT_EQ(Player().speed(), 0);
        for (const auto* thing : app["Spawner"].GetAllInChildren<SideScrollingSpawnObject>()) {
            EXPECT_NE(thing->spawnType, SideScrollingSpawnObjectType::Complete) << "the hoop stays in the picture";
        }
        EXPECT_GT(FarthestOf("Town"), Player().x() + 15) << "the town has no end";
    }
    WaitFor("StateReward");
    const auto things = app["Bars/Things"].GetAllInChildren<SideScrollingUIFavouriteThingBarFavourite>();
    EXPECT_EQ(std::ranges::count_if(things, &SideScrollingUIFavouriteThingBarFavourite::IsFound), 3);
    app.Run(8);
    EXPECT_EQ(Game().rewardFavThings()->size(), 3u);
}

// A kite may still be in the way, and the finger may rest.
TEST_F(Sky, AsksForNothingOnceAllLettersAreCaught) {
    WaitForPlay();
    using enum SideScrollingSpawnObjectType;
    // Stops as soon as a finish exists, which is before the plane has reached it; the stretch in
    // between is what this test listens to.
    for (int i = 0; i < 900 && !Next(Complete); ++i) FlyTo(Collectable);
    app.Release();
    PutAhead("flight/kite", Distractor);
    for (; IsIn("Play"); app.Run(0.1f)) {
        for (const char* request : {"sky_next", "sky_reminder", "sky_up", "sky_help"}) {
            ASSERT_EQ(app.Sounds().find(request), std::string::npos) << request;
        }
        const std::string sounds = app.Sounds();
        // The first and the last place found are equal if the sound is listed once, and also if it
        // is not listed at all, so the check holds before the finish has rung, too.
        ASSERT_EQ(sounds.find("sfx/rainbow"), sounds.rfind("sfx/rainbow")) << "the finish rings once";
    }
}

TEST_F(Sky, LetsNoBumpAndNoHintCutOffWhatToCatchNext) {
    WaitForPlay();
    const auto isHeard = [this](const char* line) { return app.Sounds().find(line) != std::string::npos; };
    for (int i = 0; i < 900 && !isHeard("sky_praise"); ++i) FlyTo(SideScrollingSpawnObjectType::Collectable);
    // Clears the sky so that the bump placed below is what the plane meets.
    for (auto* thing : Flying()) thing->Object().SetActive(false);
    for (const char* line : {"sky_next", "voice/letters"}) {
        auto& bump = PutAhead("flight/grumble", SideScrollingSpawnObjectType::Obstacle);
        // Moves the bump from 2.5 units ahead onto the plane, so that it strikes while the line is
        // still due.
        bump.Object().SetPosition(Player().childTarget().Position());
        app.Get<HelpController>("Hand").TriggerHelp();
        app.RunUntil([&] { return isHeard(line); }, 3);
        // Without a real collision, hearing the line would prove nothing about being cut off.
        EXPECT_TRUE(bump.collided) << line;
    }
}

TEST_F(Sky, HasNoGapsAfterTheWindowHasChanged) {
    for (const Vec2 size : {Vec2(960, 720), Vec2(1680, 720), Vec2(960, 720), Vec2(1280, 720)}) {
        Screen::Set(size, 160, {{0, 0}, size});
        app.Run(0.5f);
    }
    for (const char* row : {"Sea", "Town", "Hills"}) {
        std::vector<float> places;
        for (const SceneObject* block : app[row].Children()) places.push_back(block->LocalPosition().x);
        // The order of the children need not be their order in space, and only sorted places can
        // be compared with their neighbours.
        std::ranges::sort(places);
        // Blocks have to stand exactly 12 units apart, such as -12, 0, 12. More would be a gap,
        // less an overlap.
        for (std::size_t i = 1; i < places.size(); ++i) EXPECT_FLOAT_EQ(places[i], places[i - 1] + 12) << row;
    }
}

// A window that is no longer as large as the screen, one that has half of it, and a phone that is turned.
TEST_F(Sky, KeepsTheFinishWhenTheWindowChanges) {
    for (const Vec2 size : {Vec2(960, 720), Vec2(640, 720), Vec2(405, 720)}) {
        // Back to the wide window before the scene opens, so that each size is a change from the
        // same start and not from the size before.
        Screen::Set({1680, 720}, 160, {{0, 0}, {1680, 720}});
        app.Open("Game_SideScrolling");
        WaitForPlay();
        app.Get<SideScrollingSpawner>("Spawner").Complete();
        // No time passes between Complete and this lookup, so the spawner has to put up the finish
        // within the call.
        const SceneObject& finish = Next(SideScrollingSpawnObjectType::Complete)->Object();
        // The window changes only once the finish is less than 12 units ahead, with the plane
        // already on its way to it.
        app.RunUntil([&] { return finish.Position().x < Player().x() + 12; });
        Screen::Set(size, 160, {{0, 0}, size});
        app.Run(8);
        EXPECT_TRUE(IsIn("Complete")) << size.x;
    }
}

TEST_F(Sky, SlowsDownForWhatIsInTheWayAndSpeedsUpWithAStar) {
    WaitForPlay();
    auto& power = app.Get<SideScrollingUIPowerBar>("Bars/Power");
    struct Case {
        std::string_view what;
        SideScrollingSpawnObjectType type;
        float slowest, fastest;  // within a second and a half
    };
    using enum SideScrollingSpawnObjectType;
    const Case cases[] = {
        {"flight/grumble", Obstacle, 1, 3}, {"flight/kite", Distractor, 1, 3}, {"flight/star", Boost, 7, 10}};
    for (const Case& one : cases) {
        for (auto* thing : Flying()) thing->Object().SetActive(false);
        app.Run(3.5f);  // cruising again
        // Cleared a second time, because new things may have come in during the 3.5 seconds of
        // cruising and would spoil the measurement.
        for (auto* thing : Flying()) thing->Object().SetActive(false);
        const float before = power.energyPercent();
        SideScrollingSpawnObject& thing = PutAhead(one.what, one.type);
        // Goes frame by frame so that the time measured below starts at the collision and not
        // somewhere after it.
        for (int i = 0; i < 20 && !thing.collided; ++i) app.Frame();
        ASSERT_TRUE(thing.collided) << one.what;
        app.Run(one.type == Boost ? 0.5f : 1.1f);
        EXPECT_GE(Player().speed(), one.slowest) << one.what;
        EXPECT_LE(Player().speed(), one.fastest) << one.what;
        // Compares two truths: the star has to raise the energy, and for the other two it must not
        // rise, though it may stay the same.
        EXPECT_EQ(power.energyPercent() > before, one.type == Boost) << one.what;
        thing.Object().SetActive(false);
    }
}

TEST_F(Sky, ComesToRestBehindTheFinish) {
    WaitForPlay();
    Player().SlowDown();
    app.Run(0.5f);
    Player().Finish();
    // The boost comes after Finish on purpose: it must not set the stopping plane going again.
    Player().Boost();  // what was touched a moment ago
    app.Run(2.2f);
    EXPECT_EQ(Player().speed(), 0);
    // The second look catches anything that runs out late, such as the slowdown from the start,
    // and would bring the speed back.
    app.Run(3);
    EXPECT_EQ(Player().speed(), 0) << "it drifts through the next word";
}

TEST_F(Sky, IsSteeredByEachFingerButNotByTheThumbThatHoldsTheTablet) {
    const auto touch = [&](SystemEvent::Kind kind, Vec2 at) {
        Touches::Take({kind, at, 2, 0, {}});
        app.Run(0.3f);
    };
    const auto height = [&] { return Player().childTarget().Position().y; };
    WaitForPlay();
    for (const bool isThumb : {false, true}) {
        // The first touch stays down throughout, either in the picture or 12 from the left edge,
        // where a thumb holds the tablet. A second finger then taps and lifts.
        app.Press(isThumb ? Vec2{12, 300} : Vec2{600, 300});
        app.Run(1.2f);
        touch(SystemEvent::Kind::FingerDown, {900, 200});
        touch(SystemEvent::Kind::FingerUp, {900, 200});
        const float before = height();
        app.Run(1);
        // A finger in the picture still carries the plane after the other has gone, so it may not
        // sink by more than 1. The thumb carries nothing, so from a height of 3 the plane has to
        // be below 2 a second later.
        EXPECT_EQ(height() < before - 1, isThumb);
        app.Release();
    }
}

TEST_F(Sky, NeedsAPilot) {
    WaitForPlay();
    const auto& flight = app.Get<SideScrollingStatePlay>("Game/Play");
    const std::string first = flight.currentLetter();
    // 400 steps of 0.2 seconds are 80 seconds without a touch.
    for (int i = 0; i < 400; ++i) {
        app.Run(0.2f);
        ASSERT_EQ(flight.currentLetter(), first) << "caught without a touch";
    }
}

TEST_F(Sky, BringsAMissedLetterAgain) {
    WaitForPlay();
    SideScrollingSpawnObject* missed = Next(SideScrollingSpawnObjectType::Collectable);
    ASSERT_TRUE(missed);
    const float place = missed->Object().Position().x;
    // Place and letter are copied now, since the object may be gone or used again by the time they
    // are compared.
    const std::string letter = missed->letter();
    missed->Object().SetLocalPosition({place, 4.4f});  // the plane stays low
    for (int i = 0; i < 60 && Player().x() < place + 12; ++i) app.Run(0.3f);
    app.Run(2);
    const auto* again = Next(SideScrollingSpawnObjectType::Collectable);
    ASSERT_TRUE(again);
    EXPECT_EQ(again->letter(), letter);
    // Being more than 12 units past the old place shows that this is a new appearance and not the
    // missed one still in the list.
    EXPECT_GT(again->Object().Position().x, place + 12);
}

// The word's letters are h and air. To a child an a stands in it, too.
TEST_F(Sky, CallsNoLetterOfTheWordWrong) {
    app.Put("data", "activities/hair", R"({ "Hub.ActivityConfigGame": {
        "_level": 4, "_featuredWords": ["hair"], "_safeDistractorLetters": "a,m,r" } })");
    // Has to be set before the scene opens, so that the game starts with this word.
    Hub::LoadGameManager::Instance()->Config = Content::Find<Hub::ActivityConfig>("activities/hair");
    app.Open("Game_SideScrolling");
    WaitForPlay();
    std::set<std::string> wrong;
    for (int i = 0; i < 300; ++i) {
        app.Run(0.3f);
        for (const auto* thing : Flying()) {
            if (thing->spawnType == SideScrollingSpawnObjectType::Distractor) wrong.insert(thing->letter());
        }
    }
    // Of the permitted a, m and r, both a and r occur in "hair", which leaves m. An empty set
    // fails as well, so at least one wrong letter has to have flown by in these 90 seconds.
    EXPECT_EQ(wrong, std::set<std::string>{"m"});
}

TEST_F(Sky, BeginsWhateverBecomesOfItsTitle) {
    app.Run(0.5f);
    Tidewell::Audio::AudioManager::Instance()->PlayVO("audio/letters/c");  // the child has tapped somebody
    WaitFor("WordMagic");
}

TEST_F(Sky, HumsOnlyWhileItFlies) {
    const auto hums = [] { return Tidewell::Audio::AudioManager::Instance()->IsPlaying("audio/sfx/engine"); };
    for (const bool isLeft : {false, true}) {
        WaitForPlay();
        EXPECT_TRUE(hums());
        if (isLeft) app.Open("hub_main_menu");
        else Player().Finish();
        app.Run(3);
        EXPECT_FALSE(hums()) << app.Sounds();
        // The first round ends the flight by finishing, so the game is opened anew to give the
        // second round a flight to leave.
        if (!isLeft) app.Open("Game_SideScrolling");
    }
}

TEST_F(Sky, FallsSilentWhenTheChildLeaves) {
    ExpectSilenceAfterLeaving({"WordMagic", "Intro", "Play"});
    ExpectSilenceAfterLeaving({"WordMagic"}, 3.2f);  // the letters sound out
}

TEST(KiteLetters, AreWrittenForAChild) {
    // Covers three spellings: one without a gap stays as it is, equal halves shrink to one letter,
    // and different halves are both shown, the second in colour.
    EXPECT_EQ(WrittenLetter("ck"), "ck");
    EXPECT_EQ(WrittenLetter("o_o"), "o");
    EXPECT_EQ(WrittenLetter("o_e"), "o <color=#FF9E03>e</color>");
}

// Without power the bar says so once, and is full again after a reset.
TEST(PowerBar, RunsOut) {
    Hub::HubApp app;
    app.Put(
        "scenes", "power",
        R"({ "children": { "Menu": { "Canvas": {}, "children": { "Power": { "Rect": { "at": "top", "size": [400, 80] },
        "SideScrolling.SideScrollingUIPowerBar": { "m_maxEnergy": 8, "m_energyBoost": 4, "m_energyReduction": 4, "m_lowEnergyReduction": 1, "m_energyBar": "Fill", "m_endX": -400 },
        "children": { "Fill": { "Rect": { "size": [400, 80] } } } } } } } })");
    app.Open("power");
    auto& bar = app.Get<SideScrollingUIPowerBar>("Menu/Power");
    int times = 0;
    bar.Event_EnergyDepleted.Add(&app, [&times] { ++times; });
    bar.Reset();
    app.Run(1);
    EXPECT_EQ(bar.energyPercent(), 100) << "nothing uses it up yet";
    bar.Boost();
    app.Run(0.6f);
    EXPECT_EQ(bar.energyPercent(), 100);
    bar.Begin();
    app.Run(2);
    // Taken as units per second, 4 uses up the first 6 of 8 units in 1.5 seconds; the last 2 go at
    // 1 per second. After 2 seconds 1.5 units are left, about 19 percent, whereas an even pace
    // would have emptied the bar.
    EXPECT_GT(bar.energyPercent(), 10) << "the last quarter lasts longer";
    app.Run(3);
    // The three further seconds reach well past the empty bar, so an event that repeats while it
    // stays empty would be counted here.
    EXPECT_EQ(times, 1);
    // The fill is 400 wide, so at -400 it has moved by its whole width.
    EXPECT_NEAR(app.Get<Rect>("Menu/Power/Fill").Anchored().x, -400, 0.1f);
    bar.Reset();
    app.Run(1.1f);
    EXPECT_NEAR(app.Get<Rect>("Menu/Power/Fill").Anchored().x, 0, 0.1f);
}

// The other way to steer: from lane to lane.
TEST(Lanes, ChangeWithATapAboveOrBelowTheMiddle) {
    Hub::HubApp app;
    app.Put("scenes", "lanes", R"({ "children": {
        "Camera": { "position": [0, 0, -10], "Camera": {} },
        "Lanes": { "children": { "Near": { "position": [0, 0, -3] }, "Middle": {}, "Far": { "position": [0, 0, 3] } } },
        "Player": { "Body": { "falls": false }, "SortingGroup": {}, "SideScrolling.SideScrollingPlayer": { "m_childTargetTransform": "Plane", "m_letterlingContainer": "Plane" },
          "SideScrolling.SideScrollingPlayerControlTapMove": { "m_positions": ["/Lanes/Near", "/Lanes/Middle", "/Lanes/Far"], "m_depths": [30, 20, 10] },
          "children": { "Plane": { "SideScrolling.SideScrollingColliderTrigger": {} } } } } })");
    app.Open("lanes");
    auto& player = app.Get<SideScrollingPlayer>("Player");
    const auto tapAt = [&](float height) {
        app.Press(Vec2{300, height});
        app.Release();
        app.Run(0.6f);
        // The lanes differ in z alone, at -3, 0 and 3, so this value tells which one the plane is
        // in after 0.6 seconds to change.
        return player.childTarget().Position().z;
    };
    EXPECT_FLOAT_EQ(tapAt(700), 0) << "not before it flies";
    player.Begin();
    EXPECT_FLOAT_EQ(tapAt(700), 3);
    // Positions and depths go together by index: the far lane is third in both lists, hence 10.
    EXPECT_EQ(app.Get<SortingGroup>("Player").order, 10);
    EXPECT_FLOAT_EQ(tapAt(700), 3) << "the last lane";
    EXPECT_FLOAT_EQ(tapAt(100), 0);
    EXPECT_FLOAT_EQ(tapAt(100), -3);
}

}  // namespace SideScrolling
