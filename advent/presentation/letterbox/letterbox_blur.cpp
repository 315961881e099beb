/*
 * Chooses which frame is seen and leads the blurred one from Show() to Hide(). Until the room may
 * be revealed, Tick() goes through TickReveal(), which waits for the house to settle; after that,
 * requests set _pending and a due time that Tick() looks at. Both ways end in CaptureNow(), which
 * renders through Capture() and hands the result to the four pieces in WritePieces(). Frame() is
 * null without a region, and most steps check it first.
 */
#include "advent/presentation/letterbox/letterbox_blur.h"

#include "advent/presentation/frame/house_region.h"
#include "advent/presentation/letterbox/blurred_piece.h"
#include "advent/presentation/letterbox/region_letterbox.h"
#include "engine/base/log.h"
#include "engine/draw/blur.h"
#include "engine/draw/camera.h"
#include "engine/draw/screen.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
namespace Plan = AdventLetterboxBlurPlan;

AdventLetterboxBlur::AdventLetterboxBlur(const AdventLetterboxBlurSettings* settings, const Camera* source,
                                         SceneObject& parent, std::function<HiddenRoots()> hiddenRoots)
    : _settings(settings), _source(source), _hiddenRoots(std::move(hiddenRoots)), _capture(&parent) {}

// Which frame is seen

AdventRegionLetterbox* AdventLetterboxBlur::ShowFrames(
    std::span<const Ref<AdventHouseRegion>> regions, const AdventHouseRegion* shown,
    const std::function<AdventLetterboxStyle(const AdventHouseRegion&)>& style,
    const AdventLetterboxShadowSettings* shadow) {
    AdventRegionLetterbox* result = nullptr;
    for (const auto& region : regions) {
        if (!region) continue;
        AdventRegionLetterbox *bricks = region->Letterbox(), *blurred = region->LetterboxBlurred();
        const bool isOn = region == shown;
        const bool isBlurred = isOn && style(*region) == AdventLetterboxStyle::Blurred;
        // There is no falling back: a region in the blurred style whose blurred frame isn't usable
        // shows no bricks either, and the result is null.
        const bool showsBricks = isOn && !isBlurred && AdventRegionLetterbox::Usable(bricks);
        const bool showsBlurred = isBlurred && AdventRegionLetterbox::Usable(blurred);
        if (bricks) bricks->SetShown(showsBricks, shadow);
        if (blurred) {
            blurred->SetShown(showsBlurred, nullptr);
            blurred->HideShadow();
        }
        if (isOn) result = showsBlurred ? blurred : showsBricks ? bricks : nullptr;
    }
    return result;
}

AdventRegionLetterbox* AdventLetterboxBlur::Frame() const { return _region ? _region->LetterboxBlurred() : nullptr; }

void AdventLetterboxBlur::Show(const AdventHouseRegion& region, bool isArmed, double now) {
    // Another region's textures and flags must go first. The same region shown again keeps its
    // capture until the next one replaces it.
    if (_region != &region) Hide();
    _region = region;
    _settledFrame = -1;
    // When the house is ready from the start, the room doesn't wait: its first capture comes as a
    // recapture, through the request below. Otherwise Arm() opens the way to TickReveal().
    _revealReady = _armed = isArmed;
    // Cleared before the request below, which is ignored during a fade.
    _wasLoading = _isFading = false;
    if (!isArmed) _armedFrame = -1;
    // The planned area stands in until a capture tells the real one.
    _relevance = CaptureRect();
    if (isArmed) RequestRecapture(now);
    WritePieces();
}

void AdventLetterboxBlur::Arm(long frame) {
    _armedFrame = frame;
    _armed = true;
}

void AdventLetterboxBlur::BeginFade() {
    _isFading = Frame() != nullptr;
    _pending = false;
}

