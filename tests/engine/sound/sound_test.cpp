/*
 * Checks the playing of sounds by running frames and comparing the position, the end and the
 * loudness with calculated values. The fixture writes tones into a folder, registers them as clips
 * and puts each source on an object of its own. Unless a test changes the frame time, a frame
 * lasts 1/60 s, so a sound at normal speed stands at n/60 s after n frames. Later tests take away
 * the output device and add live sounds, whose samples come from a function.
 */
#include <gtest/gtest.h>
#include <sndfile.h>

#include <cmath>
#include <filesystem>
#include <fstream>

#include "engine/data/content.h"
#include "engine/data/loading.h"
#include "engine/data/workers.h"
#include "engine/sound/live_sound.h"
#include "engine/sound/sound_clip.h"
#include "engine/sound/sound_mixer.h"
#include "engine/sound/sound_source.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

// Sounds of one even tone, written as files for the time of a test.
class Sounds : public testing::Test {
protected:
    // Runs also when an ASSERT has left a test early, so the files don't stay behind.
    ~Sounds() override { std::filesystem::remove_all(_folder); }

    struct Tone {
        float seconds = 1;
        int rate = 48000, channels = 1;
        bool isStreamed = false;
        float volume = 0.5f;
    };
    // Writes a sine tone to a file and registers it under the key: Ogg Vorbis if it is streamed,
    // otherwise 16-bit WAV.
    SoundClip& Clip(const std::string& key, Tone tone) {
        const std::string file = _folder / key;
        const int format = tone.isStreamed ? SF_FORMAT_OGG | SF_FORMAT_VORBIS : SF_FORMAT_WAV | SF_FORMAT_PCM_16;
        SF_INFO info{0, tone.rate, tone.channels, format, 0, 0};
        // The number of frames is rounded before it is multiplied by the channels: 0.02 s at 48000
        // gives 960 frames, and twice as many samples in stereo.
        std::vector<float> samples(std::size_t(std::lround(tone.seconds * float(tone.rate))) * tone.channels);
        for (std::size_t i = 0; i < samples.size(); ++i) {
            // The integer division gives all channels of a frame the same value. 2764.6 is 2 pi
            // times 440, so the tone has 440 Hz, and its peak is the volume.
            samples[i] = tone.volume * std::sin(float(i / tone.channels) * 2764.6f / float(tone.rate));
        }
        SNDFILE* written = sf_open(file.c_str(), SFM_WRITE, &info);
        // This call counts frames, not single samples, hence the division.
        sf_writef_float(written, samples.data(), sf_count_t(samples.size()) / tone.channels);
        sf_close(written);
        return Clip(key, file, tone.seconds, tone.isStreamed);
    }
    // Registers a file without looking at it. The length is what the caller states, so a test can
    // name a file that is damaged or isn't there.
    SoundClip& Clip(const std::string& key, const std::string& file, float seconds, bool isStreamed) {
        app.Put("sounds", key,
                Format(R"(["{0}", "{1}", {2}, {3}, []])", key, file, seconds, isStreamed ? "true" : "false"));
        return *Content::Find<SoundClip>(key);
    }
    SoundSource& Source(SoundClip& clip) {
        SoundSource& source = SceneObject::Create("Source").Add<SoundSource>();
        source.clip = clip;
        return source;
    }

    TestApp app;

private:
    // The process id in the name keeps test processes that run at the same time out of each
    // other's folder.
    const std::filesystem::path _folder = [] {
        const auto folder = std::filesystem::temp_directory_path() / ("sounds_" + std::to_string(getpid()));
        std::filesystem::create_directories(folder);
        return folder;
    }();
};

