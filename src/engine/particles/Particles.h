#pragma once

#include "engine/maths/Curve.h"
#include "engine/particles/FacingRenderer.h"

/// A number that each particle draws for itself. Content writes [least, most], or one number for all.
struct Between {
    float least = 0;
    float most = least;
};

template <>
struct FieldCodec<Between> {
    static void Read(Between& value, const Json& json, FieldReader& reader);
    static Json Write(const Between& value);
};

/// In which plane particles fly, or lie.
DESCRIBED_ENUM(ParticlePlane, Screen, Ground);

/// Small sprites that are born at the object, fly, and fade. It plays from the beginning at each activation:
///
///     "Particles": {"sprites": ["Assets/star.png"], "burst": 8, "lifetime": [0.3, 0.5], "speed": [200, 400],
///                   "drag": 4, "size": [20, 36], "sizeOverLife": [[0, 1], [1, 0]]}
///
/// A frame only notes births and deaths; where a particle is follows from its age when a camera asks. Their random
/// numbers are their own, so a game runs the same with and without them.
class Particles : public FacingRenderer {
public:
    static void Describe(Fields& fields);

    bool playWhenEnabled = true;
    /// Seconds before the first birth.
    float delay = 0;
    /// Born at once, in directions spread evenly.
    int burst = 0;
    /// Born each second once the delay is over, for `duration` seconds or, with 0, until it is stopped.
    float rate = 0;
    float duration = 0;
    /// Births that would make it more are left out.
    int maxCount = 200;
    Between lifetime{1};
    /// The living particles move with the object; otherwise they stay behind.
    bool follows = true;

    ParticlePlane fliesIn = ParticlePlane::Screen;
    /// The middle of the fan in which particles fly, in degrees counterclockwise from the right.
    float direction = 90;
    /// The whole angle of the fan around `direction`.
    float spread = 360;
    /// How far out in their direction the particles start.
    Between radius;
    /// They start anywhere in a box of this size, around the point that `radius` gives them.
    Vector3 area;
    Between speed;
    /// The speed falls to about a third in 1 / `drag` seconds.
    float drag = 0;
    /// Pulls down the screen.
    float gravity = 0;

    /// Each particle takes one of the sprites and one of the colours.
    std::vector<Ref<Sprite>> sprites;
    std::vector<Color> colors;
    /// The colour that all have when they die.
    std::optional<Color> endColor;
    /// The sprite's width.
    Between size{1};
    /// A factor for each of the sprite's axes.
    Vector2 stretch{1, 1};
    /// Factors over a life that runs from 0 to 1.
    Curve sizeOverLife;
    Curve alphaOverLife;
    ParticlePlane liesIn = ParticlePlane::Screen;
    /// On the screen, the sprite's right side points the way it flies.
    bool pointsForward = false;
    /// Degrees at the birth.
    Between turn;
    /// Degrees a second.
    Between spin;

    /// From the beginning, together with the particles on the active objects below.
    void Play();
    /// No more births; the living go on.
    void Stop() { bearing_ = false; }
    void Clear() { living_.clear(); }
    /// Some live, or are still to be born.
    bool IsPlaying() const { return bearing_ || !living_.empty(); }
    int Count() const { return static_cast<int>(living_.size()); }

    Bounds WorldBounds() const override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void LateInFrame() override;

private:
    struct Particle {
        uint32_t seed = 0;
        float age = 0;
        float lifetime = 0;
        /// Where in the fan it flies, from 0 to 1.
        float share = 0;
        /// Where the object was at its birth.
        Vector3 origin;
    };

    void Restart();
    void BearDue(float passed);
    void Bear(float age, Vector3 origin, std::optional<int> placeInBurst);
    bool HasSomethingToDraw() const override { return !living_.empty(); }
    void Paint(Brush& brush) const override;

    std::vector<Particle> living_;
    bool bearing_ = false;
    bool hasBurst_ = false;
    /// Seconds since the delay ended.
    double clock_ = 0;
    /// The births by `rate` since the delay ended.
    double bornByRate_ = 0;
    std::optional<Vector3> lastPosition_;
};
