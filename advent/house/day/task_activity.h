#pragma once
#include <string>
#include <vector>

#include "advent/activity/model/activity_step.h"
#include "advent/activity/show/success_line_plan.h"
#include "advent/house/day/house_hints.h"
#include "advent/presentation/touch/drop_target.h"
#include "advent/season/days/calendar_config.h"
#include "advent/season/vo_line_gate.h"
#include "core/voruziv/audio/audio_bus.h"
#include "engine/scene/template.h"
#include "engine/time/task.h"

namespace TC::World::Game::AdventCalendar {

class AdventActivityElement;
class AdventActivityRoom;
class AdventHelpButton;
class AdventPromptPlayer;
class AdventTappable;

// Plays a day's room with the child: answers each step with a sound, a spoken line and a sparkle, helps who is stuck,
// and celebrates the end. At most one line speaks at a time.
class AdventHouse_TaskActivity : public Engine::Component {
public:
    // The room is set up. Without an activity it plays with sounds alone.
    void Begin(AdventActivityRoom& room, const AdventActivity* activity);
    void End();
    void RestartHints();

    Engine::Event<> Event_Solved;    // at once
    Engine::Event<> Event_Finished;  // the room is solved, has celebrated, and all is said

    void Describe(Engine::Fields& field) override;
    void OnUpdate() override;
    void OnFocus(bool hasFocus) override;
    void OnDisabled() override { End(); }

private:
    using VoiceLine = AdventActivity::VoiceLine;

    // What the child does
    void HandleHelpPressed();
    void HandlePromptRequested();
    void HandleStepped(const AdventActivityStep& step);
    void AnswerWith(const AdventActivityStep& step, bool isEncouraged);
    void HandleBackgroundTapped(AdventTappable&, Engine::Vec2 point);
    void HandleDragStarted(AdventDraggable& item);
    void HandleMissed(AdventDraggable& item);
    void HandleTappedWithoutDrag(AdventDraggable& item);
    void HandleRefused(AdventDraggable& item, IAdventDropTarget&, AdventDropRefusal) { Rest(item); }
    void HandleDropped(AdventDraggable&, IAdventDropTarget&) { _pressLineSentFor.clear(); }
    void Rest(AdventDraggable& item);
    AdventActivityElement* ElementOf(const AdventDraggable& item) const;
    Engine::Vec2 PointOf(const std::string& elementId) const;

    // What it hears and sees
    void PlaySfx(const VoiceLine& sound);
    void PlayTouchSparkle(Engine::Vec2 point);
    bool PlayContent(const VoiceLine& line);
    void PlayMissLine(const VoiceLine& line);
    void Speak(const VoiceLine& line, AdventVoLineGate& gate);
    bool AnyLineSpeaking() const;
    static float Now();

    // The end
    void Solve();
    std::vector<AdventSuccessLinePlan::Cue> SuccessCues();
    void SendDueSuccessCue();
    Engine::Task<> Celebrate();

    VoiceLine _sfxTapSoft, _sfxPiece, _sfxSuccess, _sfxDing;
    Engine::Ref<Engine::Template> _touchSparklePrefab;
    Engine::Ref<AdventTappable> _background;
    Engine::Ref<AdventPromptPlayer> _promptPlayer;
    Engine::Ref<AdventHelpButton> _helpButton;
    Engine::Ref<AdventCalendarConfig> _config;
    float _handHeightOfView = 0.2f;

    Engine::Ref<AdventActivityRoom> _room;
    Engine::Ref<const AdventActivity> _activity;
    std::unique_ptr<AdventHouseHints> _hints;
    bool _solved = false;

    AdventVoLineGate _contentVo = AdventVoLineGate::Idle(), _missVo = _contentVo, _successVo = _contentVo;
    long _contentFrame = -1;        // in which the last line began
    std::string _pressLineSentFor;  // the element that said its line when it was lifted
    Engine::Vec2 _backgroundTapAt;
    std::vector<AdventSuccessLinePlan::Cue> _successCues;
    int _successCuesSent = 0;
    float _successLineStartedAt = 0;
};

}  // namespace TC::World::Game::AdventCalendar
