#pragma once
#include <vector>

#include "engine/draw/drawable.h"
#include "engine/draw/picture.h"
#include "engine/math/random.h"

namespace Engine {

enum class ParticleShape { Point, Circle, Box };

// What the scale of objects changes about particles.
enum class ParticleScaling {
    Hierarchy,  // everything, with all objects above
    Local,      // everything, but only the scale of their own object
    Shape,      // only where they begin
};

enum class ParticleEnd { None, Destroy };  // what becomes of the object when the last particle is gone

// Many small pictures that are thrown out, fly and fade: sparks, confetti, snow. Where two numbers are given, each
// particle takes one between them.
class Particles : public Drawable {
public:
    struct Burst {
        float at = 0;  // seconds since the start
        int count = 10;
        int times = 1;  // how often, each `every` seconds
        float every = 1;

        void Describe(Fields& field);
    };

    void Describe(Fields& field) override;
    void OnEnabled() override;
    void OnLateUpdate() override;
    void Draw(Painter& painter) override;
    Box LocalBounds() const override;

    // These also speak to the particles on the objects below.
    void Play();   // from the start; what is in the air flies on
    void Stop();   // no new ones
    void Clear();  // none at all; with Stop() everything is over at once

    bool IsEmitting() const { return _isEmitting; }
    bool IsAlive() const { return _isEmitting || !_flying.empty(); }
    int Count() const { return int(_flying.size()); }
    void Emit(int count);

    std::vector<Ref<Picture>> pictures;  // each particle shows one of them; none: plain squares
    bool playsAtOnce = true;             // when it is enabled
    bool loops = false;
    float duration = 1;  // of emitting
    float delay = 0;
    float warmUp = 0;  // seconds that seem to have passed already when it starts
    float rate = 0;    // particles in a second
    std::vector<Burst> bursts;
    int limit = 500;  // the most at one time

    ParticleShape shape = ParticleShape::Point;
    Vec2 shapeAt, shapeSize{1, 1};
    bool fliesOutwards = false;  // away from the shape's middle, instead of in `direction`
    Vec2 direction{0, 360};      // degrees, 90 is upwards

    Vec2 life{1, 1};
    Vec2 speed{1, 1};
    Vec2 size{0.3f, 0.3f};  // of the longer side
    Vec2 angle;
    Vec2 spin;                                // degrees in a second
    Vec2 tumble;                              // turns in a second about its own axis, as a scrap of paper falls
    float gravity = 0;                        // how much faster they fall with each second
    float drag = 0;                           // the part of its speed that it loses in a second
    std::vector<Color> colors{Color::White};  // each particle begins with one of them
    std::vector<Color> colorsOfLife;          // from its start to its end, evenly spaced
    std::vector<float> sizesOfLife;           // the same for its size
    bool staysInWorld = false;                // it doesn't move with its object
    bool isUnscaled = false;                  // runs on unscaled time
    ParticleScaling scaling = ParticleScaling::Local;
    ParticleEnd end = ParticleEnd::None;

private:
    struct Particle {
        Vec2 at, velocity;
        float angle, spin, tumble;
        float size;
        float age, life;
        Color color;
        int picture;
    };

    void Begin();
    void Advance(float seconds);
    void EmitBetween(float from, float to);  // seconds since the start
    void Fly(float seconds);
    void Launch(const Matrix& place);
    void AddQuad(const Particle& particle) const;
    Matrix Place() const;
    float Between(Vec2 range) { return _random.Range(range.x, range.y); }

    std::vector<Particle> _flying;
    Random _random{1};
    float _time = 0;  // since the start, below zero during the delay
    float _due = 0;   // particles that the rate has made so far, with fractions
    bool _isEmitting = false;
    bool _isPlaying = false;  // until all is over, below its object too
};

}  // namespace Engine
