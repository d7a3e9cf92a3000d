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

/// Reads values in the wire format from a buffer or a byte stream, which must outlive this object. Throws
/// `InvalidProtocolBufferException` if the input is malformed. A wrong length never causes a large allocation.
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
    /// True at the end of the input or of the current record.
    bool IsAtEnd() { return next_ == end_ && (ReachedLimit() || !RefillBuffer()); }
    void Dispose();

    /// Returns 0 at the end of the input or of the current record.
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
    /// Replaces malformed UTF-8 by U+FFFD.
    std::string ReadString();
    Bytes ReadBytes() { return ReadRawBytes(ReadLength()); }

    // These functions read the length of a record and then call `decoder` to read the record from this stream. An empty
    // record is skipped without a call.

    /// `decoder` reads the fields of an embedded record until `ReadTag` returns 0.
    void ReadMessage(std::invocable<CodedInputStream&> auto&& decoder) {
        ReadRecord([&] {
            decoder(*this);
            if (lastTag_ != 0) throw InvalidProtocolBufferException::MoreDataAvailable();
            if (!ReachedLimit()) throw InvalidProtocolBufferException::TruncatedMessage();
        });
    }
    /// `decoder` reads one element and is called until the end of the record.
    void ReadRepeated(std::invocable<CodedInputStream&> auto&& decoder) {
        ReadRecord([&] {
            while (!ReachedLimit()) decoder(*this);
        });
    }
    /// `decoder` reads one map entry. If `decoder` does not read the whole record, the rest is not skipped. Throws if
    /// `decoder` reaches the end of the input before the end of the record.
    void ReadMapItor(std::invocable<CodedInputStream&> auto&& decoder) {
        ReadRecord([&] {
            decoder(*this);
            if (!ReachedLimit() && IsAtEnd()) throw InvalidProtocolBufferException::TruncatedMessage();
        });
    }

    /// Ends the input after `byteLimit` more bytes. Returns the previous limit for `PopLimit`.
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
    /// Reads one varint, and no further bytes, from `input`.
    static uint32_t ReadRawVarint32(ByteStream& input);

private:
    static constexpr int32_t kNoLimit = std::numeric_limits<int32_t>::max();

    void ReadRecord(auto&& readContent) {
        const int32_t length = ReadLength();
        if (length == 0) return;
        EnterNested();
        const int32_t oldLimit = PushLimit(length);
        readContent();
        PopLimit(oldLimit);
        --recursionDepth_;
    }
    void EnterNested() {
        if (recursionDepth_ >= recursionLimit_) throw InvalidProtocolBufferException::RecursionLimitExceeded();
        ++recursionDepth_;
    }
    int64_t Consumed() const { return bytesBeforeBuffer_ + (next_ - buffer_); }
    uint64_t ReadLongVarint();
    void ReadChunks(int32_t size, auto&& take);
    void SkipGroup(uint32_t startGroupTag);
    bool RefillBuffer();
    void CutBufferAtLimit() { end_ = buffer_ + std::min(bufferEnd_ - buffer_, currentLimit_ - bytesBeforeBuffer_); }

    std::unique_ptr<uint8_t[]> ownBuffer_;
    const uint8_t* buffer_;
    const uint8_t* next_;
    const uint8_t* end_;  ///< The end of the readable bytes: `bufferEnd_` or the current limit.
    const uint8_t* bufferEnd_;
    ByteStream* input_ = nullptr;
    int64_t bytesBeforeBuffer_ = 0;  ///< The size of the input before the buffer's current contents.
    int32_t currentLimit_ = kNoLimit;
    uint32_t lastTag_ = 0;
    std::optional<uint32_t> peekedTag_;
    int32_t recursionDepth_ = 0;
    int32_t recursionLimit_ = DefaultRecursionLimit;
    int32_t sizeLimit_ = DefaultSizeLimit;
    bool leaveOpen_ = true;
};

}  // namespace ProtoBuf
