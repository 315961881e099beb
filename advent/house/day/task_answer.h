#pragma once
#include "advent/activity/model/activity_model.h"
#include "advent/activity/model/activity_step.h"

namespace TC::World::Game::AdventCalendar {

// How the house answers what a child has done in a room.
struct AdventTaskAnswer {
    enum class Sound { Silence, TapSoft, Piece, Ding };
    enum class Sparkle { Nowhere, OnElement, AtFinger };
    // What the element says of itself; once: not after its lift line.
    enum class Line { Nothing, Content, ContentOnce };

    Sound Hears = Sound::Silence;
    Sparkle Sees = Sparkle::Nowhere;
    Line Says = Line::Nothing;

    static AdventTaskAnswer To(const AdventActivityStep& step, const AdventActivityModel& model);
    bool operator==(const AdventTaskAnswer&) const = default;
};

}  // namespace TC::World::Game::AdventCalendar
