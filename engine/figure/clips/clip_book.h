#pragma once
#include "engine/data/asset.h"
#include "engine/figure/clips/clip.h"

namespace Engine {

class Json;

// What an animator plays, as a text under clips/: its clips, and the states that play them.
//     "clips": { "hand_tap": { "curves": { "Hand:scale": "0: 1, 0.2: 0.8, 0.4: 1 OutBack" }, "calls": "0.5: Done" } },
//     "states": { "Default": {}, "tap": "hand_tap", "greet": { "clip": "hand_wave", "then": "Default" } }
// A clip that no state names is a state of its own name.
class ClipBook : public Asset {
public:
    static constexpr std::string_view Folder = "clips";

    struct State {
        std::string clip;  // empty: everything comes to rest
        std::string then;  // the state that follows by itself
        void Describe(Fields& field);
    };

    explicit ClipBook(const Json& text) : _text(text) {}

    void Read();  // the text, when that is still to be done
    const State* Find(std::string_view state) const;

    ClipSet clips;
    std::vector<std::pair<std::string, State>> states;

private:
    const Json& _text;
    bool _isRead = false;
};

}  // namespace Engine
