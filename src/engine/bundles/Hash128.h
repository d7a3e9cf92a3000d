#pragma once

#include <array>
#include <string>

#include "base/Bytes.h"

/// An MD5 hash. The hash of a bundle's file identifies the bundle's version.
class Hash128 {
public:
    static Hash128 Of(ByteView content);
    /// Returns the all-zero hash if the text does not consist of 32 hexadecimal digits.
    static Hash128 Parse(std::string_view digits);

    std::string ToString() const;

    bool operator==(const Hash128&) const = default;

private:
    std::array<uint8_t, 16> bytes_{};
};
