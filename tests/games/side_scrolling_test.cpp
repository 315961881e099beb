#include <algorithm>

#include "games/sidescrolling/play_state.h"
#include "games/sidescrolling/side_scrolling_activity.h"
#include "hub/launch/load_game_manager.h"
#include "tests/games/played_game.h"

using namespace Engine;

namespace SideScrolling {

class Sky : public Games::PlayedGame {
protected:
    Sky() : PlayedGame("Game_SideScrolling") { app.frameTime = 0.1f; }

    SideScrollingPlayer& Player() { return app.Get<SideScrollingPlayer>("Player"); }
    SideScrollingActivity& Game() { return app.Get<SideScrollingActivity>("Game"); }
    std::vector<SideScrollingSpawnObject*> Flying() {
        auto things = app["Spawner"].GetAllInChildren<SideScrollingSpawnObject>();
        std::erase_if(things, [this](const auto* thing) {
            return thing->collided || thing->Object().Position().x < Player().x() - 1;
        });
        return things;
    }
    // The nearest thing of a kind that is still ahead; null without one.
    SideScrollingSpawnObject* Next(SideScrollingSpawnObjectType type) {
        for (auto* thing : Flying()) {
            if (thing->spawnType == type) return thing;
        }
        return nullptr;
    }
    // A finger is down while the plane has to climb.
    void Steer(float height) {
        const bool climbs = Player().childTarget().Position().y < height;
        if (climbs != std::exchange(_isDown, climbs)) {
            if (climbs) app.Press(Vec2{600, 300});
            else app.Release();
        }
        app.Run(0.2f);
    }
    void FlyTo(SideScrollingSpawnObjectType type, int steps = 1) {
        for (int i = 0; i < steps; ++i) {
            const auto* wanted = Next(type);
            Steer(wanted ? wanted->Object().Position().y : 0.5f);
        }
    }
    void WaitForPlay() {
        WaitFor("Play");
        _isDown = false;
    }

private:
    bool _isDown = false;
};

// Three words, each with a flight of its own: letters are caught in their order, and what they spell joins the others.
TEST_F(Sky, CatchesTheLettersOfThreeWords) {
    for (int word = 0; word < 3; ++word) {
        WaitForPlay();
        ASSERT_EQ(Game().currentFavourite(), word);
        for (int i = 0; i < 900 && IsIn("Play"); ++i) FlyTo(SideScrollingSpawnObjectType::Collectable);
        ASSERT_TRUE(IsIn("Complete")) << word;
        EXPECT_FALSE(Player().canMove());
        EXPECT_FLOAT_EQ(Player().speed(), 0);
    }
    WaitFor("StateReward");
    const auto things = app["Menu/Things"].GetAllInChildren<SideScrollingUIFavouriteThingBarFavourite>();
    EXPECT_EQ(std::ranges::count_if(things, &SideScrollingUIFavouriteThingBarFavourite::IsFound), 3);
    app.Run(8);
    EXPECT_EQ(Game().rewardFavThings().size(), 3u);
}

}  // namespace SideScrolling
