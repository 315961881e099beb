/*
 * Shows a pie being cut, shared out on plates and, when the sharing fails, put together again.
 * Bind notes where each draggable piece belongs; after that Stepped receives the steps with the
 * state before them, and either fades in the pieces of a new cut or plays a reset. A reset holds
 * the picture for a pause, then sends the pieces home and empties the plates. Snap reaches a state
 * without any animation, and is used to bind and to cut a running reset short. Between resets,
 * OnLateUpdate keeps the pie's picture in line with the pieces that have left it.
 */
#include "advent/rooms/goals/share.h"

#include <algorithm>
#include <cmath>

#include "advent/activity/show/share_reset.h"
#include "advent/presentation/glide.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/drop_slot.h"
#include "advent/rooms/goals/tap_goal.h"
#include "advent/rooms/items/frame_shifts.h"
#include "advent/rooms/items/house_item.h"
#include "advent/tolerance.h"
#include "engine/draw/sprite.h"
#include "engine/physics/collider.h"
#include "engine/time/clock.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

const Registered<AdventShare> registered;

namespace Rules = AdventShareRules;

Drawable* RendererOf(const AdventActivityElement& piece) { return piece.Body() ? piece.Body()->Renderer() : nullptr; }

}  // namespace

void AdventShareCutSet::Describe(Fields& field) { FIELDS(field, pieces, elements, takenFrames, takenFrameShifts); }

void AdventShare::Describe(Fields& field) {
    FIELDS(field, _pie, _cutter, _plates, _cuts, _tooManyLine, _tooFewLine, _tooManyReaction, _fadeSeconds,
           _tooManyDelaySeconds, _tooFewDelaySeconds, _returnSeconds, _pieDrawsPieces, _awayDistance);
}

AdventShareModel AdventShare::ToModel() const {
    // Empty references are left out. Each piece carries the number of its cut, so a cut into 2
    // with two elements gives two entries, both with a 2.
    AdventShareModel model{.CutGoalId = _pie ? _pie->Id() : "", .PlateIds = {}, .Pieces = {}};
    for (const Ref<AdventDropSlot>& plate : _plates) {
        if (plate) model.PlateIds.push_back(plate->Id());
    }
    for (const AdventShareCutSet& cut : _cuts) {
        for (const Ref<AdventActivityElement>& piece : cut.elements) {
            if (piece) model.Pieces.push_back({piece->Id(), cut.pieces});
        }
    }
    return model;
}

std::vector<AdventActivityElement*> AdventShare::PieceElements() const {
    std::vector<AdventActivityElement*> all;
    for (const AdventShareCutSet& cut : _cuts) {
        for (const Ref<AdventActivityElement>& piece : cut.elements) {
            if (piece) all.push_back(piece.Get());
        }
    }
    return all;
}

AdventShare::VoiceLine AdventShare::LineFor(AdventShareReset reason) const {
    switch (reason) {
        case AdventShareReset::TooMany: return _tooManyLine;
        case AdventShareReset::TooFew: return _tooFewLine;
        case AdventShareReset::None: break;
    }
    return {};
}

bool AdventShare::TapsThrough(const AdventActivityModel& model, const AdventActivityState& state,
                              const std::string& pieceId) const {
    // The cutter comes first, whatever the state. A piece that isn't available or lies on a plate
    // keeps its taps, one still in the pie passes them on, and for one pulled out the rules decide
    // by the counts so far.
    if (_cutter && _cutter->Id() == pieceId) return true;
    if (!Rules::IsAvailable(model, state, pieceId) || state.IsPlaced(pieceId)) return false;
    const bool isPulledOut = DistanceFromHome(*_room->ElementNamed(pieceId)) > _awayDistance;
    return !isPulledOut || Rules::NextAction(Rules::Counts(model, state), int(_plates.size()));
}

