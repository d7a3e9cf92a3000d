/*
 * Runs an emitter whose particles hold little more than an age, an origin and a seed. `Restart`
 * resets the clock, `LateInFrame` ages and removes particles and lets `EmitDue` add those that
 * have become due, and `Paint` recomputes position, colour, size and angle from the seed. `Paint`
 * must therefore take its random numbers in the same order each time, and whether it takes one
 * must not depend on the age, or particles would jump in flight.
 */
#include "engine/particles/Particles.h"

#include "engine/maths/MathsFields.h"
#include "engine/particles/Brush.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(Particles);

namespace {

/// A random generator that returns the same numbers for the same seed. A particle stores a seed instead of its random
/// speed, size, colour and so on.
class ParticleRandom {
public:
    explicit ParticleRandom(uint32_t seed) : state_(seed) {}

    // All emitters share this generator, which starts from 0, so each run hands out the same
    // sequence of seeds.
    static uint32_t NewSeed() {
        static ParticleRandom seeds(0);
        return seeds.Bits();
    }

    /// Returns a number in 0..1, excluding 1.
    float Fraction() { return static_cast<float>(Bits() >> 8) / (1 << 24); }
    float Pick(Between range) { return Maths::Mix(range.least, range.most, Fraction()); }
    // The result is centred on zero: a side of 4 and a fraction of 0.75 give 1. The braces
    // guarantee that the three numbers are taken from left to right.
    Vector3 PointIn(Vector3 box) { return Scale(box, Vector3{Fraction(), Fraction(), Fraction()}) - box / 2; }

    template <class T>
    T Pick(const std::vector<T>& choices, T fallback) {
        return choices.empty() ? fallback : choices[Bits() % choices.size()];
    }

private:
    uint32_t Bits() {
        uint32_t bits = state_ += 0x9E3779B9;
        bits = (bits ^ (bits >> 16)) * 0x21F0AAAD;
        bits = (bits ^ (bits >> 15)) * 0x735A2D97;
        return bits ^ (bits >> 15);
    }

    uint32_t state_;
};

float FactorAt(const Curve& curve, float life) { return curve.keys.empty() ? 1 : curve.Evaluate(life); }

}  // namespace

void FieldCodec<Between>::Read(Between& value, const Json& json, FieldReader& reader) {
    if (json.IsArray()) {
        Vector2 ends;
        FieldCodec<Vector2>::Read(ends, json, reader);
        value = {ends.x, ends.y};
    } else {
        FieldCodec<float>::Read(value.least, json, reader);
        value.most = value.least;
    }
}

Json FieldCodec<Between>::Write(const Between& value) { return ToJson(Vector2{value.least, value.most}); }

void Particles::Describe(Fields& fields) {
    FacingRenderer::Describe(fields);
    fields.Field("playWhenEnabled", &Particles::playWhenEnabled);
    fields.Field("delay", &Particles::delay);
    fields.Field("burst", &Particles::burst);
    fields.Field("rate", &Particles::rate);
    fields.Field("duration", &Particles::duration);
    fields.Field("maxCount", &Particles::maxCount);
    fields.Field("lifetime", &Particles::lifetime);
    fields.Field("follows", &Particles::follows);
    fields.Field("fliesIn", &Particles::fliesIn);
    fields.Field("direction", &Particles::direction);
    fields.Field("spread", &Particles::spread);
    fields.Field("radius", &Particles::radius);
    fields.Field("area", &Particles::area);
    fields.Field("speed", &Particles::speed);
    fields.Field("drag", &Particles::drag);
    fields.Field("gravity", &Particles::gravity);
    fields.Field("sprites", &Particles::sprites);
    fields.Field("colors", &Particles::colors);
    fields.Field("endColor", &Particles::endColor);
    fields.Field("size", &Particles::size);
    fields.Field("stretch", &Particles::stretch);
    fields.Field("sizeOverLife", &Particles::sizeOverLife);
    fields.Field("alphaOverLife", &Particles::alphaOverLife);
    fields.Field("liesIn", &Particles::liesIn);
    fields.Field("pointsForward", &Particles::pointsForward);
    fields.Field("turn", &Particles::turn);
    fields.Field("spin", &Particles::spin);
    fields.Operation("Play", &Particles::Play);
    fields.Operation("Stop", &Particles::Stop);
}

void Particles::Play() {
    for (const Ref<Particles>& particles : Owner().GetComponentsBelow<Particles>(Among::Active)) particles->Restart();
}

Bounds Particles::WorldBounds() const {
    const float life = lifetime.most;
    // Adds the largest start distance, flight, fall and size: speed 100, lifetime 2, gravity 50
    // and size 10 give 200 + 100 + 10 = 310. Drag is left out because it only shortens the flight.
    const float reach = radius.most + speed.most * life + std::abs(gravity) * life * life / 2 + size.most;
    Bounds bounds{Owner().Position(), {}};
    if (!follows) {
        for (const Particle& particle : particles_) bounds.Include(particle.origin);
    }
    bounds.size += (area + Vector3::One() * (2 * reach)) * UnitLength();
    return bounds;
}

