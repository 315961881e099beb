#include "remoteconfig/host/remote_config_host.h"

#include <gtest/gtest.h>

#include "engine/data/content.h"
#include "remoteconfig/host/remote_config_bus_answers.h"
#include "remoteconfig/keys/remote_config_key.h"
#include "tests/remoteconfig/played_cloud.h"

namespace TC::World::RemoteConfig {
namespace {

using namespace Engine;
using Tidewell::VorUziv::RemoteConfigBus;
using Texts = std::vector<std::string>;

// The app's store with a local backend, and a cloud that a test can put before it.
class RemoteHost : public testing::Test, public Referable {
protected:
    RemoteHost() {
        app.Put("data", "bus", R"({ "RemoteConfigBus": {} })");
        app.Put("data", "fetched", R"({ "GameEvent_Bool": {} })");
        app.Put("data", "snow", R"({ "RemoteConfigBoolKey": { "_key": "snow" } })");
        app.Put("data", "days", R"({ "RemoteConfigIntKey": { "_key": "days", "_defaultValue": 24 } })");
        app.Put("data", "keys", R"({ "RemoteConfigKeyCatalog": { "_keys": ["snow", "days"] } })");
        app.Put("data", "local", R"({ "LocalRemoteConfigBackend": { "_values": [{ "_key": "snow", "_value": "true" },
            { "_key": "snow", "_value": "false" }] } })");
        app.Put("data", "cloud", R"({ "FirebaseRemoteConfigBackend": {} })");
        app.Put("data", "services/cloud", PlayedCloud::Asset);
        app.Put("data", "profiles", R"({ "RemoteConfigPlatformProfiles": { "_android": "phone" } })");
        bus = Content::Find<RemoteConfigBus>("bus");
        cloud.projects["own"] = {{"days", "12.0"}, {"greeting", " Hi "}};
        cloud.AnswerAfter(1);
    }

    void Open(std::string_view backends) {
        app.Put("data", "phone", Format(R"({{ "RemoteConfigProfile": {{ "_backends": {0} }} }})", backends));
        app.Put("scenes", "host", R"({ "children": { "Host": { "RemoteConfigHost": { "_eventConfigBus": "bus",
            "_eventRemoteConfigFetched": "fetched", "_platformProfiles": "profiles", "_catalog": "keys" } } } })");
        app.Load("host");
        app.Frame(2);
    }
    template <class T>
    Callback<T> Told(std::string key) {
        return Callback<T>(this, [this, key](const T& value) {
            if constexpr (requires { value.has_value(); }) told.push_back(key + "=" + value.value_or("nothing"));
            else told.push_back(Format("{0}={1}", key, value));
        });
    }

    TestApp app;
    PlayedCloud cloud;
    Ref<RemoteConfigBus> bus;
    Texts told;
};

TEST_F(RemoteHost, LocalValuesAreThereWhenTheSceneIs) {
    Open(R"(["local"])");
    EXPECT_TRUE(bus->IsFetchComplete);
    EXPECT_EQ(Content::Find<RemoteConfigBoolKey>("snow")->Read(),
              (RemoteConfigRead<bool>{true, RemoteConfigValueSource::Local}));
    EXPECT_EQ(Content::Find<RemoteConfigIntKey>("days")->Value(), 24) << "nobody has it: the key's own default";
    EXPECT_EQ(AppRemoteConfig.Read<RemoteConfigStringKey>(nullptr).Value, "");
}

