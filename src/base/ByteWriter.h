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

    /// Writes a string after its 32-bit length.
    void WriteText(std::string_view text);
    /// Writes a string after its length as a varint.
    void WriteCompactText(std::string_view text);

    Bytes Finish() { return std::exchange(bytes_, {}); }

private:
    Bytes bytes_;
};
