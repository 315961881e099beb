/*
 * Plays little scripts of two fingers, one word to a frame, and checks which finger LeadingFinger
 * names at the end. Each sign is told both to LeadingFinger, as a beginning or an end, and to
 * Touches, as the system's event.
 */
#include "engine/input/leading_finger.h"

#include <sstream>

#include "engine/input/touches.h"
#include "tests/test_app.h"

using namespace Engine;

// Two fingers on one thing, the second one higher. In each frame they come down (+), tremble (~), really move (>) or
// lift (-); at a dot a second passes.
TEST(LeadingFinger, IsTheFirstThatReallyMoves) {
    using Kind = SystemEvent::Kind;
    // Fingers are numbered from 1, so 0 is free to mean that none leads, and the first of the
    // places below is a mere filler.
    constexpr int Nobody = 0;
    const struct {
        const char *what, *play;
        int leads;
    } cases[] = {
        {"fingers that lie still only tap", "1+ 2+ 1~ 2~", Nobody},
        {"the first that moves leads, whichever came first", "1+ 2+ 2> 1>", 2},
        {"who taps meanwhile takes nothing away", "1+ 2+ 2- 1>", 1},
        {"nor does who taps beside the one that leads", "1+ 1> 2+ 2-", 1},
        {"of a hand that moves at once the highest leads", "1+ 2+ 1>2>", 2},
        {"when it has lifted, the other one can lead", "1+ 2+ 1> 1- 2>", 2},
        {"but not the rest of its hand, which lifts, too", "1+ 2+ 1> 2> 1- 2>", Nobody},
        {"unless it goes on", "1+ 2+ 1> 2> 1- 2> . 2>", 2},
        {"a palm that crept, and rests, gives way", "1+ 1> . 2+ 2>", 2},
        {"it can lead again", "1+ 1> . 2+ 2- 1>", 1},
    };
    for (const auto& [what, play, leads] : cases) {
        TestApp app;
        LeadingFinger fingers;
        Vec2 places[] = {{}, {300, 300}, {600, 400}};
        std::istringstream frames(play);
        // Now is asked after every frame, not just at the end.
        for (std::string frame; frames >> frame; app.Frame(), fingers.Now()) {
            // A dot is a word of one sign, so the loop below skips it.
            if (frame == ".") app.Run(1.1f);
            for (std::size_t i = 0; i + 1 < frame.size(); i += 2) {
                const int finger = frame[i] - '0';
                Vec2& at = places[finger];
                const char does = frame[i + 1];
                if (does == '+') fingers.Begin(finger, at);
                if (does == '-') fingers.End(finger);
                // Trembling adds 9 pixels and moving 60, always to the right. Coming down and
                // lifting happen where the finger is.
                at.x += does == '~' ? 9 : does == '>' ? 60 : 0;
                const Kind kind = does == '+' ? Kind::FingerDown : does == '-' ? Kind::FingerUp : Kind::FingerMoved;
                Touches::Take({kind, at, finger, 0, {}});
            }
        }
        EXPECT_EQ(fingers.Now().value_or(Nobody), leads) << what;
    }
}