TEST_F(RemoteHost, ReadersOnTheBusAreAnsweredInOrderWhenTheBootIsOver) {
    Open(R"(["cloud", "local"])");
    bus->DispatchGetInt("days", Told<int>("days"));
    bus->DispatchGetBool("snow", Callback<bool>(this, [](bool) { throw std::runtime_error("no hat"); }));
    bus->DispatchGetString("greeting", Told<RemoteConfigBus::Text>("greeting"));
    bus->DispatchGetString("missing", Told<RemoteConfigBus::Text>("missing"));
    bus->DispatchGetFloat("greeting", Told<float>("greeting"));
    bus->DispatchGetLong("days", nullptr);
    EXPECT_FALSE(bus->IsFetchComplete);
    EXPECT_TRUE(told.empty());

    app.Run(1.1f);
    EXPECT_TRUE(bus->IsFetchComplete);
    EXPECT_EQ(told, (Texts{"days=12", "greeting= Hi ", "missing=nothing", "greeting=0"}));
    EXPECT_TRUE(
        app.HasLogged("A RemoteConfigBus reader of 'snow' threw (the other readers are still answered): "
                      "std::runtime_error: no hat"));
    bus->DispatchGetBool("missing", Told<bool>("later"));
    EXPECT_EQ(told.back(), "later=False") << "from now on at once";
}

TEST_F(RemoteHost, TellsOnceWhetherAServerHasAnswered) {
    struct Listener : Tidewell::VorUziv::Core::GameEvents::IGameEventListener<bool> {
        std::vector<bool> heard;
        void OnEventRaised(bool hasServerValues) override { heard.push_back(hasServerValues); }
    } listener;
    auto* fetched = Content::Find<Tidewell::VorUziv::Core::GameEvents::GameEvent_Bool>("fetched");
    fetched->RegisterListener(&listener);
    Open(R"(["cloud"])");
    app.Run(2);
    EXPECT_EQ(listener.heard, std::vector{true});

    cloud.projects["own"]["days"] = "3";
    const Task<bool> refresh = AppRemoteConfig.RefreshAsync(0, "resume");
    app.Run(2);
    EXPECT_TRUE(refresh.Result());
    EXPECT_EQ(Content::Find<RemoteConfigIntKey>("days")->Value(), 3);
    EXPECT_EQ(listener.heard.size(), 1u);
}

TEST_F(RemoteHost, DestroyedBeforeTheBootIsOverItLeavesItsReadersWaiting) {
    Open(R"(["cloud"])");
    bus->DispatchGetInt("days", Told<int>("days"));
    Destroy(&app["Host"]);
    app.Run(2);
    EXPECT_TRUE(told.empty());
    EXPECT_FALSE(bus->IsFetchComplete);
    EXPECT_FALSE(AppRemoteConfig.RefreshAsync(0, "resume").Result());
}

TEST_F(RemoteHost, WithoutBusOrProfileItSaysSoAndEveryKeyReadsItsDefault) {
    app.Put("scenes", "bare", R"({ "children": { "Host": { "RemoteConfigHost": {} } } })");
    app.Load("bare");
    app.Frame(2);
    EXPECT_TRUE(app.HasLogged("[RemoteConfig] The host has no RemoteConfigBus"));
    EXPECT_TRUE(
        app.HasLogged("[RemoteConfig] Profile none: no profile for Android (platform profiles missing): every key "
                      "reads its default."));
    EXPECT_TRUE(AppRemoteConfig.IsFetchComplete());
}

TEST_F(RemoteHost, AStoreTellsAllItsSubscribersEvenIfOneThrows) {
    RemoteConfigStore store("");
    store.SnapshotChanged.Add(this, [this](RemoteConfigSnapshot) { told.push_back("first"); });
    store.SnapshotChanged.Add(this, [](RemoteConfigSnapshot) { throw std::runtime_error("no ears"); });
    store.SnapshotChanged.Add(this, [this](RemoteConfigSnapshot) { told.push_back("third"); });
    store.Apply({}, true);
    EXPECT_EQ(told, (Texts{"first", "third"}));
    EXPECT_TRUE(app.HasLogged("[RemoteConfig] A ? SnapshotChanged subscriber threw (the snapshot is still published)"));

    store.Reset();
    EXPECT_FALSE(store.IsFetchComplete());
    store.Apply({}, true);
    EXPECT_EQ(told.size(), 2u);
}

}  // namespace
}  // namespace TC::World::RemoteConfig
