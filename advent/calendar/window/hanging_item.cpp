/*
 * Hangs a day's bauble on its string in a window's opening, or puts a plain picture there, and
 * moves it. Show chooses the contents, Place fits them, and Sway starts or stops the endless swing
 * to match. Reveal takes over position, angle, alpha and mask for a while, marked by _isRevealing,
 * and EndReveal gives them back. The rest values recorded in OnCreated are what both placing and
 * revealing return to, so the opening must be set before that.
 */
#include "advent/calendar/window/hanging_item.h"

#include <algorithm>

#include "advent/presentation/bauble_swing.h"
#include "advent/rooms/items/bauble_view.h"
#include "advent/season/item.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHangingItem> registered;

static constexpr float Shortest = 0.01f;  // seconds

void AdventHangingItem::Describe(Fields& field) {
    FIELDS(field, _itemPreview, _string, _opening, _openingSize, _baubleHeightFill, _baubleWidthFill, _swayDegrees,
           _swaySwingSeconds, _dropHeight, _itemRevealSeconds, _dropFadeSeconds, _settleDegrees, _settleSeconds,
           _settleSwings);
}

void AdventHangingItem::SetOpening(Vec2 middle, Vec2 size) {
    _openingSize = size;
    _opening->SetLocalPosition(Vec3(middle, 0));
    _opening->SetLocalScale({size.x, size.y, 1});
    // The hanger goes to the upper edge: for a middle of (0, 0) and a size of (2, 3) it stands at
    // (0, 1.5). The mask keeps the middle and takes the size as its scale, as it is one unit
    // large.
    Object().SetLocalPosition(Vec3(middle.x, middle.y + size.y / 2, 0));
}

void AdventHangingItem::OnCreated() {
    // EndReveal puts the hanger back to this place, so moving it later without renewing the value
    // would be undone by the next reveal.
    _hangerRestPosition = Object().LocalPosition();
    _pictureRestPosition = _itemPreview->Object().LocalPosition();
    _pictureRestScale = _itemPreview->Object().LocalScale();
    if (!_string) return;
    _stringRestPosition = _string->Object().LocalPosition();
    _stringRestScale = _string->Object().LocalScale();
    _stringColor = _string->color;
}

void AdventHangingItem::OnDisabled() {
    // Comes before the stop below, because EndReveal ends with Sway, which may start the swing
    // again.
    EndReveal();
    _sway.Stop();
    Object().SetLocalAngle(0);
}

void AdventHangingItem::Show(const AdventItem* reward, Picture* picture, int dayNumber) {
    const AdventBaubleLayers layers = reward ? reward->Bauble() : AdventBaubleLayers();
    // A reward takes precedence over the picture. If neither gives a shape, the preview and the
    // string are switched off.
    const Picture* shape = reward ? layers.Shape().Get() : picture;
    _dayNumber = dayNumber;
    _isPicture = !reward && picture;
    if (reward) AdventBaubleView::Show(_itemPreview.Get(), layers);
    else AdventBaubleView::ShowPlain(_itemPreview.Get(), picture);
    AdventBaubleView::SetEnabled(_itemPreview.Get(), shape);
    // Place reads _isPicture, so it must come after the line that sets it.
    Place(shape);
    if (_string) _string->SetEnabled(shape && !_isPicture);
    SetAlpha(1);
    Sway();
}

void AdventHangingItem::Hide() {
    AdventBaubleView::SetEnabled(_itemPreview.Get(), false);
    if (_string) _string->SetEnabled(false);
    Sway();
}

// Where it hangs

static Box Shape(const Picture* shape) { return shape ? shape->BoundsAt(1 / PixelsPerUnit) : Box{{}, {}}; }

void AdventHangingItem::Place(const Picture* shape) {
    SceneObject& item = _itemPreview->Object();
    // Pictures, missing shapes and an opening without a size are not fitted as baubles: they go
    // back to their rest position. Only a picture gets its scale adapted, by the height of its
    // shape.
    if (_isPicture || !shape || _openingSize.x <= 0 || _openingSize.y <= 0) {
        item.SetLocalPosition(_pictureRestPosition);
        item.SetLocalScale(_isPicture ? AdventWindowPictureFit::PictureScale(_pictureRestScale, Shape(shape).Size().y)
                                      : _pictureRestScale);
        if (!_string) return;
        _string->Object().SetLocalPosition(_stringRestPosition);
        _string->Object().SetLocalScale(_stringRestScale);
        return;
    }
    const auto fit = BaubleFitFor(shape);
    item.SetLocalPosition({0, fit.ItemY, _pictureRestPosition.z});
    item.SetLocalScale({fit.Scale, fit.Scale, _pictureRestScale.z});
    if (!_string || !_string->picture) return;
    const Box string = Shape(_string->picture.Get());
    // The string is stretched to the length that the fit leaves for it: a string 0.5 units high
    // that has to fill 1.2 gets a scale of 2.4. The lower limit avoids a division by zero.
    const float stretch = fit.StringLength / std::max(string.Size().y, 0.0001f);
    // The upper end stays at the knot, y = 0. With a length of 1.2 and a centred picture the
    // string sits at -0.6 and reaches from 0 to -1.2; a picture whose centre is off is shifted
    // back by that offset, stretched likewise.
    _string->Object().SetLocalPosition({0, -fit.StringLength / 2 - string.Center().y * stretch, _stringRestPosition.z});
    _string->Object().SetLocalScale({_stringRestScale.x, stretch, _stringRestScale.z});
}

AdventCalendarBaubleFit::Fit AdventHangingItem::BaubleFitFor(const Picture* shape) const {
    return AdventCalendarBaubleFit::For(_openingSize, Shape(shape), _baubleHeightFill, _baubleWidthFill);
}

