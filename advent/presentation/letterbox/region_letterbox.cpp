/*
 * Covers the surroundings of a room with four sprites and draws a soft shadow along the opening
 * they leave. Fit turns a block in world space into piece positions and sizes and notes the
 * outcome in _lastFit, by which a later unforced call tells pieces that have since been moved.
 * SetShown computes the shadow from where the pieces stand at that moment, so a Fit that should
 * shape it has to come first. FadeOut dims whatever is drawn and ends in SetShown, and both take
 * the undimmed colours from _colours.
 */
#include "advent/presentation/letterbox/region_letterbox.h"

#include <cmath>

#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/frame/house_region.h"
#include "advent/presentation/letterbox/letterbox_shadow.h"
#include "engine/text/enum_name.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventLetterboxShadowSettings> registeredSettings;
static const Registered<AdventRegionLetterbox> registered;

void AdventLetterboxShadowSettings::Describe(Fields& field) { FIELDS(field, _colour, _widthOfBlockHeight); }

void AdventRegionLetterbox::Describe(Fields& field) {
    FIELDS(field, _top, _bottom, _left, _right, _overrideShadow, _shadowColour, _shadowWidthOfHeight);
}

void AdventRegionLetterbox::OnCreated() {
    const auto isPlaced = [](const Ref<Sprite>& piece) { return piece && piece->size != Vec2(); };
    const auto region = Object().GetInParents<AdventHouseRegion>();
    // One piece with a size is enough to keep this automatic fit away from all four. Without a
    // region above there is no block to fit to.
    if (region && std::ranges::none_of(Pieces(), isPlaced)) Fit(region->WorldRect(), false);
}

// The pieces

bool AdventRegionLetterbox::Usable(const AdventRegionLetterbox* letterbox) {
    return letterbox && letterbox->Object().IsSwitchedOn();
}

bool AdventRegionLetterbox::IsWhole() const {
    return std::ranges::all_of(Pieces(), [](const Ref<Sprite>& piece) { return bool(piece); });
}

bool AdventRegionLetterbox::IsShown() const {
    const auto isOn = [](const Ref<Sprite>& piece) { return piece && piece->IsSwitchedOn(); };
    return Object().IsSwitchedOn() && std::ranges::any_of(Pieces(), isOn);
}

std::array<Box, 4> AdventRegionLetterbox::WorldRects() const {
    std::array<Box, 4> rects;
    for (std::size_t i = 0; const auto& piece : Pieces()) {
        if (piece) rects[i] = piece->Object().World().Bounds(Box::Around({}, piece->size));
        ++i;
    }
    return rects;
}

void AdventRegionLetterbox::SetShown(bool isShown, const AdventLetterboxShadowSettings* shadow) {
    // A fade still running would go on writing its dimmed colours over those restored below.
    _fade.Stop();
    for (const auto& piece : Pieces()) {
        if (!piece) continue;
        piece->color = AuthoredColour(*piece);
        piece->SetEnabled(isShown);
    }
    // Strips that the next layout doesn't use would otherwise stay on, for instance when it is
    // empty because a piece is missing.
    HideShadow();
    if (!isShown) return;
    if (_overrideShadow) LayOutShadow(ShadowLayout(std::max(_shadowWidthOfHeight, 0.f)), _shadowColour);
    else if (shadow) LayOutShadow(ShadowLayout(shadow->WidthOfBlockHeight()), shadow->Colour());
}

// Fading

std::vector<Ref<Sprite>> AdventRegionLetterbox::Drawn() const {
    std::vector<Ref<Sprite>> drawn;
    const auto add = [&](const auto& pictures) {
        for (const auto& picture : pictures) {
            if (picture && picture->IsSwitchedOn()) drawn.push_back(picture);
        }
    };
    add(Pieces());
    add(_shadow);
    return drawn;
}

// Finds the undimmed colour of a picture, or notes its present one at the first call, so that call
// has to come before anything dims it. The reference points into _colours and lasts only until the
// vector grows.
Color& AdventRegionLetterbox::AuthoredColour(Sprite& picture) {
    const auto isIt = [&](const auto& known) { return known.first == &picture; };
    const auto known = std::ranges::find_if(_colours, isIt);
    return known != _colours.end() ? known->second : _colours.emplace_back(picture, picture.color).second;
}

// Each step starts from the authored alpha, so steps don't add up: with 0.6 authored, factors of
// 0.5 and then 0.25 give 0.3 and 0.15, not 0.075.
void AdventRegionLetterbox::ApplyAlpha(float alpha) {
    for (const auto& picture : Drawn()) {
        const Color authored = AuthoredColour(*picture);
        picture->color = authored.WithAlpha(authored.a * alpha);
    }
}

Tween AdventRegionLetterbox::FadeOut(float seconds) {
    _fade.Stop();
    if (!IsShown()) return {};
    if (seconds <= 0) {
        SetShown(false, nullptr);
        return {};
    }
    const auto fade = [this, seconds](float elapsed) { ApplyAlpha(AdventLetterboxFit::FadeAlpha(elapsed, seconds)); };
    _fade = Tween::Value(this, 0, seconds, seconds, fade).Ease(Ease::Linear).Unscaled();
    // Hiding at the end also gives the pieces back their authored colours for the next time they
    // are shown.
    return _fade.Then({this, [this] { SetShown(false, nullptr); }});
}

