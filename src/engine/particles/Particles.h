#pragma once

#include "engine/maths/Curve.h"
#include "engine/particles/FacingRenderer.h"

/// A range from which each particle gets a random number. In content, [least, most] or a single number.
struct Between {
    float least = 0;
    float most = least;
};

template <>
struct FieldCodec<Between> {
    static void Read(Between& value, const Json& json, FieldReader& reader);
    static Json Write(const Between& value);
};

/// The plane in which particles move (`fliesIn`) and in which their sprites are drawn (`liesIn`).
DESCRIBED_ENUM(ParticlePlane, Screen, Ground);

/// Emits small sprites that move and disappear. By default, the emission starts whenever the component is enabled:
///
///     "Particles": {"sprites": ["Assets/star.png"], "burst": 8, "lifetime": [0.3, 0.5], "speed": [200, 400],
///                   "drag": 4, "size": [20, 36], "sizeOverLife": [[0, 1], [1, 0]]}
///
/// A particle's position is not stored, but computed from its age when a camera draws the particle. Particles have
/// their own random numbers and do not change the results of `Random`.
class Particles : public FacingRenderer {
public:
    static void Describe(Fields& fields);

    bool playWhenEnabled = true;
    /// Seconds before the emission starts.
    float delay = 0;
    /// The number of particles emitted at the start, in roughly evenly spread directions.
    int burst = 0;
    /// Particles per second after the delay, for `duration` seconds. If `duration` is 0, emits until `Stop`.
    float rate = 0;
    float duration = 0;
    int maxCount = 200;
    Between lifetime{1};
    /// If true, existing particles move with the object.
    bool follows = true;

    ParticlePlane fliesIn = ParticlePlane::Screen;
    /// The centre of the emission angle, in degrees counterclockwise from the right.
    float direction = 90;
    /// The full emission angle around `direction`.
    float spread = 360;
    /// Distance from the object at which particles start, in their direction.
    Between radius;
    /// Adds a random offset within a box of this size to the start position.
    Vector3 area;
    Between speed;
    /// Slows particles down: after 1 / `drag` seconds the speed is about a third.
    float drag = 0;
    /// Acceleration towards the bottom of the screen.
    float gravity = 0;

    /// Each particle gets a random sprite and colour.
    std::vector<Ref<Sprite>> sprites;
    std::vector<Color> colors;
    /// The colour of all particles at the end of their lifetime.
    std::optional<Color> endColor;
    /// The sprite's width, in the object's units.
    Between size{1};
    /// Factors for the sprite's width and height.
    Vector2 stretch{1, 1};
    /// Factors for a particle's size and alpha. The time in these curves is the particle's age divided by its lifetime,
    /// in 0..1.
    Curve sizeOverLife;
    Curve alphaOverLife;
    ParticlePlane liesIn = ParticlePlane::Screen;
    /// Turns each sprite so that its right side points in its direction of flight on the screen. `liesIn` is then
    /// ignored.
    bool pointsForward = false;
    /// The initial angle in degrees.
    Between turn;
    /// Degrees per second.
    Between spin;

    /// Restarts all `Particles` of this object and of the active objects below it.
    void Play();
    /// Stops emitting. Existing particles remain until the end of their lifetime.
    void Stop() { emitting_ = false; }
    void Clear() { particles_.clear(); }
    /// True while there are particles or more will be emitted.
    bool IsPlaying() const { return emitting_ || !particles_.empty(); }
    int Count() const { return static_cast<int>(particles_.size()); }

    Bounds WorldBounds() const override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void LateInFrame() override;

private:
    struct Particle {
        uint32_t seed = 0;
        float age = 0;
        float lifetime = 0;
        /// Position within the emission angle, in 0..1.
        float share = 0;
        /// The object's position when the particle was emitted; zero if `follows` is set.
        Vector3 origin;
    };

    void Restart();
    void EmitDue(float passed);
    void Emit(float age, Vector3 origin, std::optional<int> placeInBurst);
    bool HasSomethingToDraw() const override { return !particles_.empty(); }
    void Paint(Brush& brush) const override;

    std::vector<Particle> particles_;
    bool emitting_ = false;
    bool hasBurst_ = false;
    /// Seconds since the end of the delay; negative during the delay.
    double clock_ = 0;
    /// The number of particles emitted by `rate`, including those skipped because of `maxCount`.
    double emittedByRate_ = 0;
    std::optional<Vector3> lastPosition_;
};
