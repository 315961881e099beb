/*
 * Poses a character made of pictures on joints and draws it. IsReady builds all that depends on
 * the rig, and does so again when the rig is another one. Each Update lets the mixer advance,
 * starts from the pose of the skin, lays the channels over it, places the joints from the parents
 * down and at last looks up the pictures. Draw, LocalBounds and Covers only read the joints and
 * slots that this leaves behind.
 */
#include "engine/figure/figure.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/draw/painter.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

const Registered<Figure> registered;

constexpr float UnitsPerPixel = 1 / PixelsPerUnit;

// The scale of z stays 1: a 0 there would leave the matrix without an inverse, which Covers and
// Gaze need.
Matrix Placed(const Rig::Place& place) {
    return Matrix::Placed(place.at * UnitsPerPixel, {0, 0, place.angle}, {place.scale.x, place.scale.y, 1});
}

// The value that changes nothing in Apply: 1 where it multiplies, 0 where it adds, and -1 for a
// picture, since 0 is already the first of the words.
Vec4 RestOf(Rig::Motion motion) {
    switch (motion) {
        case Rig::Motion::Scale:
        case Rig::Motion::Alpha:
        case Rig::Motion::Color: return {1, 1, 1, 1};
        case Rig::Motion::Picture: return {-1};
        default: return {};
    }
}

}  // namespace

void Figure::Describe(Fields& field) {
    field("figure", rig);
    field("skin", _skin);
    field("plays", _firstClip);
    FIELDS(field, speed);
    field("unscaled", isUnscaled);
    Drawable::Describe(field);
    if (!rig) return;
    rig->Read();
    // An empty name is no mistake: IsReady then picks the first skin.
    if (const Rig::Skin* skin = rig->FindSkin(_skin)) {
        for (Picture* picture : rig->PicturesOf(*skin)) field.Needs(*picture);
    } else if (!_skin.empty()) {
        field.Mistake("there is no skin \"" + _skin + "\": it wears the first one");
    }
}

void Figure::OnEnabled() {
    Join();
    if (!IsReady()) return;
    // Taken out, so that enabling the figure again doesn't start it anew. A clip that code has
    // already put on track 0 goes before it.
    const std::string clip = std::exchange(_firstClip, {});
    if (!clip.empty() && !_mixer.Playing(0)) Play(clip, 0, true);
    Update(0);
}

void Figure::OnDisabled() { Leave(); }

bool Figure::IsReady() {
    if (_known == rig.Get()) return _known;
    _known = rig.Get();
    // Pictures set by code go with the slots. Without a rig the empty list keeps Draw, LocalBounds
    // and Covers away from _known, which is null then.
    _slots.clear();
    if (!rig) return false;
    rig->Read();
    std::vector<Vec4> rest;
    // One for each channel and in the same order, as the mixer goes by the number of the channel.
    for (const Rig::Moved& moved : rig->moved) rest.push_back(RestOf(moved.motion));
    _mixer.Use(rig->clips, std::move(rest));
    _joints.assign(rig->joints.size(), {});
    _dangles.assign(rig->joints.size(), {});
    _gazes.assign(rig->joints.size(), {});
    _slots.resize(rig->slots.size());
    if (!rig->FindSkin(_skin) && !rig->skins.empty()) _skin = rig->skins[0].first;
    PutOn(rig->FindSkin(_skin));
    return true;
}

bool Figure::HasSkin(std::string_view skin) const {
    if (rig) rig->Read();
    return rig && rig->FindSkin(skin);
}

void Figure::SetSkin(std::string_view skin) {
    if (!HasSkin(skin)) {
        Log::Warning(this, "{0}: the figure has no skin \"{1}\": it stays \"{2}\"", Object().Path(), skin, _skin);
        return;
    }
    // Before IsReady, which looks for this name when it has to set up.
    _skin = skin;
    if (IsReady()) PutOn(rig->FindSkin(_skin));
}

// Finds out where the joints are and what the slots show as long as no clip says otherwise.
void Figure::PutOn(const Rig::Skin* skin) {
    static const Rig::Skin none;
    _worn = skin ? skin : &none;
    const auto own = [](const auto& map, const std::string& name, auto otherwise) {
        const auto found = map.find(name);
        return found == map.end() ? otherwise : found->second;
    };
    _rest.clear();
    for (const auto& [name, joint] : rig->joints) {
        const Rig::Place moved = own(_worn->joints, name, Rig::Place());
        // The skin's place is laid over that of the joint: angles of 10 and 5 give 15, scales of 2
        // and 0.5 give 1.
        _rest.push_back({joint.at + moved.at, joint.angle + moved.angle, joint.scale * moved.scale});
    }
    // byCode is left alone: a picture set by code outlasts a change of skin.
    for (std::size_t i = 0; i < _slots.size(); ++i) {
        const auto& [name, slot] = rig->slots[i];
        _slots[i].rest = own(_worn->pictures, name, slot.picture);
        _slots[i].restColor = own(_worn->colors, name, Color::White);
        _slots[i].shown.clear();  // it may be another picture of the same name
        // An empty name equals the cleared one, so Dress would return early and leave the old
        // picture in place.
        _slots[i].picture = nullptr;
    }
}

