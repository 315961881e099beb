/*
 * Plays sounds through an audio bus and checks what is heard, which status each request ends with
 * and which channel it was given. A request goes from the bus to the AudioManager in the scene,
 * which hands out a channel, and the channel reports its end through a callback. The rules differ
 * by group: one music replaces another gradually, voice lines cut each other off within their own
 * group, and effects run freely. Time moves only when a test runs the app, so the waits in the
 * tests are chosen to fall before, inside or after a change.
 */
#include "core/voruziv/audio/audio_bus.h"

#include "core/voruziv/audio/audio_manager.h"
#include "engine/data/text_tables.h"
#include "engine/device/preferences.h"
#include "engine/sound/sound_mixer.h"
#include "tests/core/audio/tones.h"

using namespace Engine;

namespace Tidewell::VorUziv::Audio {
namespace {

class Bus : public testing::Test {
protected:
    Bus() {
        app.Put("data", "bus", R"({ "AudioBus": {} })");
        app.Put("tables", "en/AudioAssetTable", R"({ "hello": "hello", "bye": "bye", "ho": "ho" })");
        // A configuration without a "_group" plays as music.
        Add("tune", R"("_loop": true)", 10);
        Add("march", R"("_loop": true, "_volumeScale": 0.8)", 10);
        Add("pop", R"("_group": "SFX")");
        // Lines of both voice groups find their clip through the table above, so each key needs an
        // entry there.
        for (const char* line : {"hello", "bye"}) Add(line, R"("_group": "VO")");
        Add("ho", R"("_group": "VO_CHARACTER")");
        app.Put("scenes", "advent", R"({ "children": { "Audio": {
            "Tidewell.VorUziv.Audio.AudioManager": { "_audioBus": "bus" } } } })");
        app.Load("advent");
        app.Frame(2);
    }
    // A sound of one clip; all three have the same name.
    void Add(const std::string& key, const std::string& fields, float seconds = 1) {
        // The key names the clip, the configuration and its single row alike.
        tones.Add(key, seconds);
        AddConfig(key, fields, R"({ "key": ")" + key + R"(", "assetReference": ")" + key + R"(" })");
    }
    // Both texts are pasted into the JSON as they stand: fields without braces around them, rows
    // separated by commas. Empty rows give an empty list of references.
    void AddConfig(const std::string& key, const std::string& fields, const std::string& rows) {
        app.Put("data", key,
                R"({ "Tidewell.VorUziv.Audio.AudioConfig": { "_audioReferences": [)" + rows + "], " + fields + " } }");
    }
    // Asks for a sound, and writes down how it ends: "pop COMPLETE ". The last channel that started is `channel`.
    void Play(const std::string& key, float delay = 0) {
        // A successful request sets `channel` before this returns, so a test may use it at once. A
        // request that is turned away leaves the earlier value in place.
        bus().DispatchPlay(AudioConfigAssetReference(key), delay,
                           {&app, [this, key](AudioStatus status) { ended += key + " " + EnumName(status) + " "; }},
                           {&app, [this](AudioChannel* started) { channel = started; }});
    }
    static AudioBus& bus() { return *Content::Find<AudioBus>("bus"); }

    TestApp app;
    // Must be declared after the app, which it takes in its constructor.
    Tones tones{app};
    AudioChannel* channel = nullptr;
    std::string ended;
};

TEST_F(Bus, CarriesNothingWithoutAManager) {
    app["Audio"].SetActive(false);
    Play("pop");
    app.Run(0.2f);
    // A request made while the manager is inactive is dropped: there is no sound, and not even a
    // status.
    EXPECT_EQ(ended + app.Sounds(), "");
    app["Audio"].SetActive(true);
    Play("pop");
    app.Run(0.2f);
    EXPECT_EQ(app.Sounds(), "pop");
}

