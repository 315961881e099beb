#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/data/asset.h"
#include "engine/figure/clips/clip.h"
#include "engine/math/color.h"

namespace Engine {

class Json;
class Picture;

// What all figures of one kind share, as a text under figures/: joints, the pictures on them, skins and clips. All
// lengths are pixels, like those of pictures.
//     "pictures": "letterling",      their folder; a skin's own one in it comes first; "/menu/sun" lies elsewhere
//     "joints": { "hips": { "at": [0, 60] }, "body": { "parent": "hips", "at": [0, 20], "angle": 5 } },
//     "slots": { "leg": { "joint": "hips", "picture": "leg" }, "body": { "joint": "body", "picture": "body" } },
//     "skins": { "a": {}, "b": { "joints": { "body": { "at": [0, 26] } }, "colors": { "leg": "#3f9df5" } } },
//     "clips": { "nod": { "curves": { "body:angle": "0: 0, 0.2: 8, 0.5: 0", "leg:picture": "0.1: leg_bent" } } }
// Slots are drawn in the order of the text, the first one lowest. A skin moves joints from where they are here, and
// clips from where the skin has them: places and angles are added, scales multiply. The properties of a joint are "x",
// "y", "position", "angle" and "scale", those of a slot "picture", "alpha" and "color". The picture "none" is nothing.
//
// A relative says "like": "letterling" and names only what it has of its own: skins, other pictures.
class Rig : public Asset {
public:
    static constexpr std::string_view Folder = "figures";

    struct Place {
        Vec2 at;
        float angle = 0;
        Vec2 scale{1, 1};
        void Describe(Fields& field);
    };
    struct Joint : Place {
        std::string parentName;
        int parent = -1;   // always an earlier one
        float dangle = 0;  // how much it lags behind when the figure is moved, as a limb does: 0 to 1
        float gaze = 0;    // how far it moves towards what the figure looks at
        Vec2 limb{0, 1};   // where it points: to the first joint on it, else up
        void Describe(Fields& field);
    };
    struct Slot {
        std::string jointName;
        int joint = 0;
        std::string picture;
        std::vector<std::string> also;  // what code will show there, so that a scene brings it along
        bool isTouchable = true;
        void Describe(Fields& field);
    };
    struct Skin {
        std::string folder;  // its own name when it has none
        std::map<std::string, Place> joints;
        std::map<std::string, std::string> pictures;  // by slot
        std::map<std::string, Color> colors;          // by slot
        void Describe(Fields& field);
    };
    template <class T>
    using Named = std::vector<std::pair<std::string, T>>;

    explicit Rig(const Json& text) : _text(text) {}

    void Read();  // the text, when that is still to be done
    const Skin* FindSkin(std::string_view name) const;
    int JointNamed(std::string_view name) const;  // -1 when there is none
    int SlotNamed(std::string_view name) const;
    static bool IsNothing(std::string_view picture) { return picture.empty() || picture == "none"; }
    Picture* FindPicture(const Skin& skin, const std::string& name) const;
    std::vector<Picture*> PicturesOf(const Skin& skin) const;  // what it may show

    Named<Joint> joints;
    Named<Slot> slots;
    Named<Skin> skins;
    ClipSet clips;

    // What each channel of the clips moves
    enum class Motion { None, X, Y, Position, Angle, Scale, Picture, Alpha, Color };
    struct Moved {
        Motion motion = Motion::None;
        int index = 0;  // of a joint or slot
    };
    std::vector<Moved> moved;

private:
    void Describe(Fields& field);
    void Connect(Fields& field);

    const Json& _text;
    bool _isRead = false;
    std::string _folder;
    Ref<Rig> _like;
};

}  // namespace Engine
