/*
 * Fills a bar with one place for each favourite thing and lights a place up when its thing is
 * found. Setup clears the old places, creates new ones from the prefab and keeps them in a map by
 * name. Found looks a name up in that map, lets the place play its change, and returns where it
 * is.
 */
#include "games/sidescrolling/bars/favourite_thing_bar.h"

#include "engine/base/log.h"
#include "engine/tween/tween.h"

namespace SideScrolling {

using namespace Engine;

static const Registered<SideScrollingUIFavouriteThingBarFavourite, SideScrollingUIFavouriteThingBar> registered;

// A thing

void SideScrollingUIFavouriteThingBarFavourite::Describe(Fields& field) {
    FIELDS(field, m_favouriteImage, m_foundScale, m_inactiveColour, m_outlineImage);
}

void SideScrollingUIFavouriteThingBarFavourite::SetFavouriteThingAsset(FavouriteThingAsset& thing) {
    Object().Rename("FavouriteThing - " + thing.Name);
    m_found = false;
    m_favouriteImage->picture = thing.Item;
    m_favouriteImage->color = m_inactiveColour;
    m_outlineImage->SetDesaturated(true);
}

void SideScrollingUIFavouriteThingBarFavourite::Found() {
    m_found = true;
    // White as a tint leaves the picture in its own colours, so this fades the inactive colour
    // out.
    Tween::Color(m_favouriteImage.Get(), Color::White, 0.25f).Ease(Ease::InOutSine);
    Tween::Scale(&m_favouriteImage->Object(), Vec3{m_foundScale.x, m_foundScale.y, 1}, 0.25f).Ease(Ease::InOutQuad);
    m_outlineImage->SetDesaturated(false);
}

// The bar

void SideScrollingUIFavouriteThingBar::Describe(Fields& field) {
    SlidingBar::Describe(field);
    FIELDS(field, m_contentTransform, m_favouriteThingPrefab);
}

void SideScrollingUIFavouriteThingBar::Setup(const std::vector<Ref<FavouriteThingAsset>>& things) {
    // The exchange empties the map before the old places are destroyed, so that it holds none of
    // them when the new ones are entered.
    for (const auto& [name, thing] : std::exchange(m_favouriteThings, {})) Destroy(&thing->Object());
    for (const auto& thing : things) {
        SceneObject& place = SceneObject::Create(*m_favouriteThingPrefab, m_contentTransform.Get());
        // The name is the key by which Found reaches a place, so names must be unique within one
        // list.
        m_favouriteThings[thing->Name] = place.Get<SideScrollingUIFavouriteThingBarFavourite>();
        m_favouriteThings[thing->Name]->SetFavouriteThingAsset(*thing);
    }
}

Vec3 SideScrollingUIFavouriteThingBar::Found(const std::string& name) {
    const auto thing = m_favouriteThings.find(name);
    if (thing == m_favouriteThings.end()) {
        Log::Info("[SideScrollingUIFavouriteThingBar] Favourite thing does not exsist: {0}", name);
        // An unknown name changes nothing and gives a default position, which the caller cannot
        // tell from a real one.
        return {};
    }
    thing->second->Found();
    return thing->second->Object().Position();
}

}  // namespace SideScrolling
