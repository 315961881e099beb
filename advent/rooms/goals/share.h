#pragma once
#include <map>
#include <vector>

#include "advent/activity/model/activity_step.h"
#include "advent/activity/model/share_model.h"
#include "advent/rooms/reactions/reaction_step.h"
#include "core/voruziv/audio/audio_config.h"
#include "engine/draw/picture.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace Engine {
class Drawable;
}

namespace TC::World::Game::AdventCalendar {

class AdventActivityElement;
class AdventActivityModel;
class AdventActivityRoom;
class AdventDropSlot;
class AdventTapGoal;

// The pieces that lie there when the pie is cut into so many.
struct AdventShareCutSet {
    int pieces = 2;
    std::vector<Engine::Ref<AdventActivityElement>> elements{};
    // For a pie that draws its own pieces: its picture with none of them gone, with one gone, ...
    std::vector<Engine::Ref<Engine::Picture>> takenFrames{};
    std::vector<Engine::Vec2> takenFrameShifts{};

    void Describe(Engine::Fields& field);
};

// A pie that is to be shared fairly: taps cut it, and its pieces go to plates, one to each. Cut too often, or handed
// out with a plate left empty, the pieces fly back and the pie is whole again.
class AdventShare : public Engine::Component {
public:
    using VoiceLine = Tidewell::VorUziv::Audio::AudioConfigAssetReference;

    AdventShareModel ToModel() const;
    void Bind(AdventActivityRoom* room);
    void Stepped(const AdventActivityStep& step, const AdventActivityState& before);

    // A tap on the cutter or on a piece that still lies there cuts the pie. One that was pulled a little, once there
    // are enough of them, was to be handed out.
    bool TapsThrough(const AdventActivityModel& model, const AdventActivityState& state,
                     const std::string& pieceId) const;
    VoiceLine LineFor(AdventShareReset reason) const;

    AdventTapGoal* Pie() const { return _pie.Get(); }
    const AdventActivityElement* Cutter() const { return _cutter.Get(); }
    const std::vector<Engine::Ref<AdventDropSlot>>& Plates() const { return _plates; }
    const std::vector<AdventShareCutSet>& Cuts() const { return _cuts; }
    std::vector<AdventActivityElement*> PieceElements() const;
    bool ResetAnimating() const;

    void Describe(Engine::Fields& field) override;
    void OnLateUpdate() override;
    void OnDisabled() override { StopTweens(); }

private:
    struct Home {
        Engine::Ref<AdventActivityElement> piece;
        Engine::Vec3 position, scale;
    };

    void Snap(const AdventActivityState& state);
    void Show(const AdventActivityState& state, bool fades);
    void SetInteractive(const AdventActivityElement& piece, bool isOn);
    Engine::Tween Fade(const AdventActivityElement& piece, float alpha, float seconds);
    static void SetAlphaNow(const AdventActivityElement& piece, float alpha);
    void PlayReset(const AdventActivityStep& step, const AdventActivityState& before);
    void PlayResetReaction(const AdventActivityStep& step, const AdventActivityState& before) const;
    void ReturnHome(const Home& home);
    void ResetPlateFills(const AdventActivityState* state);
    void StopTweens();

    // The pie's own pictures
    const AdventShareCutSet* CutAt(const AdventActivityState& state) const;
    void ShowPiePictures(const AdventActivityState& state);
    void HoldPiePictures(AdventShareReset reason, const AdventActivityState& before);
    void ShowTakenFrame(const AdventShareCutSet& cut, int frame);
    float DistanceFromHome(const AdventActivityElement& piece) const;

    Engine::Ref<AdventTapGoal> _pie;
    Engine::Ref<AdventActivityElement> _cutter;  // a fixed thing, yet it can be carried: it cuts wherever it is let go
    std::vector<Engine::Ref<AdventDropSlot>> _plates;
    std::vector<AdventShareCutSet> _cuts;
    VoiceLine _tooManyLine, _tooFewLine;
    std::vector<AdventReactionStep> _tooManyReaction;  // too few: the plates that got nothing have one of their own
    float _fadeSeconds = 0.15f;
    float _tooManyDelaySeconds = 0.25f;
    float _tooFewDelaySeconds = 0.6f;
    float _returnSeconds = 0.4f;
    bool _pieDrawsPieces = false;  // those that haven't left it
    float _awayDistance = 0.15f;   // from there on a piece has left the pie

    Engine::Ref<AdventActivityRoom> _room;
    std::vector<Home> _homes;  // where each piece rests in the pie
    std::vector<Engine::Tween> _tweens, _returning;
    std::map<Engine::Drawable*, Engine::Vec2> _stageShiftShown;
    Engine::Tween _reset;
    float _resetStartedAt = 0, _resetSeconds = 0;
};

}  // namespace TC::World::Game::AdventCalendar
