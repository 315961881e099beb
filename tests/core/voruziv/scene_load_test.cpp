/*
 * Tests the loading of scenes as a whole: a host scene written as text joins a manager, a curtain
 * and the Ear by named channels, and the tests raise those channels and read what comes back. A
 * load request makes the manager raise "show"; the curtain answers "covered" when its clip ends,
 * the scene is loaded, and "ready" from the test leads by way of "hide" and "gone" to "complete".
 * The Ear writes into one shared string, so the order of calls can be compared as text.
 */
#include "core/voruziv/events/game_events.h"
#include "core/voruziv/loading/scene_load_manager.h"
#include "engine/data/content.h"
#include "tests/test_app.h"

using namespace Engine;

namespace Tidewell::VorUziv::Core::Loading {
namespace {

using Core::GameEvents::GameEvent_Void;
using GameEvents::GameEvent_SceneLoad;
using GameEvents::GameEvent_SceneUnload;

// Writes down which channels are raised.
class Ear : public Component {
public:
    void Started() { heard += "started "; }
    void Complete() { heard += "complete "; }
    void Unloaded() { heard += "unloaded "; }
    void Curtain() { heard += "curtain "; }
    void CurtainUp() { heard += "up "; }
    // The host scene's listeners find these methods by the names in their "_response", such as
    // "Started", so a name changed here must change there too.
    void Describe(Fields& field) override {
        field.Method("Started", this, &Ear::Started);
        field.Method("Complete", this, &Ear::Complete);
        field.Method("Unloaded", this, &Ear::Unloaded);
        field.Method("Curtain", this, &Ear::Curtain);
        field.Method("CurtainUp", this, &Ear::CurtainUp);
    }
    // Static, so the tests can read it without looking for the Ear in the scene. It outlives the
    // app of each test, which is why the fixture clears it.
    static inline std::string heard;
};
const Registered<Ear> registered;

// A host scene like the advent's: a manager and a curtain, joined by channels.
class SceneLoading : public testing::Test {
protected:
    SceneLoading() {
        // Channels, clips and scenes go into the content before the host is loaded, since the
        // host's text refers to them by key.
        for (const char* channel : {"ready", "show", "hide", "covered", "gone", "started", "complete", "unloaded"}) {
            app.Put("data", channel, R"({ "GameEvent_Void": {} })");
        }
        app.Put("data", "load", R"({ "GameEvent_SceneLoad": {} })");
        app.Put("data", "unload", R"({ "GameEvent_SceneUnload": {} })");
        // Both clips make their call at 0.3 seconds, their very end. Tests that look 0.25 seconds
        // after the start thus find the curtain still on its way, and those that look after 0.35
        // find it done.
        app.Put("clips", "curtain", R"({ "clips": {
            "Show": { "seconds": 0.3, "calls": "0.3: AnimationEventOnShowCompleted" },
            "Hide": { "seconds": 0.3, "calls": "0.3: AnimationEventOnHideCompleted" } } })");
        for (const char* scene : {"calendar", "house"}) {
            app.Put("scenes", scene, Format(R"({ "children": { "In {0}": {} } })", scene));
        }
        app.Put("scenes", "host", R"({ "children": {
            "Manager": {
                "SceneLoadManager": {
                    "_eventLoadingStarted": "started", "_eventLoadingComplete": "complete",
                    "_eventUnloadingComplete": "unloaded",
                    "_eventShowLoadingAnimation": "show", "_eventHideLoadingAnimation": "hide" },
                "GameEventListener_SceneLoad": { "_eventSceneLoad": "load", "onEventSceneLoadRaised": ["E_OnSceneLoad"] },
                "GameEventListener_SceneUnload": { "_eventSceneLoad": "unload", "onEventSceneLoadRaised": ["E_OnSceneUnload"] },
                "GameEventListener_Void": { "_gameEvent": "ready", "_response": ["E_OnSceneReady"] },
                "GameEventListener_Void 2": { "_gameEvent": "covered", "_response": ["E_OnLoadingAnimationReady"] },
                "GameEventListener_Void 3": { "_gameEvent": "gone", "_response": ["E_OnLoadingAnimationComplete"] }
            },
            "Curtain": {
                "LoadingAnimation": {
                    "_canvas": "Canvas", "_animationEventsHandler": "Canvas",
                    "_eventLoadingAnimationReady": "covered", "_eventLoadingAnimationComplete": "gone" },
                "GameEventListener_Void": { "_gameEvent": "show", "_response": ["E_ShowLoading"] },
                "GameEventListener_Void 2": { "_gameEvent": "hide", "_response": ["E_HideLoading"] },
                "children": { "Canvas": {
                    "Canvas": {}, "Animator": "curtain", "LoadingAnimation_AnimationEventHandler": {} } }
            },
            "Ear": {
                "Ear": {},
                "GameEventListener_Void": { "_gameEvent": "started", "_response": ["Started"] },
                "GameEventListener_Void 2": { "_gameEvent": "complete", "_response": ["Complete"] },
                "GameEventListener_Void 3": { "_gameEvent": "unloaded", "_response": ["Unloaded"] },
                "GameEventListener_Void 4": { "_gameEvent": "show", "_response": ["Curtain"] },
                "GameEventListener_Void 5": { "_gameEvent": "gone", "_response": ["CurtainUp"] }
            }
        } })");
        app.Load("host");
        app.Frame(2);
        // What the host says while it starts, and what an earlier test left in the shared string,
        // is dropped here, so that each test begins with nothing heard.
        Ear::heard.clear();
    }

    // Asks through the channel and not by calling the manager, so the listener in the host scene
    // is tested too. With no options given, the load goes behind the curtain, as the first test
    // shows.
    void Load(const char* scene, GameEvents::MaybeOptions options = {}) {
        Content::Find<GameEvent_SceneLoad>("load")->Raise(AssetReferenceScene(scene), options);
    }
    void Unload(const char* scene) {
        Content::Find<GameEvent_SceneUnload>("unload")->Raise(AssetReferenceScene(scene));
    }
    void Raise(const char* channel) { Content::Find<GameEvent_Void>(channel)->Raise(); }
    static bool IsThere(const char* scene) { return Scenes::Find(scene); }
    // Lists the manager's children in order, a space after each name. As the names tell the state
    // of a loader, one comparison checks both how many there are and how far each has come.
    static std::string Loaders() {
        std::string names;
        for (const SceneObject* loader : Scenes::FindObject("Manager")->Children()) names += loader->Name() + " ";
        return names;
    }

    // In the tests the first set brings the curtain. The second does without it and leaves other
    // scenes in place, so a house is there within 0.1 seconds, less than the curtain's clip takes.
    const SceneLoadOptions calendar{true, false, true, true}, house{false, true, false, false};
    TestApp app;
};