Box AdventHangingItem::BaubleWorldRectFor(const Picture* shape) const {
    return ToWorld(AdventCalendarBaubleFit::DrawnRect(Shape(shape), BaubleFitFor(shape)));
}

Box AdventHangingItem::OpeningWorldRect() const { return ToWorld(AdventCalendarBaubleFit::OpeningRect(_openingSize)); }

Box AdventHangingItem::ToWorld(const Box& fromHanger) const {
    const auto corner = [this](Vec2 point) {
        // Goes by way of the parent and adds only the hanger's position, so the angle of the swing
        // does not tilt or widen the box.
        const Vec3 place = Object().LocalPosition() + Vec3(point, 0);
        return Vec2(Object().Parent() ? Object().Parent()->ToWorld(place) : place);
    };
    return Box().Grown(corner(fromHanger.min)).Grown(corner(fromHanger.max));
}

void AdventHangingItem::SetAlpha(float alpha) {
    AdventBaubleView::SetAlpha(_itemPreview.Get(), alpha);
    // Multiplies the string's own alpha, so a string made with 0.8 is at 0.4 halfway through a
    // fade and returns to 0.8.
    if (_string) _string->color.a = _stringColor.a * alpha;
}

// Only while it drops in: a mask costs time in each frame.
void AdventHangingItem::SetMasked(bool isMasked) {
    const Masking masking = isMasked ? Masking::Inside : Masking::None;
    _opening->SetActive(isMasked);
    _itemPreview->masking = masking;
    if (_string) _string->masking = masking;
    AdventBaubleView::SyncSorting(_itemPreview.Get());
}

// Movement

float AdventHangingItem::SwayDegrees(float seconds) const {
    // The day number sets the phase, so that windows need not swing in step.
    return AdventBaubleSwing::SwayDegrees(seconds, _swayDegrees, _swaySwingSeconds,
                                          AdventBaubleSwing::SwayPhase(_dayNumber));
}

// It ends at the angle with which the swaying begins.
float AdventHangingItem::RevealDegrees(float seconds) const {
    // The sway runs on a clock that reaches 0 as the reveal ends. With 0.5 seconds of drop and 0.6
    // of settling, second 1.1 gives SwayDegrees(0), just where the loop in Sway starts.
    const float sway = SwayDegrees(seconds - _itemRevealSeconds - _settleSeconds);
    if (seconds <= _itemRevealSeconds) return sway;
    // Runs from 0 to 1 over the settling: at 0.8 seconds it is 0.3 / 0.6 = 0.5.
    const float settled = (seconds - _itemRevealSeconds) / std::max(_settleSeconds, Shortest);
    return sway + AdventBaubleSwing::DampedSwingDegrees(settled, _settleDegrees, _settleSwings);
}

Tween AdventHangingItem::TurnBy(float seconds, float (AdventHangingItem::*degrees)(float) const) {
    // The value goes evenly from 0 to the duration within the duration, so what the function
    // receives is the elapsed time in seconds.
    return Tween::Value(this, 0, seconds, seconds,
                        [this, degrees](float now) { Object().SetLocalAngle((this->*degrees)(now)); })
        .Ease(Ease::Linear)
        .Unscaled();
}

void AdventHangingItem::Sway() {
    // A reveal turns the same object, so the swing waits; EndReveal clears the flag before it
    // calls this.
    if (_isRevealing) return;
    const bool sways = IsEnabled() && IsShown() && !_isPicture;
    // One round is there and back, 2 * 2.4 = 4.8 seconds by default. A swing that is still alive
    // is left alone, so repeated calls do not make it jump.
    if (sways && !_sway.IsAlive()) _sway = TurnBy(2 * _swaySwingSeconds, &AdventHangingItem::SwayDegrees).Repeat();
    if (sways) return;
    _sway.Stop();
    Object().SetLocalAngle(0);
}

Sequence AdventHangingItem::Reveal() {
    _sway.Stop();
    _isRevealing = true;
    // A bauble starts above the opening and must be cut off at its edge; a picture fades in on the
    // spot and needs no mask.
    SetMasked(!_isPicture);
    SetAlpha(0);
    const auto fade = [this](float alpha) { SetAlpha(alpha); };
    Sequence reveal(this);
    if (_isPicture) {
        reveal.Append(Tween::Value(this, 0, 1, std::max(_itemRevealSeconds, Shortest), fade).Ease(Ease::OutSine));
    } else {
        Object().SetLocalPosition(_hangerRestPosition + Vec3(0, _dropHeight, 0));
        Object().SetLocalAngle(RevealDegrees(0));
        // Fade, drop and turn start together and last 0.15, 0.5 and 1.1 seconds by default. The
        // turn is the longest, so EndReveal comes after the settling, not when the drop is over.
        reveal.Append(Tween::Value(this, 0, 1, std::max(_dropFadeSeconds, Shortest), fade).Ease(Ease::Linear))
            .Insert(0, Tween::LocalPosition(&Object(), _hangerRestPosition, _itemRevealSeconds).Ease(Ease::OutCubic))
            .Insert(0, TurnBy(_itemRevealSeconds + _settleSeconds, &AdventHangingItem::RevealDegrees));
    }
    reveal.AppendCall(this, &AdventHangingItem::EndReveal);
    return reveal;
}

void AdventHangingItem::EndReveal() {
    // Can be called at any time: without a running reveal it does nothing, so the end of the
    // sequence and OnDisabled do not get in each other's way.
    if (!std::exchange(_isRevealing, false)) return;
    SetMasked(false);
    Object().SetLocalPosition(_hangerRestPosition);
    SetAlpha(1);
    Sway();
}

}  // namespace TC::World::Game::AdventCalendar