const Clip* Figure::FindClip(std::string_view name) {
    const Clip* clip = IsReady() ? rig->clips.Find(name) : nullptr;
    if (!clip) Log::Warning(this, "{0}: the figure has no clip \"{1}\": it goes on as it is", Object().Path(), name);
    return clip;
}

void Figure::Play(std::string_view clip, int track, bool loops, Callback<> whenOver) {
    if (const Clip* found = FindClip(clip)) _mixer.Play(track, *found, loops, std::move(whenOver));
}

void Figure::Append(std::string_view clip, int track, bool loops, Callback<> whenOver) {
    if (const Clip* found = FindClip(clip)) _mixer.Append(track, *found, loops, std::move(whenOver));
}

void Figure::Clear(int track) { _mixer.Clear(track); }

std::string_view Figure::Playing(int track) const {
    const Clip* clip = _mixer.Playing(track);
    return clip ? std::string_view(clip->name) : std::string_view();
}

bool Figure::IsOver(int track) const { return _mixer.IsOver(track); }

std::optional<float> Figure::ClipLength(std::string_view clip) const {
    if (rig) rig->Read();
    const Clip* found = rig ? rig->clips.Find(clip) : nullptr;
    return found ? std::optional(found->seconds) : std::nullopt;
}

bool Figure::HasSlot(std::string_view slot) const {
    if (rig) rig->Read();
    return rig && rig->SlotNamed(slot) >= 0;
}

void Figure::SetPicture(std::string_view slot, std::string_view picture) {
    if (HasSlot(slot) && IsReady()) {
        _slots[rig->SlotNamed(slot)].byCode = picture;
    } else {
        Log::Warning(this, "{0}: the figure has no slot \"{1}\" for \"{2}\"", Object().Path(), slot, picture);
    }
}

void Figure::ResetPicture(std::string_view slot) {
    if (HasSlot(slot) && IsReady()) _slots[rig->SlotNamed(slot)].byCode.reset();
}

// The slots belong to _known: until IsReady has seen a new rig, the indices of that rig don't fit
// them.
std::string_view Figure::Shown(std::string_view slot) const {
    return HasSlot(slot) && _known == rig.Get() ? std::string_view(_slots[rig->SlotNamed(slot)].shown)
                                                : std::string_view();
}

bool Figure::HasJoint(std::string_view joint) const {
    if (rig) rig->Read();
    return rig && rig->JointNamed(joint) >= 0;
}

std::optional<Matrix> Figure::JointPlace(std::string_view joint) const {
    const int index = _known && _known == rig.Get() ? rig->JointNamed(joint) : -1;
    return index < 0 ? std::nullopt : std::optional(Object().World() * _joints[index]);
}

void Figure::Animate() { Update((isUnscaled ? Clock::UnscaledDelta() : Clock::Delta()) * speed); }

void Figure::Update(float seconds) {
    if (!IsReady()) return;
    _mixer.Advance(seconds, Object());
    // After Advance, since a call of a clip may change the skin and with it _rest and the slots.
    _pose = _rest;
    for (Slot& slot : _slots) {
        slot.color = slot.restColor;
        // Points into this slot or, after Apply, into the words of the rig. Set anew in each
        // Update, as byCode may have come or gone.
        slot.wanted = slot.byCode ? &*slot.byCode : &slot.rest;
    }
    for (std::size_t channel = 0; channel < _known->moved.size(); ++channel)
        Apply(_known->moved[channel], _mixer[int(channel)]);
    for (std::size_t joint = 0; joint < _pose.size(); ++joint) PlaceJoint(joint, seconds);
    for (Slot& slot : _slots) Dress(slot);
}

// One thing that clips have moved.
void Figure::Apply(const Rig::Moved& moved, Vec4 value) {
    if (moved.motion == Rig::Motion::None) return;
    // Relies on the order of the motions: those of joints come before Picture, those of slots from
    // there on.
    if (moved.motion < Rig::Motion::Picture) {
        Rig::Place& joint = _pose[moved.index];
        // Clips work relative to the pose of rest: with a scale of 2 there, a value of 0.8 gives
        // 1.6.
        switch (moved.motion) {
            case Rig::Motion::X: joint.at.x += value.x; break;
            case Rig::Motion::Y: joint.at.y += value.x; break;
            case Rig::Motion::Position: joint.at += {value.x, value.y}; break;
            case Rig::Motion::Angle: joint.angle += value.x; break;
            default: joint.scale = joint.scale * Vec2(value.x, value.y);
        }
        return;
    }
    Slot& slot = _slots[moved.index];
    if (moved.motion == Rig::Motion::Alpha) {
        slot.color.a *= value.x;
    } else if (moved.motion == Rig::Motion::Color) {
        slot.color = slot.color * Color{value.x, value.y, value.z, value.w};
    } else if (value.x >= 0 && !slot.byCode) {
        slot.wanted = &_known->clips.words[std::size_t(value.x)];
    }
}

