#pragma once

#include <type_traits>
#include <utility>

#include "base/Bytes.h"

/// Gathers what a `ByteReader` reads back.
class ByteWriter {
public:
    void Append(ByteView bytes);

    template <class T>
    requires std::is_scalar_v<T>
    void Write(T value) { Append({reinterpret_cast<const uint8_t*>(&value), sizeof value}); }

    /// A text after its 32-bit length.
    void WriteText(std::string_view text);
    /// A text after its length in as few bytes as that needs.
    void WriteCompactText(std::string_view text);

    Bytes Finish() { return std::exchange(bytes_, {}); }

private:
    Bytes bytes_;
};
