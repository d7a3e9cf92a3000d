#pragma once

#include <type_traits>
#include <utility>

#include "base/Bytes.h"

/// Writes values in the format of `ByteReader`.
class ByteWriter {
public:
    void Append(ByteView bytes);

    template <class T>
    requires std::is_scalar_v<T>
    void Write(T value) { Append({reinterpret_cast<const uint8_t*>(&value), sizeof value}); }

    /// Writes a 32-bit length and then the string.
    void WriteText(std::string_view text);
    /// Writes the length as a varint and then the string. See `ByteReader::ReadCompactText`.
    void WriteCompactText(std::string_view text);

    Bytes Finish() { return std::exchange(bytes_, {}); }

private:
    Bytes bytes_;
};
