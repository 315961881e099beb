/*
 * Turns touches into stamps on the canvas. OnPointerDown and OnPointerUp keep _fingers up to date,
 * OnUpdate gives the brush to the finger that leads and paints up to where it is now, and the
 * release paints the last piece or a dot. Take lays the start of a stroke into
 * m_previousBlobLookup and Paint goes on from there, so Take has to come before a finger's first
 * Paint, or its stroke would be joined to the one before.
 */
#include "games/painting/canvas/painting_brush_controller.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/input/input.h"
#include "engine/input/pointer_event.h"
#include "engine/time/clock.h"
#include "games/painting/menus/painting_main_menu.h"
#include "games/painting/menus/painting_paint.h"
#include "games/painting/painting_activity.h"

namespace Painting {

using namespace Engine;

static const Registered<PaintingBrushController> registered;

static constexpr float UV_SAMPLE_MIN_THRESHOLD_MUL = 0.1f, UV_SAMPLE_MIN_THRESHOLD = 0.001f;

static constexpr double PALM_SECONDS = 0.2;  // a palm that lies down before the finger leaves no blot

static constexpr int DOT_STAMPS = 16;  // make a dot as strong as a stroke, whose stamps overlap

static PaintingBlob ToPaintBlob(const SceneObject& canvas, Vec2 screen) {
    const Rect* rect = canvas.Get<Rect>();
    if (!rect) return {};
    // Local places count from the middle of the rect: on a width of 800, an x of 200 gives 0.75.
    const Vec2 local = rect->FromScreen(screen), size = rect->Size();
    return {{local.x / size.x + 0.5f, local.y / size.y + 0.5f}};
}

void PaintingBrushController::Describe(Fields& field) {
    FIELDS(field, m_paintingActivity, m_paintingCanvas, m_sizeMultiplier);
}

void PaintingBrushController::OnPointerDown(PointerEvent& event) {
    _fingers.Begin(event.pointer, event.screen);
    if (!IsPaintingMode()) return;  // it may be a palm beside a sticker
    m_paintingActivity->mainMenu().LeaveMenus();
    if (!_finger) Take(event.pointer);
}

bool PaintingBrushController::IsPaintingMode() const {
    return m_paintingActivity->state() == PaintingActivityStates::Painting;
}

// A stroke leads back to painting even when a palm lies on a sticker, but not while one is moved.
void PaintingBrushController::BeginStroke(int finger) {
    if (finger == _finger) return;
    const auto movesSomething = [this](const Touch& touch) { return touch.hasMoved && !_fingers.Has(touch.id); };
    // The refused finger leaves _fingers, so its release makes no dot either.
    if (!IsPaintingMode() && std::ranges::any_of(Input::Touches(), movesSomething)) return _fingers.End(finger);
    Take(finger);
}

void PaintingBrushController::OnPointerUp(PointerEvent& event) {
    const bool isMeant = _fingers.Has(event.pointer) && !event.isCancelled;
    const auto leader = _fingers.Now();
    // It may only have made a dot beside a palm. A dot leads back to painting, too, but takes no sticker out of a hand.
    const bool canPaint = IsPaintingMode() ? IsPainting() : event.time > _lastTouchElsewhere;
    // Without a leader the brush passes to the finger that is lifted, say one that taps beside a
    // resting palm. When the palm lifts afterwards, nobody has the brush, so it leaves no dot.
    // With a leader, another finger that lifts paints nothing.
    if (isMeant && canPaint) Take(leader.value_or(event.pointer));
    if (event.pointer == _finger) {
        const int stamps = leader ? 1 : DOT_STAMPS;
        // The first Paint may cover a way; the others find a distance of 0 and stamp the same spot
        // again.
        for (int i = 0; isMeant && i < stamps; ++i) Paint(event.screen);
        _finger.reset();
    }
    // Comes last, since Take above still asks where this finger started.
    _fingers.End(event.pointer);
}

void PaintingBrushController::AssignPaint(PaintingPaint& newPaint) {
    m_paint = newPaint;
    PaintingEvents::PaintChange.Raise(newPaint);
}

PaintingBrushConfigurationInfo PaintingBrushController::GetConfiguration(PaintingBlob paintBlob) const {
    if (m_brushConfigurationProvider) return m_brushConfigurationProvider->GetConfiguration(paintBlob);
    Log::Warning(
        "Painting without a configuration. Have you added a BrushConfiguration component, or called "
        "AssignCofigurationProvider from a script?");
    return {};
}

float PaintingBrushController::GetMinThreshold(PaintingBlob blob) const {
    // A size of 0.05 gives 0.005, one of 0.005 gives the floor of 0.001. The floor also keeps
    // GetInterpolatedBlobs from dividing by a distance of 0.
    return std::max(UV_SAMPLE_MIN_THRESHOLD, UV_SAMPLE_MIN_THRESHOLD_MUL * GetConfiguration(blob).size);
}

void PaintingBrushController::OnUpdate() {
    const auto isElsewhere = [this](const Touch& touch) {
        return touch.phase < TouchPhase::Ended && !_fingers.Has(touch.id) && !touch.HoldsDevice();
    };
    if (std::ranges::any_of(Input::Touches(), isElsewhere)) _lastTouchElsewhere = Clock::Unscaled();
    const auto leader = _fingers.Now();
    if (leader) BeginStroke(*leader);
    if (!_finger) return;
    const Touch* touch = Input::Find(*_finger);
    // Until a finger leads, the one with the brush waits 0.2 seconds, in which a leader can still
    // take the brush from it.
    if (!leader && touch && Clock::Unscaled() - touch->time < PALM_SECONDS) return;
    if (const auto screen = Input::PlaceOf(*_finger)) Paint(*screen);
}

void PaintingBrushController::Take(int finger) {
    if (finger == _finger) return;
    m_paintingActivity->mainMenu().LeaveMenus();
    _finger = finger;
    // Starts where the finger came down, so the way it went before it was known to lead is painted
    // too.
    GetPaintBlobs(_fingers.StartOf(finger));
    m_previousBlobLookup.swap(m_currentBlobLookup);
}

void PaintingBrushController::Paint(Vec2 to) {
    GetPaintBlobs(to);
    GetInterpolatedBlobs(
        m_previousBlobLookup, m_currentBlobLookup, [this](PaintingBlob blob) { return GetMinThreshold(blob); },
        m_interpolatedPaintBlobs);
    for (const PaintingBlob blob : m_interpolatedPaintBlobs) {
        const auto brush = GetConfiguration(blob).WithSizeMultiplier(m_sizeMultiplier);
        m_paintingCanvas->ApplyPaint(blob, brush, m_paint.Get());
    }
    // Off the canvas the current list is empty, and after the swap so is the previous one: a
    // finger that comes back starts anew, with no line across the gap.
    m_previousBlobLookup.swap(m_currentBlobLookup);
    PaintingEvents::PictureChange.Raise();
}

// Where the finger is on the canvas, also below a menu.
void PaintingBrushController::GetPaintBlobs(Vec2 screen) {
    m_currentBlobLookup.clear();
    if (!m_paintingCanvas->Get<Rect>()->ContainsScreenPoint(screen)) return;
    const PaintingBlob blob = ToPaintBlob(m_paintingCanvas->Object(), screen);
    if (blob.Valid()) m_currentBlobLookup.push_back(blob);
}

}  // namespace Painting
