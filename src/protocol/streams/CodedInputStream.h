#pragma once

#include <algorithm>
#include <bit>
#include <concepts>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <utility>

#include "protocol/streams/ByteStream.h"
#include "protocol/streams/InvalidProtocolBufferException.h"
#include "protocol/streams/WireFormat.h"

namespace ProtoBuf {

/// Reads values in the wire format, from a flat buffer or from a byte stream; both must outlive it. Malformed input
/// throws `InvalidProtocolBufferException`, and no stated length allocates more than the bytes that really follow.
class CodedInputStream {
public:
    static constexpr int32_t DefaultRecursionLimit = 64;
    static constexpr int32_t DefaultSizeLimit = 64 << 20;
    static constexpr int32_t BufferSize = 4096;

    explicit CodedInputStream(ByteView buffer);
    CodedInputStream(ByteView buffer, int32_t offset, int32_t length);
    explicit CodedInputStream(ByteStream& input, bool leaveOpen = false);
    static CodedInputStream CreateWithLimits(ByteStream& input, int32_t sizeLimit, int32_t recursionLimit);

    int64_t Position() const;
    uint32_t LastTag() const { return lastTag_; }
    int32_t SizeLimit() const { return sizeLimit_; }
    int32_t RecursionLimit() const { return recursionLimit_; }
    /// At the end of the input or of the current record.
    bool IsAtEnd() { return next_ == end_ && (ReachedLimit() || !RefillBuffer()); }
    void Dispose();

    /// 0 at the end of the input or of the current record.
    uint32_t ReadTag() {
        if (peekedTag_) return lastTag_ = *std::exchange(peekedTag_, std::nullopt);
        if (IsAtEnd()) return lastTag_ = 0;
        lastTag_ = ReadRawVarint32();
        return lastTag_ != 0 ? lastTag_ : throw InvalidProtocolBufferException::InvalidTag();
    }
    uint32_t PeekTag();
    bool MaybeConsumeTag(uint32_t tag);
    void SkipLastField();

    int32_t ReadInt32() { return static_cast<int32_t>(ReadRawVarint32()); }
    int32_t ReadEnum() { return ReadInt32(); }
    int32_t ReadLength() { return ReadInt32(); }
    uint32_t ReadUInt32() { return ReadRawVarint32(); }
    int64_t ReadInt64() { return static_cast<int64_t>(ReadRawVarint64()); }
    uint64_t ReadUInt64() { return ReadRawVarint64(); }
    int32_t ReadSInt32() { return DecodeZigZag32(ReadRawVarint32()); }
    int64_t ReadSInt64() { return DecodeZigZag64(ReadRawVarint64()); }
    uint32_t ReadFixed32() { return ReadRawLittleEndian32(); }
    int32_t ReadSFixed32() { return static_cast<int32_t>(ReadRawLittleEndian32()); }
    uint64_t ReadFixed64() { return ReadRawLittleEndian64(); }
    int64_t ReadSFixed64() { return static_cast<int64_t>(ReadRawLittleEndian64()); }
    float ReadFloat() { return std::bit_cast<float>(ReadRawLittleEndian32()); }
    double ReadDouble() { return std::bit_cast<double>(ReadRawLittleEndian64()); }
    bool ReadBool() { return ReadRawVarint64() != 0; }
    /// Malformed UTF-8 becomes U+FFFD.
    std::string ReadString();
    Bytes ReadBytes() { return ReadRawBytes(ReadLength()); }

    // Each reads a length and has `decoder`, called with this stream, read the record behind it. For an empty record
    // the decoder is not called.

    /// Reads an embedded record: `decoder` reads its tags up to the end.
    void ReadMessage(std::invocable<CodedInputStream&> auto&& decoder) {
        ReadRecord([&] {
            decoder(*this);
            if (lastTag_ != 0) throw InvalidProtocolBufferException::MoreDataAvailable();
            if (!ReachedLimit()) throw InvalidProtocolBufferException::TruncatedMessage();
        });
    }
    /// Reads a record of many elements: `decoder` reads one, and is called until the record is used up.
    void ReadRepeated(std::invocable<CodedInputStream&> auto&& decoder) {
        ReadRecord([&] {
            while (!ReachedLimit()) decoder(*this);
        });
    }
    /// Reads a record that is one entry of a map. `decoder` need not read to its end, but the input must not stop short
    /// of it.
    void ReadMapItor(std::invocable<CodedInputStream&> auto&& decoder) {
        ReadRecord([&] {
            decoder(*this);
            if (!ReachedLimit() && IsAtEnd()) throw InvalidProtocolBufferException::TruncatedMessage();
        });
    }

