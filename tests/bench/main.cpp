/*
 * Measures the app's scenes and compares them with the limits. With the name of a scene as its
 * argument the program starts the app, waits for the main menu and measures that scene alone.
 * Without one it goes from the start through the hub, the games, the advent, painting and a book
 * in one app, then makes a second app on the test content for sprites, loading and a change of
 * scene. The single measures open a scene, bring it into a busy state and hand the app to the
 * shared functions, which print figures and collect those beyond a limit for the end.
 */
#include <algorithm>
#include <cstdio>
#include <functional>
#include <map>

#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite.h"
#include "engine/input/touches.h"
#include "engine/math/random.h"
#include "engine/scene/scenes.h"
#include "engine/scene/state_machine.h"
#include "engine/time/clock.h"
#include "engine/tween/tween.h"
#include "games/common/word_game.h"
#include "games/ebooks/ebook.h"
#include "games/painting/canvas/painting_brush_controller.h"
#include "hub/hub_globals.h"
#include "hub/launch/load_game_manager.h"
#include "hub/launch/load_story_manager.h"
#include "tests/bench/advent.h"

namespace {

using namespace Engine;
using namespace Bench;

// Loading goes on over several frames, so this runs them until the new scene is the active one.
// Some scene has to be active already, as its name is read without asking; OpenEmptyScene does
// ask.
void Open(App& app, const std::string& scene) {
    Scenes::Load(scene);
    while (Scenes::Active()->Name() != scene) Frame(app);
}

void OpenEmptyScene(App& app) {
    // A scene with nothing but a camera is put among the content first, so that it can be loaded
    // by its name like the others.
    Content::Put("scenes", "bench",
                 Json::Parse(R"({ "children": { "Camera": { "position": [0, 0, -10], "Camera": {} } } })", "bench"));
    Scenes::Load("bench");
    while (!Scenes::Active() || Scenes::Active()->Name() != "bench") Frame(app);
}

// The levels of the pathway, one after the other.
void MeasurePathway(App& app, double bare) {
    for (const char* level : {"01", "02", "03", "04", "05"}) {
        const std::string scene = std::string("hub_pathway_menu_LW_") + level;
        Open(app, scene);
        MeasureFrames(app, ("The pathway, level " + std::string(level)).c_str(), 100);
        PrintMemory(bare);
    }
}

// A game in the state in which most is going on.
struct BusyGame {
    const char* scene;
    const char* state;
};
// MeasureOf hands out functions that refer to these entries, which works because the table lives
// as long as the program.
constexpr BusyGame busyGames[] = {{"Game_WordMagic", "StateIntro"}, {"Game_Wordle", "StateSetup"},
                                  {"Game_TreasureHunt", "Things"},  {"Game_Stacking", "StateIntro"},
                                  {"Game_SideScrolling", "Play"},   {"Game_Halloween", "Hunt"}};

void MeasureGame(App& app, const BusyGame& busy, double bare) {
    const std::string scene = busy.scene;
    Open(app, scene);
    const auto& game = *Scenes::FindObject(scene + "/Game");
    // A word game gets frames until it has loaded, before its state is changed. A game without
    // this component goes straight on.
    if (const auto words = game.Get<Games::WordGame>()) {
        while (!words->loadComplete()) Frame(app);
    }
    game.Get<StateMachine>()->ChangeState(busy.state);
    MeasureFrames(app, (scene + " in " + busy.state).c_str());
    PrintMemory(bare);
}

// A finger draws a letter with a glowing line.
void MeasureTracing(App& app) {
    // Chosen before the scene is loaded, so that the letter is known from the scene's first frame.
    Hub::LoadGameManager::Instance()->Character = std::string(1, 'a');
    Open(app, "Game_MeetTheLw");
    // The machine gets frames until it has entered a state of its own. Then it is sent through the
    // intro into the tutorial, with no frame between the two.
    auto& game = *Scenes::FindObject("Game_MeetTheLw/Game")->Get<StateMachine>();
    while (!game.CurrentState()) Frame(app);
    for (const char* state : {"StateTraceIntro", "StateTraceTutorial"}) game.ChangeState(state);
    constexpr int untilItDraws = 100;  // the first time, the graphics library has to make ready for the line
    MeasureFrames(app, "Tracing, while the finger shows the way", 100, {}, untilItDraws);
}

// The page on which most is going on: four animals in the rain.
void MeasureBook(App& app, double bare) {
    Scenes::LoadByKey(AssetReference(Hub::LoadStoryManager::SceneOf("fox in a box")));
    // The scene came by a key, so the wait is for its book to appear and not for a scene's name.
    const auto find = [](const char* path) { return Scenes::FindObject(path); };
    while (!find("Book")) Frame(app);
    find("Book")->Get<EBooks::EBook>()->ReadToMe();
    // Goes to the page directly, without turning those before it. The overlay of the cover has to
    // be gone before the measure, or it would be drawn in each frame.
    find("Book/Pages")->Get<StateMachine>()->ChangeState("4");
    while (find("Book/Cover/Overlay")->IsActive()) Frame(app);
    MeasureFrames(app, "The fullest page of a book, while it is read");
    PrintMemory(bare);
}

// Strokes from corner to corner with the largest brush: as swift as a hand can be, and as far as a frame allows.
void MeasurePainting(App& app, double bare) {
    Open(app, "PaintingActivity");
    const auto find = [](const std::string& path) { return Scenes::FindObject("PaintingActivity/" + path); };
    find("Windows/Pages")->SetActive(false);
    while (find("Cover/Light")->IsActive()) Frame(app);
    auto brush = find("Menu/Tools/All/Roller")->Get<Painting::PaintingBrushConfiguration>();
    find("Atelier/Sheet/Canvas")->Get<Painting::PaintingBrushController>()->AssignCofigurationProvider(brush);

    // Counted from the middle of the screen. Both measures share it, and each has to begin in a
    // corner, since the way across is worked out as twice the way to the middle.
    Vec2 place{450, 250};
    const auto finger = [&](SystemEvent::Kind kind) { Touches::Take({kind, Screen::Size() / 2 + place, 1, 0, {}}); };
    const auto measure = [&](const char* name, int framesOfStroke) {
        // With 10 frames the step is (-90, -50), which leads from (450, 250) to (-450, -250). The
        // 200 frames make 20 strokes, an even number, so the finger is back in its first corner
        // for the next measure.
        Vec2 step = place * (-2.f / float(framesOfStroke));
        int left = framesOfStroke;
        // The finger moves before the clock of each frame starts, so the cost of making the touch
        // isn't counted. During the skipped frames it rests.
        MeasureFrames(app, name, 200, [&] {
            place = place + step;
            finger(SystemEvent::Kind::FingerMoved);
            // At the end of a stroke the step is turned round, and the same count of frames leads
            // back.
            if (--left > 0) return;
            left = framesOfStroke;
            step = step * -1;
        });
    };
    // The finger stays down through both measures, which makes them one unbroken stroke.
    finger(SystemEvent::Kind::FingerDown);
    measure("Painting with the largest brush, across the sheet in a sixth of a second", 10);
    measure("Painting with the largest brush, across the sheet in each frame", 1);
    finger(SystemEvent::Kind::FingerUp);
    PrintMemory(bare);
}

void WaitForMainMenu(App& app) {
    // The button is null until the menu is there, and then grows to its full size. It is looked up
    // again after each frame, so no pointer has to survive a change of scene.
    const SceneObject* button = nullptr;
    while (!button || button->LocalScale().x < 1) {
        Frame(app);
        button = Scenes::FindObject("hub_main_menu/Menu/Buttons/Pathway");
    }
}

// A scene of the largest pictures that there are, each on a texture of its own: reading, writing and drawing them the
// first time must not stop a frame. They come into an empty scene, as the frames of a full one take long by themselves
// where the processor draws.
void MeasureLargePictures(App& app) {
    std::map<const Texture*, const Picture*> pictures;
    const auto area = [](const Picture* picture) { return picture->drawn.Size().x * picture->drawn.Size().y; };
    for (const std::string& key : Content::KeysIn("pictures")) {
        const auto* picture = Content::Find<Picture>(key);
        // A texture that is met for the first time gets a null entry here, which its first picture
        // fills. After that a larger picture replaces a smaller one.
        const Picture*& largest = pictures[picture->texture];
        if (!largest || area(picture) > area(largest)) largest = picture;
    }
    std::vector<const Picture*> chosen;
    for (const auto& [texture, picture] : pictures) chosen.push_back(picture);
    // The largest come first, so that cutting the list to 24 keeps them. The content needs
    // pictures on at least that many textures, as the loop below reads each entry.
    std::ranges::sort(chosen, std::ranges::greater(), area);
    chosen.resize(24);

    Json children = Json::Object();
    children.Set("Camera", Json::Parse(R"({ "position": [0, 0, -10], "Camera": {} })", "bench"));
    for (const Picture* picture : chosen) {
        Json object = Json::Object();
        object.Set("scale", 0.3);
        object.Set("Sprite", std::string(picture->Key()));
        children.Set(picture->Key(), std::move(object));
    }
    Json scene = Json::Object();
    scene.Set("children", std::move(children));
    Content::Put("scenes", "pictures", std::move(scene));
    // The new scene is put among the content before the empty one opens; the frames of that
    // opening lie before the clock starts.
    OpenEmptyScene(app);
    Scenes::Load("pictures");
    double longest = 0;
    const double start = WallSeconds();
    // The comparison counts as 1 or 0, so the count goes down just in frames that end with the new
    // scene active. However long the loading takes, 60 frames of the scene itself follow.
    for (int rest = 60; rest > 0; rest -= Scenes::Active()->Name() == "pictures") {
        // Wall time around a whole frame, with the graphics library's work in it, because handing
        // over large pictures is part of what is measured here.
        const double began = WallSeconds();
        Frame(app);
        longest = std::max(longest, WallSeconds() - began);
    }
    Print("24 large pictures, from the wish to a second after their first frame", (WallSeconds() - start) * 1000, "ms");
    Print("  the longest frame meanwhile", longest * 1000, "ms", Limit::FrameWhileLoading);
}

using Measure = std::function<void(App& app, double bare)>;

// Gives an empty function for a name that it doesn't know. Names that begin with "Room-" are taken
// as they are, without a look into the content.
Measure MeasureOf(const std::string& scene) {
    if (scene == "pictures") return [](App& app, double) { MeasureLargePictures(app); };
    if (scene == "PaintingActivity") return MeasurePainting;
    if (scene == "Game-AdventCalendar") return MeasureCalendar;
    if (scene == "Game-AdventHouse") return MeasureWholeHouse;
    if (scene.starts_with("Room-")) return [scene](App& app, double bare) { MeasureRoom(app, scene, bare); };
    for (const BusyGame& game : busyGames) {
        if (scene == game.scene) return [&game](App& app, double bare) { MeasureGame(app, game, bare); };
    }
    return {};
}

// What is opened from the main menu, without anything else before it: what it needs by itself.
int MeasureAlone(const std::string& scene) {
    const Measure measure = MeasureOf(scene);
    // Asked before the app is made, so a mistyped name ends at once.
    if (!measure) {
        std::fprintf(stderr, "There is no scene %s to measure\n", scene.c_str());
        return 1;
    }
    App app(Settings("build/content", "hub_boot"));
    // Taken when the app is made but hasn't run a frame. What is in memory by then is subtracted
    // from each later figure.
    const double bare = MemoryMegabytes();
    WaitForMainMenu(app);
    measure(app, bare);
    PrintWhatIsOver();
    // Figures beyond a limit are printed but don't change the exit code.
    return 0;
}

// From nothing to the main menu, as a child sees it.
void MeasureStart() {
    // The clock starts before the app is made, so making it counts. Both times printed below run
    // from here: the second includes the first.
    const double start = WallSeconds();
    App app(Settings("build/content", "hub_boot"));
    const double bare = MemoryMegabytes();
    const auto print = [&](const char* what) { Print(what, (WallSeconds() - start) * 1000, "ms", Limit::Wait); };
    while (!Scenes::Active()) Frame(app);
    print("From the start to the first picture");

    WaitForMainMenu(app);
    print("From the start to the first button of the main menu");
    MeasureFrames(app, "The main menu");
    PrintMemory(bare);

    Hub::HubGlobals::SetCurrentMenu(Hub::HubGlobals::MenuType::Games);
    Open(app, "hub_filter_menu");
    MeasureFrames(app, "The menu of games, with sixteen pictures");
    // From here on the scenes follow each other in one app, so a memory figure includes whatever
    // those before have left behind. MeasureAlone gives the figure without them.
    MeasurePathway(app, bare);
    MeasureTracing(app);
    for (const BusyGame& game : busyGames) MeasureGame(app, game, bare);
    MeasureLargePictures(app);
    MeasureRoom(app, "Room-tk-red-gold-pattern", bare);  // the fullest one
    MeasureWholeHouse(app, bare);
    MeasureCalendar(app, bare);
    MeasurePainting(app, bare);
    MeasureBook(app, bare);
}

void MeasureSprites(App& app) {
    OpenEmptyScene(app);
    constexpr const char* pictures[] = {"meadow/apple", "meadow/tulip", "sparkle/star", "letterling/a/hand",
                                        "ui/music"};
    // A fixed seed puts the sprites in the same places in each run, which keeps the figures
    // comparable.
    Random random(1);
    std::vector<Ref<SceneObject>> sprites;
    for (int i = 0; i < 2000; ++i) {
        SceneObject& object = SceneObject::Create("Sprite");
        object.SetLocalPosition({random.Range(-9.f, 9.f), random.Range(-5.f, 5.f)});
        object.SetLocalScale(0.3f);
        Sprite& sprite = object.Add<Sprite>();
        // Five pictures in turn, so 400 sprites share each of them and its order.
        sprite.picture = Content::Find<Picture>(pictures[i % 5]);
        sprite.order = i % 5;  // equal ones are drawn together
        sprites.emplace_back(object);
    }
    for (int i = 0; i < 300; ++i) {
        Tween::LocalPosition(sprites[std::size_t(i)].Get(), {}, 2).ThereAndBack(Tween::Endless);
    }
    // All of them move, a part of them by tweens.
    Tween::Value(&Scenes::Active()->Root(), 0, 1, 1, [sprites](float) {
        // The first 300 have tweens of their own; this single one turns the other 1,700 by a
        // degree at each call. It holds a copy of the list, as it runs on after this function has
        // returned.
        for (std::size_t i = 300; i < sprites.size(); ++i) {
            sprites[i]->SetLocalAngle(sprites[i]->LocalAngles().z + 1);
        }
    }).Repeat();
    MeasureFrames(app, "2,000 moving sprites, 300 tweens");
}

void MeasureLoading(App& app) {
    Json children = Json::Object();
    for (int i = 0; i < 1000; ++i) {
        Json position = Json::List();
        position.Add(i * 0.01);
        position.Add(1);
        Json object = Json::Object();
        object.Set("position", std::move(position));
        object.Set("Sprite", "meadow/apple");
        children.Set("Object " + std::to_string(i), std::move(object));
    }
    Json scene = Json::Object();
    scene.Set("children", std::move(children));
    Content::Put("scenes", "large", std::move(scene));
    const SceneLoad load = Scenes::Load("large");
    double longest = 0;
    while (!load.IsDone()) {
        const double start = CpuSeconds();
        // Without glFinish, and in processor time, so waiting for the graphics library to finish
        // is left out. The longest frame is taken for the one in which the objects are made.
        app.Frame();
        longest = std::max(longest, CpuSeconds() - start);
    }
    Print("The frame that makes a scene of 1,000 objects", longest * 1000, "ms", Limit::FrameWhileLoading);
}

void MeasureChange(App& app) {
    // Taking down the thousand objects of the scene before is over when the empty one is active,
    // so it isn't counted in the change.
    OpenEmptyScene(app);
    const SceneLoad load = Scenes::Load("night");
    MeasureUntil(app, "The night scene, from the wish to its first frame", [&load] { return load.IsDone(); });
}

}  // namespace

int main(int count, char** arguments) {
    if (count > 1) return MeasureAlone(arguments[1]);
    MeasureStart();
    // The app of MeasureStart is gone when that function returns, so there is one app at a time.
    App app(Settings("build/test-content", "meadow"));
    while (!Scenes::Active()) Frame(app);
    MeasureFrames(app, "The meadow");
    MeasureSprites(app);
    MeasureLoading(app);
    MeasureChange(app);
    PrintWhatIsOver();
}