TEST_F(SceneLoading, HappensBehindTheCurtainUntilTheContentIsReady) {
    Load("calendar");
    EXPECT_EQ(Ear::heard, "curtain started ");
    EXPECT_TRUE(app["Curtain/Canvas"].IsActive());
    // At 0.25 seconds the curtain's clip is still running and the loader waits for it; at 0.45 the
    // calendar has been loaded. The further second shows that time alone doesn't lift the curtain.
    app.Run(0.25f);
    EXPECT_EQ(Loaders(), "SceneLoader-Waiting ");
    app.Run(0.2f);
    EXPECT_TRUE(app.IsActive("calendar"));
    EXPECT_TRUE(IsThere("host"));
    app.Run(1);
    EXPECT_TRUE(app["Curtain/Canvas"].IsActive()) << "nobody has said that there is something to see";

    Raise("ready");
    app.Run(0.25f);
    EXPECT_EQ(Ear::heard, "curtain started ");
    app.Run(0.1f);
    EXPECT_EQ(Ear::heard, "curtain started complete up ");
    EXPECT_FALSE(app["Curtain/Canvas"].IsActive());
    EXPECT_EQ(Loaders(), "SceneLoader-Active ");
}

TEST_F(SceneLoading, TheHouseComesBesideTheCalendar) {
    Load("calendar", calendar);
    app.Run(0.5f);
    Raise("ready");
    app.Run(0.5f);
    Ear::heard.clear();

    Load("house", house);
    app.Run(0.1f);
    EXPECT_TRUE(IsThere("house") && app.IsActive("calendar"));
    EXPECT_EQ(Loaders(), "SceneLoader-Active SceneLoader-Active ");
    Unload("house");
    app.Frame(2);
    EXPECT_FALSE(IsThere("house"));
    // Without a curtain there is no "curtain", "complete" or "up" to hear: the load says "started"
    // and the unload "unloaded".
    EXPECT_EQ(Ear::heard, "started unloaded ");

    // Back again, in the place of all others.
    Load("house", SceneLoadOptions(false, true, true, true));
    app.Run(0.1f);
    EXPECT_TRUE(app.IsActive("house"));
    EXPECT_FALSE(IsThere("calendar"));
    EXPECT_EQ(app["Manager"].Children().size(), 2u) << "loaders are used again";
}

