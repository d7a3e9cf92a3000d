#pragma once

#include <bit>
#include <cstring>
#include <stdexcept>
#include <type_traits>

#include "base/Bytes.h"

/// Reads little-endian values from a buffer, which must outlive the reader and the returned views. Throws `EndOfData`
/// if the buffer ends too early.
class ByteReader {
public:
    struct EndOfData : std::runtime_error {
        EndOfData() : runtime_error("the data ends too early") {}
    };

    explicit ByteReader(ByteView bytes) : rest_(bytes) {}

    size_t Remaining() const { return rest_.size(); }

    ByteView Take(size_t count) {
        if (count > rest_.size()) throw EndOfData();
        const ByteView taken = rest_.first(count);
        rest_ = rest_.subspan(count);
        return taken;
    }

    /// Reads a number or an enum. Does not check that the enum has a member with this value.
    template <class T>
    requires(std::is_scalar_v<T> && !std::is_same_v<T, bool>) T Read() {
        static_assert(std::endian::native == std::endian::little);
        T value;
        std::memcpy(&value, Take(sizeof value).data(), sizeof value);
        return value;
    }

    /// Reads a 32-bit length and then a string of this length.
    std::string_view ReadText() { return AsText(Take(Read<uint32_t>())); }

    /// Reads a length and then a string of this length. The length is a varint: each byte has seven bits of the number,
    /// lowest bits first. The top bit is set in all bytes except the last.
    std::string_view ReadCompactText() {
        size_t length = 0;
        for (int shift = 0; shift <= 28; shift += 7) {
            const auto group = Read<uint8_t>();
            length |= size_t{group & 0x7Fu} << shift;
            if (group < 0x80) return AsText(Take(length));
        }
        throw EndOfData();  // No valid length needs a longer varint.
    }

private:
    ByteView rest_;
};
