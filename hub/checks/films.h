#pragma once
#include "hub/video/vimeo_player.h"

// For developers: tries out the film service.
namespace Hub {

// Plays a link a second after its first frame.
class VimeoTest : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override { CallLater(1, &VimeoTest::Play); }

private:
    void Play();

    Engine::Ref<VimeoPlayer> vimeoPlayer;
    std::string url;
};

// Lets the player in with the token for tests.
class TestVideo : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, vimeo); }
    void OnFirstFrame() override { vimeo->Init(vimeo->Service().testToken); }

private:
    Engine::Ref<VimeoPlayer> vimeo;
};

}  // namespace Hub
