#pragma once

#include <array>
#include <optional>

#include "base/Bytes.h"

namespace Crypto {

/// The numbers of an RSA key, unsigned and big-endian. A public key has only the first two numbers.
struct RsaParameters {
    static constexpr size_t kPublicCount = 2;
    static constexpr size_t kCount = 8;

    /// Modulus, Exponent, P, Q, DP, DQ, InverseQ, D.
    std::array<std::optional<Bytes>, kCount> numbers;

    /// True if the first `count` numbers are set and the others are not.
    bool HasExactly(size_t count) const {
        for (size_t number = 0; number < kCount; ++number) {
            if (numbers[number].has_value() != (number < count)) return false;
        }
        return true;
    }
};

}  // namespace Crypto
