#pragma once

#include <array>
#include <string>

#include "base/Bytes.h"

/// Identifies a version of a bundle: the MD5 of its file.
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