void AdventLetterboxBlur::Hide() {
    // The order matters: the pieces are written after the textures are released, so that they hold
    // on to none, and before _region is cleared, since WritePieces() finds them through it.
    _capture.ReleaseTextures();
    WritePieces();
    _region = nullptr;
    _settledFrame = -1;
    _isFading = _wasLoading = _revealReady = _captured = _pending = _hasFailed = false;
    _relevance = {};
}

// When it is captured

void AdventLetterboxBlur::Tick(double now, bool isBusy, bool isLoading, long frame) {
    if (!Frame()) return;
    // The textures stay while the frame fades, and are released once it is no longer shown.
    if (_isFading) {
        if (!Frame()->IsShown()) Hide();
        return;
    }
    // Noted even before arming, so that a loading that ended earlier isn't taken for one that ends
    // just now.
    const bool wasLoading = std::exchange(_wasLoading, isLoading);
    if (!_armed) return;
    if (!_revealReady) return TickReveal(isBusy, isLoading, frame);
    // What has just been loaded isn't in the last capture.
    if (wasLoading && !isLoading) RequestRecapture(now);
    // There was a capture, but its textures are gone: a reason to capture without any request.
    const bool isLost = _captured && !HasTextures();
    if (Plan::ShouldCapture(_pending, now, _dueAt, isBusy, false, isLost)) {
        CaptureNow(isLost ? "textures lost" : "recapture");
    }
}

// The room waits for this capture, but never for a second try.
void AdventLetterboxBlur::TickReveal(bool isBusy, bool isLoading, long frame) {
    // CaptureNow() arms without a frame number, so the count then starts here.
    if (_armedFrame < 0) _armedFrame = frame;
    // The first frame without loading counts, and any new loading starts over: settled at 12,
    // loading again at 13, done at 14 gives 14.
    if (isLoading) _settledFrame = -1;
    else if (_settledFrame < 0) _settledFrame = frame;
    if (isLoading || isBusy || !Plan::MayCaptureForReveal(frame, _armedFrame, _settledFrame)) return Blur::Prepare();
    CaptureNow("reveal");
    _revealReady = true;
}

void AdventLetterboxBlur::RequestRecapture(double now) {
    if (!Frame() || _isFading) return;
    _pending = true;
    // Requests made before the capture share it; each sets the due time anew.
    _dueAt = Plan::NextDue(now);
}

bool AdventLetterboxBlur::OnDropped(const Box& bounds, double now) {
    if (!Frame() || _isFading || !_settings || !_settings->RecaptureOnDrop()) return false;
    // A drop that touches none of the pieces can't be seen in them, and costs no capture.
    if (!Plan::TouchesPieces(bounds, Frame()->WorldRects())) return false;
    RequestRecapture(now);
    return true;
}

// Null gives an empty box at the origin; an item without pictures gives one of no size at its
// position, so it can still be placed.
Box AdventLetterboxBlur::WorldBounds(const SceneObject* item) {
    if (!item) return {{0, 0}, {0, 0}};
    Box bounds;
    for (const Drawable* picture : item->GetAllInChildren<Drawable>()) bounds = bounds.Grown(picture->WorldBounds());
    return bounds.IsEmpty() ? Box::Around(Vec2(item->Position()), {}) : bounds;
}

// The capture

Box AdventLetterboxBlur::CaptureRect() const {
    if (!Frame() || !Frame()->IsWhole()) return {{0, 0}, {0, 0}};
    // The blur draws on what lies around a point, so twice its radius goes into the plan beside
    // the pieces' own areas.
    const float radius = _settings ? Plan::Radius(_settings->Strength(), _region->WorldRect().Size().y) : 0;
    return Plan::CaptureRect(Frame()->WorldRects(), 2 * radius);
}

