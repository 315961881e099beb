#pragma once
#include <optional>

#include "engine/data/resident.h"
#include "engine/draw/drawable.h"
#include "engine/draw/picture.h"
#include "engine/figure/animators.h"
#include "engine/figure/clips/mixer.h"
#include "engine/figure/dangle.h"
#include "engine/figure/rig.h"

namespace Engine {

// A character made of pictures on joints. Its rig says what it consists of, its skin how it looks; both skins and
// pictures can change while clips run.
//     "Figure": { "figure": "letterling", "skin": "a", "plays": "idle" }
//
// Clips play on tracks. Where two move the same joint the higher track counts, so a blink on track 1 disturbs no dance
// on track 0. A callback for the end of a clip may change any track; it isn't called for a clip that was replaced or
// cleared.
class Figure : public Drawable, private Animated {
public:
    void Describe(Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Draw(Painter& painter) override;
    Box LocalBounds() const override;
    bool Covers(Vec2 point) const override;

    void Play(std::string_view clip, int track = 0, bool loops = false, Callback<> whenOver = {});  // now
    // When the clip that plays, or its present round, is over; now on an empty track.
    void Append(std::string_view clip, int track = 0, bool loops = false, Callback<> whenOver = {});
    void Clear(int track = 0);
    std::string_view Playing(int track = 0) const;
    bool IsOver(int track = 0) const;  // the last clip has arrived at its end, or there is none
    std::optional<float> ClipLength(std::string_view clip) const;

    bool HasSkin(std::string_view skin) const;
    void SetSkin(std::string_view skin);
    const std::string& Skin() const { return _skin; }

    // What a slot shows, whatever its clips and its skin say; empty: nothing. Reset gives it back to them.
    bool HasSlot(std::string_view slot) const;
    void SetPicture(std::string_view slot, std::string_view picture);
    void ResetPicture(std::string_view slot);
    std::string_view Shown(std::string_view slot) const;  // the name of its present picture

    bool HasJoint(std::string_view joint) const;
    // Its place in the world, as it is drawn now.
    std::optional<Matrix> JointPlace(std::string_view joint) const;

    // Turns its gaze to a point of the world, or back to wherever its clips look.
    void LookAt(Vec3 point) { _lookedAt = point; }
    void LookAway() { _lookedAt.reset(); }

    void Update(float seconds);  // of 0: takes the pose that was asked for since the last frame

    Ref<Rig> rig;
    float speed = 1;
    bool isUnscaled = false;

private:
    struct Slot {
        std::string rest;  // what its skin says
        Color restColor;
        std::optional<std::string> byCode;

        const std::string* wanted = nullptr;
        std::string shown;
        Ref<Picture> picture;
        Use use;
        Color color;
    };

    void Animate() override;
    bool IsReady();  // gets ready when it isn't
    void PutOn(const Rig::Skin* skin);
    const Clip* FindClip(std::string_view name);
    void Apply(const Rig::Moved& moved, Vec4 value);
    void PlaceJoint(std::size_t index, float seconds);
    float Swing(std::size_t index, const Matrix& parent, const Rig::Place& place, float seconds);
    Vec2 Gaze(std::size_t index, const Matrix& parent, Vec2 at, float seconds);
    void Dress(Slot& slot);

    std::string _skin, _firstClip;
    const Rig* _known = nullptr;  // what all below was made for
    Mixer _mixer;
    const Rig::Skin* _worn = nullptr;
    std::vector<Rig::Place> _rest, _pose;  // of each joint, in its parent
    std::vector<Dangle> _dangles;
    std::vector<Vec2> _gazes;
    std::vector<Matrix> _joints;  // in the object's space
    std::vector<Slot> _slots;
    std::optional<Vec3> _lookedAt;
};

}  // namespace Engine
