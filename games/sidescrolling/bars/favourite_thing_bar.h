#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "games/sidescrolling/bars/sliding_bar.h"
#include "hub/characters/favourite_thing_asset.h"
#include "hub/outline_image.h"

namespace SideScrolling {

// A thing that the play is about: grey until its word is complete.
class SideScrollingUIFavouriteThingBarFavourite final : public Engine::Component {
public:
    void SetFavouriteThingAsset(FavouriteThingAsset& thing);
    void Found();
    bool IsFound() const { return m_found; }

    void Describe(Engine::Fields& field) override;

private:
    Engine::Ref<Engine::Image> m_favouriteImage;
    Engine::Vec2 m_foundScale{1.4f, 1.4f};
    Engine::Color m_inactiveColour;
    Engine::Ref<OutlineImage> m_outlineImage;
    bool m_found = false;
};

// Shows at the edge of the screen how many words there are, and which of them are done.
class SideScrollingUIFavouriteThingBar final : public SlidingBar {
public:
    void Setup(const std::vector<Engine::Ref<FavouriteThingAsset>>& things);
    Engine::Vec3 Found(const std::string& name);  // gives the place of the thing, to which it can fly

    void Describe(Engine::Fields& field) override;

private:
    Engine::Ref<Engine::SceneObject> m_contentTransform;
    Engine::Ref<Engine::Template> m_favouriteThingPrefab;
    std::map<std::string, Engine::Ref<SideScrollingUIFavouriteThingBarFavourite>> m_favouriteThings;
};

}  // namespace SideScrolling
