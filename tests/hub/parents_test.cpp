/*
 * Goes through the pages for parents as a parent would: tabs, switches, questions, links and the
 * newsletter. Many rows depend on fields that whoever publishes the app fills in, so the tests
 * write those fields and let the component set itself up again. Addresses are read from the
 * device's list of opened ones, and requests go to a server played by the test. The newsletter has
 * a fixture of its own, built on that of the pages.
 */
#include <gmock/gmock.h>

#include "core/audio/audio_manager.h"
#include "core/player/player_manager.h"
#include "engine/device/device.h"
#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "engine/net/address.h"
#include "engine/net/http.h"
#include "engine/scene/text/json_fields.h"
#include "engine/sound/sound_mixer.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text_input.h"
#include "engine/ui/toggle.h"
#include "hub/hub_globals.h"
#include "hub/parents/crashlytics_manager.h"
#include "hub/parents/newsletter.h"
#include "hub/parents/parents_manager.h"
#include "tests/hub/hub_app.h"

using namespace Engine;
using Tidewell::Audio::AudioManager;

namespace Hub {

class Parents : public testing::Test {
protected:
    Parents() { app.Frame(3); }
    void OpenPage(const std::string& page) {
        app.Tap("Pages/Tabs/" + page);
        app.Frame(2);
    }
    // Strings together the pages that are shown, so two at once give a name that equals neither
    // and the comparison fails.
    std::string Page() {
        std::string shown;
        for (const std::string page : {"Learning", "Settings", "Privacy"}) {
            if (app["Pages/Sheet/" + page].IsActive()) shown += page;
        }
        return shown;
    }
    // Sets fields of a component, as whoever publishes the app does in the scene's text.
    template <class T>
    T& Set(const std::string& path, const std::string& fields) {
        // Fields that the text doesn't mention keep their values. What a component works out from
        // them at its creation isn't renewed here, so callers that need it call OnCreated as well.
        T& component = app.Get<T>(path);
        EXPECT_TRUE(FromJson(Json::Parse(fields, "fields"), component, "fields"));
        return component;
    }
    static constexpr auto settings = "Pages/Sheet/Settings/Content/";
    static constexpr auto privacy = "Pages/Sheet/Privacy/Content/";
    HubApp app{"hub_parents"};
};

TEST_F(Parents, TurnPages) {
    EXPECT_EQ(Page(), "Learning");
    // The privacy page comes twice because a tap on the tab of an open page must leave it open.
    for (const std::string page : {"Settings", "Privacy", "Privacy", "Learning"}) {
        OpenPage(page);
        EXPECT_EQ(Page(), page);
    }
    app.Tap("Pages/Back");
    EXPECT_EQ(app.Place(), "hub_main_menu");
}

TEST_F(Parents, OpenAllLevels) {
    OpenPage("Settings");
    for (const bool isUnlocked : {true, false}) {
        app.Tap(std::string(settings) + "Levels/Switch");
        EXPECT_EQ(HubGlobals::IS_UNLOCKED_ALL(), isUnlocked);
    }
    HubGlobals::SetUnlockedAll(true);
    // The page is opened anew, as the switch has to show a state that was set elsewhere.
    app.Open("hub_parents");
    EXPECT_TRUE(app.Get<Toggle>(std::string(settings) + "Levels/Switch").IsOn());
}

TEST_F(Parents, MuteEverythingWhateverWasOff) {
    AudioManager& audio = *AudioManager::Instance();
    // One of the three kinds is off beforehand. A switch that merely flipped each of them would
    // turn this one on while it mutes the others.
    audio.ToggleSFX();
    OpenPage("Settings");
    app.Tap(std::string(settings) + "Sound/Switch");
    EXPECT_FALSE(audio.MusicOn || audio.SfxOn || audio.VoOn);
    EXPECT_EQ(SoundMixer::Volume(), 0) << "films and the advent are still heard";
    app.Tap(std::string(settings) + "Sound/Switch");
    // Switching on again brings back all three, the effects too, although they were off before.
    EXPECT_TRUE(audio.MusicOn && audio.SfxOn && audio.VoOn);
    EXPECT_EQ(SoundMixer::Volume(), 1);
}

TEST_F(Parents, ResetProgressOnlyWhenTheyMeanIt) {
    Player::PlayerManager& player = *Player::PlayerManager::Instance();
    player.UnlockLetter("sh");
    HubGlobals::ForceProceedToNextActivity();  // the child has just played, and hasn't been on the pathway since
    OpenPage("Settings");
    Screen::Set({1024, 600}, 170, {{0, 0}, {1024, 600}});  // a small tablet: a finger covers much
    // "No" has to come first, since "Yes" wipes the progress that both rounds look at.
    for (const std::string answer : {"No", "Yes"}) {
        app.Tap(std::string(settings) + "Reset/Button");
        app.Run(0.4f);
        const Box keep = app.Get<Rect>("Reset/Window/Buttons/No").WorldArea();
        app.Press("Reset/Window/Buttons/Yes");
        // The finger presses "Yes" and lets go just inside the right edge of "No". That is an
        // answer to neither: the progress stays, and so does the window, which the tap below still
        // needs.
        app.Move(Camera::Main()->ToScreen({keep.max.x - 0.01f, keep.Center().y}));
        app.Release();
        EXPECT_TRUE(player.IsLetterUnlocked("sh")) << "who slides off has thought better of it";
        app.Tap("Reset/Window/Buttons/" + answer);
        EXPECT_EQ(player.IsLetterUnlocked("sh"), answer == "No");
        EXPECT_EQ(HubGlobals::ProceedToNextActivity(), answer == "No");
        // With "Yes" the window shows that it is busy before it closes; with "No" there is nothing
        // to wait for.
        EXPECT_EQ(app["Reset/Window/Busy"].IsActive(), answer == "Yes");
        app.Run(1.4f);
        EXPECT_FALSE(app["Reset"].IsActive());
        EXPECT_EQ(app[std::string(settings) + "Reset/Done"].IsActive(), answer == "Yes");
    }
}

TEST_F(Parents, SeeNothingThatLeadsNowhere) {
    OpenPage("Settings");
    // No addresses are filled in here, so the rows that would need one stay hidden.
    for (const char* row : {"Rate", "Newsletter"}) EXPECT_FALSE(app[std::string(settings) + row].IsActive()) << row;
    OpenPage("Privacy");
    for (const char* row : {"Web", "Crashes"}) EXPECT_FALSE(app[std::string(privacy) + row].IsActive()) << row;
}

TEST_F(Parents, ReachTheWebByTheLinksThatHaveAnAddress) {
    const std::string links = std::string(privacy) + "Web/Links/";
    // One link changes its place and another is taken away, so links have to be found by their
    // names and not by their order or number.
    app[links + "Terms"].SetSiblingIndex(0);
    DestroyNow(&app[links + "Credits"]);
    OpenPage("Privacy");
    const std::pair<std::string, std::string> addresses[] = {
        {"urlAboutLW", "About"},        {"urlWebsiteLW", "Website"},  {"urlMoreAppsLW", "Apps"},
        {"urlPrivacyPolicy", "Policy"}, {"urlPrivacyTerms", "Terms"}, {"urlPrivacyConditions", "Conditions"}};
    std::vector<std::string> opened;
    for (const auto& [field, link] : addresses) {
        // The reference into the vector is used up before the next turn adds to it, when its text
        // might move elsewhere in memory.
        const std::string& address = opened.emplace_back("https://letters.example/" + link);
        // OnCreated has already run with the old fields when the scene opened; calling it again
        // makes the links follow the new address.
        Set<ParentsManager>("Pages", "{ \"" + field + "\": \"" + address + "\" }").OnCreated();
        app.Frame();
        app.Get<ScrollView>("Pages/Sheet/Privacy").SetVerticalPosition(0.5f);
        app.Frame();
        // One field is filled in at a time, so exactly the link that belongs to it may be seen.
        for (const SceneObject* shown : app[links].Children()) EXPECT_EQ(shown->IsActive(), shown->Name() == link);
        app.Tap(links + link);
        EXPECT_EQ(Device::OpenedAddresses(), opened);
        // Emptied for the next turn, whose call of OnCreated then hides this link again.
        Set<ParentsManager>("Pages", "{ \"" + field + "\": \"\" }");
    }
}

TEST_F(Parents, RateTheAppInItsStore) {
    Set<ParentsManager>("Pages", R"({ "_storeHost": "https://store.example" })").OnCreated();
    OpenPage("Settings");
    app.Tap(std::string(settings) + "Rate/Button");
    app.Run(0.4f);
    EXPECT_EQ(app.Get<Text>("Rate/Window/Title").text, "Do you like Letterlings?");
    EXPECT_EQ(app.Get<Text>("Rate/Window/Buttons/Later/Word").text, "Later");
    app.Tap("Rate/Window/Buttons/Yes");
    // The host comes from the field, and the rest of the address is added by the code for the
    // store.
    EXPECT_EQ(Device::OpenedAddresses().back(), "https://store.example/store/apps/details?id=letterlings");
    app.Run(0.4f);
    EXPECT_FALSE(app["Rate"].IsActive());
}

TEST_F(Parents, DecideAboutCrashReports) {
    std::string answers;
    Set<CrashlyticsManager>(std::string(privacy) + "Crashes", R"({ "_privacyUrl": "https://letters.example/privacy" })")
        .Event_UserInteraction.Add(Callback<bool>(&app, [&](bool agrees) { answers += agrees ? "yes " : "no "; }));
    OpenPage("Privacy");
    for (const std::string button : {"Yes", "No"}) {
        app.Tap("Pages/Sheet/Privacy/Content/Crashes/Button");
        app.Run(0.4f);
        app.Tap("Consent/Window/Buttons/" + button);
        app.Run(0.4f);
        EXPECT_FALSE(app["Consent"].IsActive());
    }
    // Each tap on an answer is reported once, in the order given.
    EXPECT_EQ(answers, "yes no ");

    app.Tap("Pages/Sheet/Privacy/Content/Crashes/Button");
    app.Run(0.4f);
    app.Tap("Consent/Window/More");
    app.Run(0.4f);
    // The way out to the web leads through the gate, so nothing is opened until the four digits of
    // a year are in.
    EXPECT_TRUE(Device::OpenedAddresses().empty());
    auto* gate = Scenes::FindFirst<ParentGate2>();
    for (const int digit : {1, 9, 8, 4}) gate->OnClickNumber(digit);
    EXPECT_EQ(Device::OpenedAddresses().back(), "https://letters.example/privacy");
}

class Newsletter : public Parents {
protected:
    // Runs after the constructor of the base class, so the page is already open when the key is
    // set and the form is brought into view.
    Newsletter() {
        SetKey("secret-eu1");
        OpenPage("Settings");
        app.Get<ScrollView>("Pages/Sheet/Settings").SetVerticalPosition(0);
        app.Frame();
        // Keeps each request and answers with whatever status holds at that moment, so a test can
        // change it between two sign-ups.
        Http::Serve("https://", [this](const HttpRequest& request) {
            requests.push_back(request);
            return HttpResponse{.status = status};
        });
    }
    // What the parent reads after signing up.
    std::string SignUp(const std::string& address) {
        app.Get<TextInput>(form + "Address").SetText(address);
        app.Tap(form + "Button");
        // Any text ends the waiting. A second sign-up therefore relies on the tap having emptied
        // the answer to the first.
        app.Await([&] { return !app.Get<Text>(form + "Answer").text.empty(); });
        return app.Get<Text>(form + "Answer").text;
    }
    void SetKey(const std::string& key) {
        // Changes the very list that the app itself looks up, so the next sign-up works with the
        // new key.
        auto& list = *Content::Find<Ninebark::MailingList>("services/newsletter");
        list.host = "letters.example", list.apiKey = key, list.listId = "7";
    }
    const std::string form = std::string(settings) + "Newsletter/";
    std::vector<HttpRequest> requests;
    int status = 200;
};

TEST_F(Newsletter, GoesToWhoSignsUp) {
    EXPECT_THAT(SignUp("Ann <ann@example.org>"), testing::StartsWith("Thank you"));
    ASSERT_EQ(requests.size(), 1u);
    // The server's name begins with what follows the dash in the key, here "eu1".
    EXPECT_EQ(requests[0].url, "https://eu1.letters.example/3.0/lists/7/members");
    // The bare address is taken out of the angle brackets, and the name before it isn't sent.
    EXPECT_EQ(requests[0].body, R"({"email_address":"ann@example.org", "status":"subscribed"})");
    EXPECT_EQ(requests[0].headers[1].value, "apikey secret-eu1");
    // The key belongs in the header of the request and must not turn up in the log.
    EXPECT_FALSE(app.HasLogged("secret"));
    status = 400;
    EXPECT_THAT(SignUp("ann@example.org"), testing::StartsWith("That didn’t work"));
    EXPECT_TRUE(app.HasLogged("takes no address: the server answers with status 400"));
}

TEST_F(Newsletter, AsksNobodyInVain) {
    EXPECT_THAT(SignUp("ann at home"), testing::StartsWith("That didn’t work"));
    // None of these keys names a server: the first is empty, the second has no dash, and the third
    // has nothing after it.
    for (const char* key : {"", "secret", "secret-"}) {
        SetKey(key);
        EXPECT_THAT(SignUp("ann@example.org"), testing::StartsWith("That didn’t work")) << key;
    }
    // The bad address and the three bad keys were turned down before anything was sent.
    EXPECT_TRUE(requests.empty());
}

}  // namespace Hub
