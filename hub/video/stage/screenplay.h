#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/figure/figure.h"
#include "engine/math/ease.h"
#include "engine/sound/sound_clip.h"
#include "engine/sound/sound_source.h"
#include "hub/characters/lip_sync/lip_sync_config.h"
#include "hub/video/stage/subtitle.h"

namespace Hub {

// Something that happens in a film: whom it concerns, and all that it does at that moment.
struct Cue {
    void Describe(Engine::Fields& field);

    float at = 0;  // beats from the beginning
    Engine::Ref<Engine::SceneObject> who;

    std::string plays;                     // a clip of its figure, or a state of its animator
    bool loops = false;                    // the clip, until the next one; else it stands about afterwards
    Engine::Ref<Engine::SoundClip> says;   // with its own mouth; who has none rocks a little
    std::vector<std::string> words;        // of a song: its lines, to read along
    Engine::Ref<Engine::SoundClip> sound;  // an effect, or the tune of a song
    Engine::Ref<Engine::SoundClip> music;  // goes on until the end
    std::optional<bool> isThere;           // comes or goes at once
    std::optional<Engine::Vec2> to;        // moves there
    std::optional<float> scale, angle;     // grows, turns
    float beats = 1;                       // that the movement takes
    Engine::Ease ease = Engine::Ease::InOutSine;
    Engine::Ref<Engine::SceneObject> looksAt;
};

// What happens in a film, and when. The film lasts as long as its screenplay says.
class Screenplay : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;
    void OnUpdate() override;
    void OnLateUpdate() override;

    float Seconds() const { return _beats * _beat; }
    void LeaveOutWords() { _subtitle = nullptr; }  // for those who know the song

private:
    struct Speaker {
        void LeanBy(float degrees);

        Engine::Ref<Engine::SoundSource> voice;
        Engine::Ref<Tidewell::LipSync::LipSyncFigureRenderer> mouth;  // of a figure
        std::vector<Tidewell::LipSync::LipSyncFrame> frames;
        float lean = 0;  // how far one without a mouth has turned from where the cues want it
    };

    void Do(const Cue& cue);
    void Move(const Cue& cue) const;
    Engine::SoundSource& Sound(const Cue& cue, Engine::SoundClip& clip);
    void MoveMouths();

    float _beat = 0.5f;  // seconds
    float _beats = 60;   // that the film lasts
    Engine::Ref<Subtitle> _subtitle;
    std::vector<Cue> _cues;  // in the order of their times
    std::size_t _next = 0;
    double _start = 0;
    std::vector<Speaker> _speakers;
};

}  // namespace Hub
