#include "games/painting/canvas/painting_brush_controller.h"

#include <algorithm>
#include <iterator>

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

static constexpr int TAP_STAMPS = 16;  // make the dot of a quick tap as strong as a stroke, whose stamps overlap

static bool HasMoved(int finger) {
    const Touch* touch = Input::Find(finger);
    return touch && touch->hasMoved;
}

static PaintingBlob ToPaintBlob(const SceneObject& canvas, Vec2 screen) {
    const Rect* rect = canvas.Get<Rect>();
    if (!rect) return {};
    const Vec2 local = rect->FromScreen(screen), size = rect->Size();
    return {{local.x / size.x + 0.5f, local.y / size.y + 0.5f}};
}

void PaintingBrushController::Describe(Fields& field) {
    FIELDS(field, m_paintingActivity, m_paintingCanvas, m_sizeMultiplier);
}

void PaintingBrushController::OnPointerDown(PointerEvent& event) {
    if (_finger) return _others.push_back(event.pointer);
    m_paintingActivity->mainMenu().LeaveMenus();
    Take(event.pointer, event.screen);
    PaintingEvents::PictureChange.Raise();
}

void PaintingBrushController::OnPointerUp(PointerEvent& event) {
    const bool isOther = std::erase(_others, event.pointer) > 0;
    if (event.isCancelled) {
        if (event.pointer == _finger) _finger.reset();
        return;
    }
    if (isOther && _finger && !HasMoved(*_finger)) Take(event.pointer, event.pressScreen);  // a dot beside the palm
    if (event.pointer != _finger) return;
    Paint(event.screen);
    _finger.reset();
    if (std::exchange(_leads, false) || isOther) _others.clear();  // they were the rest of its hand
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
    return std::max(UV_SAMPLE_MIN_THRESHOLD, UV_SAMPLE_MIN_THRESHOLD_MUL * GetConfiguration(blob).size);
}

void PaintingBrushController::OnUpdate() {
    LetTheMoverLead();
    if (!_finger) return;
    const Touch* touch = Input::Find(*_finger);
    if (touch && !touch->hasMoved && Clock::Unscaled() - touch->time < PALM_SECONDS) return;
    if (const auto screen = Input::PlaceOf(*_finger)) Paint(*screen);
}

// Of a whole hand that moves at once the highest finger draws.
void PaintingBrushController::LetTheMoverLead() {
    std::vector<int> movers;
    if (_finger && HasMoved(*_finger)) movers.push_back(*_finger);
    std::ranges::copy_if(_others, std::back_inserter(movers), &HasMoved);
    std::erase_if(_others, &HasMoved);
    if (!_leads && !movers.empty()) {
        const int highest = *std::ranges::max_element(movers, {}, [](int f) { return Input::Find(f)->start.y; });
        if (highest != _finger) Take(highest, Input::Find(highest)->start);
    }
    _leads = !movers.empty();
}

void PaintingBrushController::Take(int finger, Vec2 start) {
    if (_finger) _others.push_back(*_finger);
    _finger = finger;
    _start = start;
    _hasBegun = false;
    m_previousBlobLookup.clear();
}

void PaintingBrushController::Paint(Vec2 to) {
    if (!std::exchange(_hasBegun, true)) PaintTo(_start);
    PaintTo(to);
}

void PaintingBrushController::PaintTo(Vec2 screen) {
    GetPaintBlobs(screen);
    GetInterpolatedBlobs(
        m_previousBlobLookup, m_currentBlobLookup, [this](PaintingBlob blob) { return GetMinThreshold(blob); },
        m_interpolatedPaintBlobs);
    const int stamps = m_previousBlobLookup.empty() ? TAP_STAMPS : 1;
    for (const PaintingBlob blob : m_interpolatedPaintBlobs) {
        for (int i = 0; i < stamps; ++i) {
            const auto brush = GetConfiguration(blob).WithSizeMultiplier(m_sizeMultiplier);
            m_paintingCanvas->ApplyPaint(blob, brush, m_paint.Get());
        }
    }
    m_previousBlobLookup.swap(m_currentBlobLookup);
}

// Where the finger is on the canvas, also below a menu.
void PaintingBrushController::GetPaintBlobs(Vec2 screen) {
    m_currentBlobLookup.clear();
    if (!m_paintingCanvas->Get<Rect>()->ContainsScreenPoint(screen)) return;
    const PaintingBlob blob = ToPaintBlob(m_paintingCanvas->Object(), screen);
    if (blob.Valid()) m_currentBlobLookup.push_back(blob);
}

}  // namespace Painting
