/*
 * Follows loads of heavy assets from the request to the release, with stones that arrive when a
 * test says so. A load marks what it needs as wanted, is done when all of it is here or nothing
 * could be found, and tells its listeners in a later frame. Loads may share an asset, which is
 * dropped when the last of them lets go. A load also ends with its owner, and templates, data and
 * scenes bring in the heavy assets they name.
 */
#include "engine/data/loading.h"

#include "engine/data/json.h"
#include "engine/data/resident.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"
#include "engine/time/wait.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

// Something heavy, which is here when a test says so.
class Stone : public HeavyAsset {
public:
    static constexpr std::string_view Folder = "stones";

    // Stands in for real data. Fetch just notes the wish, and a test sets isHere to play the
    // arrival. Drop clears both, so isWanted shows whether any load still holds the stone.
    struct Weight : Resident {
        bool IsHere() const override { return isHere; }
        void Fetch() override { isWanted = true; }
        void Drop() override { isWanted = isHere = false; }
        bool isWanted = false, isHere = false;
    } weight;

    Resident* GetResident() override { return &weight; }
};

class Catapult : public Component {
public:
    void Describe(Fields& field) override { FIELDS(field, stone); }
    Ref<Stone> stone;
};
class Quarry : public DataAsset {
public:
    void Describe(Fields& field) override { FIELDS(field, stones); }
    std::vector<Ref<Stone>> stones;
};
const Registered<Catapult, Quarry> registered;

struct Loading : testing::Test {
    Loading() {
        // The kind has to be known before a stone is looked up. The app is a member, so it exists
        // already when this body runs.
        Content::AddKind("stones", [](const Json&) { return std::make_unique<Stone>(); });
        for (const char* name : {"flint", "chalk", "slate"}) app.Put("stones", name, "{}");
    }
    Stone::Weight& Weight(std::string_view key) { return Content::Find<Stone>(key)->weight; }

    TestApp app;
    struct Owner : Referable {
        std::vector<LoadStatus> heard;
        void Hear(LoadHandle load) { heard.push_back(load.Status()); }
    } owner;
    // The key "none" is never put into the app, so it serves for loads that find nothing.
    const AssetReference flint{"flint"}, chalk{"chalk"}, slate{"slate"}, none{"none"};
};

TEST_F(Loading, TellsOnALaterFrameAlsoWhenEverythingIsHere) {
    const LoadHandle load = Load<Stone>(&owner, flint).Then(&owner, &Owner::Hear);
    EXPECT_EQ(load.Status(), LoadStatus::None);
    app.Frame(3);
    EXPECT_TRUE(owner.heard.empty());
    Weight("flint").isHere = true;
    // The handle sees the arrival at once, but the listener waits for the next frame.
    EXPECT_TRUE(load.IsDone());
    app.Frame();
    EXPECT_EQ(owner.heard, std::vector{LoadStatus::Succeeded});

    const LoadHandle again = Load<Stone>(&owner, flint);
    EXPECT_EQ(again.Get<Stone>(), Content::Find<Stone>("flint")) << "readable at once";
    again.Then(&owner, &Owner::Hear);
    load.Then(&owner, &Owner::Hear);  // long done
    EXPECT_EQ(owner.heard.size(), 1u);
    app.Frame();
    // Two more calls: one for the load that was done from the start, one for the old load that got
    // a late listener. Neither came from inside Then, so callers needn't expect that.
    EXPECT_EQ(owner.heard.size(), 3u);
}

TEST_F(Loading, KeepsWhatOneOfItsSharersStillUses) {
    const LoadHandle first = Load<Stone>(nullptr, flint), copy = first;
    const LoadHandle second = LoadAll<Stone>(&owner, {chalk, flint});
    first.Release();
    // Both handles stand for one load, so releasing either ends it for the other. The second load
    // is separate and keeps the flint.
    EXPECT_FALSE(copy.IsValid());
    EXPECT_EQ(copy.Get<Stone>(), nullptr);
    EXPECT_TRUE(Weight("flint").isWanted);
    copy.Release();
    EXPECT_TRUE(Weight("flint").isWanted) << "a second release takes nothing from others";
    second.Release();
    EXPECT_FALSE(Weight("flint").isWanted);
}

TEST_F(Loading, EndsWithItsOwner) {
    auto passer = std::make_unique<Owner>();
    // The owner of the load and its listener differ here. The load ends with passer, though the
    // listener lives on and the stone has arrived.
    const LoadHandle load = Load<Stone>(passer.get(), flint).Then(&owner, &Owner::Hear);
    Weight("flint").isHere = true;
    passer.reset();
    EXPECT_FALSE(load.IsValid());
    app.Frame();
    // Checked after a frame has run, so the drop need not happen in the moment the owner dies.
    EXPECT_FALSE(Weight("flint").isWanted);
    EXPECT_TRUE(owner.heard.empty());
}