void Particles::WhenEnabled() {
    FacingRenderer::WhenEnabled();
    if (playWhenEnabled) Restart();
}

void Particles::WhenDisabled() {
    FacingRenderer::WhenDisabled();
    Stop();
    Clear();
}

void Particles::LateInFrame() {
    if (!IsPlaying()) return;
    const float passed = FrameTime();
    for (Particle& particle : particles_) particle.age += passed;
    // Expired particles go first, to free room under `maxCount`. New ones arrive with their age
    // already set, so they must be added after the ageing loop.
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.lifetime; });
    // `EmitDue` divides by `passed`, so a frame in which no time passes must not reach it.
    if (emitting_ && passed > 0) EmitDue(passed);
}

void Particles::Restart() {
    Clear();
    emitting_ = true;
    hasBurst_ = false;
    clock_ = -delay;
    emittedByRate_ = 0;
    lastPosition_.reset();
}

void Particles::EmitDue(float passed) {
    clock_ += passed;
    if (clock_ < 0) return;
    const Vector3 position = follows ? Vector3() : Owner().Position();
    const Vector3 before = std::exchange(lastPosition_, position).value_or(position);
    if (!std::exchange(hasBurst_, true)) {
        for (int place = 0; place < std::min(burst, maxCount); ++place) Emit(0, position, place);
    }

    // Without a rate, the emission ends right after the burst. With one, `duration` then replaces
    // the clock below, so a late frame adds no extra particles: a rate of 10 for 1 second makes 10
    // due, even if the clock reads 1.3.
    const bool ends = !(rate > 0) || (duration > 0 && clock_ >= duration);
    if (rate > 0) {
        // Distribute the new particles evenly over the time since the last frame. Otherwise they would appear in
        // clusters at low frame rates.
        const double due = std::floor((ends ? duration : clock_) * rate);
        for (int room = maxCount - Count(); room > 0 && emittedByRate_ < due; --room) {
            // With a rate of 10, a clock of 0.35 and 0.1 seconds passed, the third particle was
            // due at 0.3. Its age is 0.05, so it starts halfway between the two positions.
            const auto age = static_cast<float>(clock_ - ++emittedByRate_ / rate);
            Emit(age, Lerp(position, before, age / passed), std::nullopt);
        }
        // Particles without room count as well. Otherwise the backlog would come out at once as
        // soon as others expire.
        emittedByRate_ = due;
    }
    if (ends) Stop();
}

void Particles::Emit(float age, Vector3 origin, std::optional<int> placeInBurst) {
    ParticleRandom random(ParticleRandom::NewSeed());
    const float chance = random.Fraction();
    // Each particle of a burst gets its own slice of the angle: place 2 in a burst of 4 with a
    // chance of 0.5 gives 0.625.
    const float share =
        placeInBurst ? (static_cast<float>(*placeInBurst) + chance) / static_cast<float>(burst) : chance;
    const float life = random.Pick(lifetime);
    // After a long frame, a particle may have outlived its lifetime before it is first drawn.
    if (age < life) particles_.push_back({ParticleRandom::NewSeed(), age, life, share, origin});
}

void Particles::Paint(Brush& brush) const {
    const Vector3 center = Owner().Position();
    const float unit = UnitLength();
    const Vector3 pull = brush.Screen().up * -gravity;
    const Brush::Axes& flyAxes = fliesIn == ParticlePlane::Screen ? brush.Screen() : Brush::kGround;
    const Brush::Axes& lieAxes = liesIn == ParticlePlane::Screen ? brush.Screen() : Brush::kGround;

    for (const auto& [seed, age, lifespan, share, origin] : particles_) {
        ParticleRandom random(seed);
        const Vector3 heading = flyAxes.Towards(direction + spread * (share - 0.5f));
        const Vector3 velocity = heading * random.Pick(speed);
        // The speed decays exponentially, and `coasted` is the integral of that decay: drag 2 and
        // age 0.5 give about 0.368 and 0.316. Without drag the integral is the age itself, and the
        // formula would divide by zero.
        const float slowed = drag > 0 ? std::exp(-drag * age) : 1;
        const float coasted = drag > 0 ? (1 - slowed) / drag : age;
        Vector3 offset = random.PointIn(area) + velocity * coasted + pull * (age * age / 2);
        offset += heading * random.Pick(radius);

        const float life = age / lifespan;
        Color color = random.Pick(colors, Color::White());
        if (endColor) color = Mix(color, *endColor, life);
        color.a *= FactorAt(alphaOverLife, life);
        const float width = random.Pick(size) * FactorAt(sizeOverLife, life) * unit;
        float angle = random.Pick(turn);
        // This is a separate statement because the operands of a single sum may be evaluated in
        // either order, which could swap the two random numbers.
        angle += random.Pick(spin) * age;

        // The direction is the derivative of the offset by age, so the sprite follows the curve of
        // its flight.
        const Brush::Axes axes = pointsForward ? brush.ScreenAlong(velocity * slowed + pull * age) : lieAxes;
        brush.DrawSprite(random.Pick(sprites, {}), (follows ? center : origin) + offset * unit, axes.Turned(angle),
                         stretch * width, color);
    }
}
