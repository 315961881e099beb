#pragma once
#include <cstdint>
#include <functional>
#include <limits>
#include <vector>

#include "engine/base/event.h"
#include "engine/math/ease.h"
#include "engine/tween/tween_property.h"

namespace Engine {

// One tween or sequence while it exists; its handles know it by number. It stands somewhere on its own time line, and a
// sequence moves its steps along theirs: onwards with all calls, or silently to any moment.
//
// Whatever the app's code does in a call (stop, complete or replace this very tween, destroy its target), the record
// stays until the frame's tweens are through: after a call it is enough to ask whether it is still alive.
class TweenRecord {
public:
    enum class Stage : std::uint8_t { Waiting, Running, Over, Stopped };
    static constexpr double Infinity = std::numeric_limits<double>::infinity();

    bool IsAlive() const { return (stage == Stage::Waiting || stage == Stage::Running) && !target.IsGone(); }
    double RoundLength() const;
    double Length() const;  // of all rounds, without the delay
    double Elapsed() const;

    void PlayTo(double moment);  // onwards, with all calls that are due
    void Complete();
    void Stop();
    void Insert(double at, TweenRecord& step);  // into a sequence
    void Clear();                               // for another tween, whose handles have the next generation

    std::uint32_t index = 0, generation = 1;
    Stage stage = Stage::Stopped;
    bool isUnscaled = false;
    bool isPaused = false;

    // Its time line
    double time = 0;          // since it was made, or since its place in its sequence
    double delay = 0;         // at the beginning of that time
    double duration = 0;      // of one round
    int rounds = 1;           // below 0: endless
    bool isMirrored = false;  // every second round runs backwards
    Engine::Ease ease = Engine::Ease::Default;
    float overshoot = 0;
    std::function<float(float)> curve;

    // What it changes: a property of its target, or what two functions read and write
    Ref<Referable> target;
    const TweenProperty* property = nullptr;
    std::function<Vec4()> read;
    std::function<void(Vec4)> write;
    bool hasFrom = false;
    Vec4 from, to;

    // A punch or a shake swings about the start, as far as `to` says, and ends there.
    struct Swings {
        int count = 0;
        bool fade = false;
        std::uint32_t seed = 0;  // 0: all equally far
    } swings;

    Callback<> onStart;
    Callback<float> onUpdate;
    std::vector<Callback<>> then;

    // Of a sequence: its steps by their time, equal ones in the order in which they were put in
    struct Step {
        double at;
        TweenRecord* record;
    };
    bool isSequence = false;
    std::vector<Step> steps;
    double lastAt = 0;  // where the step lies that was put in last
    TweenRecord* parent = nullptr;

private:
    // One thing that it changes: a fade of a whole group has many.
    struct Part {
        Ref<Referable> object;
        Vec4 before, start;
    };

    int RoundAt(double elapsed) const;
    bool IsBack(int round) const { return isMirrored && round % 2; }
    double End() const { return delay + Length(); }

    void Prepare();
    void ReadStart();
    void Show(double elapsed);
    Vec4 ValueOf(const Part& part, float progress) const;
    void Write(const Part& part, Vec4 value) const;
    void EndLoops();

    void PlayRounds(double elapsed);
    void PlaySteps(double moment);
    TweenRecord* NextDue(double moment, double& itsOwn) const;
    void PlaceSteps(double moment);
    void Place(double moment);
    void Rewind();

    std::vector<Part> _parts;
    bool _isStartKnown = false;
    bool _isCompleting = false;
    float _progress = 0;
    int _round = 0;  // of a sequence
    double _roundBegan = 0;
};

}  // namespace Engine
