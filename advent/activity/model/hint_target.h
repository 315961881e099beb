#pragma once
#include <string>

namespace TC::World::Game::AdventCalendar {

enum class AdventHintKind { None, Tap, Drag, Turn, Done };

// What a hint points at, and with which gesture. Each kind has its factory and uses only the fields that it names.
struct AdventHintTarget {
    static const AdventHintTarget None;

    AdventHintKind Kind = AdventHintKind::None;
    std::string ElementId{};
    std::string TargetId{};
    int Step = 0;

    static AdventHintTarget Tap(std::string elementId);
    static AdventHintTarget Drag(std::string pieceId, std::string slotId);
    static AdventHintTarget TapMove(std::string pieceId, std::string slotId);  // a tap that sends the piece there
    static AdventHintTarget Turn(std::string dialId, int step);
    static AdventHintTarget Done(std::string areaId);

    const std::string& GoalId() const;  // the goal that the hint serves

    std::string Text() const;
    bool operator==(const AdventHintTarget&) const = default;
};

inline const AdventHintTarget AdventHintTarget::None{};

// An author's own idea of where the hand points while a goal is the next one.
struct AdventHandHint {
    std::string goalId{};
    AdventHintKind kind = AdventHintKind::None;
    std::string elementId{};
    std::string targetId{};  // Drag: the slot
    int step = 0;            // Turn

    AdventHintTarget Target() const;

    template <class Fields>  // Engine::Fields; the rules themselves need no engine
    void Describe(Fields& field) {
        FIELDS(field, goalId, kind, elementId, targetId, step);
    }
};

}  // namespace TC::World::Game::AdventCalendar
