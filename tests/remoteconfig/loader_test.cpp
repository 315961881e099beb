#include "remoteconfig/host/remote_config_loader.h"

#include <gtest/gtest.h>

#include "remoteconfig/store/remote_config_store.h"
#include "tests/test_app.h"

namespace TC::World::RemoteConfig {
namespace {

using namespace Engine;
using enum RemoteConfigValueSource;
using Texts = std::vector<std::string>;

RemoteConfigSnapshot Value(std::string_view backend, std::string_view text, RemoteConfigValueSource source = Remote) {
    return RemoteConfigSnapshot::From(backend, {{"k", {std::string(text), source}}});
}

// A backend that answers when the test says so.
class HandBackend : public RemoteConfigBackend {
public:
    explicit HandBackend(std::string name) : RemoteConfigBackend(std::move(name)) {}
    ~HandBackend() override { answer.End(); }

    Task<RemoteConfigSnapshot> LoadAsync(Keys, float, std::string) override {
        ++loads;
        if (!failure.empty()) throw std::runtime_error(failure);
        return answer.GetTask();
    }
    RemoteConfigSnapshot Cached(const Keys&) const override { return cached; }

    TaskSource<RemoteConfigSnapshot> answer;
    RemoteConfigSnapshot cached;
    std::string failure;
    int loads = 0;
};

class RemoteLoader : public testing::Test, public Referable {
protected:
    RemoteLoader() {
        settings.backends = {first, nullptr, second};
        settings.timeoutSeconds = [this] { return timeout; };
        settings.profileDescription = "Test";
        store.SnapshotChanged.Add(this,
                                  [this](const RemoteConfigSnapshot& s) { published.push_back(s.Description()); });
    }

    void Boot() {
        loader = std::make_unique<RemoteConfigLoader>(store, settings);
        boot = loader->Boot(60, [this](const RemoteConfigSnapshot& snapshot, const std::string& summary) {
            summaries.push_back(summary);
            loader->Publish(snapshot);
        });
    }

    TestApp app;
    HandBackend first{"First"}, second{"Second"};
    RemoteConfigStore store{"Test"};
    RemoteConfigLoaderSettings settings;
    float timeout = 8;
    std::unique_ptr<RemoteConfigLoader> loader;
    Task<bool> boot;
    Texts summaries, published;
};

TEST_F(RemoteLoader, DeliversInsideTheCallWhenAllBackendsAnswerAtOnce) {
    first.answer.Complete(Value("First", "1"));
    second.answer.Complete(Value("Second", "2", Local));
    Boot();
    EXPECT_TRUE(boot.Result());
    EXPECT_EQ(summaries, Texts{"[RemoteConfig] Boot (Test) in 0 ms: First (1 remote) + Second (1 local), 1 keys"});
    EXPECT_EQ(store.Snapshot().TryGet("k")->Raw, "1");
    EXPECT_TRUE(store.IsFetchComplete());
}

TEST_F(RemoteLoader, ALateBackendTakesPartWithWhatItKnowsAndItsNewValuesFollow) {
    first.cached = Value("First", "old");
    second.answer.Complete(Value("Second", "2", Local));
    Boot();
    app.Run(7.9f);
    EXPECT_TRUE(published.empty());
    app.Run(0.2f);
    EXPECT_TRUE(summaries.at(0).starts_with("[RemoteConfig] Boot (Test) at the 8 s deadline (80")) << summaries[0];
    EXPECT_TRUE(summaries[0].ends_with(" ms; cached values for First): First (1 remote) + Second (1 local), 1 keys"));
    EXPECT_EQ(store.Snapshot().TryGet("k")->Raw, "old");
    EXPECT_FALSE(boot.IsOver());

    const Task<bool> refresh = loader->RefreshAsync(0, "resume");
    EXPECT_EQ(second.loads, 1) << "it waits along with the boot";
    first.answer.Complete(Value("First", "new"));
    EXPECT_EQ(store.Snapshot().TryGet("k")->Raw, "new");
    EXPECT_FALSE(boot.Result()) << "not all were in time";
    EXPECT_FALSE(refresh.Result());
    EXPECT_EQ(published.size(), 2u);
}

TEST_F(RemoteLoader, LateValuesDontReplaceNewerOnes) {
    timeout = -1;  // a tenth of a second at least
    Boot();
    app.Run(0.2f);
    ASSERT_EQ(published, Texts{"empty"});
    loader->Publish(Value("Newer", "3"));
    first.answer.Complete(Value("First", "1"));
    second.answer.Complete(Value("Second", "2"));
    EXPECT_EQ(store.Snapshot().TryGet("k")->Raw, "3");
}

TEST_F(RemoteLoader, WhatFailsBringsNothingAndStopsNothing) {
    first.failure = "no net";
    second.answer.Complete(Value("Second", "2"));
    Boot();
    EXPECT_TRUE(app.HasLogged("[RemoteConfig] First threw while loading (boot): std::runtime_error: no net"));
    EXPECT_EQ(published, Texts{"Second (1 remote)"});

    settings.keys = []() -> RemoteConfigBackend::Keys { throw std::runtime_error("no keys"); };
    Boot();
    EXPECT_TRUE(app.HasLogged("[RemoteConfig] Boot load failed: std::runtime_error: no keys"));
    EXPECT_EQ(summaries.at(1), "[RemoteConfig] Boot (Test) ended without values after 0 ms");
    EXPECT_FALSE(boot.Result());
}

TEST_F(RemoteLoader, ARefreshPublishesAllOrNothing) {
    first.answer.Complete(Value("First", "1"));
    second.answer.Complete(Value("Second", "2"));
    Boot();

    second.answer = {};
    const Task<bool> late = loader->RefreshAsync(0, "resume");
    const Task<bool> joined = loader->RefreshAsync(0, "focus");
    app.Run(8.1f);
    EXPECT_FALSE(late.Result());
    EXPECT_FALSE(joined.Result());
    EXPECT_EQ(second.loads, 2) << "the second refresh has joined the first";
    EXPECT_TRUE(app.HasLogged("[RemoteConfig] Refresh (resume) timed out after 8 s: the snapshot is unchanged"));
    EXPECT_EQ(published.size(), 1u);

    const Task<bool> next = loader->RefreshAsync(0, "resume");
    second.answer.Complete(Value("Second", "3"));
    EXPECT_TRUE(next.Result());
    EXPECT_EQ(published.size(), 2u);
}

TEST_F(RemoteLoader, NothingFollowsItsDisposal) {
    Boot();
    loader->Dispose();
    EXPECT_FALSE(boot.Result());
    EXPECT_FALSE(loader->RefreshAsync(0, "resume").Result());

    Boot();
    app.Run(8.1f);  // now it waits for the late ones
    loader.reset();
    first.answer.Complete(Value("First", "1"));
    second.answer.Complete(Value("Second", "2"));
    EXPECT_EQ(summaries.size(), 1u);
    EXPECT_EQ(published.size(), 1u);
}

TEST(RemoteBootRules, TheDeadlineLeavesAMarginToThoseWhoWait) {
    EXPECT_TRUE(RemoteConfigBootRules::DeadlineFits(8, 10));
    EXPECT_FALSE(RemoteConfigBootRules::DeadlineFits(8.5f, 10));
    EXPECT_FALSE(RemoteConfigBootRules::DeadlineFits(0, 10));
}

}  // namespace
}  // namespace TC::World::RemoteConfig