void AdventShare::Bind(AdventActivityRoom* room) {
    StopTweens();
    _room = room;
    _homes.clear();
    if (_cutter && _cutter->Body()) _cutter->Body()->SetupAuthored(AdventHouseItemRole::Draggable);
    for (AdventActivityElement* piece : PieceElements()) {
        // The homes are read from where the pieces stand now, so they must be at their places when
        // the room binds. Only draggable pieces are noted, which is why Snap and ReturnHome use
        // Draggable() without asking.
        if (piece->Draggable()) _homes.push_back({piece, piece->Object().Position(), piece->Object().LocalScale()});
    }
    // The room needs its model by now, since Snap puts its questions to the rules through it.
    Snap(room->State());
}

// Following the rules

void AdventShare::Stepped(const AdventActivityStep& step, const AdventActivityState& before) {
    if (!_room) return;
    const AdventActivityModel& model = *_room->Model();
    const bool settles = Rules::SettlesFirst(Rules::ChangesShare(model, before, step), ResetAnimating(),
                                             float(Clock::Unscaled()) - _resetStartedAt, _resetSeconds);
    // The step may come while a reset is still playing. The picture first jumps to the state the
    // step started from, so the new change doesn't build on pieces in mid-flight.
    if (settles) Snap(before);
    if (step.Verdict == AdventActivityVerdict::Reset) return PlayReset(step, before);

    const int pie = model.GoalIndex(model.Share() ? model.Share()->CutGoalId : "", AdventGoalKind::Tap);
    // Only an accepted step of the pie's own goal brings new pieces into view.
    if (pie < 0 || step.GoalIndex != pie || !step.IsAccepted()) return;
    Show(step.State, true);
    // Snap has just put the pie back to the count before this step, so it has to be brought
    // forward again.
    if (settles && _pie) _pie->ShowCount(Rules::Counts(model, step.State).Cuts);
}

// At once, as the state says. What has been handed out stays on its plate.
void AdventShare::Snap(const AdventActivityState& state) {
    StopTweens();
    for (const Home& home : _homes) {
        if (!home.piece || state.IsPlaced(home.piece->Id())) continue;
        SceneObject& object = home.piece->Object();
        // Stops every tween on the object, including a glide begun elsewhere, which would carry
        // the piece off again after it was placed.
        Tween::StopAll(&object);
        object.SetPosition(home.position);
        object.SetLocalScale(home.scale);
        // The home may have been moved to a plate by a slot that kept the piece.
        home.piece->Draggable()->SetHome(home.position);
    }
    Show(state, false);
    if (_pie) _pie->ShowCount(Rules::Counts(*_room->Model(), state).Cuts);
    ResetPlateFills(&state);
}

void AdventShare::Show(const AdventActivityState& state, bool fades) {
    for (const Home& home : _homes) {
        if (!home.piece || state.IsPlaced(home.piece->Id())) continue;
        const bool isShown = Rules::IsAvailable(*_room->Model(), state, home.piece->Id());
        SetInteractive(*home.piece, isShown);
        Fade(*home.piece, isShown ? 1 : 0, fades ? _fadeSeconds : 0);
    }
}

void AdventShare::SetInteractive(const AdventActivityElement& piece, bool isOn) {
    if (piece.Draggable()) piece.Draggable()->CanDrag = isOn;
    // The collider goes too, so a piece that can't be seen doesn't catch a touch.
    if (piece.Body() && piece.Body()->Collider()) piece.Body()->Collider()->SetEnabled(isOn);
}

Tween AdventShare::Fade(const AdventActivityElement& piece, float alpha, float seconds) {
    Drawable* drawable = RendererOf(piece);
    if (!drawable) return {};
    Tween::StopAll(drawable);
    // With no time or nothing to change, the value is set directly and the empty tween returned
    // counts as finished.
    if (seconds <= 0 || std::abs(drawable->color.a - alpha) <= TOLERANCE) {
        drawable->color.a = alpha;
        return {};
    }
    // Kept in the list as well as returned, so that StopTweens reaches it.
    _tweens.push_back(Tween::Alpha(drawable, alpha, seconds));
    return _tweens.back();
}

void AdventShare::SetAlphaNow(const AdventActivityElement& piece, float alpha) {
    Drawable* drawable = RendererOf(piece);
    // This is called again and again while the pie draws its pieces. Once the value is right,
    // nothing is touched; until then a running fade is stopped, or it would overwrite the value.
    if (!drawable || std::abs(drawable->color.a - alpha) <= TOLERANCE) return;
    Tween::StopAll(drawable);
    drawable->color.a = alpha;
}

