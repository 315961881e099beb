#pragma once
#include <memory>
#include <string>
#include <vector>

#include "advent/activity/model/activity_step.h"
#include "advent/house/house_state.h"
#include "advent/presentation/touch/drop_target.h"

namespace TC::World::Game::AdventCalendar {

class AdventActivityElement;
class AdventDecoration;
class AdventDraggable;
class AdventHouseHints;
class AdventHouseTreeDecorate;
class AdventPayoff;
class AdventSuccessLine;
class AdventTappable;
class AdventTaskVoice;

// The child plays the day's room. All that it does is answered with a sound, a spoken line or a sparkle, and who is
// stuck is helped. Solved, the day is stored at once, whatever comes next; the room celebrates, and the reward follows.
class AdventHouse_TaskActivity : public AdventHouse_StateBase {
public:
    AdventHouse_TaskActivity();
    ~AdventHouse_TaskActivity() override;

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnFocus(bool hasFocus) override;
    void OnDisabled() override;

private:
    using VoiceLine = AdventAudioReference;

    void BeginListening();  // to the room, to what is carried, and to the buttons
    void OnScreenSizeChanged() override;
    void RestartHints();

    // What the room says
    void HandleStepped(const AdventActivityStep& step);
    void AnswerTo(const AdventActivityStep& step, bool isEncouraged);
    void HandlePromptRequested();
    void HandleContentRequested(const VoiceLine& line);
    void HandleSfxRequested(const VoiceLine& sound);
    void HandleBackgroundTapped(AdventTappable&, Engine::Vec2 point);
    Engine::Vec2 PointOf(const std::string& elementId) const;

    // What is carried
    void HandleDragStarted(AdventDraggable& item);
    void HandleDropped(AdventDraggable&, IAdventDropTarget&) { _lifted.clear(); }
    void HandleMissed(AdventDraggable& item);
    void HandleReturned(AdventDraggable& item);
    void HandleRefused(AdventDraggable& item, IAdventDropTarget&, AdventDropRefusal) { HandleReturned(item); }
    void HandleTappedWithoutDrag(AdventDraggable& item);
    void Rest(const AdventActivityElement& element) const;
    void CancelHeldItem();

    // The tree, and the buttons
    void HandleBaublePlaced(AdventDecoration& bauble);
    void HandleBaubleMissed();
    void HandleDonePressed();
    void HandleHelpPressed();

    // The end
    void Solve();
    Engine::Task<> Celebrate();
    void Store();
    std::unique_ptr<AdventSuccessLine> MakeSuccessLine() const;
    void LoadRewardLines();

    VoiceLine _sfxTapSoft, _sfxPiece, _sfxSuccess, _sfxDing;
    Engine::Ref<Engine::Template> _touchSparklePrefab;
    float _handHeightOfView = 0.2f;

    // Of one entry
    Engine::Ref<AdventActivityRoom> _room;
    Engine::Ref<AdventHouseTreeDecorate> _tree;
    std::unique_ptr<AdventTaskVoice> _voice;
    std::unique_ptr<AdventHouseHints> _hints;
    std::unique_ptr<AdventSuccessLine> _successLine;
    std::unique_ptr<AdventPayoff> _payoff;
    std::string _lifted;  // the element that said its line when it was lifted last
    Engine::Vec2 _backgroundTapAt;
    Engine::Listening _listening;
    bool _isSolved = false, _isStored = false;
    float _solvedAt = 0;
};

}  // namespace TC::World::Game::AdventCalendar
