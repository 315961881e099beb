#pragma once
#include <string>

#include "engine/film/film.h"
#include "engine/time/task.h"

namespace Hub {

// The service that films are streamed from. Where it is, and what lets the app in, stands in the user's services.json.
class FilmService : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;

    std::string address;
    std::string token, testToken;
};

// Finds what a link stands for and plays it: a film of the content ("films/hello"), a file in the net, or else a film
// of the service, which is asked for its stream.
class VimeoPlayer : public Engine::Component {
public:
    void Init(std::string token) { _token = std::move(token); }
    void PlayVideo(const std::string& link);
    void Stop();  // also what is only being looked for

    const FilmService& Service() const { return *_service; }

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

    int resolution = 360;  // lines of the stream: the service's next smaller one
    bool autoPlay = true;  // begins as soon as it can

private:
    Engine::Task<> FindStream(std::string link);
    void Open(const std::string& address);

    Engine::Ref<FilmService> _service;
    Engine::Ref<Engine::Film> _film;
    std::string _token;
    Engine::Task<> _search;
};

}  // namespace Hub