// Nobody waits for ever for the end of a damaged sound, and a line says what is wrong with it.
TEST_F(Sounds, DamagedSoundsAreNamed) {
    // Overwrites everything from the given place on and keeps the size. Opening for reading as
    // well preserves the start of the file, which opening for writing alone would empty.
    const auto spoil = [](const std::string& file, std::uintmax_t from) {
        const auto size = std::filesystem::file_size(file);
        std::fstream(file, std::ios::in | std::ios::out | std::ios::binary).seekp(long(from))
            << std::string(size - from, 'x');
    };
    const struct {
        const char* key;
        bool isStreamed, isCut;
        const char* line;
    } cases[] = {
        {"short", false, true, "The sound short is damaged: only 2 of its 4 s are there"},
        {"cut", true, true, "The sound cut can't be read: it holds no sound"},
        {"spoilt", true, false, "The sound spoilt can't be read: it holds no sound"},
    };
    for (const auto& [key, isStreamed, isCut, line] : cases) {
        SoundClip& clip = Clip(key, {.seconds = 4, .isStreamed = isStreamed});
        const auto size = std::filesystem::file_size(clip.file);
        // Half of the 4 s WAV leaves the 2 s named in the message. The spoilt file keeps its full
        // size but only its first third is intact.
        if (isCut) std::filesystem::resize_file(clip.file, size / 2);
        else spoil(clip.file, size / 3);
        // The streamed ones are reported as errors, the short one just by a line in the log.
        if (isStreamed) app.ExpectError(line);
        SoundSource& source = Source(clip);
        source.Play();
        // Longer than the stated 4 s, so each source must have come to its end, whatever its file
        // holds.
        app.Run(5);
        EXPECT_FALSE(source.IsPlaying()) << key;
        EXPECT_TRUE(app.HasLogged(line)) << key;
    }
}

TEST_F(Sounds, KeepStepWithTheFramesAndEndOnTime) {
    // Mixes sample rates, channels and both kinds of file, down to a sound that ends within its
    // second frame.
    const Tone tones[] = {{0.5f}, {2, 44100, 2, true}, {2, 32000}, {1, 22050, 1, true}, {0.02f}};
    for (const Tone& tone : tones) {
        SoundSource& source = Source(Clip("tone" + std::to_string(&tone - tones), tone));
        EXPECT_EQ(source.Length(), tone.seconds);
        source.Play();
        EXPECT_TRUE(source.IsPlaying());
        // The frame in which the sound ends: 0.5 s gives 30, and 0.02 s gives 1.2 and so 2. The
        // small subtraction keeps a rounding error from turning an exact 30 into 31.
        const int frames = int(std::ceil(tone.seconds * 60 - 0.001f));
        for (int frame = 1; frame < frames; ++frame) {
            app.Frame();
            ASSERT_TRUE(source.IsPlaying()) << frame;
            ASSERT_NEAR(source.Position(), frame / 60.0, 0.0005);
            ASSERT_NEAR(SoundMixer::Loudest(), 0.5f, 0.05f) << frame;
        }
        app.Frame();
        EXPECT_FALSE(source.IsPlaying()) << tone.seconds;
        // After its end a source stands at the beginning again.
        EXPECT_EQ(source.Position(), 0);
    }
}

// At twelve times its speed a sound is used up as quickly as while a frame takes 0.4 s.
TEST_F(Sounds, ComeToTheirEndAlsoWhenFramesAreTooSlowForThem) {
    app.frameTime = 1 / 30.f;
    for (const bool isStreamed : {false, true}) {
        SoundSource& source = Source(Clip(isStreamed ? "line" : "word", {3, 48000, 1, isStreamed}));
        source.pitch = 12;
        source.Play();
        // At this pitch 3 s are over in 0.25 s: still playing after 0.1 s, ended after 0.6 s.
        app.Run(0.1f);
        EXPECT_TRUE(source.IsPlaying());
        app.Run(0.5f);
        EXPECT_FALSE(source.IsPlaying());
    }
}

TEST_F(Sounds, LoopWithoutAGapUntilTheyAreAskedToEnd) {
    for (const bool isStreamed : {false, true}) {
        SoundSource& source = Source(Clip(isStreamed ? "music" : "hum", {0.7f, 48000, 2, isStreamed}));
        source.isLooped = true;
        source.Play();
        for (int frame = 1; frame < 200; ++frame) {
            app.Frame();
            // The position falls back to 0 in each round, so the difference is taken to the
            // nearest multiple of 0.7. At frame 60 the position is 0.3, and 0.3 - 1 = -0.7 counts
            // as 0.
            ASSERT_NEAR(std::remainder(source.Position() - frame / 60.0, 0.7), 0, 0.0005) << frame;
        }
        source.isLooped = false;  // the present round is the last: it ends after 3.5 s, at frame 210
        // The loop has run 199 frames, so these make 208, just before the end of the fifth round;
        // the next two reach frame 210.
        app.Frame(9);
        EXPECT_TRUE(source.IsPlaying());
        app.Frame(2);
        EXPECT_FALSE(source.IsPlaying());
    }
}

