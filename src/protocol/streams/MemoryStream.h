#pragma once

#include <utility>

#include "protocol/streams/ByteStream.h"

namespace ProtoBuf {

/// A byte stream in memory. The position starts at 0 and cannot be after the end.
class MemoryStream : public ByteStream {
public:
    MemoryStream() = default;
    explicit MemoryStream(Bytes content) : content_(std::move(content)) {}

    size_t Read(std::span<uint8_t> target) override;
    void Write(ByteView bytes) override;
    int64_t Position() const override { return static_cast<int64_t>(position_); }
    void SetPosition(int64_t position) override;
    void Dispose() override { disposed_ = true; }

    /// Returns the whole stream, even after `Dispose`.
    const Bytes& Content() const& { return content_; }
    Bytes Content() && { return std::move(content_); }

private:
    void CheckOpen() const;

    Bytes content_;
    size_t position_ = 0;
    bool disposed_ = false;
};

}  // namespace ProtoBuf