    /// Makes the input end after `byteLimit` more bytes, and returns what `PopLimit` needs to undo that.
    int32_t PushLimit(int32_t byteLimit) {
        if (byteLimit < 0) throw InvalidProtocolBufferException::NegativeSize();
        const int64_t newLimit = Consumed() + byteLimit;
        if (newLimit > currentLimit_) throw InvalidProtocolBufferException::TruncatedMessage();
        const int32_t oldLimit = std::exchange(currentLimit_, static_cast<int32_t>(newLimit));
        CutBufferAtLimit();
        return oldLimit;
    }
    void PopLimit(int32_t oldLimit) {
        currentLimit_ = oldLimit;
        CutBufferAtLimit();
    }
    bool ReachedLimit() const { return currentLimit_ != kNoLimit && Consumed() >= currentLimit_; }

    uint32_t ReadRawVarint32() { return static_cast<uint32_t>(ReadRawVarint64()); }
    uint64_t ReadRawVarint64() { return next_ != end_ && *next_ < 0x80 ? *next_++ : ReadLongVarint(); }
    uint32_t ReadRawLittleEndian32();
    uint64_t ReadRawLittleEndian64();
    uint8_t ReadRawByte() { return IsAtEnd() ? throw InvalidProtocolBufferException::TruncatedMessage() : *next_++; }
    Bytes ReadRawBytes(int32_t size);
    void SkipRawBytes(int32_t size);

    static constexpr int32_t DecodeZigZag32(uint32_t n) { return static_cast<int32_t>(n >> 1 ^ -(n & 1)); }
    static constexpr int64_t DecodeZigZag64(uint64_t n) { return static_cast<int64_t>(n >> 1 ^ -(n & 1)); }
    /// Takes no byte more from the stream than the varint has.
    static uint32_t ReadRawVarint32(ByteStream& input);

private:
    static constexpr int32_t kNoLimit = std::numeric_limits<int32_t>::max();

    void ReadRecord(auto&& readContent) {
        const int32_t length = ReadLength();
        if (length == 0) return;
        Descend();
        const int32_t oldLimit = PushLimit(length);
        readContent();
        PopLimit(oldLimit);
        --recursionDepth_;
    }
    void Descend() {
        if (recursionDepth_ >= recursionLimit_) throw InvalidProtocolBufferException::RecursionLimitExceeded();
        ++recursionDepth_;
    }
    int64_t Consumed() const { return retired_ + (next_ - buffer_); }
    uint64_t ReadLongVarint();
    void ReadPieces(int32_t size, auto&& take);
    void SkipGroup(uint32_t startGroupTag);
    bool RefillBuffer();
    void CutBufferAtLimit() { end_ = buffer_ + std::min(bufferEnd_ - buffer_, currentLimit_ - retired_); }

    std::unique_ptr<uint8_t[]> ownBuffer_;
    const uint8_t* buffer_;
    const uint8_t* next_;
    const uint8_t* end_;  ///< Of what may be read: `bufferEnd_`, or the current limit if that comes first.
    const uint8_t* bufferEnd_;
    ByteStream* input_ = nullptr;
    int64_t retired_ = 0;  ///< Bytes of the input before the buffer's first.
    int32_t currentLimit_ = kNoLimit;
    uint32_t lastTag_ = 0;
    std::optional<uint32_t> peekedTag_;
    int32_t recursionDepth_ = 0;
    int32_t recursionLimit_ = DefaultRecursionLimit;
    int32_t sizeLimit_ = DefaultSizeLimit;
    bool leaveOpen_ = true;
};

}  // namespace ProtoBuf
