#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/ease.h"
#include "engine/math/vec.h"

namespace Engine {

class Fields;

// How one thing changes over time: its keys, each with the ease that leads to it. As text:
//     "0: 1, 0.3: 1.2 0.8 OutBack, 0.5: 1"
// A value may be up to four numbers, a colour, true or false, or a word such as the name of a picture; the last two
// change at their key. Without an ease it moves softly (InOutSine).
struct Curve {
    struct Key {
        float time;
        Vec4 value;
        Ease ease;  // Custom: jumps to it
    };

    Vec4 At(float time) const;
    bool HasBegun(float time) const;  // a word or a switch says nothing before its first key

    int channel;  // what it moves: an index into ClipSet::channels
    std::vector<Key> keys;
};

struct Clip {
    struct Call {
        float time;
        std::string method;
    };

    std::string name;
    float seconds = 0;
    bool loops = false;
    float blend = 0;  // seconds from the pose before into this one
    std::vector<Curve> curves;
    std::vector<Call> calls;
};

// Clips that move the same figure or the same objects:
//     "hop": {
//         "seconds": 0.9,                     otherwise it lasts until its last key
//         "loops": false,                     when an animator plays it
//         "blend": 0.1,
//         "curves": { "hips:y": "0: 0, 0.2: -20, 0.5: 110 OutQuad, 0.8: 0 InQuad" },
//         "calls": "0.8: Landed"              methods of a component of the same object
//     }
class ClipSet {
public:
    void Describe(Fields& field);
    const Clip* Find(std::string_view name) const;  // null when there is none

    struct Channel {
        enum class Kind { Numbers, Switch, Words };

        std::string name;           // "hips:y": what is before the colon depends on whom the clips move
        Kind kind = Kind::Numbers;  // only numbers can be mixed
    };
    std::vector<Channel> channels;
    std::vector<std::string> words;  // a word is the index here
    float blend = 0;                 // of clips that don't say it
    std::vector<Clip> clips;

private:
    struct ClipText;
    void Add(const std::string& name, const ClipText& text, Fields& field);
    bool ReadKeys(std::string_view text, Curve& curve);
    bool ReadKey(std::string_view text, Curve& curve);
    float WordIndex(std::string_view word);
};

}  // namespace Engine
