#pragma once

#include <cstdint>
#include <span>

#include "base/Bytes.h"

namespace ProtoBuf {

/// The source or target of a coded stream. Functions that fail throw an exception, which the coded stream passes to its
/// caller.
class ByteStream {
public:
    virtual ~ByteStream() = default;

    /// Returns how many bytes were read into `target`; 0 at the end of the stream.
    virtual size_t Read(std::span<uint8_t> target) = 0;
    /// Overwrites the bytes at the position and extends the stream if necessary.
    virtual void Write(ByteView bytes) = 0;

    virtual int64_t Position() const = 0;
    virtual void SetPosition(int64_t position) = 0;

    /// Closes the stream permanently.
    virtual void Dispose() = 0;
};

}  // namespace ProtoBuf
