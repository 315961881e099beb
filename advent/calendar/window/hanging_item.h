#pragma once
#include "advent/calendar/rules/window_fit.h"
#include "engine/draw/sprite.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

class AdventItem;

// What hangs in an open window: the day's bauble on its string, swaying a little, or a picture that stands still. It
// stands where the string is tied, at the middle of the opening's upper edge.
class AdventHangingItem : public Engine::Component {
public:
    void SetOpening(Engine::Vec2 middle, Engine::Vec2 size);  // before it is created
    void Show(const AdventItem* reward, Engine::Picture* picture, int dayNumber);
    void Hide();
    bool IsShown() const { return _itemPreview->IsSwitchedOn(); }
    bool IsPicture() const { return _isPicture; }

    // Where things are, in the world
    Engine::Vec2 OpeningSize() const { return _openingSize; }
    Engine::Box OpeningWorldRect() const;
    Engine::Box BaubleWorldRectFor(const Engine::Picture* shape) const;
    AdventCalendarBaubleFit::Fit BaubleFitFor(const Engine::Picture* shape) const;

    // It comes in from above, swings out and goes on swaying.
    Engine::Sequence Reveal();
    void EndReveal();

    float SwayDegrees(float seconds) const;
    float RevealDegrees(float seconds) const;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override { Sway(); }
    void OnDisabled() override;

private:
    void Place(const Engine::Picture* shape);
    Engine::Box ToWorld(const Engine::Box& fromHanger) const;
    void Sway();
    void SetAlpha(float alpha);
    void SetMasked(bool isMasked);
    Engine::Tween TurnBy(float seconds, float (AdventHangingItem::*degrees)(float) const);

    Engine::Ref<Engine::Sprite> _itemPreview;
    Engine::Ref<Engine::Sprite> _string;        // may be missing
    Engine::Ref<Engine::SceneObject> _opening;  // a mask of one unit, which hides what is still above the window
    Engine::Vec2 _openingSize;                  // zero: the item is as large as it was made
    float _baubleHeightFill = AdventCalendarBaubleFit::HEIGHT_FILL;
    float _baubleWidthFill = AdventCalendarBaubleFit::WIDTH_FILL;
    float _swayDegrees = 4;
    float _swaySwingSeconds = 2.4f;  // from one side to the other
    float _dropHeight = 0.45f;
    float _itemRevealSeconds = 0.5f, _dropFadeSeconds = 0.15f;
    float _settleDegrees = 10, _settleSeconds = 0.6f, _settleSwings = 1.5f;

    int _dayNumber = 1;
    bool _isPicture = false;
    bool _isRevealing = false;
    Engine::Tween _sway;
    Engine::Vec3 _hangerRestPosition;
    Engine::Vec3 _pictureRestPosition, _pictureRestScale = Engine::Vec3::One;
    Engine::Vec3 _stringRestPosition, _stringRestScale = Engine::Vec3::One;
    Engine::Color _stringColor;
};

}  // namespace TC::World::Game::AdventCalendar
