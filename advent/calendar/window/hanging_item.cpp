#include "advent/calendar/window/hanging_item.h"

#include <algorithm>

#include "advent/presentation/bauble_swing.h"
#include "advent/rooms/items/bauble_view.h"
#include "advent/season/item.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHangingItem> registered;

void AdventHangingItem::Describe(Fields& field) {
    field("_item", _item);
    field("_string", _string);
    field("_opening", _opening);
    field("_openingSize", _openingSize);
    field("_heightFill", _heightFill);
    field("_widthFill", _widthFill);
    field("_swayDegrees", _swayDegrees);
    field("_swaySwingSeconds", _swaySwingSeconds);
    field("_dropHeight", _dropHeight);
    field("_dropSeconds", _dropSeconds);
    field("_dropFadeSeconds", _dropFadeSeconds);
    field("_settleDegrees", _settleDegrees);
    field("_settleSeconds", _settleSeconds);
    field("_settleSwings", _settleSwings);
}

void AdventHangingItem::SetOpening(Vec2 middle, Vec2 size) {
    _openingSize = size;
    _opening->SetLocalPosition(Vec3(middle, 0));
    _opening->SetLocalScale({size.x, size.y, 1});
    Object().SetLocalPosition(Vec3(middle.x, middle.y + size.y / 2, 0));
}

void AdventHangingItem::OnCreated() {
    _restPosition = Object().LocalPosition();
    _itemRestPosition = _item->Object().LocalPosition();
    _itemRestScale = _item->Object().LocalScale();
    _stringAlpha = _string->color.a;
}

void AdventHangingItem::Show(const AdventItem* reward, Picture* picture, int dayNumber) {
    _dayNumber = dayNumber;
    _isPicture = !reward && picture;
    if (reward) AdventBaubleView::Show(_item.Get(), reward->Bauble());
    else AdventBaubleView::ShowPlain(_item.Get(), picture);
    AdventBaubleView::SetEnabled(_item.Get(), reward || picture);
    _string->SetEnabled(bool(reward));
    Place();
    Sway();
}

void AdventHangingItem::Hide() {
    AdventBaubleView::SetEnabled(_item.Get(), false);
    _string->SetEnabled(false);
    Sway();
}

void AdventHangingItem::Place() {
    SceneObject& item = _item->Object();
    item.SetLocalPosition(_itemRestPosition);
    item.SetLocalScale(_itemRestScale);
    if (!_item->picture) return;
    const Box shape = _item->picture->BoundsAt(1 / PixelsPerUnit);
    if (_isPicture) {
        item.SetLocalScale(AdventWindowPictureFit::PictureScale(_itemRestScale, shape.Size().y));
    } else if (_openingSize.x > 0 && _openingSize.y > 0) {
        const auto fit = AdventCalendarBaubleFit::For(_openingSize, shape, _heightFill, _widthFill);
        item.SetLocalPosition({0, fit.ItemY, _itemRestPosition.z});
        item.SetLocalScale({fit.Scale, fit.Scale, _itemRestScale.z});
        SceneObject& string = _string->Object();
        const float length = std::max(_string->LocalBounds().Size().y, 0.0001f);
        string.SetLocalPosition({0, -fit.StringLength / 2, string.LocalPosition().z});
        string.SetLocalScale({string.LocalScale().x, fit.StringLength / length, 1});
    }
}

void AdventHangingItem::SetAlpha(float alpha) {
    AdventBaubleView::SetAlpha(_item.Get(), alpha);
    _string->color.a = _stringAlpha * alpha;
}

// Only while it drops in: a mask costs time in each frame.
void AdventHangingItem::SetMasked(bool isMasked) {
    _opening->SetActive(isMasked);
    _item->masking = _string->masking = isMasked ? Masking::Inside : Masking::None;
    AdventBaubleView::SyncSorting(_item.Get());
}

// Movement

float AdventHangingItem::SwayDegrees(float seconds) const {
    return AdventBaubleSwing::SwayDegrees(seconds, _swayDegrees, _swaySwingSeconds,
                                          AdventBaubleSwing::SwayPhase(_dayNumber));
}

// It ends at the angle with which the swaying begins.
float AdventHangingItem::RevealDegrees(float seconds) const {
    const float sway = SwayDegrees(seconds - _dropSeconds - _settleSeconds);
    if (seconds <= _dropSeconds) return sway;
    return sway + AdventBaubleSwing::DampedSwingDegrees((seconds - _dropSeconds) / _settleSeconds, _settleDegrees,
                                                        _settleSwings);
}

Tween AdventHangingItem::TurnBy(float seconds, float (AdventHangingItem::*degrees)(float) const) {
    return Tween::Value(this, 0, seconds, seconds,
                        [this, degrees](float now) { Object().SetLocalAngle((this->*degrees)(now)); })
        .Ease(Ease::Linear);
}

void AdventHangingItem::Sway() {
    if (_isRevealing) return;
    const bool sways = IsEnabled() && IsShown() && !_isPicture;
    if (sways && !_sway.IsAlive()) _sway = TurnBy(2 * _swaySwingSeconds, &AdventHangingItem::SwayDegrees).Repeat();
    if (sways) return;
    _sway.Stop();
    Object().SetLocalAngle(0);
}

Sequence AdventHangingItem::Reveal() {
    _sway.Stop();
    _isRevealing = true;
    SetMasked(true);
    SetAlpha(0);
    const auto fade = [this](float alpha) { SetAlpha(alpha); };
    Sequence reveal(this);
    if (_isPicture) {
        reveal.Append(Tween::Value(this, 0, 1, _dropSeconds, fade).Ease(Ease::OutSine));
    } else {
        Object().SetLocalPosition(_restPosition + Vec3(0, _dropHeight, 0));
        Object().SetLocalAngle(RevealDegrees(0));
        reveal.Append(Tween::Value(this, 0, 1, _dropFadeSeconds, fade).Ease(Ease::Linear))
            .Insert(0, Tween::LocalPosition(&Object(), _restPosition, _dropSeconds).Ease(Ease::OutCubic))
            .Insert(0, TurnBy(_dropSeconds + _settleSeconds, &AdventHangingItem::RevealDegrees));
    }
    reveal.AppendCall(this, &AdventHangingItem::EndReveal);
    return reveal;
}

void AdventHangingItem::EndReveal() {
    if (!std::exchange(_isRevealing, false)) return;
    SetMasked(false);
    Object().SetLocalPosition(_restPosition);
    SetAlpha(1);
    Sway();
}

}  // namespace TC::World::Game::AdventCalendar
