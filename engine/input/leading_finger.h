#pragma once
#include <map>
#include <optional>

#include "engine/math/vec.h"

namespace Engine {

// Whose finger leads where several touch one thing: a child holds the device with a thumb, lays its palm down, or has a
// friend beside it.
//
// - Until one really moves, each can only tap.
// - The first that moves leads, until it lifts, is cancelled or rests. Of a hand that moves at once it is the highest.
// - Who is still down then can lead next, from where it is. One that has moved along waits a moment, as it may belong to
//   the same hand, which lifts now.
class LeadingFinger {
public:
    void Begin(int finger, Vec2 at);  // it comes down there
    void End(int finger);             // it is gone, or shall do nothing more here
    void EndWithHand(int finger);     // the same; when it led, who has moved along meanwhile leads nothing more, either
    bool Has(int finger) const { return _fingers.contains(finger); }

    std::optional<int> Now();  // to be asked whenever one may have moved
    Vec2 StartOf(int finger) const { return _fingers.at(finger).start; }

private:
    struct Finger {
        Vec2 start;  // where it began, or can lead from
        double waitsUntil = 0;
    };
    std::map<int, Finger> _fingers;
    std::optional<int> _leader;
};

}  // namespace Engine
