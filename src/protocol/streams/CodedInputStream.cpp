/*
 * Decodes wire-format values from the bytes between `next_` and `end_`. When these meet, `IsAtEnd`
 * either reports the current limit or calls `RefillBuffer`, which loads the next block from
 * `input_`; a plain buffer has no more. `bufferEnd_` marks the end of the loaded bytes, and `end_`
 * is the earlier of that and the limit. Callers alternate `ReadTag` with a value read or
 * `SkipLastField`, which picks what to skip from `lastTag_`.
 */
#include "protocol/streams/CodedInputStream.h"

#include <algorithm>

#include "base/Utf.h"
#include "protocol/streams/ByteArray.h"

namespace ProtoBuf {
namespace {

using Invalid = InvalidProtocolBufferException;
using WireType = WireFormat::WireType;

// Collects seven bits per byte, lowest group first, until a byte below 0x80: AC 02 gives 0x2C | 2
// << 7 = 300. `nextByte` may throw to end the loop early.
uint64_t ReadVarintFrom(auto&& nextByte) {
    uint64_t value = 0;
#pragma GCC unroll 10
    for (int index = 0; index < WireFormat::kLongestVarint; ++index) {
        const uint64_t byte = nextByte();
        value |= (byte & 0x7F) << 7 * index;
        if (byte < 0x80) return value;
    }
    throw Invalid::MalformedVarint();
}

}  // namespace

CodedInputStream::CodedInputStream(ByteView buffer)
    : buffer_(buffer.data()), next_(buffer_), end_(buffer_ + buffer.size()), bufferEnd_(end_) {}

// `buffer_` stays at the start of the whole array, so with `offset` 3, `Position` starts at 3.
CodedInputStream::CodedInputStream(ByteView buffer, int32_t offset, int32_t length) : CodedInputStream(buffer) {
    ByteArray::CheckRange(buffer, offset, length);
    next_ += offset;
    end_ = bufferEnd_ = next_ + length;
}

CodedInputStream::CodedInputStream(ByteStream& input, bool leaveOpen)
    : ownBuffer_(std::make_unique_for_overwrite<uint8_t[]>(BufferSize)),
      buffer_(ownBuffer_.get()),
      next_(buffer_),
      end_(buffer_),
      bufferEnd_(buffer_),
      input_(&input),
      leaveOpen_(leaveOpen) {}

CodedInputStream CodedInputStream::CreateWithLimits(ByteStream& input, int32_t sizeLimit, int32_t recursionLimit) {
    if (sizeLimit <= 0) throw std::out_of_range("Size limit must be positive");
    if (recursionLimit <= 0) throw std::out_of_range("Recursion limit must be positive");
    // Returning `reader` by value keeps its pointers valid, because they point into the heap block
    // of `ownBuffer_`, which does not move.
    CodedInputStream reader(input);
    reader.sizeLimit_ = sizeLimit;
    reader.recursionLimit_ = recursionLimit;
    return reader;
}

// The stream is ahead of the reader by the bytes loaded but not yet read: at stream position 4096
// with 4000 unread bytes, the result is 96.
int64_t CodedInputStream::Position() const { return input_ ? input_->Position() - (bufferEnd_ - next_) : Consumed(); }

void CodedInputStream::Dispose() {
    if (!leaveOpen_) input_->Dispose();
}

// Puts `lastTag_` back, so a peek does not change what `SkipLastField` skips. A second peek
// returns the same tag, since `ReadTag` takes the stored one first.
uint32_t CodedInputStream::PeekTag() {
    const uint32_t lastTag = lastTag_;
    peekedTag_ = ReadTag();
    lastTag_ = lastTag;
    return *peekedTag_;
}

bool CodedInputStream::MaybeConsumeTag(uint32_t tag) {
    if (PeekTag() != tag) return false;
    ReadTag();
    return true;
}

void CodedInputStream::SkipLastField() {
    if (lastTag_ == 0) throw std::logic_error("SkipLastField cannot be called at the end of a stream");
    // Wire types 6 and 7 are undefined. For them, only the tag is skipped.
    switch (WireFormat::GetTagWireType(lastTag_)) {
        case WireType::Varint: ReadRawVarint32(); break;
        case WireType::Fixed64: SkipRawBytes(8); break;
        case WireType::LengthDelimited: SkipRawBytes(ReadLength()); break;
        case WireType::StartGroup: SkipGroup(lastTag_); break;
        case WireType::EndGroup: throw Invalid::StrayEndGroup();
        case WireType::Fixed32: SkipRawBytes(4); break;
    }
}

void CodedInputStream::SkipGroup(uint32_t startGroupTag) {
    EnterNested();
    // At the end of the input or record, `ReadTag` returns 0, whose wire type is varint, so the
    // loop body runs and throws.
    while (WireFormat::GetTagWireType(ReadTag()) != WireType::EndGroup) {
        if (lastTag_ == 0) throw Invalid::TruncatedMessage();
        SkipLastField();
    }
    const int32_t startField = WireFormat::GetTagFieldNumber(startGroupTag);
    const int32_t endField = WireFormat::GetTagFieldNumber(lastTag_);
    if (startField != endField) throw Invalid::MismatchedEndGroup(startField, endField);
    --recursionDepth_;
}

/// Passes the next `size` bytes to `take`, one buffer at a time, so that a wrong size cannot cause a large allocation.
void CodedInputStream::ReadChunks(int32_t size, auto&& take) {
    if (size < 0) throw Invalid::NegativeSize();
    for (ptrdiff_t left = size; left > 0;) {
        if (IsAtEnd()) throw Invalid::TruncatedMessage();
        const ptrdiff_t count = std::min(left, end_ - next_);
        take(ByteView(next_, count));
        next_ += count;
        left -= count;
    }
}

std::string CodedInputStream::ReadString() {
    std::string text;
    ReadChunks(ReadLength(), [&](ByteView chunk) { text += AsText(chunk); });
    // Checked only once the text is whole, because a character may be split between two chunks.
    if (!Utf::IsValid(text)) text = Utf::ReplaceMalformed(text);
    return text;
}

Bytes CodedInputStream::ReadRawBytes(int32_t size) {
    Bytes bytes;
    ReadChunks(size, [&](ByteView chunk) { bytes.insert(bytes.end(), chunk.begin(), chunk.end()); });
    return bytes;
}

void CodedInputStream::SkipRawBytes(int32_t size) {
    ReadChunks(size, [](ByteView) {});
}

uint32_t CodedInputStream::ReadRawLittleEndian32() {
    uint32_t value = 0;
    for (int shift = 0; shift < 32; shift += 8) value |= uint32_t{ReadRawByte()} << shift;
    return value;
}

uint64_t CodedInputStream::ReadRawLittleEndian64() {
    // A separate statement fixes the order of the reads: the operands of `|` may be evaluated in
    // either order.
    const uint64_t low = ReadRawLittleEndian32();
    return low | uint64_t{ReadRawLittleEndian32()} << 32;
}

uint64_t CodedInputStream::ReadLongVarint() {
    if (bufferEnd_ - next_ < WireFormat::kLongestVarint) return ReadVarintFrom([this] { return ReadRawByte(); });

    // The buffer contains enough bytes for the longest varint, but the varint may extend beyond the current limit.
    const uint8_t* next = next_;
    const uint64_t value = ReadVarintFrom([&] { return *next++; });
    if (next > end_) throw Invalid::TruncatedMessage();
    next_ = next;
    return value;
}

uint32_t CodedInputStream::ReadRawVarint32(ByteStream& input) {
    return static_cast<uint32_t>(ReadVarintFrom([&] {
        uint8_t byte = 0;
        return input.Read({&byte, 1}) == 0 ? throw Invalid::TruncatedMessage() : byte;
    }));
}

bool CodedInputStream::RefillBuffer() {
    if (!input_) return false;
    const size_t count = input_->Read({ownBuffer_.get(), BufferSize});
    // Uses the old `next_`, so it must come before the reset. `CutBufferAtLimit` then needs this
    // value and the new `bufferEnd_`.
    bytesBeforeBuffer_ = Consumed();
    next_ = buffer_;
    bufferEnd_ = buffer_ + count;
    CutBufferAtLimit();
    // Counts loaded bytes, not decoded ones: with a limit of 5000, a second full block makes 8192
    // and throws.
    if (bytesBeforeBuffer_ + (bufferEnd_ - buffer_) > sizeLimit_) throw Invalid::SizeLimitExceeded();
    return count > 0;
}

}  // namespace ProtoBuf
