#pragma once
#include <array>
#include <utility>
#include <vector>

#include "advent/presentation/letterbox/letterbox_fit.h"
#include "engine/draw/sprite.h"
#include "engine/scene/data_asset.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

// The shadow that the wall around a day's room throws into it, the same for all rooms.
class AdventLetterboxShadowSettings : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;

    Engine::Color Colour() const { return _colour; }  // at the wall; from there it fades
    float WidthOfBlockHeight() const { return std::max(_widthOfBlockHeight, 0.f); }

private:
    Engine::Color _colour = Engine::Color::Black.WithAlpha(AdventLetterboxFit::SHADOW_ALPHA);
    float _widthOfBlockHeight = AdventLetterboxFit::SHADOW_WIDTH_OF_HEIGHT;
};

// Covers what a wide screen shows beyond a day's room: four pieces that leave the room open like a window. They stand
// where the scene's text puts them; those without a size place themselves around the block of their region.
class AdventRegionLetterbox : public Engine::Component {
public:
    static constexpr int SORTING_ORDER = 90;  // of the pieces, on this layer
    static constexpr char SORTING_LAYER[] = "Content";
    static constexpr int SHADOW_SORTING_ORDER = 89;
    static constexpr char SHADOW_CHILD_NAME[] = "Shadow";

    using Pictures = std::array<Engine::Ref<Engine::Sprite>, 4>;
    Pictures Pieces() const { return {_top, _bottom, _left, _right}; }  // in the order of SIDES; some may be missing
    std::array<Engine::Box, 4> WorldRects() const;                      // empty for a missing one
    bool IsWhole() const;                                               // no piece is missing

    static bool Usable(const AdventRegionLetterbox* letterbox);  // there, and its object isn't switched off
    bool IsShown() const;
    void SetShown(bool isShown, const AdventLetterboxShadowSettings* shadow);
    void HideShadow();
    // Dead when there is nothing to fade. Afterwards the letterbox is hidden.
    Engine::Tween FadeOut(float seconds);

    // Places the pieces around a block. One that was moved by hand since the last time stays where it is, unless it is
    // forced. Tells which sides were placed, and which not.
    using Sides = std::vector<AdventLetterboxSide>;
    std::pair<Sides, Sides> Fit(const Engine::Box& block, bool force);

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnDisabled() override { _fade.Stop(); }

private:
    Engine::Box LocalRect(const Engine::Sprite& piece) const;
    Engine::Box ParentRect(const Engine::Sprite& piece) const;
    void Apply(Engine::Sprite& piece, const Engine::Box& world);

    float BlockHeight(const Engine::Box& opening) const;
    std::vector<AdventLetterboxShadow> ShadowLayout(float partOfHeight) const;
    void LayOutShadow(const std::vector<AdventLetterboxShadow>& parts, Engine::Color colour);
    Engine::Sprite& ShadowPicture(std::size_t index);

    std::vector<Engine::Ref<Engine::Sprite>> Drawn() const;  // what is seen of it now
    void ApplyAlpha(float alpha);
    Engine::Color& AuthoredColour(Engine::Sprite& picture);

    Engine::Ref<Engine::Sprite> _top, _bottom, _left, _right;
    bool _overrideShadow = false;  // with the next two, instead of the shared settings
    Engine::Color _shadowColour = Engine::Color::Black.WithAlpha(AdventLetterboxFit::SHADOW_ALPHA);
    float _shadowWidthOfHeight = AdventLetterboxFit::SHADOW_WIDTH_OF_HEIGHT;

    std::array<Engine::Box, 4> _lastFit;                                          // in the region's space
    std::vector<Engine::Ref<Engine::Sprite>> _shadow;                             // made when they are needed, and kept
    std::vector<std::pair<Engine::Ref<Engine::Sprite>, Engine::Color>> _colours;  // as they were before any fade
    Engine::Tween _fade;
};

}  // namespace TC::World::Game::AdventCalendar
