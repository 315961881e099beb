/*
 * Leads along the strokes of a letter from target to target, either behind the child's finger or
 * behind one that demonstrates. The base class keeps the place in the strokes, lights the dots and
 * opens a line for each stroke; the two states decide when a target is reached and then call
 * Advance. Mistakes, and a touch during the demonstration, lead to the reset state, which hides
 * the dots and goes back to the child's turn. Setup has to run first, since the indices, the line
 * and the first target come from it.
 */
#include "games/tracing/drawing_states.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"
#include "engine/input/input.h"
#include "games/tracing/utils/algebra.h"

namespace Tracing {

using namespace Engine;
using Games::Utils::Algebra;
using Tidewell::Audio::AudioManager;

static const Registered<TracingStateTraceInteraction, TracingStateTraceTutorial, TracingStateTraceReset> registered;

static constexpr float TRACE_TOUCH_INPUT_Z = 9.5f;
static constexpr std::size_t TOTAL_VISIBLE_DOTS = 3;  // the active one, and those after it

// The way from target to target

void TracingStateTrace::Describe(Fields& field) { FIELDS(field, m_tracingContainer, _lines, m_lineRenderer); }

// The indices are cleared first, because the new line is placed by the current stroke. Old lines
// go before the new one is made, or it would fade with them. Previous and current target begin as
// the same point, so the first way has no length.
void TracingStateTrace::Setup() {
    m_isTracing = false;
    m_currentTraceActionIndex = m_currentTracePositionIndex = m_currentDotIndex = 0;
    Game().HideShownDots();
    ResetLineRenderers();
    SetUpLineRenderer();
    m_currentTracePosition = GetNextTracePosition();
    m_previousTracePosition = m_initialTracePosition = m_currentTracePosition;
}

// Previous and current target are the ends of the way that Follow measures against, so the old
// target is kept before the new one is fetched.
void TracingStateTrace::Advance() {
    m_previousTracePosition = m_currentTracePosition;
    m_currentTracePosition = GetNextTracePosition();
}

// The index is always one past the target handed out. A stroke of three positions gives 0, 1 and
// 2; at 3 the next stroke begins, or the letter ends.
Vec2 TracingStateTrace::GetNextTracePosition() {
    m_mustReleaseFinger = false;
    if (m_currentTracePositionIndex == CurrentStroke().subsectionPositions.size()) {
        if (m_currentTraceActionIndex + 1 == Strokes().size()) {
            // A dot is otherwise completed when the next one becomes active, and the last has none
            // after it.
            if (!Game().dots.empty()) Game().dots.back()->OnComplete();
            Continue();
            // The target stays where it is, so the caller still gets a valid point.
            return m_currentTracePosition;
        }
        BeginNextStroke();
        // Read after the change of stroke, so it is the new one that decides. A stroke without a
        // start point goes on under the same finger.
        m_mustReleaseFinger = CurrentStroke().hasStartPoint;
    }
    UpdateActiveAndRevealedDot();
    return CurrentStroke().subsectionPositions[m_currentTracePositionIndex++];
}

void TracingStateTrace::BeginNextStroke() {
    ++m_currentTraceActionIndex;
    m_currentTracePositionIndex = 0;
    SetUpLineRenderer();
}

// A stroke without dots leaves them as they are.
void TracingStateTrace::UpdateActiveAndRevealedDot() {
    if (!CurrentStroke().displayDots) return;
    const auto& dots = Game().dots;
    // This index runs on through the strokes, so there must be a dot for each position of those
    // that display them. With six dots and active at 2, dot 1 is completed, 2 to 4 are revealed if
    // they aren't yet, and 2 is activated.
    const std::size_t active = m_currentDotIndex++;
    if (active > 0) dots[active - 1]->OnComplete();
    for (std::size_t i = active; i < std::min(active + TOTAL_VISIBLE_DOTS, dots.size()); ++i) {
        if (dots[i]->State() != TraceDot::eState::Revealed) dots[i]->OnReveal();
    }
    dots[active]->OnActivate();
}

// Lines: each has a strip for its colour and one for its glow.

void TracingStateTrace::ResetLineRenderers() {
    for (const Ref<SceneObject>& line : m_usedLineRenderers) {
        // The list is emptied at once while the lines fade for half a second, so each callback
        // holds its own reference to the line it destroys.
        Tween::AlphaOfAll(line.Get(), 0, 0.5f).Then(line.Get(), [line] { Destroy(line); });
    }
    m_usedLineRenderers.clear();
}

void TracingStateTrace::SetUpLineRenderer() {
    SceneObject& line = SceneObject::Create(*m_lineRenderer, _lines->Children()[CurrentStroke().letter]);
    for (LineStrip* strip : line.GetAllInChildren<LineStrip>()) {
        // Only the colour comes from the letter: each strip keeps the alpha of its start, now at
        // both ends.
        strip->startColor = strip->endColor = Game().config().LetterFillColor().WithAlpha(strip->startColor.a);
    }
    m_usedLineRenderers.emplace_back(line);
}

void TracingStateTrace::UpdateLineRenderer(Vec2 point) {
    for (LineStrip* strip : m_usedLineRenderers.back()->GetAllInChildren<LineStrip>()) {
        auto& points = strip->points;
        // The first point goes in twice, so the line has two ends from the first touch. After that
        // a point that has hardly moved is dropped, or a resting finger would add one in each
        // frame.
        if (points.empty()) points = {point, point};
        else if (Distance(points.back(), point) >= 1e-5f) points.push_back(point);
    }
}

// The child's turn

void TracingStateTraceInteraction::Describe(Fields& field) {
    TracingStateTrace::Describe(field);
    FIELDS(field, m_sfxReset, m_voFeedbackLetGo, m_voFeedbackToFar, _maxErrorCount, _dust);
}

void TracingStateTraceInteraction::Setup() {
    _isTraced = false;
    TracingStateTrace::Setup();
}

// A finger that is on the first target already goes on from there.
void TracingStateTraceInteraction::OnEnabled() {
    Setup();
    if (const auto finger = FingerOn(m_initialTracePosition, TouchPhase::Still)) BeginStroke(*finger);
    else StartTutorialTimer();
}

// The timer is stopped so that it can't call up the tutorial from a state that has been left. The
// lines fade unless the letter was finished.
void TracingStateTraceInteraction::OnDisabled() {
    StopTutorialTimer();
    _dust->Stop();
    if (!_isTraced) ResetLineRenderers();
}

void TracingStateTraceInteraction::Continue() {
    // Set before the change of state, because OnDisabled reads it to decide whether the lines
    // stay.
    _isTraced = true;
    TracingStateTrace::Continue();
}

TracingStateTraceInteraction::Finger TracingStateTraceInteraction::VerifyInputIsWithinMaxDistance(const Touch& touch,
                                                                                                  Vec2 a,
                                                                                                  Vec2 b) const {
    const Vec3 touched = Camera::MainFor(Object())->ToWorld(touch.screen, TRACE_TOUCH_INPUT_Z);
    // The strokes are given relative to the container, so its position is taken off before
    // anything is compared.
    const Vec2 place = Vec2(touched) - Vec2(m_tracingContainer->Position());
    const Vec2 nearest = Algebra::FindNearestPointOnLine(place, a, b);
    return {touch.id, place, nearest, Distance(place, nearest) <= Game().config().MaxDistance()};
}

// The nearest one: of those that come down in this frame (Began), or of all that are down (Still).
std::optional<TracingStateTraceInteraction::Finger> TracingStateTraceInteraction::FingerOn(Vec2 dot,
                                                                                           TouchPhase latest) const {
    std::optional<Finger> found;
    for (const Touch& touch : Input::Touches()) {
        // With the same dot as both ends the way shrinks to a point, and the test becomes the
        // distance to the dot.
        const Finger finger = VerifyInputIsWithinMaxDistance(touch, dot, dot);
        if (touch.phase > latest || !finger.isOnPath) continue;
        if (!found || Distance(finger.place, dot) < Distance(found->place, dot)) found = finger;
    }
    return found;
}

static bool IsTouchedAnew() {
    return std::ranges::any_of(Input::Touches(), [](const Touch& touch) { return touch.phase == TouchPhase::Began; });
}

// The order matters. While a stroke is being drawn only its finger counts; otherwise a fresh touch
// on the target begins one. A fresh touch elsewhere resets the letter only before the first
// stroke, so between strokes it does no harm.
void TracingStateTraceInteraction::OnUpdate() {
    if (m_isTracing && !m_mustReleaseFinger) return Follow();
    if (const auto finger = FingerOn(m_currentTracePosition, TouchPhase::Began)) return BeginStroke(*finger);
    if (!m_isTracing && IsTouchedAnew()) return Reset();
    // Reached between strokes, once the last finger is gone. Forgetting it makes the timer start
    // once and not in each frame.
    if (_finger && !Input::Find(*_finger)) {
        _finger.reset();
        Log::Info("Re-Start Tutorial Timer");
        StartTutorialTimer();
    }
}

void TracingStateTraceInteraction::BeginStroke(const Finger& finger) {
    StopTutorialTimer();
    m_isTracing = true;
    _finger = finger.id;
    // Drawn before Advance, which may already open the line of the next stroke.
    Draw(finger);
    Advance();
}

// Its last way counts as well, when it is lifted in the same frame.
void TracingStateTraceInteraction::Follow() {
    const Touch* touch = Input::Find(*_finger);
    if (!touch) return BeginAnew(m_voFeedbackLetGo);
    const bool isLifted = touch->phase >= TouchPhase::Ended;
    const Finger finger = VerifyInputIsWithinMaxDistance(*touch, m_previousTracePosition, m_currentTracePosition);
    // Leaving the way counts as straying only while the finger is down. One that is lifted off the
    // way is treated as let go below, which adds no error.
    if (!finger.isOnPath && !isLifted) return Strayed();
    if (finger.isOnPath) Draw(finger);
    // Measured from the nearest point on the way, so a finger a little beside the line still
    // reaches the target. A finger lifted right there has reached it and doesn't begin anew here.
    if (finger.isOnPath && Distance(finger.nearest, m_currentTracePosition) <= Game().config().MinDistance()) Advance();
    else if (isLifted) BeginAnew(m_voFeedbackLetGo);
}

void TracingStateTraceInteraction::Strayed() {
    int& errors = Game().ErrorCount;
    // The count is kept in the game and so outlasts the resets. With a limit of 3, two errors
    // begin the letter again and the third moves on, with the count back at 0.
    if (++errors >= _maxErrorCount) {
        Log::Info("[TracingStateTraceInteraction] Too many attempts, moving on.");
        errors = 0;
        return Continue();
    }
    BeginAnew(m_voFeedbackToFar);
}

// Stardust leads back to the first dot. Who lifts its finger again and again hears the line out once, not its first
// words each time.
void TracingStateTraceInteraction::BeginAnew(const AssetReference& encouragement) {
    AudioManager::Sound(m_sfxReset);
    const auto audio = AudioManager::Instance();
    if (audio && !audio->IsPlaying(encouragement)) AudioManager::Say(encouragement);
    // Comes before the dust is played, because leaving this state stops the dust in OnDisabled.
    Reset();
    _dust->Play();
    _wayBack = Tween::LocalPosition(&_dust->Object(), Vec3(m_initialTracePosition), 0.7f);
    _wayBack.Ease(Ease::InOutSine).Then(_dust.Get(), &Particles::Stop);
}

void TracingStateTraceInteraction::Draw(const Finger& finger) {
    UpdateLineRenderer(finger.place);
    // Otherwise the way back would go on pulling the dust away from the finger.
    _wayBack.Stop();
    _dust->Object().SetLocalPosition(finger.place);
    if (!_dust->IsEmitting()) _dust->Play();
}

// The demonstration

void TracingStateTraceTutorial::Describe(Fields& field) {
    TracingStateTrace::Describe(field);
    FIELDS(field, m_tutorialFinger, m_voInstructions);
}

void TracingStateTraceTutorial::OnEnabled() {
    Setup();
    m_tutorialFinger->Activate(m_currentTracePosition);
    // Setup doesn't clear this flag, so the instructions are spoken the first time and not on
    // later visits.
    if (!std::exchange(m_playedInstructions, true)) AudioManager::Say(m_voInstructions);
}

void TracingStateTraceTutorial::OnUpdate() {
    if (IsTouchedAnew()) return HandOver();
    m_tutorialFinger->UpdatePosition(m_currentTracePosition);
    const Vec2 place(m_tutorialFinger->Object().LocalPosition());
    if (m_tutorialFinger->fingerDown()) UpdateLineRenderer(place);
    // The comparison is exact: the finger has to stand on the very target, and must have ended its
    // pause, before the next one is fetched.
    if (place == m_currentTracePosition && !m_tutorialFinger->IsPausing()) Advance();
}

// The finger presses when it is at the first point of a stroke, and is lifted before it moves to another one.
Vec2 TracingStateTraceTutorial::GetNextTracePosition() {
    // At index 1 the first point has been handed out and the finger has arrived there, so it
    // presses now. In Setup the index is still 0, and nothing is pressed.
    if (CurrentStroke().hasStartPoint && m_currentTracePositionIndex == 1) m_tutorialFinger->Click();
    if (m_currentTracePositionIndex == CurrentStroke().subsectionPositions.size()) {
        if (m_currentTraceActionIndex + 1 == Strokes().size()) {
            if (m_tutorialFinger->fingerDown()) m_tutorialFinger->Release();
            // The target no longer changes, so the finger stays on it and this place is reached
            // again in later frames. The test keeps a single call waiting.
            if (!IsCallWaiting(&TracingStateTraceTutorial::HandOver)) {
                CallLater(1, &TracingStateTraceTutorial::HandOver);
            }
            return m_currentTracePosition;
        }
        BeginNextStroke();
        // A stroke without a start point is drawn on with the finger still down.
        if (CurrentStroke().hasStartPoint) m_tutorialFinger->Release();
    }
    UpdateActiveAndRevealedDot();
    return CurrentStroke().subsectionPositions[m_currentTracePositionIndex++];
}

void TracingStateTraceTutorial::OnDisabled() {
    ResetLineRenderers();
    m_tutorialFinger->Deactivate();
}

// Reset

void TracingStateTraceReset::OnEnabled() {
    const auto& game = *Object().GetInParents<TracingActivity>();
    if (game.dots.empty()) {
        Log::Info("[TracingStateTraceReset] Dots are null or is empty, unable to Reset Tracing");
    }
    // Hidden before the change of state, since the next state reveals its first dots as it is set
    // up. Without dots the loop does nothing, and the child's turn still begins.
    for (const Ref<TraceDot>& dot : game.dots) dot->OnHide();
    game.GoTo("StateTraceInteraction");
}

}  // namespace Tracing
