/*
 * Plays sounds of known length in a test app and checks what is heard, how loud it is and whose
 * completion has been called. Each test asks the audio manager for something, lets the app's time
 * run and compares the names of the clips that sound at that moment. The three kinds follow
 * different rules: one music fades into the next, voice lines interrupt, refuse or wait for each
 * other, and effects sound together. The completions write into one string, so it shows their
 * order as well as those that were never called.
 */
#include "core/audio/audio_manager.h"

#include "core/spare/audio_manager_test_buttons.h"
#include "engine/device/preferences.h"
#include "engine/sound/sound_mixer.h"
#include "engine/ui/button.h"
#include "tests/core/audio/tones.h"

using namespace Engine;

namespace Tidewell::Audio {
namespace {

// Gives each test an app with a manager and the sounds below. The times in the tests rest on their
// lengths: a line lasts one second, pop two, and the music loops.
class AppAudio : public testing::Test {
protected:
    AppAudio() {
        Add("tune", 10, R"("loop": true)");
        Add("march", 10, R"("loop": true, "volumeScale": 0.8)");
        Add("pop", 2, R"("group": "SFX")");
        Add("hello", 1, R"("group": "VO")");
        Add("bye", 1, R"("group": "VO")");
        Add("story", 1, R"("group": "VO", "cannotOverride": true)");
        // A sound without clips, for the test of what is said when nothing plays.
        app.Put("data", "nothing", R"({ "Tidewell.Audio.AudioConfig": {} })");
        app.Frame();
    }
    // A sound of one clip, which has the same name.
    void Add(const std::string& key, float seconds, const std::string& fields) {
        // The clip and the sound that plays it are separate content under the same key, so a test
        // can use one name for both.
        tones.Add(key, seconds);
        app.Put("data", key,
                R"({ "Tidewell.Audio.AudioConfig": { "audioClips": [")" + key + R"("], )" + fields + " } }");
    }
    // A completion that writes down whose it was.
    AudioCompleteDelegate Note(const std::string& name) {
        // The space after each name keeps them apart, so that "bye story " tells the order too.
        return {&app, [this, name] { ended += name + " "; }};
    }
    static float VolumeOf(const AudioChannel* channel) { return channel->audioSource()->volume; }

