/*
 * Warms up audio lines from small configs put into a test app, and checks that a line either
 * becomes ready or logs why it could not. Each config but one lacks something different, so each
 * problem has its own message, and a failed warm-up leaves the line to load when it is played.
 */
#include "advent/house/day/solve/audio_warmup.h"

#include "core/voruziv/locale/localization_helpers.h"
#include "tests/hub/hub_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

// What keeps a line from being loaded ahead is told, and nothing else comes of it.
TEST(AudioWarmup, LoadsWhatItCan) {
    Hub::HubApp app;
    // Wraps the text as an AudioConfig and stores it under the key by which an audio reference
    // finds it.
    const auto config = [&app](const char* key, const char* text) {
        app.Put("data", key, R"({ "Tidewell.VorUziv.Audio.AudioConfig": )" + std::string(text) + " }");
    };
    config("mute", R"({ "_group": "SFX" })");
    config("sound", R"({ "_group": "SFX", "_audioReferences": [{ "key": "pop", "assetReference": "sfx/pop" }] })");
    config("unset", R"({ "_group": "SFX", "_audioReferences": [{ "key": "pop" }] })");
    // Its clip is the same one that works for sound. It fails because a VO key must also be in
    // AudioAssetTable, which is not asked of SFX.
    config("line",
           R"({ "_group": "VO", "_audioReferences": [{ "key": "nobody-says-it", "assetReference": "sfx/pop" }] })");
    Tidewell::VorUziv::Audio::AudioLocalizationHelper::Init();

    const struct {
        const char* line;
        const char* problem;  // none: it is ready
    } cases[] = {
        {"sound", nullptr},
        {"missing", "its AudioConfig did not load"},
        {"mute", "mute has no clip"},
        {"unset", "pop has no valid clip reference"},
        {"line", "nobody-says-it is not in AudioAssetTable"},
    };
    for (const auto& [line, problem] : cases) {
        const auto warmup = AdventAudioWarmup::Start(AdventAudioReference(line), line);
        // Waits for either outcome, since a line that fails never becomes ready and waiting for
        // that alone would not end well.
        app.Await([&] { return warmup->IsReady() || app.HasLogged(Format("warm-up of {0}: ", line)); });
        EXPECT_EQ(warmup->IsReady(), !problem) << line;
        if (problem) {
            EXPECT_TRUE(app.HasLogged(Format("warm-up of {0}: {1}; it loads when it plays", line, problem))) << line;
        }
        // Release is called for failed warm-ups too, and afterwards even the good one no longer
        // counts as ready.
        warmup->Release();
        EXPECT_FALSE(warmup->IsReady());
    }

    // The cases above have logged their problems, so the lines are cleared to show that an empty
    // reference adds none: it is not ready, but that is no problem to report.
    app.lines.clear();
    EXPECT_FALSE(AdventAudioWarmup::Start({}, "nothing")->IsReady());
    EXPECT_TRUE(app.lines.empty());
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
