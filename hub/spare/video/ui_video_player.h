#pragma once
#include <string>

#include "engine/film/film.h"
#include "engine/ui/image.h"

namespace Hub {

// Plays a film of the content on an image of the UI.
class UIVideoPlayer : public Engine::Component {
public:
    void Play();
    void Stop();
    Engine::Event<> Event_VideoComplete;  // also when it can't be shown: nobody waits for it in vain

    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;
    void OnDestroyed() override { Stop(); }

private:
    void OnNews(Engine::Film::News news);

    Engine::Ref<Engine::Image> image;
    std::string videoToPlay;  // "films/meadow"
    bool autoPlay = false;
    Engine::Ref<Engine::Film> videoPlayer;
};

}  // namespace Hub