TEST_F(Bus, OneMusicGivesWayToAnother) {
    Play("tune");
    app.Run(0.5f);
    // Emptied so that the next check proves the second request handed over the running channel,
    // and not merely that an old pointer was left.
    AudioChannel* tune = std::exchange(channel, nullptr);
    Play("tune");
    app.Frame();
    EXPECT_EQ(channel, tune) << "it goes on";
    Play("march");
    // The change takes time: 0.45 s after the request only the tune is heard, at 0.65 s both, and
    // at 1.15 s the march alone.
    app.Run(0.45f);
    EXPECT_EQ(app.Sounds(), "tune");
    app.Run(0.2f);
    EXPECT_EQ(app.Sounds(), "tune march");
    EXPECT_EQ(channel->Name(), "Audio Channel | march | Playing");
    app.Run(0.5f);
    EXPECT_EQ(app.Sounds(), "march");
    // Music that gives way to other music counts as COMPLETE, not as STOPPED.
    EXPECT_EQ(ended, "tune COMPLETE ");
    EXPECT_EQ(tune->Name(), "Audio Channel");
}

TEST_F(Bus, TheMusicThatWasAskedForLastPlaysAlone) {
    for (const std::vector<std::string>& wishes :
         std::vector<std::vector<std::string>>{{"tune", "tune"}, {"tune", "march"}, {"tune", "march", "tune"}}) {
        // Without a pause the wishes follow each other at once; with 0.1 s the next one comes
        // while a change is still going on. The third list even returns to the music that is on
        // its way out.
        for (const float pause : {0.f, 0.1f}) {
            for (const std::string& wish : wishes) {
                Play(wish);
                app.Run(pause);
            }
            app.Run(3);
            EXPECT_EQ(app.Sounds(), wishes.back()) << wishes.size() << " wishes, one each " << pause << " s";
            // The next round has to start without music, or its first wish would already be a
            // change.
            bus().DispatchStopAll(AudioGroup::MUSIC);
        }
    }
}

TEST_F(Bus, TheTwoVoicesSpeakTogetherEachWithOneLine) {
    Add("choir", R"("_group": "VO", "_canOverlap": true)");
    Add("story", R"("_group": "VO", "_cannotOverride": true)");
    app.Put("tables", "en/AudioAssetTable",
            R"({ "hello": "hello", "bye": "bye", "ho": "ho", "choir": "choir", "story": "story" })");
    TextTables::SetLocale("en");
    Play("hello");
    Play("ho");
    app.Run(0.1f);
    EXPECT_EQ(app.Sounds(), "hello ho");
    // "bye" cuts off "hello" because both are VO, while "ho" belongs to VO_CHARACTER and goes on.
    // "choir" may overlap and so joins them.
    Play("bye");
    app.Run(0.1f);
    EXPECT_EQ(app.Sounds(), "ho bye");
    Play("choir");
    app.Run(0.1f);
    EXPECT_EQ(app.Sounds(), "ho bye choir");
    bus().DispatchStopAll(AudioGroup::VO);
    app.Frame();
    EXPECT_EQ(app.Sounds(), "ho");
    EXPECT_EQ(ended, "hello STOPPED bye STOPPED choir STOPPED ");

    ended.clear();
    Play("story");
    app.Run(0.1f);
    AudioChannel* story = channel;
    Play("choir");
    app.Run(0.1f);
    // A line that cannot be overridden turns away even one that may overlap. The refused request
    // is told RETURNED and gets no channel, which the next check shows.
    EXPECT_EQ(ended, "choir RETURNED ");
    EXPECT_EQ(channel, story);
}

// The first one's configuration is still on its way when the second one's has arrived.
TEST_F(Bus, TheLineThatWasAskedForLastSpeaks) {
    tones.Add("long", 5);
    AddConfig("slow", R"("_group": "VO", "_audioClips": ["long"])", R"({ "key": "bye" })");
    Play("slow");
    Play("hello");
    app.Run(0.2f);
    EXPECT_EQ(app.Sounds(), "hello");
    // RETURNED, since it was never heard; a line cut off while it speaks ends as STOPPED.
    EXPECT_EQ(ended, "slow RETURNED ");
}