TEST_F(Sounds, StandStillWhilePausedWhichIsNoEnd) {
    SoundSource& source = Source(Clip("tone", {1}));
    source.Play();
    app.Run(0.5f);
    source.Pause();
    EXPECT_FALSE(source.IsPlaying());
    app.Run(2);
    EXPECT_NEAR(source.Position(), 0.5, 0.001);
    EXPECT_EQ(SoundMixer::Loudest(), 0);
    source.Resume();

    // Pausing the app holds the position as well, but unlike its own pause it leaves the source
    // playing.
    App::SetPaused(true);
    app.Run(2);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_NEAR(source.Position(), 0.5, 0.001);
    App::SetPaused(false);
    // Together with the first half second this makes 0.95 s of 1 s; the pauses don't count. The
    // last 0.05 s bring the end.
    app.Run(0.45f);
    EXPECT_TRUE(source.IsPlaying());
    app.Run(0.05f);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(Sounds, GoOnFromAnyPlace) {
    SoundSource& source = Source(Clip("tone", {2, 44100, 1, true}));
    source.Play();
    source.SetPosition(1.5);
    // The new place is reported at once, before a frame has run.
    EXPECT_EQ(source.Position(), 1.5);
    app.Run(0.2f);
    EXPECT_NEAR(source.Position(), 1.7, 0.001);
    source.SetPosition(0.1);
    app.Run(0.1f);
    EXPECT_NEAR(source.Position(), 0.2, 0.001);
    // Play() on a source that is already playing starts it from the beginning, so 0.1 s later it
    // stands at 0.1 and not at 0.3.
    source.Play();
    app.Run(0.1f);
    EXPECT_NEAR(source.Position(), 0.1, 0.001);
    // Beyond the 2 s of the clip, which ends it in the next frame.
    source.SetPosition(3);
    app.Frame();
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(Sounds, FollowTheVolumeAndPitchOfTheirSource) {
    SoundSource& source = Source(Clip("tone", {2}));
    source.volume = 0.5f;
    source.pitch = 2;
    source.Play();
    app.Run(0.5f);
    // The tone's peak of 0.5 times the volume of 0.5. At double pitch half a second of frames
    // covers 1 s of the sound.
    EXPECT_NEAR(SoundMixer::Loudest(), 0.25f, 0.02f);
    EXPECT_NEAR(source.Position(), 1, 0.001);
    SoundMixer::SetVolume(0.5f);
    source.pitch = 1;
    app.Run(0.1f);
    // The mixer's volume multiplies on top: 0.25 times 0.5.
    EXPECT_NEAR(SoundMixer::Loudest(), 0.125f, 0.01f);
    source.volume = 0;  // muted, it goes on all the same
    app.Run(0.1f);
    EXPECT_EQ(SoundMixer::Loudest(), 0);
    // 1 s from the fast part and twice 0.1 s at normal speed, the muted time included.
    EXPECT_NEAR(source.Position(), 1.2, 0.001);
}

TEST_F(Sounds, EndSoftlyWithTheirSource) {
    SoundClip& clip = Clip("tone", {1});
    const struct {
        const char* name;
        void (*end)(SoundSource&);
    } cases[] = {
        {"stopped", [](SoundSource& source) { source.Stop(); }},
        {"switched off", [](SoundSource& source) { source.Object().SetActive(false); }},
        {"destroyed", [](SoundSource& source) { DestroyNow(&source.Object()); }},
    };
    for (const auto& [name, end] : cases) {
        SoundSource& source = Source(clip);
        source.Play();
        app.Run(0.1f);
        EXPECT_EQ(app.Sounds(), "tone");
        // The source is off the list after one frame while its tone is still dying away; one frame
        // later that is over too.
        end(source);
        app.Frame();
        EXPECT_EQ(app.Sounds(), "") << name;
        EXPECT_GT(SoundMixer::Loudest(), 0.1f) << name << ": not cut off with a click";
        app.Frame();
        EXPECT_EQ(SoundMixer::Loudest(), 0) << name;
    }

    SoundSource& asleep = Source(clip);
    asleep.Object().SetActive(false);
    // A source on an inactive object refuses to play and logs a line.
    asleep.Play();
    EXPECT_FALSE(asleep.IsPlaying());
    EXPECT_TRUE(app.HasLogged("/Source is switched off: it doesn't play tone"));
}

// A child who leaves a place hears its music fade. Whatever stands still is silent at once.
TEST_F(Sounds, MusicFadesAwayWhereItEnds) {
    SoundClip& clip = Clip("music", {20, 48000, 2, true});
    const struct {
        const char* name;
        void (*end)(SoundSource&);
        float after;  // 0.2 s
    } cases[] = {
        {"stopped", [](SoundSource& music) { music.Stop(); }, 0.25f},
        {"destroyed", [](SoundSource& music) { DestroyNow(&music.Object()); }, 0.25f},
        {"paused", [](SoundSource& music) { music.Pause(); }, 0},
        {"hidden", [](SoundSource& music) { music.Stop(), App::SetPaused(true); }, 0},
    };
    for (const auto& [name, end, after] : cases) {
        SoundSource& music = Source(clip);
        music.Play();
        app.Run(0.5f);
        end(music);
        app.Run(0.2f);
        // A fading sound has half of its 0.5 left after 0.2 s, though it is already off the list
        // of sounds. After another 0.3 s it must be silent.
        EXPECT_NEAR(SoundMixer::Loudest(), after, 0.03f) << name;
        EXPECT_EQ(app.Sounds(), "") << name;
        // The end of the app's pause must not bring back music that was stopped or paused before.
        App::SetPaused(false);
        app.Run(0.3f);
        EXPECT_EQ(SoundMixer::Loudest(), 0) << name;
    }
}

TEST_F(Sounds, TheSameTwiceAtOnceIsNoLouder) {
    SoundClip& clip = Clip("pop", {.seconds = 1, .volume = 0.2f});
    const struct {
        const char* name;
        int later;  // frames
        // The volumes of the two sources and the peak expected from both. Starts at most one frame
        // apart are heard as one sound, at the louder volume; six frames apart they add up, 0.2 +
        // 0.2 = 0.4.
        float first, second, heard;
    } cases[] = {
        {"in one frame", 0, 1, 1, 0.2f},        {"in the next one", 1, 1, 1, 0.2f},
        {"one after the other", 6, 1, 1, 0.4f}, {"the second softer", 0, 1, 0.5f, 0.2f},
        {"the first muted", 0, 0, 1, 0.2f},
    };
    for (const auto& [name, later, first, second, heard] : cases) {
        SoundSource &one = Source(clip), &other = Source(clip);
        one.volume = first;
        other.volume = second;
        one.Play();
        // With 0 no frame runs, so both start in the same one.
        app.Frame(later);
        other.Play();
        app.Run(0.3f);
        EXPECT_NEAR(SoundMixer::Loudest(), heard, 0.01f) << name;
        EXPECT_EQ(app.Sounds(), "pop pop") << name << ": who waits for the end of either hears of it";

        one.Stop();
        app.Run(0.1f);
        // The one left over must be heard at its own volume, even if the stopped one had covered
        // it: 0.2 times 0.5 is 0.1 for the softer one.
        EXPECT_NEAR(SoundMixer::Loudest(), 0.2f * second, 0.01f) << name << ": the second goes on alone";
        other.Stop();
        // Gives the second time to die away, so the next case starts in silence.
        app.Run(0.2f);
    }
}

TEST_F(Sounds, GiveWayWhenThereAreTooMany) {
    SoundSource& music = Source(Clip("music", {10, 48000, 2, true}));
    // Softer than any pop and older too, yet the music must keep its place.
    music.volume = 0.01f;
    music.Play();
    SoundClip& pop = Clip("pop", {10});
    std::vector<SoundSource*> pops;
    for (int i = 0; i < 300; ++i) {
        pops.push_back(&Source(pop));
        // One pop is softer than the others and must go although it isn't the oldest. Among
        // equally loud ones the oldest go first, so number 0 is gone while 100 and 299 stay.
        pops.back()->volume = i == 20 ? 0.1f : 0.2f;
        pops.back()->Play();
    }
    app.Frame(2);
    EXPECT_TRUE(app.HasLogged("Too many sounds at once: pop gives way to pop"));
    EXPECT_TRUE(music.IsPlaying());
    EXPECT_FALSE(pops[20]->IsPlaying()) << "the softest";
    EXPECT_FALSE(pops[0]->IsPlaying()) << "the oldest";
    EXPECT_TRUE(pops[100]->IsPlaying());
    EXPECT_TRUE(pops[299]->IsPlaying());
}

TEST_F(Sounds, ThatCannotBeReadStaySilentForTheirTime) {
    app.ExpectError("The sound lost can't be read: there is no file");
    // The stated 0.5 s count although nothing can be read: the source is still playing after 0.45
    // s and has ended after 0.55 s, so code that waits for the end goes on as usual.
    SoundSource& source = Source(Clip("lost", "nowhere.ogg", 0.5f, false));
    source.Play();
    app.Run(0.45f);
    EXPECT_TRUE(source.IsPlaying());
    app.Run(0.1f);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(Sounds, AreDecodedOffTheMainThreadAndKeptForTheNextTime) {
    SoundClip& clip = Clip("tone", {1});
    LoadHandle load = Load<SoundClip>(nullptr, AssetReference("tone"));
    EXPECT_FALSE(load.IsDone());
    // Decoding runs on the workers, and the frame after it completes the load; both are needed
    // before IsDone() is checked.
    Workers::WaitForAll();
    app.Frame();
    EXPECT_TRUE(load.IsDone());
    load.Release();
    EXPECT_TRUE(clip.GetResident()->IsHere()) << "a child taps the same thing again";

    // This load isn't released, so the tone stays in use while the long sounds below come and go.
    Load<SoundClip>(nullptr, AssetReference("tone"));
    for (int i = 0; i < 3; ++i) {
        const std::string key = "long" + std::to_string(i);
        Clip(key, {40});
        Load<SoundClip>(nullptr, AssetReference(key)).Release();
        // Each sound is finished before the next is asked for, so long0 has been unused the
        // longest when room runs out.
        Workers::WaitForAll();
        app.Frame();
    }
    EXPECT_TRUE(clip.GetResident()->IsHere()) << "somebody uses it";
    EXPECT_FALSE(Content::Find<SoundClip>("long0")->GetResident()->IsHere()) << "the others were too large to keep all";
    EXPECT_TRUE(Content::Find<SoundClip>("long2")->GetResident()->IsHere());
}

TEST_F(Sounds, GoOnWhenTheLoudspeakerIsLostAndAreHeardOnceThereIsAnother) {
    SoundSource& line = Source(Clip("line", {1.5f}));
    SoundSource& tune = Source(Clip("tune", {0.5f}));
    tune.isLooped = true;
    // Delivers silence: two 16-bit samples for each frame asked for, one per channel.
    LiveSound film("film", 48000, [](int frames) { return std::vector<std::int16_t>(std::size_t(2 * frames)); });
    film.isPlaying = true;
    line.Play();
    tune.Play();
    app.Run(0.4f);
    // From here on there is no output device, but the positions must advance with the frames as
    // before.
    SoundMixer::UseNothing();
    const double shown = film.Position();
    app.Run(0.3f);
    EXPECT_NEAR(line.Position(), 0.7, 0.001);
    // 0.7 s have passed, and the loop of 0.5 s is 0.2 s into its second round.
    EXPECT_NEAR(tune.Position(), 0.2, 0.001);
    EXPECT_NEAR(film.Position(), shown + 0.3, 0.001);
    EXPECT_TRUE(film.IsHeard()) << "its pictures follow it";

    // A device is there again: the sounds go on from where they stand by now, not from where the
    // old device was lost.
    SoundMixer::UseLoopback();
    app.Run(0.3f);
    EXPECT_NEAR(line.Position(), 1, 0.001);
    EXPECT_NEAR(film.Position(), shown + 0.6, 0.001);
    EXPECT_GT(SoundMixer::Loudest(), 0.4f);

    SoundMixer::UseNothing();
    // 1 s plus 0.6 s is beyond the line's 1.5 s, so it ends without any device, while the looped
    // tune goes on.
    app.Run(0.6f);
    EXPECT_FALSE(line.IsPlaying()) << "nobody waits for its end";
    EXPECT_TRUE(tune.IsPlaying());
}

// There is room for some hundreds at once, and no clip that could give way to a film.
TEST_F(Sounds, MoreLiveOnesThanThereIsRoomForWait) {
    std::vector<std::unique_ptr<LiveSound>> sounds;
    for (int i = 0; i < 300; ++i) {
        const auto make = [](int frames) { return std::vector<std::int16_t>(std::size_t(2 * frames)); };
        sounds.push_back(std::make_unique<LiveSound>("film", 48000, make));
        sounds.back()->isPlaying = true;
    }
    app.Frame();
    // Those that came first keep their places; the last gets none and isn't heard, though it is
    // set to playing.
    EXPECT_TRUE(sounds.front()->IsHeard());
    EXPECT_FALSE(sounds.back()->IsHeard());
}

}  // namespace
}  // namespace Engine
