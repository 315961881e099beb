/*
 * Checks how scenes are loaded, held back, let in, unloaded and made active. The fixture starts in
 * a scene named test with the object Old and offers two more to load. A request takes effect in a
 * later frame, so the tests ask, run frames and then look at the handle, the objects and the
 * diary. The diary is static and shared by all tests, and the order of its entries is what many of
 * them compare.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/data/loading.h"
#include "engine/scene/singleton.h"
#include "tests/engine/scene/diary.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

// Writes into the same diary as the other components, so its registration and enabling can be
// placed among their entries. It appends to the string directly and so brings its own comma.
class Service : public SceneSingleton<Service> {
public:
    void OnRegistration() override { Diary::entries += ", service registered"; }
    void OnEnabled() override { Diary::entries += ", service enabled"; }
};
const Registered<Service> registered;

class ScenesTest : public testing::Test {
protected:
    // The app is a member and is built before this runs, so clearing here also drops whatever Old
    // wrote during the start.
    void SetUp() override {
        Diary::Clear();
        // Hills gets a Tree and Sea a Fish. The tests mostly ask for "hills" and "sea", so the
        // case of a name must not matter.
        for (const char* name : {"Hills", "Sea"}) {
            app.Put(
                "scenes", name,
                R"({ "children": { ")" + std::string(name[0] == 'H' ? "Tree" : "Fish") + R"(": { "Diary": {} } } })");
        }
    }
    void TearDown() override { Diary::Clear(); }

    TestApp app{R"({ "children": { "Old": { "Diary": {} } } })"};
};

TEST_F(ScenesTest, ASingleLoadReplacesEverythingBetweenTwoFrames) {
    app.frameTime = 0;
    Diary::Take();
    Scenes::Event_ActiveChanged().Add(&app, [](std::string_view from, std::string_view to) {
        Diary::entries += "from " + std::string(from) + " to " + std::string(to);
    });

    const SceneLoad load = Scenes::Load("hills");
    EXPECT_TRUE(load.IsValid());
    EXPECT_FALSE(load.IsDone() || load.Result());
    EXPECT_EQ(Diary::entries, "") << "nothing happens inside the call";
    app.Frame();
    // The listener is told first, then the old scene goes completely before anything of the new
    // one is created. What the frame writes after that is left open.
    EXPECT_TRUE(Diary::Take().starts_with(
        "from test to Hills, Old disabled, Old destroyed, Tree created, Tree enabled, Tree first, "));
    EXPECT_TRUE(load.IsDone());
    EXPECT_EQ(load.Progress(), 1);
    EXPECT_TRUE(app.IsActive("HILLS"));
    EXPECT_EQ(Scenes::FindObject("Old"), nullptr);
}

TEST_F(ScenesTest, AHeldLoadHasMadeNothingYet) {
    const SceneLoad byName = Scenes::Load("hills", SceneMode::Additive, SceneActivation::WhenAsked);
    const SceneLoad byKey = Scenes::LoadByKey(AssetReference("Sea"), SceneMode::Additive, SceneActivation::WhenAsked);
    Diary::Take();
    app.Frame(3);
    EXPECT_EQ(Diary::Take().find("created"), std::string::npos);
    // The two ways of loading report a held scene differently: by name it stays unfinished near
    // the end, by key it is done once it is ready, with an empty Result() until it is activated.
    EXPECT_GE(byName.Progress(), 0.85f);
    EXPECT_FALSE(byName.IsDone());
    EXPECT_EQ(byKey.Progress(), 1);
    EXPECT_TRUE(byKey.IsDone());
    EXPECT_FALSE(byKey.Result());

    byName.SetActivation(SceneActivation::AtOnce);
    // The other way to let a held scene in: a task that ends when the scene is there.
    const Task<> activation = byKey.Activate().Run();
    app.Frame(2);
    EXPECT_TRUE(activation.IsDone());
    EXPECT_TRUE(byName.IsDone() && Scenes::FindObject("Tree") && Scenes::FindObject("Fish") &&
                Scenes::FindObject("Old"));
    EXPECT_TRUE(app.IsActive("test")) << "an additional scene doesn't become the active one by itself";
}

TEST_F(ScenesTest, ALaterSingleLoadReplacesAHeldOne) {
    const SceneLoad held = Scenes::Load("hills", SceneMode::Single, SceneActivation::WhenAsked);
    app.Frame(2);
    Scenes::Load("sea");
    app.Frame(2);
    EXPECT_TRUE(app.IsActive("sea"));
    // The sea has replaced this load while it was held, so letting it in now must not bring the
    // hills back.
    held.SetActivation(SceneActivation::AtOnce);
    app.Frame(2);
    EXPECT_TRUE(app.IsActive("sea"));
    EXPECT_FALSE(held.IsValid());
    Scenes::Unload(held);  // harmless
}

// Whatever is ready first: in the end there is what was asked for last, and what was asked for beside it.
TEST_F(ScenesTest, ASingleLoadReplacesAllThatCameOrWasAskedForBeforeIt) {
    struct Case {
        std::string loads;  // S loads the hills alone, A the sea beside them; s and a hold it, ! lets them in
        std::set<std::string> left;
    };
    // In these cases a held load counts from the moment it is let in: "sA!" ends like "AS" with
    // the hills alone, and "aS!" like "SA" with both.
    for (const auto& [loads, left] : std::vector<Case>{
             {"SA", {"Hills", "Sea"}},
             {"AS", {"Hills"}},
             {"sA!", {"Hills"}},
             {"aS!", {"Hills", "Sea"}},
             {"SAS", {"Hills"}},
         }) {
        SCOPED_TRACE(loads);
        SceneLoad held;
        for (const char c : loads) {
            // The cast from bool below relies on Single being 0 and Additive being 1.
            const bool isSingle = std::toupper(c) == 'S';
            if (c == '!') held.SetActivation(SceneActivation::AtOnce);
            else if (std::isupper(c)) Scenes::Load(isSingle ? "hills" : "sea", SceneMode(!isSingle));
            else held = Scenes::Load(isSingle ? "hills" : "sea", SceneMode(!isSingle), SceneActivation::WhenAsked);
        }
        app.Frame(2);
        std::set<std::string> names;
        for (const Scene* scene : Scenes::Loaded()) names.insert(scene->Name());
        EXPECT_EQ(names, left);
    }
}

// As the first scene of an app does.
TEST_F(ScenesTest, ASceneMayLoadTheNextOneWhileItIsCreated) {
    Diary::onCreated = [](Diary& diary) {
        if (diary.Name() == "Tree") Scenes::Load("sea");
    };
    const SceneLoad hills = Scenes::Load("hills");
    // The load that Tree asks for doesn't cut this one short: the hills are finished in this frame
    // and replaced by the sea in the next.
    app.Frame();
    EXPECT_TRUE(hills.IsDone() && hills.Result());
    app.Frame();
    EXPECT_TRUE(app.IsActive("sea"));
    EXPECT_FALSE(hills.IsValid());
}

TEST_F(ScenesTest, TellsOfALoadOnALaterFrame) {
    int told = 0;
    const Callback<SceneLoad> call(&app, [&](SceneLoad load) {
        ++told;
        load.SetActivation(SceneActivation::AtOnce);
    });
    // Nobody else keeps this one.
    Scenes::LoadByKey(AssetReference("Sea"), SceneMode::Additive, SceneActivation::WhenAsked).Then(call);
    EXPECT_EQ(told, 0);
    // The callback itself lets the held scene in, which is why the sea is found afterwards.
    app.Frame(2);
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(Scenes::Find("sea"));

    const SceneLoad done = Scenes::Load("hills", SceneMode::Additive);
    app.Frame();
    Diary::onUpdate = [&](Diary& diary) {
        // The load is already done here, yet the callback isn't run in this frame but in the
        // following one. The hook removes itself so that it asks just once.
        if (diary.Name() == "Tree") done.Then(call), Diary::onUpdate = nullptr;
    };
    app.Frame();
    EXPECT_EQ(told, 1);
    app.Frame();
    EXPECT_EQ(told, 2);
}

TEST_F(ScenesTest, WhatIsKeptLivesOnUndisturbed) {
    Diary::Take();
    Scenes::Keep(app["Old"]);
    app.Load("hills");
    app.Frame();
    // Old shows no "disabled" and no second "first": it crosses the change without being switched
    // off, and updates before the newcomer.
    EXPECT_EQ(Diary::Take(), "Tree created, Tree enabled, Tree first, Old update, Tree update, Old late, Tree late");
}

TEST_F(ScenesTest, EveryListenerHearsOfTheChange) {
    std::string heard;
    Scenes::Event_ActiveChanged().Add(&app,
                                      [](std::string_view, std::string_view) { throw std::runtime_error("deaf"); });
    Scenes::Event_ActiveChanged().Add(&app, [&](std::string_view from, std::string_view to) {
        // An exclamation mark would show that Old is missing, so the expected text also proves
        // that the first scene stays through both changes.
        heard += std::string(from) + ">" + std::string(to) + (Scenes::FindObject("Old") ? " " : "! ");
    });
    app.ExpectError("On the change to the scene Hills: std::runtime_error: deaf");
    app.ExpectError("On the change to the scene test: std::runtime_error: deaf");
    const SceneLoad hills = Scenes::Load("hills", SceneMode::Additive);
    app.Frame();
    Scenes::SetActive(hills.Result());
    // Unloading the active scene makes the remaining one active, which is the second change heard.
    Scenes::Unload(hills);
    app.Frame();
    EXPECT_EQ(heard, "test>Hills Hills>test ");
}

TEST_F(ScenesTest, AFailedLoadLeavesTheOldScene) {
    const SceneLoad load = Scenes::Load("moon");
    bool wasTold = false;
    // Then() tells of a failure as well, so a waiting caller gets an answer either way.
    load.Then(Callback<SceneLoad>(&app, [&](SceneLoad told) { wasTold = told.HasFailed(); }));
    app.ExpectError("The scene \"moon\" can't be loaded");
    app.Frame(2);
    EXPECT_TRUE(load.HasFailed() && wasTold && app.IsActive("test"));
}

TEST_F(ScenesTest, ScenesCanBeUnloadedFromInsideThemselvesAndTwice) {
    const SceneLoad sea = Scenes::Load("sea", SceneMode::Additive);
    app.Frame();
    Diary::onUpdate = [&](Diary& diary) {
        // Asks twice within the update of an object that belongs to the scene itself; the second
        // request must do no harm.
        if (diary.Name() == "Fish") Scenes::Unload(sea), Scenes::Unload(sea);
    };
    const SceneLoad again = Scenes::Load("sea", SceneMode::Additive);
    app.Frame();
    Diary::onUpdate = nullptr;
    app.Frame(2);
    EXPECT_FALSE(sea.IsValid());
    EXPECT_TRUE(again.Result()) << "another copy of the same scene stays";

    const SceneLoad cancelled = Scenes::Load("hills", SceneMode::Additive);
    // Unloading a scene that hasn't come yet cancels its load.
    Scenes::Unload(cancelled);
    for (Scene* scene : Scenes::Loaded()) Scenes::Unload(scene);
    app.Frame(2);
    EXPECT_TRUE(Scenes::Loaded().empty());
    EXPECT_FALSE(cancelled.IsValid());
}

TEST_F(ScenesTest, UnloadsAndLoadsOfOneSceneRunInTheOrderAsked) {
    app.frameTime = 0;
    const SceneLoad first = Scenes::Load("sea", SceneMode::Additive);
    app.Frame();
    Diary::Take();
    Scenes::Unload(first);
    const SceneLoad second = Scenes::Load("sea", SceneMode::Additive);
    Scenes::Unload(Scenes::Load("sea", SceneMode::Additive));
    app.Frame();
    // The first Fish is gone before the second is created, although both loads name the same
    // scene. The third load is cancelled at once and leaves no entry between them.
    EXPECT_TRUE(Diary::Take().starts_with(
        "Fish disabled, Fish destroyed, Fish created, Fish enabled, Fish first, Old update, Fish update"));
    EXPECT_FALSE(first.IsValid());
    EXPECT_TRUE(second.Result());
}

TEST_F(ScenesTest, ASingletonOutlivesScenesAndSecondOnesNeverWork) {
    EXPECT_FALSE(Service::IsRegistered());
    app.Put("scenes", "boot", R"({ "children": { "A": { "Diary": {} }, "S": { "Diary": {}, "Service": {} } } })");
    app.frameTime = 0;
    Diary::Take();
    app.Load("boot");
    app.Frame();
    Service* service = Service::Instance();
    ASSERT_TRUE(service);
    // Both objects are created before either is enabled, and the registration belongs to the
    // creating half.
    EXPECT_NE(Diary::Take().find("A created, S created, service registered, A enabled, S enabled, service enabled"),
              std::string::npos);

    // The second boot scene brings another Service. While it is created the first one must still
    // be the instance, and the newcomer may neither write an entry nor remain beside it.
    Diary::onCreated = [&](Diary&) { EXPECT_EQ(Service::Instance(), service); };
    app.Load("boot");
    app.Frame();
    EXPECT_EQ(Diary::Take().find("service"), std::string::npos);
    EXPECT_EQ(Service::Instance(), service);
    EXPECT_EQ(Scenes::FindAll<Service>(true).size(), 1u);
}

TEST_F(ScenesTest, ASingletonIsRegisteredWhenItIsFirstAskedFor) {
    app.Put("scenes", "boot", R"({ "children": { "A": { "Diary": {} }, "S": { "Service": {} } } })");
    // A asks while it is being created, although S with the Service stands after it in the text.
    // The question itself brings the registration forward.
    Diary::onCreated = [&](Diary&) { EXPECT_TRUE(Service::Instance()); };
    Diary::Take();
    app.Load("boot");
    app.Frame();
    EXPECT_NE(Diary::Take().find("A created, service registered, A enabled, service enabled"), std::string::npos);
}

}  // namespace
}  // namespace Engine
