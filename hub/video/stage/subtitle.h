#pragma once
#include <string>
#include <vector>

#include "engine/draw/text/text.h"
#include "engine/sound/sound_source.h"

namespace Hub {

// The words of a song, on the text of its object: a line at a time. Each word lights up and hops when it is heard.
class Subtitle : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override { Show(""); }
    void OnLateUpdate() override;

    void Follow(const Engine::SoundSource& voice, std::vector<std::string> lines);

private:
    void Show(const std::string& line);
    void Light(int word, float age);

    Engine::Color _heard{1, 0.85f, 0.3f};
    Engine::Ref<Engine::SceneObject> _band;  // behind the text; only there with it
    Engine::Ref<const Engine::SoundSource> _voice;
    std::vector<std::string> _lines;
    int _hopping = -1;  // which word of the line is in the air, and how high
    float _hop = 0;
};

}  // namespace Hub
