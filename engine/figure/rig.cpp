/*
 * Reads what a figure consists of from its text and prepares it for use by index. Read does this
 * once: Describe takes over what another rig has and reads the rest, then Connect turns names into
 * indices and reports those that lead nowhere. Figures rely on the result: parents stand before
 * their children, and moved runs parallel to the channels of the clips.
 */
#include "engine/figure/rig.h"

#include <algorithm>
#include <array>
#include <memory>

#include "engine/data/content.h"
#include "engine/draw/picture.h"
#include "engine/scene/text/json_fields.h"

namespace Engine {
namespace {

[[maybe_unused]] const bool isKnown =
    (Content::AddKind(Rig::Folder, [](const Json& text) { return std::make_unique<Rig>(text); }), true);

template <class T>
int IndexOf(const Rig::Named<T>& named, std::string_view name) {
    const auto found = std::find_if(named.begin(), named.end(), [&](const auto& item) { return item.first == name; });
    return found == named.end() ? -1 : int(found - named.begin());
}

Rig::Motion MotionNamed(std::string_view name) {
    // The position in this list is the value, so both must keep the same order: "angle" is at 4
    // and becomes Motion(4).
    constexpr std::array names{"", "x", "y", "position", "angle", "scale", "picture", "alpha", "color"};
    const auto found = std::find(names.begin(), names.end(), name);
    return found == names.end() ? Rig::Motion::None : Rig::Motion(found - names.begin());
}

}  // namespace

void Rig::Place::Describe(Fields& field) { FIELDS(field, at, angle, scale); }

void Rig::Joint::Describe(Fields& field) {
    field("parent", parentName);
    FIELDS(field, dangle, gaze);
    Place::Describe(field);
}

void Rig::Slot::Describe(Fields& field) {
    field("joint", jointName);
    FIELDS(field, picture, also);
    field("touchable", isTouchable);
}

void Rig::Skin::Describe(Fields& field) { FIELDS(field, folder, joints, pictures, colors); }

void Rig::Describe(Fields& field) {
    field("like", _like);
    // Copied before the rig's own fields are read into the same members. Skins aren't taken over.
    if (_like) {
        _like->Read();
        joints = _like->joints;
        slots = _like->slots;
        clips = _like->clips;
    }
    field("pictures", _folder);
    FIELDS(field, joints, slots, skins);
    // Only a default, as the clips are read after it. A copied set keeps the blend that it came
    // with.
    if (!_like) clips.blend = 0.12f;
    FIELDS(field, clips);
}

void Rig::Read() {
    // Marked before reading: should rigs be like each other in a ring, the second Read returns at
    // once instead of going round forever.
    if (std::exchange(_isRead, true)) return;
    JsonReader reader(_text, {Content::FileOf(Folder, Key())});
    Describe(reader);
    Connect(reader);
}

// Turns names into places in the lists.
void Rig::Connect(Fields& field) {
    // Reports a missing name and falls back to `other`: -1 leaves a joint without a parent, 0
    // hangs a slot on the first joint.
    const auto place = [&](int index, const std::string& of, const std::string& name, int other) {
        if (index < 0) field.Mistake(of + " wants \"" + name + "\", which isn't there before it");
        return std::max(index, other);
    };
    if (joints.empty()) joints.push_back({"root", {}});  // something to hang on
    std::vector<bool> hasLimb(joints.size());
    for (int i = 0; i < int(joints.size()); ++i) {
        auto& [name, joint] = joints[i];
        if (joint.parentName.empty()) continue;
        joint.parent = JointNamed(joint.parentName);
        // A parent must stand before its child, as the figure places the joints in this order.
        // That also rules out rings and a joint that is its own parent.
        if (joint.parent >= i) joint.parent = -1;
        joint.parent = place(joint.parent, "the joint \"" + name + "\"", joint.parentName, -1);
        // The first child decides where the limb of its parent points.
        if (joint.parent >= 0 && !hasLimb[joint.parent]) {
            hasLimb[joint.parent] = true;
            joints[joint.parent].second.limb = joint.at;
        }
    }
    for (auto& [name, slot] : slots) {
        slot.joint = place(JointNamed(slot.jointName), "the slot \"" + name + "\"", slot.jointName, 0);
    }
    for (auto& [name, skin] : skins) {
        if (skin.folder.empty()) skin.folder = name;
        // Only for the report: these indices aren't kept.
        for (const auto& [joint, at] : skin.joints) place(JointNamed(joint), "the skin \"" + name + "\"", joint, 0);
        for (const auto& [slot, picture] : skin.pictures) place(SlotNamed(slot), "the skin \"" + name + "\"", slot, 0);
        for (const auto& [slot, color] : skin.colors) place(SlotNamed(slot), "the skin \"" + name + "\"", slot, 0);
    }
    for (const ClipSet::Channel& channel : clips.channels) {
        // "Hand:scale" splits at 4 into "Hand" and "scale". Without a colon the last letter takes
        // its place, the motion is empty and the channel is reported as a mistake.
        const auto colon = std::min(channel.name.find(':'), channel.name.size() - 1);
        const std::string_view target = std::string_view(channel.name).substr(0, colon);
        Moved to{MotionNamed(std::string_view(channel.name).substr(colon + 1)), 0};
        to.index = to.motion < Motion::Picture ? JointNamed(target) : SlotNamed(target);
        if (to.motion == Motion::None || to.index < 0) {
            field.Mistake("a clip moves \"" + channel.name + "\", which isn't there");
            to = {};
        }
        // Added even after a mistake, so that there is one entry for each channel and the numbers
        // still fit.
        moved.push_back(to);
    }
}

const Rig::Skin* Rig::FindSkin(std::string_view name) const {
    const int index = IndexOf(skins, name);
    return index < 0 ? nullptr : &skins[index].second;
}
int Rig::JointNamed(std::string_view name) const { return IndexOf(joints, name); }
int Rig::SlotNamed(std::string_view name) const { return IndexOf(slots, name); }

// With the folder "cat" and the skin folder "a", "eye" is sought as cat/a/eye, then as cat/eye,
// then in the rig that this one is like. A leading slash skips these folders.
Picture* Rig::FindPicture(const Skin& skin, const std::string& name) const {
    if (IsNothing(name)) return nullptr;
    if (name.starts_with('/')) return Content::Find<Picture>(name.substr(1));
    Picture* own = Content::Find<Picture>(_folder + "/" + skin.folder + "/" + name);
    if (!own) own = Content::Find<Picture>(_folder + "/" + name);
    return own || !_like ? own : _like->FindPicture(skin, name);
}

// Names without a picture are left out, and a picture that is named twice is listed twice.
std::vector<Picture*> Rig::PicturesOf(const Skin& skin) const {
    std::vector<Picture*> all;
    const auto add = [&](const std::string& name) {
        if (Picture* picture = FindPicture(skin, name)) all.push_back(picture);
    };
    for (const auto& [name, slot] : slots) {
        const auto own = skin.pictures.find(name);
        add(own == skin.pictures.end() ? slot.picture : own->second);
        for (const std::string& other : slot.also) add(other);
    }
    for (const std::string& word : clips.words) add(word);
    return all;
}

}  // namespace Engine
