#pragma once

#include <array>
#include <bit>
#include <concepts>
#include <cstring>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string_view>

#include "protocol/streams/ByteStream.h"
#include "protocol/streams/WireFormat.h"

namespace ProtoBuf {

/// Writes values in the wire format to an array, or through a buffer to a byte stream. The array or stream must outlive
/// this object. The length of an embedded record always takes five bytes and is filled in afterwards, so sizes need not
/// be computed first.
class CodedOutputStream {
public:
    class OutOfSpaceException : public std::runtime_error {
    public:
        OutOfSpaceException();
    };

    static constexpr int32_t DefaultBufferSize = 4096;

    explicit CodedOutputStream(std::span<uint8_t> flatArray);
    CodedOutputStream(std::span<uint8_t> buffer, int32_t offset, int32_t length);
    explicit CodedOutputStream(ByteStream& output, bool leaveOpen = false);
    CodedOutputStream(ByteStream& output, int32_t bufferSize, bool leaveOpen = false);
    CodedOutputStream(ByteStream& output, std::span<uint8_t> buffer, bool leaveOpen);

    int64_t Position() const;
    /// Throws `std::logic_error` if this object writes to a stream.
    int32_t SpaceLeft() const;
    void CheckNoSpaceLeft() const;
    /// Writes the buffered bytes to the stream. The destructor does not do this.
    void Flush();
    void Dispose();

    void WriteTag(uint32_t tag) { WriteRawVarint32(tag); }
    void WriteTag(int32_t fieldNumber, WireFormat::WireType type) { WriteTag(WireFormat::MakeTag(fieldNumber, type)); }
    void WriteRawTag(std::integral auto... bytes) requires(sizeof...(bytes) >= 1 && sizeof...(bytes) <= 5) {
        (WriteRawByte(bytes), ...);
    }

    void WriteInt32(int32_t value) { WriteInt64(value); }
    void WriteEnum(int32_t value) { WriteInt32(value); }
    void WriteUInt32(uint32_t value) { WriteRawVarint32(value); }
    void WriteLength(int32_t length) { WriteRawVarint32(static_cast<uint32_t>(length)); }
    void WriteInt64(int64_t value) { WriteRawVarint64(static_cast<uint64_t>(value)); }
    void WriteUInt64(uint64_t value) { WriteRawVarint64(value); }
    void WriteSInt32(int32_t value) { WriteRawVarint32(EncodeZigZag32(value)); }
    void WriteSInt64(int64_t value) { WriteRawVarint64(EncodeZigZag64(value)); }
    void WriteFixed32(uint32_t value) { WriteRawLittleEndian32(value); }
    void WriteSFixed32(int32_t value) { WriteRawLittleEndian32(static_cast<uint32_t>(value)); }
    void WriteFixed64(uint64_t value) { WriteRawLittleEndian64(value); }
    void WriteSFixed64(int64_t value) { WriteRawLittleEndian64(static_cast<uint64_t>(value)); }
    void WriteFloat(float value) { WriteRawLittleEndian32(std::bit_cast<uint32_t>(value)); }
    void WriteDouble(double value) { WriteRawLittleEndian64(std::bit_cast<uint64_t>(value)); }
    void WriteBool(bool value) { WriteRawByte(value ? 1 : 0); }
    /// Replaces malformed UTF-8 by U+FFFD. Logs an error for a missing value and writes an empty string.
    void WriteString(std::optional<std::string_view> value);
    void WriteBytes(ByteView value);

    /// Writes a record: its length, then what `encoder` writes to this stream. If this object writes to an array,
    /// always throws `OutOfSpaceException`.
    void WriteMessage(std::invocable<CodedOutputStream&> auto&& encoder) {
        const int64_t start = BeginRecord();
        encoder(*this);
        EndRecord(start);
    }
    void WriteRepeated(auto&& encoder) { WriteMessage(encoder); }
    void WriteMapItor(auto&& encoder) { WriteMessage(encoder); }

    void WriteRawVarint32(uint32_t value) { WriteRawVarint64(value); }
    void WriteRawVarint64(uint64_t value) {
        if (limit_ - next_ < WireFormat::kLongestVarint) [[unlikely]]
            return WriteVarintAtBufferEnd(value);
        next_ = StoreVarint(value, next_);
    }
    void WriteRawLittleEndian32(uint32_t value);
    void WriteRawLittleEndian64(uint64_t value);
    /// Writes the low 8 bits.
    void WriteRawByte(uint32_t value);
    void WriteRawBytes(ByteView value);
    void WriteRawBytes(ByteView value, int32_t offset, int32_t length);

    static constexpr uint32_t EncodeZigZag32(int32_t n) { return static_cast<uint32_t>(n) << 1 ^ n >> 31; }
    static constexpr uint64_t EncodeZigZag64(int64_t n) { return static_cast<uint64_t>(n) << 1 ^ n >> 63; }

private:
    static constexpr int kLengthBytes = 5;
    static constexpr std::array<uint8_t, kLengthBytes> kPlaceholder{0x80, 0x80, 0x80, 0x80, 0x00};

    static uint8_t* StoreVarint(uint64_t value, uint8_t* target) {
        for (; value >= 0x80; value >>= 7) *target++ = static_cast<uint8_t>(value | 0x80);
        *target++ = static_cast<uint8_t>(value);
        return target;
    }
    /// Writes `length` into a copy of `kPlaceholder`, which is the number 0 as a varint of five bytes.
    static void FillPlaceholder(int64_t length, uint8_t* placeholder) {
        for (int index = 0; length != 0 && index < kLengthBytes; ++index, length >>= 7)
            placeholder[index] |= length & 0x7F;
    }
    void WriteVarintAtBufferEnd(uint64_t value);
    void RefreshBuffer();
    int64_t Written() const { return flushedBytes_ + (next_ - buffer_); }
    int64_t BeginRecord() {
        const int64_t start = Written();
        if (output_ && limit_ - next_ >= kLengthBytes) {
            std::memcpy(next_, kPlaceholder.data(), kLengthBytes);
            next_ += kLengthBytes;
        } else {
            WritePlaceholderAtBufferEnd();
        }
        return start;
    }
    void EndRecord(int64_t start) {
        const int64_t length = Written() - start - kLengthBytes;
        if (start < flushedBytes_) return PatchLengthInOutput(length);
        FillPlaceholder(length, buffer_ + (start - flushedBytes_));
    }
    void WritePlaceholderAtBufferEnd();
    void PatchLengthInOutput(int64_t length);

    std::unique_ptr<uint8_t[]> ownBuffer_;
    uint8_t* buffer_;
    uint8_t* next_;
    uint8_t* limit_;
    ByteStream* output_ = nullptr;
    int64_t flushedBytes_ = 0;  ///< Bytes already written to `output_`.
    bool leaveOpen_ = true;
};

}  // namespace ProtoBuf