TEST_F(Loading, TakesEachAssetOfAListOnceAndNamesWhatIsMissing) {
    const LoadHandle all = LoadAll<Stone>(&owner, {flint, chalk, slate});
    // This load stays held through the loop. If the stones were dropped in between, isHere would
    // be cleared and the cases would no longer succeed.
    for (Asset* stone : all.Assets()) static_cast<Stone*>(stone)->weight.isHere = true;
    struct Case {
        std::vector<AssetReference> references;
        LoadStatus status;
        std::vector<std::string> keys;
        std::string problem;
    };
    const Case cases[] = {
        {{slate, flint, slate, chalk, flint}, LoadStatus::Succeeded, {"slate", "flint", "chalk"}, ""},
        {{none, chalk, {}}, LoadStatus::Succeeded, {"chalk"}, "there is no \"none\" in stones, no \"\" in stones"},
        {{none}, LoadStatus::Failed, {}, "there is no \"none\" in stones"},
        {{{}}, LoadStatus::Failed, {}, "there is no \"\" in stones"},
        {{}, LoadStatus::Succeeded, {}, ""},
    };
    // Doubles fall away in the order of first appearance: slate, flint, slate, chalk, flint gives
    // slate, flint, chalk. A missing asset is named in the problem, but the load succeeds if at
    // least one was found. An empty list succeeds too, since nothing is missing.
    for (const Case& c : cases) {
        const LoadHandle load = LoadAll<Stone>(&owner, c.references);
        std::vector<std::string> keys;
        for (const Asset* asset : load.Assets()) keys.push_back(asset->Key());
        EXPECT_EQ(load.Status(), c.status);
        EXPECT_EQ(keys, c.keys);
        EXPECT_EQ(load.Problem(), c.problem);
    }
}

TEST_F(Loading, BringsInWhatTemplatesAndDataName) {
    app.Put("templates", "siege",
            R"({ "children": { "Left": { "Catapult": "flint" }, "Right": { "Catapult": "slate" } } })");
    app.Put("data", "quarry", R"({ "Quarry": ["slate", "chalk"] })");
    const LoadHandle siege = Load<Template>(&owner, AssetReference("siege"));
    EXPECT_TRUE(Weight("flint").isWanted);
    Weight("flint").isHere = true;
    // One of the two stones named in the template is here, which makes half.
    EXPECT_EQ(siege.Progress(), 0.5f);
    EXPECT_FALSE(siege.IsDone());

    const LoadHandle quarry = Load<Quarry>(&owner, AssetReference("quarry"));
    siege.Release();
    EXPECT_FALSE(Weight("flint").isWanted);
    // Both loads wanted the slate, so it outlives the release of the siege. The flint was wanted
    // by the siege alone.
    EXPECT_TRUE(Weight("slate").isWanted);
    EXPECT_TRUE(Weight("chalk").isWanted);
}

TEST_F(Loading, ASceneComesWithItsThingsAndKeepsNobodyWaiting) {
    app.Put("scenes", "siege",
            R"({ "children": { "Left": { "Catapult": "flint" }, "Right": { "Catapult": "slate" } } })");
    app.Put("scenes", "peace", "{}");
    const SceneLoad siege = app.Load("siege");
    app.Frame(3);
    Weight("flint").isHere = true;
    EXPECT_GT(siege.Progress(), 0);
    EXPECT_LT(siege.Progress(), 0.85f);
    // The slate is still missing, so the scene can't begin, however many frames pass.
    EXPECT_FALSE(app.IsActive("siege"));

    app.Load("peace");
    app.Frame(2);
    EXPECT_TRUE(app.IsActive("peace"));
    // A newer scene replaces the one that waits, whose load ends and lets go of its stones.
    EXPECT_FALSE(siege.IsValid() || Weight("slate").isWanted);
}

TEST_F(Loading, ListenersMayThrowReleaseAndLoad) {
    // An exception from a listener is reported under the name of the load and must not keep the
    // listeners of other loads from their turn.
    Load<Stone>(&owner, none).Then(&owner, [](LoadHandle) { throw std::runtime_error("too heavy"); });
    app.ExpectError("What follows the load of stones/none: std::runtime_error: too heavy");
    const LoadHandle load = Load<Stone>(&owner, none);
    load.Then(&owner, [&](LoadHandle done) {
        // Releasing here silences the listener added after this one. The load started next is done
        // at once, but its listener has to wait for another frame.
        done.Release();
        Load<Stone>(&owner, none).Then(&owner, &Owner::Hear);
    });
    load.Then(&owner, &Owner::Hear);  // released before its turn
    app.Frame();
    EXPECT_TRUE(owner.heard.empty());
    app.Frame();
    EXPECT_EQ(owner.heard, std::vector{LoadStatus::Failed});
}

// The handle is taken by value, so the coroutine has its own copy while it waits. The counter is a
// bare pointer and must outlive the wait.
Task<> Carry(LoadHandle load, int* carried) {
    co_await load.WhenDone();
    ++*carried;
}

TEST_F(Loading, CanBeAwaited) {
    int carried = 0;
    const LoadHandle load = Load<Stone>(&owner, flint), released = Load<Stone>(&owner, chalk);
    Carry(load, &carried).Run();
    Carry(released, &carried).Run();
    Carry(Load<Stone>(&owner, none), &carried).Run();
    // The load of "none" has already failed, which counts as done, so its coroutine went on
    // without a frame.
    EXPECT_EQ(carried, 1) << "what is done is not waited for";
    released.Release();
    app.Frame();
    // A release ends the wait as well. Otherwise whoever awaits a released load would hang
    // forever.
    EXPECT_EQ(carried, 2);
    Weight("flint").isHere = true;
    app.Frame();
    EXPECT_EQ(carried, 3);
}

}  // namespace
}  // namespace Engine
