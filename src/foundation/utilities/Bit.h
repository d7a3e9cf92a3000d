#pragma once

#include <cstdint>

/// Bit operations. The shifts use `num` modulo 32. `RightShift` keeps the sign.
class Bit {
public:
    static constexpr int32_t Or(int32_t a, int32_t b) { return a | b; }
    static constexpr int32_t And(int32_t a, int32_t b) { return a & b; }
    static constexpr int32_t Xor(int32_t a, int32_t b) { return a ^ b; }
    static constexpr int32_t LeftShift(int32_t a, int32_t num) { return a << (num & 31); }
    static constexpr int32_t RightShift(int32_t a, int32_t num) { return a >> (num & 31); }
};
