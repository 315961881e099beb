#pragma once
#include "engine/scene/data_asset.h"

namespace TC::World::Game::AdventCalendar {

// How touches feel in all scenes of the advent: distances, times and sizes, tuned in one place. A scene without
// settings of its own uses these values.
class AdventInteractionSettings : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;

    static float ScreenDpi();
    float TapSlopPixels() const { return _tapSlopPx * DpiScale(); }          // what moves no further lies still
    float RestingSlopPixels() const { return _restingSlopPx * DpiScale(); }  // what a resting hand may creep

    float MinTapTargetCm = 1.5f;  // the smallest side of anything that is tapped
    float TapCooldownSeconds = 0.3f;

    // Dragging; distances and sizes at world scale 1
    float DropRadiusWorld = 0.6f;  // how far around the middle of a piece targets are looked for
    float ReturnHomeSeconds = 0.25f;
    int DragSortingOrderBoost = 100;
    float LiftScale = 1.1f;
    float LiftSeconds = 0.12f;

    // The hand of a clock
    float DialDeadZoneFraction = 0.35f;  // of its length, around the pivot: no finger turns it there
    float DialSnapSeconds = 0.12f;
    float DialTickMinSeconds = 0.06f;

    // Pieces and slots
    float ToolReturnSeconds = 0.3f;
    float SnapSeconds = 0.15f;
    float TapMoveSeconds = 0.5f;      // a tapped piece's way to its slot
    float TapMoveArcFraction = 0.2f;  // how high that way rises, as a part of its length

    // The calendar's closed windows
    float LockedTapCooldownSeconds = 0.6f;
    float LockedVoCooldownSeconds = 3;

    // The camera
    float PinchPairSeconds = 0.3f;         // two fingers that land within this time pinch
    float PinchSpreadPerDoubling = 0.28f;  // of the screen, to show everything twice as large
    float RegionZoomMultiplier = 2;        // how much closer the child may come to a room
    float ZoomButtonFactor = 1.35f;
    float ZoomButtonSeconds = 0.25f;

    // The day's reward
    float RewardLeadInSeconds = 0.75f;
    float RewardExtraHoldSeconds = 2.5f;

private:
    static float DpiScale();

    float _tapSlopPx = 12;  // at 160 dots per inch, like the next one
    float _restingSlopPx = 36;
};

}  // namespace TC::World::Game::AdventCalendar