    // The order of the members counts: the app makes the scene with the manager, and the tones and
    // the reference to the manager need it.
    TestApp app{R"({ "children": { "Audio": { "Tidewell.Audio.AudioManager": {} } } })"};
    Tones tones{app};
    AudioManager& audio = *AudioManager::Instance();
    std::string ended;
};

TEST_F(AppAudio, OneMusicGivesWayToAnother) {
    AudioChannel* tune = audio.PlayMusic("tune");
    app.Run(1);
    EXPECT_EQ(audio.PlayMusic("tune", 0, Note("tune")), tune) << "it goes on";
    AudioChannel* march = audio.PlayMusic("march");
    // The old music fades out over a second, so 0.55 of it is left after 0.45 s. The new one joins
    // in before 0.6 s, while the old one is still heard, and is alone after 1.1 s.
    app.Run(0.45f);
    EXPECT_EQ(app.Sounds(), "tune");
    EXPECT_NEAR(VolumeOf(tune), 0.55f, 0.03f);
    app.Run(0.15f);
    EXPECT_EQ(app.Sounds(), "tune march");
    app.Run(0.5f);
    EXPECT_EQ(app.Sounds(), "march");
    EXPECT_FLOAT_EQ(VolumeOf(march), 0.8f);
    EXPECT_EQ(ended, "") << "who asked for music that played already hears no end";

    // Asked for again while it fades, it comes back from where it is.
    audio.FadeOutAll(1);
    // Half of the fade from 0.8 is over, so the music is at 0.4. It rises from there on the same
    // channel and doesn't begin anew.
    app.Run(0.5f);
    EXPECT_EQ(audio.PlayMusic("march"), march);
    EXPECT_NEAR(VolumeOf(march), 0.4f, 0.05f);
    app.Run(0.6f);
    EXPECT_FLOAT_EQ(VolumeOf(march), 0.8f);
    EXPECT_FALSE(march->isFading());

    // No music is music, too.
    EXPECT_EQ(audio.PlayMusic(AssetReference(), 0, Note("silence")), nullptr);
    EXPECT_EQ(ended, "silence ");
    app.Run(1.1f);
    EXPECT_EQ(app.Sounds(), "");
}

TEST_F(AppAudio, TheMusicThatWasAskedForLastPlaysAlone) {
    for (const std::vector<std::string>& wishes : std::vector<std::vector<std::string>>{
             {"tune", "tune"}, {"tune", "march"}, {"tune", "march", "tune"}, {"march", "tune", "march", "tune"}}) {
        // With no pause all wishes fall together, after 0.1 s the old music is still fading alone,
        // and after 0.7 s both are heard.
        for (const float pause : {0.f, 0.1f, 0.7f}) {
            for (const std::string& wish : wishes) {
                audio.PlayMusic(wish);
                app.Run(pause);
            }
            // Longer than any of the fades, so what sounds now is what stays.
            app.Run(3);
            EXPECT_EQ(app.Sounds(), wishes.back()) << wishes.size() << " wishes, one each " << pause << " s";
            audio.StopAll();
        }
    }
}

// The present one is stopped by it, and its channel takes the new one.
TEST_F(AppAudio, ALineMayBeAskedForWhenAnotherBegins) {
    const struct {
        const char* line;
        Event<> AudioChannel::* moment;
    } cases[] = {{"hello", &AudioChannel::EventLoaded}, {"story", &AudioChannel::EventPlaying}};
    for (const auto& [line, moment] : cases) {
        ended.clear();
        AudioChannel* channel = audio.PlayVO(line, 0, Note(line));
        (channel->*moment).Add(&app, [this] {
            // This runs inside the channel's own event. The stop has to make the channel forget
            // this listener too, since the new line uses the same channel and would otherwise set
            // it off again.
            audio.StopAll();
            audio.PlayVO("bye", 0, Note("bye"));
        });
        app.Run(0.5f);
        EXPECT_EQ(app.Sounds(), "bye") << line;
        // The stopped line's completion is never called. The new line ends about a second after it
        // began, which the second look finds.
        EXPECT_EQ(ended, "");
        app.Run(0.7f);
        EXPECT_EQ(ended, "bye ");
    }
}

// Games wait until nobody speaks.
TEST_F(AppAudio, AListenerThatThrowsHoldsUpNobody) {
    // Thrown from the completion and from one of the three events in turn. The second completion
    // must be called all the same, and the channel must be free afterwards.
    const auto fail = [] { throw std::runtime_error("oh no"); };
    for (const auto moment : {&AudioChannel::EventLoaded, &AudioChannel::EventPlaying, &AudioChannel::EventComplete}) {
        AudioChannel* channel = audio.PlayVO("hello", 0, {&app, fail});
        channel->AddCallback(Note("hello"));
        (channel->*moment).Add(&app, fail);
        app.Run(1.2f);
        EXPECT_TRUE(channel->isAvailable());
        // Empties the string for the next round while it is compared.
        EXPECT_EQ(std::exchange(ended, ""), "hello ");
    }
    app.ExpectError("At the end of hello: std::runtime_error: oh no");
    app.ExpectError("When hello ");
}

TEST_F(AppAudio, ALineThatIsWaitedForEndsHoweverItEnds) {
    // The task's result is true if the line was heard to its end, and false if it was interrupted,
    // faded or never began.
    const auto speak = [&](const char* line, float delay = 0) {
        return AudioManager::Speak(AssetReference(line), delay).Run();
    };
    const Task<bool> hello = speak("hello", 0.5f);
    // Half a second of delay and one of speech make 1.5 s: not done at 1.4 s, done at 1.6 s.
    app.Run(1.4f);
    EXPECT_FALSE(hello.IsDone());
    app.Run(0.2f);
    EXPECT_TRUE(hello.IsDone() && hello.Result()) << "heard out";

    // The second line interrupts the first within the same frame, so the first task ends with
    // false and doesn't wait for ever.
    const Task<bool> bye = speak("bye"), story = speak("story");
    app.Frame(2);
    EXPECT_TRUE(bye.IsDone() && !bye.Result()) << "interrupted";
    const Task<bool> silent = speak("");
    app.Frame(2);
    EXPECT_TRUE(silent.IsDone() && !silent.Result());
    EXPECT_FALSE(story.IsDone());
    audio.FadeOutAll(0.2f);
    app.Run(0.4f);
    EXPECT_TRUE(story.IsDone() && !story.Result()) << "faded";
}

TEST_F(AppAudio, WhatMattersWaitsForItsTurnBehindAPraise) {
    audio.PlayVO("story");  // which can't be overridden
    app.Run(0.2f);
    // Speak waits behind the line that can't be overridden, while PlayVO gives up: its completion
    // is called and its line is never heard.
    const Task<bool> hello = AudioManager::Speak(AssetReference("hello")).Run();
    audio.PlayVO("bye", 0, Note("tap"));
    app.Run(0.7f);
    EXPECT_EQ(app.Sounds(), "story");
    EXPECT_EQ(ended, "tap ") << "smaller talk is left out";
    // Now 1.2 s have passed. The story ended after one, and the line that waited has followed it.
    app.Run(0.3f);
    EXPECT_EQ(app.Sounds(), "hello");
    app.Run(1);
    EXPECT_TRUE(hello.IsDone() && hello.Result());

    // Of those that nobody waits for, only the last one is still of interest. None follows a child into another scene.
    for (const bool leaves : {false, true}) {
        audio.PlayVO("story");
        app.Run(0.2f);
        // The second one takes the place of the first, which is never heard. StopAll drops the
        // waiting one along with the line that plays.
        for (const char* line : {"hello", "bye"}) AudioManager::Say(AssetReference(line));
        app.Run(0.3f);
        if (leaves) audio.StopAll();
        // In both rounds this is 1.2 s after the story began, when a waiting line would have had
        // its turn.
        app.Run(0.7f);
        EXPECT_EQ(app.Sounds(), leaves ? "" : "bye");
        app.Run(1);
        EXPECT_EQ(app.Sounds(), "");
    }
}

TEST_F(AppAudio, AnAnswerIsHeardUntilSomebodySpeaks) {
    const AssetReference answer("pop"), line("hello");
    // Three ways to speak with the same delay. The chain takes lines out of the list that it is
    // given, so it gets one of its own.
    const std::function<void()> speakers[] = {
        [&] { audio.PlayVO(line, 0.5f); },
        [&] { AudioManager::Say(line, 0.5f); },
        [&] {
            std::vector lines{line};
            audio.PlayVOChain(lines, 0.5f);
        },
    };
    for (const auto& speak : speakers) {
        AudioManager::Answer(answer);
        app.Run(0.2f);
        speak();
        // The line is due 0.5 s after it was asked for. At 0.4 s the answer is still heard, and at
        // 0.7 s it has given way.
        app.Run(0.4f);
        EXPECT_EQ(app.Sounds(), "pop");
        app.Run(0.3f);
        // While somebody speaks, a new answer is left out.
        AudioManager::Answer(answer);
        app.Frame(2);
        EXPECT_EQ(app.Sounds(), "hello");
        audio.StopAll();
    }

    // The advent's narrator has a channel of its own. Other effects play on.
    audio.PlaySFX("pop");
    AudioManager::Answer(answer);
    app.Run(0.2f);
    // Ends the answer and holds back new ones while the given channel plays. One pop remains in
    // the end: the effect, which isn't an answer.
    audio.GiveWayTo(*audio.Play("story", AudioGroup::NONE));
    app.Run(0.2f);
    AudioManager::Answer(answer);
    app.Frame(2);
    EXPECT_EQ(app.Sounds(), "pop story");
}

TEST_F(AppAudio, NobodySpeaksToAChildThatLeaves) {
    const AssetReference answer("pop"), line("hello");
    AudioManager::Answer(answer);
    app.Run(0.2f);
    // Ends what is heard within 0.1 s and turns down answers, lines and chains from then on, until
    // another scene is loaded.
    audio.Hush();
    app.Run(0.1f);
    EXPECT_EQ(app.Sounds(), "");
    AudioManager::Answer(answer);
    AudioManager::Say(line);
    std::vector lines{line};
    audio.PlayVOChain(lines);
    app.Run(0.2f);
    EXPECT_EQ(app.Sounds(), "");

    app.Put("scenes", "next", "{}");
    app.Load("next");
    app.Run(0.2f);
    // The new scene has lifted the silence, so an answer is heard again.
    AudioManager::Answer(answer);
    app.Run(0.2f);
    EXPECT_EQ(app.Sounds(), "pop");
}

TEST_F(AppAudio, OneVoiceLineAtATime) {
    audio.PlayVO("hello", 0, Note("hello"));
    app.Run(0.5f);
    AudioChannel* story = audio.PlayVO("story", 0, Note("story"));
    app.Run(0.5f);
    EXPECT_EQ(app.Sounds(), "story");
    // A refused request gives back the channel of the line that goes on, and its own completion is
    // called at once, so that whoever waits for it can go on.
    EXPECT_EQ(audio.PlayVO("bye", 0, Note("bye")), story) << "this one can't be interrupted";
    EXPECT_EQ(ended, "bye ");
    app.Run(1);
    EXPECT_EQ(ended, "bye story ") << "nobody hears of an interrupted line";
}

TEST_F(AppAudio, ALineAfterTheOther) {
    // Makes a new list for each request, because the chain takes the lines out of the one it gets.
    const auto lines = [] {
        return std::vector{AssetReference("hello"), AssetReference("bye"), AssetReference("story")};
    };
    std::vector<AssetReference> list = lines();
    audio.PlayVOChain(list, 0, Note("chain"));
    EXPECT_TRUE(list.empty());
    for (const char* line : {"hello", "bye", "story"}) {
        app.Run(0.5f);
        EXPECT_EQ(app.Sounds(), line);
        list = lines();
        // A refused chain gives back null and its completion isn't called, unlike that of a single
        // line.
        EXPECT_EQ(audio.PlayVOChain(list, 0, Note("refused")), nullptr);
        EXPECT_EQ(list.size(), 2u) << "its first line is gone, although another one speaks";
        app.Run(0.6f);
    }
    EXPECT_EQ(ended, "chain ");

    // Another line that speaks when the next one is due ends the chain.
    list = lines();
    // The same clip as an effect doesn't count as somebody speaking: the chain after it is
    // accepted.
    audio.PlaySFX("hello");
    app.Run(0.5f);
    audio.PlayVOChain(list, 0, Note("cut"));
    app.Run(0.6f);
    // Begins beside the chain's first line. When that one ends and the next is due, the story
    // still speaks, so the chain ends and calls its completion.
    audio.Play("story", AudioGroup::VO);
    app.Run(0.6f);
    EXPECT_EQ(app.Sounds(), "story");
    // Puts "chain " back, so the last part can show that a stopped chain adds nothing to it.
    EXPECT_EQ(std::exchange(ended, "chain "), "chain cut ");
    app.Run(1);

    // A faded line leads to the next one, a stopped one ends the chain.
    list = lines();
    AudioChannel* first = audio.PlayVOChain(list, 0, Note("chain"));
    app.Run(0.3f);
    // A fade counts as the line's end and the chain goes on, but StopAll ends it without calling
    // the completion.
    first->FadeOut(0.1f);
    app.Run(0.3f);
    EXPECT_EQ(app.Sounds(), "bye");
    audio.StopAll(AudioGroup::VO);
    app.Run(2);
    EXPECT_EQ(app.Sounds(), "");
    EXPECT_EQ(ended, "chain ");
    app.ExpectError("Chain is less than one");
    list.clear();
    EXPECT_EQ(audio.PlayVOChain(list), nullptr);
}

TEST_F(AppAudio, EffectsSoundTogetherAndOutliveEverythingElse) {
    // Three of the same effect get a channel each and don't replace one another.
    for (int i = 0; i < 3; ++i) audio.PlaySFX("pop", 0, Note("pop"));
    audio.PlayMusic("tune", 0, Note("tune"));
    audio.PlayVO("hello", 0, Note("hello"));
    app.Run(0.2f);
    app.Put("scenes", "next", "{}");
    app.Load("next");
    app.Run(0.4f);
    // The music and the line are still fading after the change of scene, and a moment later both
    // are gone. The music loops, so its completion shows that the fade has ended it.
    EXPECT_EQ(app.Sounds(), "pop pop pop tune hello");
    app.Run(0.2f);
    EXPECT_EQ(app.Sounds(), "pop pop pop") << "a new scene begins in silence";
    EXPECT_EQ(ended, "tune hello ");
    // Without a group the effects are spared. They stop when their own group is named.
    audio.StopAll();
    app.Frame();
    EXPECT_EQ(app.Sounds(), "pop pop pop");
    audio.StopAll(AudioGroup::SFX);
    app.Frame();
    EXPECT_EQ(app.Sounds(), "");

    // Three effects, one music and one line needed five channels at once. By now all are free, so
    // the next sound takes one of them.
    EXPECT_EQ(audio.Object().Children().size(), 5u);
    EXPECT_EQ(audio.Object().Children()[4]->Name(), "Audio Channel 4");
    audio.PlaySFX("pop");
    EXPECT_EQ(audio.Object().Children().size(), 5u) << "free channels are used again";
}

TEST_F(AppAudio, SaysWhyNothingPlays) {
    EXPECT_EQ(audio.PlayVO(AssetReference(), 0, Note("nothing")), nullptr);
    EXPECT_EQ(ended, "nothing ") << "inside the call";
    const struct {
        const char* key;
        bool isReference, tellsEnd;
        const char* says;
    } cases[] = {
        {"", false, false, "[AudioChanel]  [ERROR] Audio Key is Null"},
        {"lost", false, false, "[AudioChanel] lost [ERROR] Audio Key does not exsist"},
        {"lost", true, false, "[AudioChanel] lost [ERROR] Unable to Load: Failed"},
        {"nothing", false, true, "[AudioConfig] No audio clips: nothing"},
    };
    for (const auto& [key, isReference, tellsEnd, says] : cases) {
        ended.clear();
        // A reference is loaded first and fails there, while a key is looked up, so the same name
        // leads to different messages.
        AudioChannel* channel = isReference ? audio.Play(AssetReference(key), AudioGroup::SFX, Note("end"))
                                            : audio.Play(std::string(key), AudioGroup::SFX, 0, Note("end"));
        app.Frame(3);
        EXPECT_EQ(ended, tellsEnd ? "end " : "") << key << isReference;
        EXPECT_TRUE(app.HasLogged(says)) << says;
        EXPECT_TRUE(channel->isAvailable());
    }
    ended.clear();
    audio.PlaySFX("pop", 0, Note("pop"));
    // Pop lasts two seconds. An "end " in the string would mean that a completion of a failed
    // request had stayed with the channel.
    app.Run(2.1f);
    EXPECT_EQ(ended, "pop ") << "the channel has forgotten whoever asked before";
}

TEST_F(AppAudio, SwitchesReachWhatPlaysAndMusicToCome) {
    AudioChannel* tune = audio.PlayMusic("tune");
    app.Frame(2);
    // Gives back the new state of the switch, which is off now. Music that begins while it is off
    // comes in silent.
    EXPECT_FALSE(audio.ToggleMusic());
    EXPECT_EQ(VolumeOf(tune), 0);
    AudioChannel* march = audio.PlayMusic("march");
    app.Run(1.2f);
    EXPECT_EQ(VolumeOf(march), 0);
    EXPECT_TRUE(audio.ToggleMusic());
    // Back to the volume of its own sound, not to 1.
    EXPECT_FLOAT_EQ(VolumeOf(march), 0.8f);
    march->FadeIn(0.1f);
    app.Run(0.2f);
    EXPECT_EQ(VolumeOf(march), 0) << "it was silent when it came, and fades to that";

    // A line that comes later is heard all the same.
    AudioChannel* hello = audio.PlayVO("hello");
    app.Frame(2);
    audio.ToggleVO();
    EXPECT_EQ(VolumeOf(hello), 0);
    AudioChannel* bye = audio.PlayVO("bye");
    app.Frame(2);
    EXPECT_EQ(VolumeOf(bye), 1);

    // A line that plays as an effect has the switch of its own group, and outlives the others as an effect.
    AudioChannel* cheer = audio.PlaySFX("hello");
    app.Frame(2);
    // VO was switched off above, so these two calls turn it on and off again. The cheer falls
    // silent by that, although it plays as an effect.
    audio.ToggleVO();
    audio.ToggleVO();
    EXPECT_EQ(VolumeOf(cheer), 0);
    audio.StopAll();
    app.Frame();
    EXPECT_EQ(app.Sounds(), "hello");
}

TEST_F(AppAudio, StoredSwitchesAreOnAtZero) {
    for (const auto& [stored, isOn] : {std::pair(0, true), {1, false}, {2, false}}) {
        // The switches are read when a manager is made, so the old one has to go before the value
        // is stored and a new one comes. The fixture's `audio` can't be used after this.
        DestroyNow(&AudioManager::Instance()->Object());
        Preferences::Set("AudioMusicOn", stored);
        AudioManager& next = SceneObject::Create("Audio").Add<AudioManager>();
        EXPECT_EQ(next.MusicOn, isOn) << stored;
        // Nothing was stored for the effects, which leaves them on.
        EXPECT_TRUE(next.SfxOn);
    }
}

TEST_F(AppAudio, ClipsOfOneSoundTakeTurns) {
    for (const char* clip : {"one", "two", "three"}) tones.Add(clip, 0.5f);
    app.Put("data", "giggle", R"({ "Tidewell.Audio.AudioConfig": { "audioClips": ["one", "two", "three"] } })");
    std::string heard;
    // A fourth time shows that the turn begins again after three clips.
    for (int i = 0; i < 4; ++i) {
        audio.PlaySFX("giggle");
        app.Frame(2);
        // Those asked for before may still sound, so the last of the list is the one that has just
        // begun.
        heard += SoundMixer::Playing().back() + " ";
    }
    EXPECT_EQ(heard, "one two three one ");
}

TEST_F(AppAudio, ADelayCountsFromTheEndOfLoading) {
    AudioChannel* channel = audio.PlaySFX("pop", 0.5f);
    int started = 0;
    channel->EventPlaying.Add(&app, [&] { ++started; });
    channel->FadeIn(0.5f);
    EXPECT_EQ(channel->length(), 2) << "known at once";
    app.Frame();
    // One frame for loading and 0.45 s are less than the delay of 0.5 s.
    app.Run(0.45f);
    EXPECT_FALSE(channel->isPlaying());
    app.Run(0.3f);
    EXPECT_TRUE(channel->isPlaying());
    // The sound began at 0.5 s and now it is 0.75 s: half of its fade of 0.5 s, so half of the
    // volume.
    EXPECT_NEAR(VolumeOf(channel), 0.5f, 0.1f) << "it fades in from its start on";
    // A start after a delay doesn't raise this event.
    EXPECT_EQ(started, 0);
}

// The first channel is stopped while it loads, and takes another sound at once.
TEST_F(AppAudio, ALateArrivalDoesntTouchTheNextRequest) {
    AudioChannel* channel = audio.PlaySFX("pop", 0, Note("pop"));
    channel->Stop();
    // Read after the stop and before the next use. The channel is the same for both sounds, and
    // the number tells the two requests apart.
    const int request = channel->Request();
    EXPECT_EQ(audio.PlayVO("hello", 0, Note("hello")), channel);
    EXPECT_NE(channel->Request(), request);
    app.Run(0.1f);
    EXPECT_EQ(app.Sounds(), "hello");
    app.Run(1);
    // The stopped effect's completion is never called, even though its clip may arrive while the
    // line plays.
    EXPECT_EQ(ended, "hello ");
}

// Its channel may serve somebody else by the time at which it shall end.
TEST_F(AppAudio, AKeptSoundEndsWithoutTouchingOthers) {
    // Remembers the request along with the channel, and is false as soon as that sound has been
    // stopped.
    const KeptSound engine = audio.PlaySFX("pop");
    app.Run(0.5f);
    EXPECT_TRUE(engine);
    engine.Stop();
    EXPECT_FALSE(engine);
    const KeptSound next = audio.PlaySFX("pop");
    app.Run(0.5f);
    // The first sound is over, so neither call may do anything, even if the second one plays on
    // the same channel.
    engine.Stop();
    engine.FadeOut(0.1f);
    app.Run(0.5f);
    EXPECT_EQ(app.Sounds(), "pop");
    next.FadeOut(0.1f);
    app.Run(0.2f);
    EXPECT_EQ(app.Sounds(), "");
}

TEST_F(AppAudio, CanBeTriedOutWithButtons) {
    app.Put("scenes", "buttons", R"({ "children": {
        "Play": { "Image": {}, "AudioManagerTestPlayButton": { "reference": "tune", "image": "." }, "Button": "Press" },
        "Fade": { "AudioManagerTestFadeOutButton": { "group": "MUSIC" }, "Button": "Press" },
        "Reload": { "AudioManagerTestReloadSceneButton": {}, "Button": "Press" } } })");
    app.Load("buttons");
    app.Frame(2);
    // A reference to the image itself, so it shows each later change. It belongs to this scene and
    // isn't read after the reload.
    const Color& color = app.Get<Image>("Play").color;
    const auto press = [&](const char* button) {
        app.Get<Button>(button).onClick.Raise();
        app.Frame(2);
    };
    press("Play");
    EXPECT_EQ(app.Sounds(), "tune");
    // Green while the sound plays and white otherwise. A second press stops it, and a fade from
    // another button turns it white too.
    EXPECT_EQ(color, Color(0, 1, 0, 1));
    press("Play");
    EXPECT_EQ(app.Sounds(), "");
    EXPECT_EQ(color, Color::White);
    press("Play");
    press("Fade");
    app.Run(2);
    EXPECT_EQ(color, Color::White);
    const int id = app["Reload"].Id();
    press("Reload");
    // The button has another id, so the scene's objects were really made anew.
    EXPECT_NE(app["Reload"].Id(), id);
}

TEST_F(AppAudio, PreloadedSoundsBeginAtOnce) {
    // A channel of its own, outside the manager's, which shows that it can load and play by
    // itself.
    AudioChannel& channel = SceneObject::Create("Channel").Add<AudioChannel>();
    channel.Preload("hello");
    app.Run(0.5f);
    EXPECT_EQ(app.Sounds(), "");
    channel.Play(AudioGroup::VO, Note("hello"));
    // No frame has run since the call. The clip is there already, so the sound begins within it.
    EXPECT_TRUE(channel.isPlaying());
    app.Run(1.1f);
    EXPECT_EQ(ended, "hello ");
    EXPECT_TRUE(channel.isAvailable());
}

}  // namespace
}  // namespace Tidewell::Audio
