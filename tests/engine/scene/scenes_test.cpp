#include <gtest/gtest.h>

#include "engine/data/loading.h"
#include "engine/scene/singleton.h"
#include "tests/engine/scene/diary.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

class Service : public SceneSingleton<Service> {
public:
    int registrations = 0;
    void OnRegistration() override { ++registrations; }
};
const Registered<Service> registered;

class ScenesTest : public testing::Test {
protected:
    void SetUp() override {
        Diary::Clear();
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
    EXPECT_GE(byName.Progress(), 0.85f);
    EXPECT_FALSE(byName.IsDone());
    EXPECT_EQ(byKey.Progress(), 1);
    EXPECT_TRUE(byKey.IsDone());
    EXPECT_FALSE(byKey.Result());

    byName.SetActivation(SceneActivation::AtOnce);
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
    held.SetActivation(SceneActivation::AtOnce);
    app.Frame(2);
    EXPECT_TRUE(app.IsActive("sea"));
    EXPECT_FALSE(held.IsValid());
    Scenes::Unload(held);  // harmless
}

TEST_F(ScenesTest, AFailedLoadLeavesTheOldScene) {
    const SceneLoad load = Scenes::Load("moon");
    bool wasTold = false;
    load.Then(Callback<SceneLoad>(&app, [&](SceneLoad told) { wasTold = told.HasFailed(); }));
    app.ExpectError("The scene \"moon\" can't be loaded");
    app.Frame(2);
    EXPECT_TRUE(load.HasFailed() && wasTold && app.IsActive("test"));
}

TEST_F(ScenesTest, ScenesCanBeUnloadedFromInsideThemselvesAndTwice) {
    const SceneLoad sea = Scenes::Load("sea", SceneMode::Additive);
    app.Frame();
    Diary::onUpdate = [&](Diary& diary) {
        if (diary.Name() == "Fish") Scenes::Unload(sea), Scenes::Unload(sea);
    };
    const SceneLoad again = Scenes::Load("sea", SceneMode::Additive);
    app.Frame();
    Diary::onUpdate = nullptr;
    app.Frame(2);
    EXPECT_FALSE(sea.IsValid());
    EXPECT_TRUE(again.Result()) << "another copy of the same scene stays";

    const SceneLoad cancelled = Scenes::Load("hills", SceneMode::Additive);
    Scenes::Unload(cancelled);
    for (Scene* scene : Scenes::Loaded()) Scenes::Unload(scene);
    app.Frame(2);
    EXPECT_TRUE(Scenes::Loaded().empty());
    EXPECT_FALSE(cancelled.IsValid());
}

TEST_F(ScenesTest, ASingletonOutlivesScenesAndSecondOnesRemoveThemselves) {
    EXPECT_FALSE(Service::IsRegistered());
    app.Put("scenes", "boot", R"({ "children": { "Service": { "Service": {} } } })");
    app.Load("boot");
    app.Frame(2);
    Service* service = Service::Instance();
    ASSERT_TRUE(service);
    app.Load("boot");
    app.Frame(2);
    EXPECT_EQ(Service::Instance(), service);
    EXPECT_EQ(service->registrations, 1);
    EXPECT_EQ(Scenes::FindAll<Service>(true).size(), 1u);
}

}  // namespace
}  // namespace Engine