bool AdventLetterboxBlur::CaptureNow(std::string_view reason) {
    // Arms even if the checks below refuse the capture, so that Tick() can try later.
    _armed = true;
    if (!Frame() || !Frame()->Object().IsActive() || _isFading || !_settings || !Frame()->IsWhole()) return false;
    std::optional<double> milliseconds;
    std::string why = "there is nothing to see";
    // A problem while rendering becomes a reason for the log and doesn't reach the caller. No
    // result without an exception keeps the text above.
    try {
        milliseconds = Capture();
    } catch (const std::exception& problem) {
        why = problem.what();
    }
    // Cleared after a failure as well: a request is good for one try, not for one in every frame.
    _pending = false;
    if (!milliseconds) {
        Fail(reason, why);
        return false;
    }
    _revealReady = _captured = true;
    _hasFailed = false;
    ++_captureCount;
    // Only now is the area known that the textures really cover; WritePieces() places them by the
    // same one.
    _relevance = _capture.CapturedRect();
    WritePieces();
    if (_settings->LogCaptures()) {
        const Vec2 size = _capture.Sharp()->Size();
        Log::Info("[Advent] Day {0}'s frame was captured ({1}): {2} x {3}, {4:F1} ms", _region->DayNumber(), reason,
                  size.x, size.y, *milliseconds);
    }
    return true;
}

// Needs a whole frame and settings, which CaptureNow() has checked. Each step builds on the last:
// the area gives the size, and both give the blur's steps.
std::optional<double> AdventLetterboxBlur::Capture() {
    const float height = _region->WorldRect().Size().y;
    const Box rect = CaptureRect();
    const int screen = Plan::ScreenHeight(_source ? int(_source->PixelSize().y) : 0, int(Screen::Size().y));
    const auto size = Plan::CaptureSize(rect, height, screen, _settings->Quality());
    const auto steps = Plan::StepsFor(_settings->Strength(), height, rect, size);
    const auto hidden = AdventLetterboxBlurCapture::CollectHidden(Frame()->Object().GetScene(),
                                                                  _hiddenRoots ? _hiddenRoots() : HiddenRoots());
    return _capture.Capture(_source.Get(), rect, size, steps, _settings->Dither(), hidden);
}

// A capture that fails again and again is told of once.
void AdventLetterboxBlur::Fail(std::string_view reason, std::string_view why) {
    // A success or Hide() clears the flag, so a failure after that is told of again.
    if (std::exchange(_hasFailed, true)) return;
    Log::Warning(Frame(), "[Advent] Day {0}'s blurred letterbox: the capture failed ({1}): {2}", _region->DayNumber(),
                 reason, why);
}

void AdventLetterboxBlur::WritePieces() {
    if (!Frame() || !Frame()->IsWhole()) return;
    const std::array<Box, 4> rects = Frame()->WorldRects();
    AdventBlurredPicture picture;
    // Without textures both stay null, which makes the pieces empty their nets.
    if (HasTextures()) {
        picture.Sharp = *_capture.Sharp();
        picture.Full = *_capture.Full();
    }
    picture.Captured = _capture.CapturedRect();
    picture.FullWeight = _capture.Steps().FullWeight;
    picture.Opening = AdventLetterboxFit::Opening(rects);
    const float feather =
        _settings ? _settings->FeatherDistance() : AdventLetterboxBlurSettings::DEFAULT_FEATHER_DISTANCE;
    picture.Feather = Plan::FeatherWidth(feather, Plan::PieceDepths(picture.Opening, rects));
    picture.Top = rects[std::size_t(AdventLetterboxSide::Top)];
    picture.Bottom = rects[std::size_t(AdventLetterboxSide::Bottom)];
    // Without settings the picture keeps its defaults: no tint, and no part of the feather that
    // fades in.
    if (_settings) {
        picture.AlphaShare = _settings->AlphaFadeShare();
        picture.Look.saturation = _settings->Saturation();
        picture.Look.brightness = _settings->Brightness();
        picture.Tint = _settings->Tint();
    }
    for (const auto side : AdventLetterboxFit::SIDES) {
        const auto piece = Frame()->Pieces()[std::size_t(side)]->Get<AdventBlurredPiece>();
        if (piece) piece->Show(picture, side);
    }
}

}  // namespace TC::World::Game::AdventCalendar