// Beginning anew

bool AdventShare::ResetAnimating() const {
    // The first part covers the pause, the second the way home. The tweens of the second are
    // started by the last call of the first, so the two join up.
    return _reset.IsAlive() || std::ranges::any_of(_returning, [](const Tween& tween) { return tween.IsAlive(); });
}

void AdventShare::PlayReset(const AdventActivityStep& step, const AdventActivityState& before) {
    for (const Home& home : _homes) {
        if (home.piece) SetInteractive(*home.piece, false);
    }
    // Has to run before the pieces move, because it tells by their distance from home which of
    // them were out of the pie.
    HoldPiePictures(step.Reset, before);
    PlayResetReaction(step, before);
    // With a delay of 2 seconds and a return of 0.5, the pieces set off at 2 and are home at 2.5.
    // A negative delay counts as none.
    const float wait = step.Reset == AdventShareReset::TooFew ? _tooFewDelaySeconds : _tooManyDelaySeconds;
    _resetStartedAt = float(Clock::Unscaled());
    _resetSeconds = Rules::ResetSeconds(step.Reset, _tooManyDelaySeconds, _tooFewDelaySeconds, _returnSeconds);
    Sequence reset(this);
    reset.AppendPause(std::max(wait, 0.f));
    reset.AppendCall(Callback<>(this, [this] {
        for (const Home& home : _homes) ReturnHome(home);
        if (_pie) _pie->ShowCount(0);
        // No state means that every plate with fill frames is emptied, even a full one.
        ResetPlateFills(nullptr);
    }));
    _reset = reset;
}

void AdventShare::PlayResetReaction(const AdventActivityStep& step, const AdventActivityState& before) const {
    if (step.Reset == AdventShareReset::TooMany) _room->Reactions().PlayReaction(_tooManyReaction);
    if (step.Reset != AdventShareReset::TooFew) return;
    for (const Ref<AdventDropSlot>& plate : _plates) {
        const int goal = plate ? _room->Model()->GoalIndex(plate->Id(), AdventGoalKind::Slot) : -1;
        // The step's own plate is left out: it has just been given a piece, though the state
        // before doesn't show that yet. With three plates, the first complete and the step on the
        // second, only the third reacts.
        const bool isEmpty = goal >= 0 && goal != step.GoalIndex && !before.Goals[std::size_t(goal)].Complete;
        if (isEmpty) _room->Reactions().PlayReaction(plate->LeftEmptyReaction());
    }
}

void AdventShare::ReturnHome(const Home& home) {
    if (!home.piece) return;
    SceneObject& object = home.piece->Object();
    Tween::StopAll(&object);
    // Set before the glide, so that the piece no longer belongs to the plate it may have been on.
    home.piece->Draggable()->SetHome(home.position);
    _returning.push_back(AdventGlide::To(object, home.position, _returnSeconds));
    _returning.push_back(AdventGlide::ToScale(object, home.scale, _returnSeconds));
    // The fade counts as part of the return, so the reset isn't over until the pieces have
    // vanished as well.
    _returning.push_back(Fade(*home.piece, 0, _returnSeconds));
}

void AdventShare::ResetPlateFills(const AdventActivityState* state) {
    for (const Ref<AdventDropSlot>& plate : _plates) {
        if (!plate || plate->FillFrames().empty()) continue;
        const int goal = _room->Model()->GoalIndex(plate->Id(), AdventGoalKind::Slot);
        // Given a state, complete plates keep their picture, in step with Snap, which leaves
        // placed pieces where they are.
        const bool isFull = state && goal >= 0 && state->Goals[std::size_t(goal)].Complete;
        if (!isFull) plate->ResetFill();
    }
}

void AdventShare::StopTweens() {
    _reset.Stop();
    // Otherwise the length of the stopped reset would still count when the next step asks whether
    // to settle first.
    _resetSeconds = 0;
    Tween::StopAll(_tweens);
    Tween::StopAll(_returning);
}

// The pie's own pictures: it draws the pieces that haven't left it.

