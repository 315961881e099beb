#pragma once
#include <string>

#include "engine/data/loading.h"
#include "engine/ui/image.h"

namespace TC::World::Halloween {

// A picture in the holiday's menu, which leads to a game or a film. An empty one keeps a place free.
class HolidayMenuButton : public Engine::Component {
public:
    enum class ContentType { Game = 0, Video = 1, Empty = 2 };

    void Setup();  // when the menu opens
    void OnPress() { PressedEvent.Raise(*this); }
    Engine::Event<HolidayMenuButton&> PressedEvent;

    ContentType contentType() const { return _contentType; }
    Engine::Picture* thumbnail() const { return _thumbnail.Get(); }
    const Engine::AssetReference& gameSceneAssetReference() const { return _gameSceneAssetReference; }
    const std::string& videoID() const { return _videoID; }
    const std::string& videoIDUK() const { return _videoIDUK; }  // what the same film is called in that region

    void Describe(Engine::Fields& field) override;

private:
    ContentType _contentType = ContentType::Game;
    Engine::Ref<Engine::Picture> _thumbnail;
    Engine::AssetReference _gameSceneAssetReference;
    std::string _videoID, _videoIDUK;
    Engine::Ref<Engine::Image> _thumbnailImage;
    Engine::Ref<Engine::SceneObject> _button;  // what of it can be pressed
};

}  // namespace TC::World::Halloween