TEST_F(Bus, TellsHowEachRequestHasEnded) {
    AddConfig("no rows", R"("_group": "SFX")", "");
    AddConfig("no clip", R"("_group": "SFX")", R"({ "key": "x", "assetReference": "lost" })");
    AddConfig("no reference", R"("_group": "SFX")", R"({ "key": "x" })");
    AddConfig("untranslated", R"("_group": "VO")", R"({ "key": "x", "assetReference": "hello" })");
    // Without a configuration, or with one that has no rows, a request is INVALID. If only the
    // clip is missing it still ends as COMPLETE, so whoever waits for the end of a line is not
    // held up.
    const struct {
        const char *key, *status, *says;
    } cases[] = {
        {"", "INVALID", nullptr},
        {"lost", "INVALID", nullptr},
        {"no rows", "INVALID", "[AudioConfig] No Audio References: no rows"},
        {"no clip", "COMPLETE", nullptr},
        {"no reference", "COMPLETE", "[AudioConfigLoader] AssetReference is not valid!"},
        {"untranslated", "COMPLETE", "[AudioConfigLoader] Localized audio clip could not be found!"},
        {"pop", "COMPLETE", nullptr},
    };
    for (const auto& [key, status, says] : cases) {
        ended.clear();
        Play(key);
        // Longer than the one second of "pop", so the channel is free again before the next case.
        app.Run(1.2f);
        EXPECT_EQ(ended, std::string(key) + " " + status + " ");
        EXPECT_TRUE(!says || app.HasLogged(says)) << says;
    }
    EXPECT_EQ(app["Audio"].Children().size(), 1u) << "one channel served them all, and no loader is left";
}

TEST_F(Bus, AListenerThatThrowsHoldsUpNobody) {
    const auto fail = [] { throw std::runtime_error("oh no"); };
    // Pointers to members let the same round run for each of the three events. The callback added
    // below throws in every round as well, and still the channel must become free and the
    // request's own callback must be told.
    for (const auto moment : {&AudioChannel::eventLoaded, &AudioChannel::eventPlaying, &AudioChannel::eventComplete}) {
        Play("hello");
        (channel->*moment).Add(&app, fail);
        channel->AddCallback({&app, [&](AudioStatus) { fail(); }});
        app.Run(1.2f);
        EXPECT_TRUE(channel->isAvailable());
        EXPECT_EQ(std::exchange(ended, ""), "hello COMPLETE ");
    }
    app.ExpectError("At the end of hello: std::runtime_error: oh no");
    app.ExpectError("When hello ");
}

TEST_F(Bus, LinesAreSpokenInTheLanguageOfTheApp) {
    tones.Add("hallo", 1);
    // The German table has no "ho", so that line has to come from the English one.
    app.Put("tables", "de/AudioAssetTable", R"({ "hello": "hallo" })");
    TextTables::SetLocale("de");
    Play("hello");
    Play("ho");
    app.Run(0.1f);
    EXPECT_EQ(app.Sounds(), "hallo ho");
}

TEST_F(Bus, AClipIsThereUntilItsLastChannelEnds) {
    Play("pop");
    app.Run(0.5f);
    Play("pop");
    // The first "pop" ended at 1 s and the second, begun at 0.5 s, lasts until 1.5 s; now it is
    // 1.2 s. If the end of the first released the clip, the second would fall silent, hence the
    // check of the loudness.
    app.Run(0.7f);
    EXPECT_EQ(app.Sounds(), "pop");
    EXPECT_GT(SoundMixer::Loudest(), 0.1f);
    EXPECT_TRUE(Content::Find<SoundClip>("pop")->GetResident()->IsHere());
}

