#include <gtest/gtest.h>

#include <filesystem>
#include <optional>

#include "core/services/user_settings.h"
#include "core/services/value_server.h"
#include "core/voruziv/remote_config_bus.h"
#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/device/user_files.h"
#include "engine/net/http.h"
#include "engine/scene/template.h"
#include "engine/text/date_text.h"
#include "remoteconfig/backends/local_remote_config_backend.h"
#include "remoteconfig/keys/remote_config_key.h"
#include "remoteconfig/keys/remote_config_key_catalog.h"
#include "remoteconfig/seasonal/remote_config.h"
#include "remoteconfig/store/remote_config_store.h"
#include "tests/loopback_server.h"
#include "tests/test_app.h"

namespace TC::World::RemoteConfig {
namespace {

using namespace Engine;
using enum RemoteConfigValueSource;
using Seasonal::RemoteHolidayData;
using Answer = RemoteConfigRead<bool>;

std::string Ok(std::string_view values) {
    return LoopbackServer::Answer("200 OK", Format(R"({{ "values": {0} }})", values));
}

// The app's own content, as its launcher uses it, and a server on this machine that can be any of its services.
class RemoteServices : public testing::Test {
protected:
    RemoteServices() {
        server.emplace("");
        for (const char* folder : {"remote_config", "services", "seasonal"}) PutAll("data", folder);
        PutAll("templates", "services");
        advent = Content::Find<RemoteConfigBoolKey>("remote_config/keys/seasonal_xmas_advent_enabled");
        holiday = Content::Find<RemoteHolidayData>("seasonal/holiday");
    }
    static void PutAll(const std::string& kind, const std::string& folder) {
        const std::filesystem::path content = "build/content/" + kind;
        for (const auto& file : std::filesystem::recursive_directory_iterator(content / folder)) {
            if (!file.is_regular_file()) continue;
            const std::string key = relative(file, content).replace_extension().string();
            Content::Put(kind, key, Json::Read(file.path().string()));
        }
    }

    // What the user has written about the services.
    void Launch(std::string_view settings = "{}") {
        UserFiles::Write("services.json", settings);
        SceneObject::Create(*Content::Find<Template>("services/remote_config"));
    }
    void LaunchWithCloud() {
        Launch(
            Format(R"({{ "services/cloud": {{ "address": "{0}values", "projectId": "hidden", "apiKey": "secret" }} }})",
                   server->url));
    }
    bool IsFetchComplete() {
        return Content::Find<Tidewell::VorUziv::RemoteConfigBus>("remote_config/bus")->IsFetchComplete;
    }

