/*
 * Draws all numbers from one shared, replaceable 32-bit source.
 */
#include "engine/maths/Random.h"

#include <cmath>
#include <random>

namespace {

Random::Source& CurrentSource() {
    // Never deleted, so it stays usable while other static objects are destroyed.
    static auto* source = new Random::Source(std::mt19937(std::random_device()()));
    return *source;
}

}  // namespace

void Random::Seed(std::uint32_t seed) { SetSource(std::mt19937(seed)); }

void Random::SetSource(Source source) { CurrentSource() = std::move(source); }

float Random::Value() {
    constexpr float kLargest24Bits = (1 << 24) - 1;
    // A float holds 24 bits exactly, so 1 is reachable.
    return static_cast<float>(CurrentSource()() >> 8) / kLargest24Bits;
}

float Random::Range(float min, float max) { return std::lerp(min, max, Value()); }

int Random::Range(int min, int max) {
    const std::int64_t span = std::int64_t{max} - min;
    // Scales the draw to 0..|span|-1: with span 6, 0x80000000 gives 3.
    const auto steps = static_cast<std::int64_t>(static_cast<std::uint64_t>(std::abs(span)) * CurrentSource()() >> 32);
    return static_cast<int>(span < 0 ? min - steps : min + steps);
}
