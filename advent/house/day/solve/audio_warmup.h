#pragma once
#include <memory>
#include <string>

#include "advent/season/audio.h"
#include "engine/time/task.h"

namespace TC::World::Game::AdventCalendar {

// Brings a line and its clip into memory, so that it begins on its beat when it is played. One that can't be loaded is
// only warned about: it loads when it plays.
class AdventAudioWarmup : public Engine::Referable {
public:
    // `name` tells in warnings what it is for. A line that isn't set loads nothing.
    static std::unique_ptr<AdventAudioWarmup> Start(const AdventAudioReference& line, std::string name);
    ~AdventAudioWarmup() override { Release(); }

    bool IsReady() const { return _isReady; }

    // Both give up what it holds.
    void HandOver();  // the line was asked to play: its player loads, and keeps, the same
    void Release();   // it won't be played

private:
    explicit AdventAudioWarmup(std::string name) : _name(std::move(name)) {}
    Engine::Task<> Load(AdventAudioReference line);
    Engine::LoadHandle LoadClip(const Tidewell::VorUziv::Audio::AudioConfig& config);
    void Skip(std::string_view why) const;

    std::string _name;
    Engine::Task<> _load;
    Engine::LoadHandle _config, _clip;
    std::string _tableKey;  // of a clip that the table of this language holds
    bool _isReady = false;
};

}  // namespace TC::World::Game::AdventCalendar