    std::optional<LoopbackServer> server;  // outlives the app, so that no request holds it up
    TestApp app;
    Ref<RemoteConfigBoolKey> advent;
    Ref<RemoteHolidayData> holiday;
};

TEST_F(RemoteServices, TheAppsOwnValuesFitItsSoundCatalogue) {
    const auto& catalog = *Content::Find<RemoteConfigKeyCatalog>("remote_config/catalog");
    EXPECT_EQ(catalog.Problems(), std::vector<std::string>());
    const auto local = Content::Find<LocalRemoteConfigBackend>("remote_config/local")->Snapshot();
    int known = 0;
    for (const RemoteConfigKeySpec& key : catalog.Specs()) {
        const RemoteConfigValue* value = local.TryGet(key.Name);
        if (!value) continue;
        ++known;
        EXPECT_TRUE(RemoteConfigValues::Parses(key.Type, value->Raw)) << key.Name;
    }
    EXPECT_EQ(known, local.Count()) << "the catalogue lists all of them";
}

TEST_F(RemoteServices, WithoutServicesTheAppIsComplete) {
    Launch();
    EXPECT_TRUE(IsFetchComplete());
    EXPECT_EQ(advent->Read(), (Answer{true, Local}));
    EXPECT_TRUE(app.HasLogged("[RemoteConfig] Firebase dependency status Missing"));
    EXPECT_TRUE(app.HasLogged("[RemoteConfig] Kin Fold: Firebase dependency status Missing"));
    app.Frame(5);
    EXPECT_EQ(holiday->Holiday(), RemoteHolidayData::HolidayType::Xmas);
}

TEST_F(RemoteServices, TheAppGoesOnWithItsOwnValuesUntilALateAnswerComes) {
    server->Hold();
    LaunchWithCloud();
    app.Run(7.9f);
    EXPECT_FALSE(IsFetchComplete());
    app.Run(0.2f);
    EXPECT_TRUE(IsFetchComplete());
    EXPECT_EQ(advent->Read(), (Answer{true, Local}));

    server->Say(Ok(R"({ "seasonal_xmas_advent_enabled": false })"));
    server->Release();
    app.Await([this] { return advent->Read().IsFromServer(); });
    EXPECT_EQ(advent->Read(), (Answer{false, Remote}));

    const std::string question = server->TakeAsked();
    EXPECT_TRUE(question.starts_with("POST /values HTTP/1.1\r\n"));
    EXPECT_NE(question.find("\r\nAuthorization: Bearer secret\r\n"), question.npos);
    EXPECT_NE(question.find(R"({"app":"letterlings","project":"hidden")"), question.npos) << question;
    for (const char* hidden : {"secret", "hidden", "127.0.0.1"}) EXPECT_FALSE(app.HasLogged(hidden)) << hidden;
}

TEST_F(RemoteServices, NullIsAbsentAndWhatCantBeReadIsNamed) {
    server->Say(Ok(R"({ "seasonal_xmas_advent_enabled": null })"));
    LaunchWithCloud();
    app.Await([this] { return IsFetchComplete(); });
    EXPECT_EQ(advent->Read(), (Answer{true, Local}));

    server->Say(Ok(R"({ "seasonal_xmas_advent_enabled": "perhaps" })"));
    const Task<bool> refresh = AppRemoteConfig.RefreshAsync(0, "test");
    app.Await([&refresh] { return refresh.IsOver(); });
    EXPECT_TRUE(app.HasLogged("seasonal_xmas_advent_enabled can't be read as Bool, its default holds: 'perhaps'"));
}

TEST_F(RemoteServices, SettingsForNobodyAreNamed) {
    Launch(R"({ "services/clod": { "address": "https://values.test" } })");
    EXPECT_TRUE(app.HasLogged("services.json has nothing for services/cloud, but for services/clod"));
}

TEST_F(RemoteServices, ABrokenAnswerChangesNothing) {
    const std::string good = Ok(R"({ "seasonal_xmas_advent_enabled": "0" })");
    server->Say(good);
    LaunchWithCloud();
    app.Await([this] { return IsFetchComplete(); });

    const struct {
        const char* name;
        std::string answer;
        const char* problem;
    } cases[] = {
        {"failure", LoopbackServer::Answer("500 Oops", "{}"), "the server answers with status 500"},
        {"other page", LoopbackServer::Answer("200 OK", "<html>Welcome to our net</html>"), "the answer is no JSON"},
        {"other text", LoopbackServer::Answer("200 OK", R"({ "values": [1] })"), "the answer holds no values"},
        {"lost end", good.substr(0, good.size() - 9), "no connection, or no whole answer within 7 s"},
        {"lost start", "HTTP/1.", "no connection, or no whole answer within 7 s"},
    };
    for (const auto& [name, answer, problem] : cases) {
        server->Say(answer);
        app.lines.clear();
        const Task<bool> refresh = AppRemoteConfig.RefreshAsync(0, name);
        app.Await([&refresh] { return refresh.IsOver(); });
        EXPECT_EQ(advent->Read(), (Answer{false, Remote})) << name;
        EXPECT_TRUE(app.HasLogged(Format("fetch ({0}, max age 0 min) failed", name))) << name;
        EXPECT_TRUE(app.HasLogged(problem)) << name;
        EXPECT_FALSE(app.HasLogged("127.0.0.1")) << name;
    }
}

TEST_F(RemoteServices, HolidaysComeWithTheirSeasons) {
    using enum RemoteHolidayData::HolidayType;
    const std::pair<DateTime, RemoteHolidayData::HolidayType> days[] = {
        {DateTime::At(2026, 9, 30, 23), None},      {DateTime::At(2026, 10, 1), Halloween},
        {DateTime::At(2027, 11, 7, 23), Halloween}, {DateTime::At(2026, 11, 8), None},
        {DateTime::At(2026, 12, 1), Xmas},          {DateTime::At(2027, 1, 6, 23), Xmas},
        {DateTime::At(2027, 1, 7), None},           {DateTime::At(2027, 3, 15), Easter},
        {DateTime::At(2027, 4, 30, 23), Easter},    {DateTime::At(2027, 5, 1), None},
    };
    for (const auto& [day, expected] : days) {
        app.SetUtc(day);
        Launch();
        app.Frame(5);
        EXPECT_EQ(holiday->Holiday(), expected) << DateText(day);
        DestroyNow(&Tidewell::RemoteConfig::Instance()->Object());
    }
}

TEST_F(RemoteServices, AUserCanHaveHalloweenAtAnyTime) {
    Launch(R"({ "services/flags": { "defaults": { "seasonal_halloween": "true" } } })");
    app.Frame(5);
    EXPECT_EQ(holiday->Holiday(), RemoteHolidayData::HolidayType::Halloween);
}

TEST_F(RemoteServices, FlagsFromAfarSwitchTheHoliday) {
    server->Say(Ok(R"({ "player": "seven", "seasonal_easter": true })"));
    server->SendSlowly();
    Launch(Format(R"({{ "services/flags": {{ "address": "{0}seasons", "apiKey": "secret" }} }})", server->url));
    app.Await([] { return Tidewell::RemoteConfig::Instance()->Ready(); });
    EXPECT_EQ(holiday->Holiday(), RemoteHolidayData::HolidayType::Easter);
    const std::string questions = server->TakeAsked();
    EXPECT_TRUE(questions.starts_with("POST /seasons/players "));
    EXPECT_NE(questions.find("POST /seasons/flags "), questions.npos);
    EXPECT_TRUE(questions.ends_with(R"({"appVersion":"1.0","environment":"live","player":"seven"})")) << questions;
}

TEST_F(RemoteServices, TheAppCanEndWhileItsServicesAreSilent) {
    LaunchWithCloud();
    app.Frame(3);
}

TEST_F(RemoteServices, DamagedSettingsCountAsNoneAndStaySecret) {
    app.ExpectError("services.json is no JSON: services/cloud goes without its settings");
    app.ExpectError("services/flags goes without");
    app.ExpectError("services/shared_project goes without");
    Launch(R"({ "services/cloud": { "apiKey": "secret)");
    app.ExpectError("services.json is no object with a part for each");
    UserFiles::Write("services.json", "[1]");
    Services::TakeUserSettings(*holiday);
    EXPECT_EQ(advent->Read(), (Answer{true, Local}));
    EXPECT_FALSE(app.HasLogged("secret"));
}

TEST_F(RemoteServices, KeysOnlyTravelInPrivate) {
    const struct {
        const char* address;
        bool isPrivate;
    } cases[] = {
        {"https://values.test/v1", true},
        {"http://127.0.0.1:80/v1", true},
        {"http://localhost", true},
        {"http://values.test/v1", false},
        {"http://127.0.0.1.values.test", false},
        {"ftp://localhost", false},
        {"http://localhost:80@values.test", false},
        {"", false},
    };
    bool isAsked = false;
    Http::Serve("", [&isAsked](const HttpRequest&) {
        isAsked = true;
        return HttpResponse{.body = R"({ "values": {} })"};
    });
    for (const auto& [address, isPrivate] : cases) {
        isAsked = false;
        const auto answer = Services::ValueServer::Ask(address, "secret", {}, 1).Run();
        app.Frame(2);
        EXPECT_EQ(isAsked, isPrivate) << address;
        EXPECT_EQ(answer.Failure() == nullptr, isPrivate) << address;
    }
}

}  // namespace
}  // namespace TC::World::RemoteConfig
