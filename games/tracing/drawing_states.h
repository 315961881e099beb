#pragma once
#include <optional>
#include <vector>

#include "engine/draw/line_strip.h"
#include "engine/draw/particles.h"
#include "engine/input/input.h"
#include "games/tracing/tracing_activity.h"
#include "games/tracing/tutorial_finger.h"

// The tracing itself. All points are those of the letter: relative to the container that it is drawn in.
namespace Tracing {

// Leads from one target to the next: shows the dots of those to come, and draws a line for each stroke.
class TracingStateTrace : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override { Setup(); }
    void OnDisabled() override { ResetLineRenderers(); }

protected:
    virtual void Setup();  // from the first target
    virtual Engine::Vec2 GetNextTracePosition();
    virtual void Continue() { Game().GoTo("StateTraceComplete"); }  // after the last target
    void Reset() { Game().GoTo("StateTraceReset"); }

    void Advance();  // the present target has been reached
    void BeginNextStroke();
    void UpdateActiveAndRevealedDot();
    void ResetLineRenderers();
    void UpdateLineRenderer(Engine::Vec2 point);

    TracingActivity& Game() const { return *Object().GetInParents<TracingActivity>(); }
    const std::vector<TraceAction>& Strokes() const { return Game().config().TraceActions(); }
    const TraceAction& CurrentStroke() const { return Strokes()[m_currentTraceActionIndex]; }

    Engine::Ref<Engine::SceneObject> m_tracingContainer;
    Engine::Ref<Engine::SceneObject> _lines;  // below the container, with a child for each letter

    bool m_isTracing = false;
    bool m_mustReleaseFinger = false;  // the present stroke begins with a fresh touch
    std::size_t m_currentTraceActionIndex = 0;
    std::size_t m_currentTracePositionIndex = 0;  // of the next target of that stroke
    std::size_t m_currentDotIndex = 0;            // of the next dot to be active
    Engine::Vec2 m_currentTracePosition, m_previousTracePosition, m_initialTracePosition;

private:
    void SetUpLineRenderer();

    Engine::Ref<Engine::Template> m_lineRenderer;
    std::vector<Engine::Ref<Engine::SceneObject>> m_usedLineRenderers;  // one for each stroke
};

// The child traces. The finger that comes down on the first dot of a stroke draws it, whatever else lies on the screen.
// One that strays or is lifted too early begins the letter again; after some mistakes the letter counts as traced, so
// that nobody is stuck.
class TracingStateTraceInteraction final : public TracingStateTrace {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;

protected:
    void Setup() override;
    void Continue() override;

private:
    static constexpr float m_tutorialTimeout = 4;

    struct Finger {
        int id;
        Engine::Vec2 place, nearest;  // the nearest point of the way
        bool isOnPath;
    };
    Finger VerifyInputIsWithinMaxDistance(const Engine::Touch& touch, Engine::Vec2 a, Engine::Vec2 b) const;
    std::optional<Finger> FingerOn(Engine::Vec2 dot, Engine::TouchPhase latest) const;

    void BeginStroke(const Finger& finger);
    void Follow();
    void Strayed();
    void BeginAnew(const Engine::AssetReference& encouragement);
    void Draw(const Finger& finger);
    void StartTutorialTimer() { CallLater(m_tutorialTimeout, &TracingStateTraceInteraction::StartTutorial); }
    void StopTutorialTimer() { CancelCalls(&TracingStateTraceInteraction::StartTutorial); }
    void StartTutorial() { Game().GoTo("StateTraceTutorial"); }

    Engine::AssetReference m_sfxReset, m_voFeedbackLetGo, m_voFeedbackToFar;
    int _maxErrorCount = 3;
    Engine::Ref<Engine::Particles> _dust;  // where the finger draws
    Engine::Tween _wayBack;                // of the dust
    std::optional<int> _finger;            // that draws the present stroke
    bool _isTraced = false;                // what has been drawn stays for the feast
};

// A finger shows how the letter is drawn. With a touch the child takes over.
class TracingStateTraceTutorial final : public TracingStateTrace {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;

protected:
    Engine::Vec2 GetNextTracePosition() override;

private:
    void HandOver() { Reset(); }

    Engine::Ref<TracingTutorialFinger> m_tutorialFinger;
    Engine::AssetReference m_voInstructions;
    bool m_playedInstructions = false;
};

// All dots go, and the child begins anew.
class TracingStateTraceReset final : public Engine::Component {
public:
    void OnEnabled() override;
};

}  // namespace Tracing
