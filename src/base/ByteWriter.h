/*
 * Collects values in one buffer, which `Finish` hands over.
 */
#pragma once

#include <type_traits>
#include <utility>

#include "base/Bytes.h"

/// Writes values in the format of `ByteReader`.
class ByteWriter {
public:
    void Append(ByteView bytes);

    // Copies the value's memory as it is, so the output is little-endian only on a little-endian
    // machine, as `ByteReader` requires.
    template <class T>
    requires std::is_scalar_v<T>
    void Write(T value) { Append({reinterpret_cast<const uint8_t*>(&value), sizeof value}); }

    void WriteText(std::string_view text);
    void WriteCompactText(std::string_view text);

    // Leaves the writer empty and ready for new data.
    Bytes Finish() { return std::exchange(bytes_, {}); }

private:
    Bytes bytes_;
};