// Parents come first: theirs are known already.
void Figure::PlaceJoint(std::size_t index, float seconds) {
    const Rig::Joint& joint = _known->joints[index].second;
    Rig::Place place = _pose[index];
    const Matrix parent = joint.parent < 0 ? Matrix() : _joints[joint.parent];
    // Gaze comes first: it moves the joint, and Swing has to feel that movement.
    if (joint.gaze > 0) place.at += Gaze(index, parent, place.at, seconds);
    if (joint.dangle > 0) place.angle += Swing(index, parent, place, seconds);
    _joints[index] = parent * Placed(place);
}

// How far a limb lags behind the movement of its joint. On a mirrored joint it turns the other way round.
float Figure::Swing(std::size_t index, const Matrix& parent, const Rig::Place& place, float seconds) {
    const Matrix world = Object().World() * parent * Placed(place);
    const Rig::Joint& joint = _known->joints[index].second;
    const Vec3 limb = world.Direction(joint.limb), x = world.Direction(Vec3::Right), y = world.Direction(Vec3::Up);
    const float angle = _dangles[index].Swing(Vec2(world.Position()), Vec2(limb), joint.dangle, seconds);
    // Mirroring by the joint's own scale doesn't count, only that from further out. With an own x
    // scale of -1 under an unmirrored parent, the cross product is negative and the factor -1
    // makes it positive again, so the angle keeps its sign.
    const bool isMirrored = (x.x * y.y - x.y * y.x) * place.scale.x * place.scale.y < 0;
    return isMirrored ? -angle : angle;
}

// How far a joint goes towards what is looked at: all the way when that is a good step away.
Vec2 Figure::Gaze(std::size_t index, const Matrix& parent, Vec2 at, float seconds) {
    constexpr float farAway = 1.5f, quickness = 14;
    Vec2 wanted;
    if (_lookedAt) {
        // The target is in units in the parent's space, while the result is in pixels, like the
        // place that it is added to.
        const Vec2 target = Vec2((Object().World() * parent).Inverse().Point(*_lookedAt)) - at * UnitsPerPixel;
        // At a distance of 3 the whole gaze is reached, at 0.75 half of it. The lower bound also
        // avoids a division by 0 when the point lies on the joint.
        wanted = target * (_known->joints[index].second.gaze / std::max(Length(target), farAway));
    }
    // Goes a share of what is left in each step. From about 0.071 seconds on, the limit of 1 keeps
    // it from going past the goal. With nothing to look at it eases back.
    _gazes[index] += (wanted - _gazes[index]) * std::min(1.f, seconds * quickness);
    return _gazes[index];
}

void Figure::Dress(Slot& slot) {
    // Pictures are looked up only when the name changes, so a missing one is reported once for
    // each change and not in each frame.
    if (*slot.wanted == slot.shown) return;
    slot.shown = *slot.wanted;
    slot.picture = _known->FindPicture(*_worn, slot.shown);
    slot.use = Use(slot.picture ? slot.picture->GetResident() : nullptr, Sharpness::Any);
    if (!slot.picture && !Rig::IsNothing(slot.shown)) {
        Log::Warning(this, "{0}: the figure \"{1}\" has no picture \"{2}\": nothing is drawn there", Object().Path(),
                     _known->Key(), slot.shown);
    }
}

void Figure::Draw(Painter& painter) {
    const Matrix place = painter.Place();
    for (std::size_t i = 0; i < _slots.size(); ++i) {
        const Slot& slot = _slots[i];
        if (!slot.picture || slot.color.a <= 0) continue;
        painter.SetPlace(place * _joints[_known->slots[i].second.joint]);
        painter.Draw(*slot.picture, UnitsPerPixel, slot.color);
    }
    painter.SetPlace(place);
}

Box Figure::LocalBounds() const {
    Box bounds;
    for (std::size_t i = 0; i < _slots.size(); ++i) {
        // Faded slots count here, unlike in Draw and Covers, so the box doesn't depend on colours.
        if (!_slots[i].picture) continue;
        const Matrix& joint = _joints[_known->slots[i].second.joint];
        bounds = bounds.Grown(joint.Bounds(_slots[i].picture->BoundsAt(UnitsPerPixel)));
    }
    return bounds;
}

bool Figure::Covers(Vec2 point) const {
    for (std::size_t i = 0; i < _slots.size(); ++i) {
        const Slot& slot = _slots[i];
        const Rig::Slot& text = _known->slots[i].second;
        if (!slot.picture || !text.isTouchable || slot.color.a <= 0) continue;
        // The pivot is a share of the size: 0.5 of a width of 100 puts the joint at pixel 50. The
        // point goes into the joint's space, from units to pixels, and is then counted from the
        // picture's origin instead of the pivot.
        const Vec2 pivot = slot.picture->pivot * slot.picture->size;
        if (slot.picture->IsHit(Vec2(_joints[text.joint].Inverse().Point(point)) * PixelsPerUnit + pivot)) return true;
    }
    return false;
}

}  // namespace Engine
