#include "engine/maths/Random.h"

#include <random>

namespace {

Random::Source& CurrentSource() {
    static auto* source = new Random::Source(std::mt19937(std::random_device()()));
    return *source;
}

Vector2 OnUnitCircle() {
    const float angle = Random::Range(0.0f, 2 * Maths::kPi);
    return {std::cos(angle), std::sin(angle)};
}

}  // namespace

void Random::Seed(std::uint32_t seed) { SetSource(std::mt19937(seed)); }

void Random::SetSource(Source source) { CurrentSource() = std::move(source); }

float Random::Value() {
    constexpr float kLargest24Bits = (1 << 24) - 1;
    return static_cast<float>(CurrentSource()() >> 8) / kLargest24Bits;
}

float Random::Range(float min, float max) { return std::lerp(min, max, Value()); }

int Random::Range(int min, int max) {
    const std::int64_t span = std::int64_t{max} - min;
    const auto steps = static_cast<std::int64_t>(static_cast<std::uint64_t>(std::abs(span)) * CurrentSource()() >> 32);
    return static_cast<int>(span < 0 ? min - steps : min + steps);
}

Vector2 Random::InsideUnitCircle() {
    const Vector2 direction = OnUnitCircle();
    return direction * std::sqrt(Value());
}

Vector3 Random::OnUnitSphere() {
    const float z = Range(-1.0f, 1.0f);
    return Vector3::FromXY(OnUnitCircle() * std::sqrt(1 - z * z), z);
}

Vector3 Random::InsideUnitSphere() {
    const Vector3 direction = OnUnitSphere();
    return direction * std::cbrt(Value());
}