// The shadow

void AdventRegionLetterbox::HideShadow() {
    for (const auto& strip : _shadow) {
        if (strip) strip->SetEnabled(false);
    }
}

float AdventRegionLetterbox::BlockHeight(const Box& opening) const {
    const auto region = Object().GetInParents<AdventHouseRegion>();
    if (!region) return opening.Size().y;
    // The region's height is in the world while the layout works in the letterbox's own units: 10
    // high with a size factor of 2 counts as 5.
    return region->WorldRect().Size().y / AdventWorldScale::SizeFactor(Object().Scale()).y;
}

std::vector<AdventLetterboxShadow> AdventRegionLetterbox::ShadowLayout(float partOfHeight) const {
    if (!IsWhole()) return {};
    using namespace AdventLetterboxFit;
    const Box opening = Opening({LocalRect(*_top), LocalRect(*_bottom), LocalRect(*_left), LocalRect(*_right)});
    return ShadowPieces(opening, ShadowWidth(BlockHeight(opening), partOfHeight, opening));
}

void AdventRegionLetterbox::LayOutShadow(const std::vector<AdventLetterboxShadow>& parts, Color colour) {
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const auto& [part, rect, turn] = parts[i];
        Sprite& strip = ShadowPicture(i);
        const bool isCorner = AdventLetterboxFit::IsCorner(part);
        strip.picture = isCorner ? AdventLetterboxShadowArt::Corner() : AdventLetterboxShadowArt::Edge();
        strip.Object().Rename("Shadow-" + std::string(EnumName(part)));
        strip.Object().SetLocalPosition(rect.Center());
        strip.Object().SetLocalAngle(turn);
        strip.size = AdventLetterboxFit::ShadowScale(rect, turn);
        // The new colour is also noted as the authored one, or a later fade would start from that
        // of an earlier layout.
        strip.color = AuthoredColour(strip) = colour;
        strip.SetEnabled(true);
    }
}

Sprite& AdventRegionLetterbox::ShadowPicture(std::size_t index) {
    if (index < _shadow.size() && _shadow[index]) return *_shadow[index];
    SceneObject* root = Object().Child(SHADOW_CHILD_NAME);
    if (!root) root = &SceneObject::Create(SHADOW_CHILD_NAME, &Object());
    auto& strip = SceneObject::Create(SHADOW_CHILD_NAME, root).Add<Sprite>();
    strip.mode = SpriteMode::Sliced;
    strip.layer = SORTING_LAYER;
    strip.order = SHADOW_SORTING_ORDER;
    if (index >= _shadow.size()) _shadow.resize(index + 1);
    _shadow[index] = strip;
    return strip;
}

// Placing the pieces

Box AdventRegionLetterbox::LocalRect(const Sprite& piece) const {
    // A mirrored piece has a negative scale, yet its rect needs a positive size: 4 wide at a scale
    // of -1 stays 4.
    const Vec3 scale = piece.Object().LocalScale();
    return Box::Around(Vec2(piece.Object().LocalPosition()),
                       {piece.size.x * std::abs(scale.x), piece.size.y * std::abs(scale.y)});
}

Box AdventRegionLetterbox::ParentRect(const Sprite& piece) const {
    const SceneObject& own = Object();
    // The letterbox's own transform is included, so moving the letterbox counts as moving its
    // pieces, while moving the parent doesn't.
    return Matrix::Placed(own.LocalPosition(), own.LocalAngles(), own.LocalScale()).Bounds(LocalRect(piece));
}

void AdventRegionLetterbox::Apply(Sprite& piece, const Box& world) {
    const Vec3 centre = Object().ToLocal(world.Center());
    SceneObject& object = piece.Object();
    object.SetLocalPosition({centre.x, centre.y, object.LocalPosition().z});
    object.SetLocalAngles({});
    object.SetLocalScale(1);
    piece.mode = SpriteMode::Tiled;
    piece.size = world.Size() / AdventWorldScale::SizeFactor(Object().Scale());
}

std::pair<AdventRegionLetterbox::Sides, AdventRegionLetterbox::Sides> AdventRegionLetterbox::Fit(const Box& block,
                                                                                                 bool force) {
    if (force) {
        // This has to come before Apply, which works out positions and sizes from the letterbox's
        // transform.
        Object().SetLocalPosition({});
        Object().SetLocalAngles({});
        Object().SetLocalScale(1);
    }
    std::pair<Sides, Sides> sides;
    const Pictures pieces = Pieces();
    for (const auto side : AdventLetterboxFit::SIDES) {
        const auto& piece = pieces[std::size_t(side)];
        Box& lastFit = _lastFit[std::size_t(side)];
        if (!piece) continue;
        if (!force && !AdventLetterboxFit::IsAtFit(ParentRect(*piece), lastFit)) {
            sides.second.push_back(side);
            continue;
        }
        Apply(*piece, AdventLetterboxFit::Piece(block, side));
        // Read back after placing rather than taken from the block, so that the next comparison
        // has both rects in the same space.
        lastFit = ParentRect(*piece);
        sides.first.push_back(side);
    }
    return sides;
}

}  // namespace TC::World::Game::AdventCalendar