TEST_F(SceneLoading, TwoScenesShareOneCurtain) {
    Load("calendar", calendar);
    // The second request comes while the first still waits for the curtain. It raises neither
    // "show" nor "started" again, and 0.5 seconds later, past the 0.3 of the clip, both scenes are
    // there.
    Load("house", house);
    EXPECT_EQ(Ear::heard, "curtain started ");
    app.Run(0.5f);
    EXPECT_TRUE(IsThere("calendar") && IsThere("house"));
}

TEST_F(SceneLoading, OnlyScenesThatHaveBeenShownGiveWay) {
    const SceneLoadOptions inPlaceOfOthers{false, false, true, true};
    for (const char* scene : {"calendar", "house"}) {
        Load(scene, inPlaceOfOthers);
        app.Run(0.1f);
    }
    EXPECT_TRUE(IsThere("calendar") && IsThere("house")) << "neither has said that it is ready";
    // From here on both scenes count as shown. The next load therefore drives out the house and
    // the older calendar, and the calendar that is found afterwards is the new copy.
    Raise("ready");
    Load("calendar", inPlaceOfOthers);
    app.Run(0.1f);
    EXPECT_TRUE(IsThere("calendar"));
    EXPECT_FALSE(IsThere("house"));
    Load("house", house);
    app.Frame();
    // Just one frame after the request, the unload must also hold for a load that is under way, or
    // the house would turn up later with nobody to take it away.
    Unload("house");
    app.Run(0.1f);
    EXPECT_FALSE(IsThere("house")) << "called off on its way";
}

TEST_F(SceneLoading, AFinishedLoaderDoesntHideALiveOne) {
    Load("house", house);
    Load("house", house);
    app.Run(0.1f);
    Ear::heard.clear();
    // Each copy has a loader of its own. The first unload finishes one of them; the second must
    // pass over that one and find the loader that is still alive. The third finds none and answers
    // at once, without a frame in between.
    Unload("house");
    app.Frame(2);
    EXPECT_TRUE(IsThere("house")) << "the other copy";
    Unload("house");
    app.Frame(2);
    EXPECT_FALSE(IsThere("house"));
    Unload("house");
    EXPECT_EQ(Ear::heard, "unloaded unloaded unloaded ") << "also when nothing was left to unload";
}

TEST_F(SceneLoading, WhatCantBeLoadedIsSaid) {
    // An empty reference is refused before the curtain or a loader is called for, so nothing is
    // heard. An unknown scene gets as far as a loader, which ends as destroyed.
    Load("");
    EXPECT_TRUE(app.HasLogged("[SceneLoadManager] Scene is Null or is Invalid"));
    EXPECT_EQ(Ear::heard, "");
    app.ExpectError("The scene \"moon\" can't be loaded");
    Load("moon", house);
    app.Run(0.1f);
    EXPECT_EQ(Loaders(), "SceneLoader-Destroyed ");
    app["Manager"].SetActive(false);
    Load("house");
    EXPECT_TRUE(app.HasLogged("A Scene loading was requested, but nobody picked it up."));
}

TEST_F(SceneLoading, TheCurtainAnswersAtOnceWhenItIsThereAlready) {
    Raise("hide");
    // With no curtain to hide, the answer comes within the same call. "gone" reaches the manager
    // before the Ear, and the manager raises "complete" from within it, so "complete" is heard
    // before "up".
    EXPECT_EQ(Ear::heard, "complete up ");
    Raise("show");
    app.Run(0.5f);
    Raise("hide");
    app.Run(0.1f);
    Raise("show");  // while it goes: it is still there, and goes on
    app.Run(0.5f);
    EXPECT_FALSE(app["Curtain/Canvas"].IsActive());
    EXPECT_EQ(Ear::heard, "complete up curtain curtain complete up ");
}

}  // namespace
}  // namespace Tidewell::VorUziv::Core::Loading