TEST_F(Bus, RowsTakeTurnsWhenTheyStart) {
    for (const char* clip : {"one", "two"}) tones.Add(clip, 1);
    AddConfig("giggle", R"("_group": "SFX")",
              R"({ "key": "one", "assetReference": "one" }, { "key": "two", "assetReference": "two" })");
    std::string heard;
    // A turn is used up when a sound starts, not when it is asked for. The second request is
    // stopped before its clip starts, so the third still gets "two", and the fourth begins again
    // with "one".
    for (const bool isStopped : {false, true, false, false}) {
        Play("giggle");
        if (isStopped) channel->Stop();
        app.Run(0.1f);
        if (!isStopped) heard += channel->key() + " ";
    }
    EXPECT_EQ(heard, "one two one ");
}

TEST_F(Bus, ASoundCanPauseAndFade) {
    Play("tune", 0.5f);
    // The clip has not been loaded yet, so its length is unknown and reads as 0.
    EXPECT_EQ(channel->length(), 0);
    app.Run(0.2f);
    EXPECT_TRUE(channel->isPlaying()) << "from its delay on";
    EXPECT_EQ(channel->length(), 10);
    app.Run(0.5f);
    channel->Pause();
    const double time = channel->time();
    app.Run(1);
    EXPECT_EQ(channel->time(), time);
    EXPECT_TRUE(channel->isPlaying() && channel->isPaused());
    EXPECT_EQ(channel->Name(), "Audio Channel | tune | Paused");
    // Fading in also resumes a paused sound. Halfway through the 0.5 s the volume is about 0.5,
    // and it stays at 1 after the end.
    channel->FadeIn(0.5f);
    EXPECT_EQ(channel->Name(), "Audio Channel | tune | Playing");
    app.Run(0.25f);
    EXPECT_NEAR(channel->audioSource()->volume, 0.5f, 0.05f);
    app.Run(0.5f);
    EXPECT_EQ(channel->audioSource()->volume, 1);
    channel->Pause();
    bus().DispatchFadeOut(AudioGroup::MUSIC, 1);
    // No frame has run since the fade was asked for, so a paused channel ends within the call.
    EXPECT_EQ(ended, "tune COMPLETE ") << "what is paused needs no fade";
}

TEST_F(Bus, SwitchesAreStoredAndToldToEveryone) {
    std::string told;
    bus().eventVolumeChange.Add(
        &app, [&](AudioGroup group, float volume) { told += EnumName(group) + (volume > 0 ? " on " : " off "); });
    Play("march");
    Play("hello");
    app.Run(0.1f);
    AudioChannel* hello = channel;
    bus().DispatchSetMuteState(AudioGroup::MUSIC, true);
    bus().DispatchSetMuteState(AudioGroup::VO, true);
    // Muting VO covers VO_CHARACTER too, unlike DispatchStopAll, which leaves the other voice
    // speaking.
    EXPECT_EQ(told, "MUSIC off VO off VO_CHARACTER off ");
    EXPECT_EQ(hello->audioSource()->volume, 0);
    Play("ho");
    app.Run(0.1f);
    EXPECT_EQ(channel->audioSource()->volume, 1) << "a line that comes later is heard all the same";
    // The fallback is 1, so a 0 can only come from the stored switch.
    EXPECT_EQ(Preferences::Get("AudioMusicOn", 1), 0);

    // Only a stored 1 means on; 2 counts as off just like 0. The scene is loaded anew each time so
    // that the changed preference is read.
    for (const auto& [stored, isOn] : {std::pair(0, false), {1, true}, {2, false}}) {
        Preferences::Set("AudioSfxOn", stored);
        app.Load("advent");
        app.Frame(2);
        // Starts with the wrong answer, so a callback that is not called before the check makes
        // the test fail.
        bool answer = !isOn;
        bus().DispatchGetMuteState(AudioGroup::SFX, {&app, [&](bool on) { answer = on; }});
        EXPECT_EQ(answer, isOn) << stored;
    }
}

}  // namespace
}  // namespace Tidewell::VorUziv::Audio
