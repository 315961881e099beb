#pragma once
#include "advent/presentation/touch/drop_target.h"
#include "advent/rooms/goals/room_goal.h"
#include "advent/rooms/reactions/reaction_step.h"
#include "engine/draw/drawable.h"
#include "engine/draw/picture.h"
#include "engine/tween/tween.h"

namespace Engine {
class BoxCollider;
}

namespace TC::World::Game::AdventCalendar {

class AdventDraggable;

// What a tool leaves on a slot.
struct AdventReceivedVisual {
    std::string id{};  // of the tool
    Engine::Ref<Engine::SceneObject> visual{};

    void Describe(Engine::Fields& field);
};

// A place for pieces, or for tools that leave their mark there and go home. What it takes, the rules say. Its id is its
// object's name, unless it has one of its own.
//
// Its outline is the child "Ghost", with a collider beside it. Pieces go to the children of "Snaps", in their order, or
// else to the middle of the ghost.
class AdventDropSlot : public AdventRoomGoal, public IAdventDropTarget, public IAdventDropRefuser {
public:
    std::string Id() const override { return _id.empty() ? Name() : _id; }
    AdventGoalModel ToModel() const override;
    std::optional<AdventElementRole> ElementRole() const override { return AdventElementRole::Slot; }
    void Bind(AdventActivityRoom* room) override;

    std::optional<AdventHintPoints> HintPoints() const override;
    bool PlayHintSparkle(float seconds) override;  // on its outline and the tool that it calls
    std::optional<Engine::Box> Wall() const override;

    bool CanAccept(AdventDraggable& item) override;
    void Accept(AdventDraggable& item) override;
    void Accept(AdventDraggable& item, Engine::Vec3 restScale);  // its size before it travelled
    AdventDropRefusal RefusalFor(AdventDraggable& item) override;
    void Refuse(AdventDraggable& item, AdventDropRefusal refusal) override;
    std::optional<AdventActivityStep> Preview(const AdventDraggable& item) const;

    Engine::Vec3 Centre() const;
    Engine::Vec3 SnapPositionFor(int filledBefore, float z) const;
    Engine::Vec3 TapMoveDestination(const AdventDraggable& item) const;

    void ResetFill();

    const AdventAcceptRule& AcceptRule() const { return _accept; }
    AdventSlotMode Mode() const { return _mode; }
    int Capacity() const { return _capacity; }
    bool CallsTool() const { return _callsTool; }
    Engine::Drawable* Ghost() const { return _ghost.Get(); }
    Engine::BoxCollider* Collider() const { return _collider.Get(); }
    Engine::Vec2 TapAreaGrowth() const;
    float SnapScale() const { return _snapScale; }
    const std::vector<AdventReceivedVisual>& ReceivedVisuals() const { return _receivedVisuals; }
    const std::vector<Engine::Ref<Engine::Picture>>& FillFrames() const { return _fillFrames; }
    Engine::Drawable* FillRenderer() const { return _fillRenderer ? _fillRenderer.Get() : _ghost.Get(); }
    const std::vector<AdventReactionStep>& LeftEmptyReaction() const { return _leftEmptyReaction; }
    int FillFrameShown() const { return _fillFrameShown; }

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnDisabled() override { StopFeedback(); }

private:
    using Hidden = std::vector<Engine::Ref<Engine::Drawable>>;

    void Receive(AdventDraggable& item, std::optional<Engine::Vec3> restScale);
    void Keep(AdventDraggable& item, const AdventActivityStep& step, Engine::Vec3 restScale);
    void ApplyTool(AdventDraggable& item, const std::string& toolId);
    void Land(const Engine::Ref<AdventDraggable>& item, int kept);
    void ShowFillFrame(int kept);
    void Punch();
    void StopFeedback();
    static void Hide(const Engine::SceneObject& object, Hidden& hidden);
    static void ShowAgain(Hidden& hidden);

    std::string _id;
    AdventAcceptRule _accept;
    AdventSlotMode _mode = AdventSlotMode::Keep;
    int _capacity = 1;
    bool _callsTool = false;
    Engine::Ref<Engine::Drawable> _ghost;
    Engine::Ref<Engine::BoxCollider> _collider;
    Engine::Vec2 _tapAreaGrowth{1, 1};  // how far its author has grown the collider
    std::vector<Engine::Ref<Engine::SceneObject>> _snapPoints;
    float _snapScale = 1;
    std::vector<AdventReceivedVisual> _receivedVisuals;
    std::vector<Engine::Ref<Engine::Picture>> _fillFrames;  // by the number of pieces, from none on
    Engine::Ref<Engine::Drawable> _fillRenderer;
    std::vector<Engine::Vec2> _fillFrameShifts;
    bool _fillFramesDrawPieces = true;  // so the pieces themselves disappear
    // For the first piece, the second...
    std::vector<Tidewell::VorUziv::Audio::AudioConfigAssetReference> _acceptLines;
    std::vector<AdventReactionStep> _acceptReaction, _filledReaction;
    std::vector<AdventReactionStep> _leftEmptyReaction;  // of a plate, when a pie has been shared and it got nothing

    Engine::Tween _feedback;
    Engine::Vec3 _restScale = Engine::Vec3::One, _restAngles;
    Hidden _hiddenPieces, _hiddenMarkers;
    int _fillFrameShown = -1;
    Engine::Vec2 _fillShiftShown;
};

}  // namespace TC::World::Game::AdventCalendar