void AdventShare::OnLateUpdate() {
    // Left alone during a reset, when HoldPiePictures has chosen the pictures and this would undo
    // them.
    if (_pieDrawsPieces && _room && _room->Model() && _pie && !ResetAnimating()) ShowPiePictures(_room->State());
}

const AdventShareCutSet* AdventShare::CutAt(const AdventActivityState& state) const {
    const int pieces = Rules::PiecesAt(Rules::Counts(*_room->Model(), state).Cuts);
    const auto found = std::ranges::find(_cuts, pieces, &AdventShareCutSet::pieces);
    // Null when no cut has that number of pieces.
    return found == _cuts.end() ? nullptr : &*found;
}

float AdventShare::DistanceFromHome(const AdventActivityElement& piece) const {
    const auto home = std::ranges::find(_homes, &piece, [](const Home& known) { return known.piece.Get(); });
    // Measured flat, without z. A piece that has no noted home counts as being there.
    return home == _homes.end() ? 0 : Distance(Vec2(piece.Object().Position()), Vec2(home->position));
}

void AdventShare::ShowPiePictures(const AdventActivityState& state) {
    const AdventShareCutSet* present = CutAt(state);
    for (const AdventShareCutSet& cut : _cuts) {
        int taken = 0;
        for (const Ref<AdventActivityElement>& piece : cut.elements) {
            // Pieces of other cuts are not counted, so those cuts show their frame for none taken.
            if (&cut != present || !piece) continue;
            const bool isOut = Rules::IsOutOfPie(state.IsPlaced(piece->Id()), DistanceFromHome(*piece), _awayDistance);
            taken += isOut;
            // A piece in the pie is drawn by the pie's picture, so its own is invisible; once out,
            // it needs its own. With one piece on a plate and another pulled out, taken is 2.
            SetAlphaNow(*piece, isOut ? 1 : 0);
        }
        ShowTakenFrame(cut, Rules::TakenFrameIndex(taken, int(cut.takenFrames.size())));
    }
}

void AdventShare::HoldPiePictures(AdventShareReset reason, const AdventActivityState& before) {
    const AdventShareCutSet* cut = _pieDrawsPieces ? CutAt(before) : nullptr;
    if (!cut) return;
    std::vector<Rules::Whereabouts> pieces;
    for (const Ref<AdventActivityElement>& piece : cut->elements) {
        if (!piece) continue;
        // Placed and pulled out are noted separately, as the rules weigh them together with the
        // reason for the reset.
        pieces.push_back({before.IsPlaced(piece->Id()), DistanceFromHome(*piece) > _awayDistance});
        SetAlphaNow(*piece, Rules::DrawsWhileResetting(reason, pieces.back()) ? 1 : 0);
    }
    ShowTakenFrame(*cut, Rules::TakenFrameWhileResetting(reason, pieces, int(cut->takenFrames.size())));
}

void AdventShare::ShowTakenFrame(const AdventShareCutSet& cut, int frame) {
    if (!_pie || _pie->Stages().empty() || frame < 0 || !cut.takenFrames[std::size_t(frame)]) return;
    const auto& stages = _pie->Stages();
    // Stages count from one piece: a cut into 2 uses index 1. With three stages, a cut into 4
    // would be index 3 and is held at 2.
    const auto& stage = stages[std::size_t(std::clamp(cut.pieces - 1, 0, int(stages.size()) - 1))];
    Sprite* sprite = stage ? stage->GetInChildren<Sprite>(true) : nullptr;
    // The same picture again ends here, so repeated calls don't apply the shift anew.
    if (!sprite || sprite->picture == cut.takenFrames[std::size_t(frame)]) return;
    sprite->picture = cut.takenFrames[std::size_t(frame)];
    const Vec2 shift = AdventFrameShifts::At(cut.takenFrameShifts, frame);
    // Remembered by sprite and not by cut, since two cuts held at the last stage share one sprite.
    Vec2& shown = _stageShiftShown[sprite];
    AdventFrameShifts::Apply(sprite, AdventFrameShifts::Move(shown, shift));
    shown = shift;
}

}  // namespace TC::World::Game::AdventCalendar
