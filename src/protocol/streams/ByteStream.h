#pragma once

#include <cstdint>
#include <span>

#include "base/Bytes.h"

namespace ProtoBuf {

/// Where a coded stream takes its bytes from, or puts them. A failure is an exception, which passes through the codec.
class ByteStream {
public:
    virtual ~ByteStream() = default;

    /// Fills the start of `target` and tells how much of it; 0 means the end of the stream.
    virtual size_t Read(std::span<uint8_t> target) = 0;
    /// Overwrites what lies at the position, and makes the stream longer where needed.
    virtual void Write(ByteView bytes) = 0;

    virtual int64_t Position() const = 0;
    virtual void SetPosition(int64_t position) = 0;

    /// Ends reading and writing for good.
    virtual void Dispose() = 0;
};

}  // namespace ProtoBuf
