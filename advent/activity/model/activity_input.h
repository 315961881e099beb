#pragma once
#include <string>

namespace TC::World::Game::AdventCalendar {

enum class AdventActivityInputKind { Tap, Drop, Turn, Away, Background, Done };

// One thing that the child did. Each kind has its factory and uses only the fields that the factory names. Times are
// unscaled seconds.
struct AdventActivityInput {
    AdventActivityInputKind Kind = AdventActivityInputKind::Tap;
    std::string ElementId{};
    std::string TargetId{};
    int Step = 0;
    float Time = 0;

    static AdventActivityInput Tap(std::string elementId, float time);
    static AdventActivityInput Drop(std::string pieceId, std::string slotId);
    static AdventActivityInput Turn(std::string dialId, int step);
    static AdventActivityInput Away(std::string pieceId);  // let go where nothing takes it
    static AdventActivityInput Background(float time);
    static AdventActivityInput Done(std::string areaId);

    std::string Text() const;
};

}  // namespace TC::World::Game::AdventCalendar
