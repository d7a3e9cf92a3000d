/*
 * Encodes values into the space between `next_` and `limit_`. When it is full, `RefreshBuffer`
 * passes the contents to `output_` and starts again at `buffer_`; for an array it throws.
 * `BeginRecord` reserves the length bytes, and `EndRecord` fills them in the buffer or, if they
 * have already left it, through `PatchLengthInOutput`, which needs a stream that can move its
 * position. `EndRecord` chooses by `flushedBytes_`, which must therefore grow with all new output.
 * Call `Flush` or `Dispose` at the end.
 */
#include "protocol/streams/CodedOutputStream.h"

#include <array>

#include "base/Format.h"
#include "base/Log.h"
#include "base/Utf.h"
#include "protocol/streams/ByteArray.h"

namespace ProtoBuf {
namespace {

// At least one byte is needed because `WriteRawByte` stores a byte right after a flush without
// checking for space again.
size_t CheckedBufferSize(int64_t size) {
    if (size <= 0) throw std::invalid_argument("The buffer must have room for at least one byte.");
    return static_cast<size_t>(size);
}

}  // namespace

CodedOutputStream::OutOfSpaceException::OutOfSpaceException()
    : std::runtime_error("CodedOutputStream was writing to a flat byte array and ran out of space.") {}

CodedOutputStream::CodedOutputStream(std::span<uint8_t> flatArray)
    : buffer_(flatArray.data()), next_(buffer_), limit_(buffer_ + flatArray.size()) {}

CodedOutputStream::CodedOutputStream(std::span<uint8_t> buffer, int32_t offset, int32_t length)
    : CodedOutputStream(buffer) {
    ByteArray::CheckRange(buffer, offset, length);
    next_ += offset;
    limit_ = next_ + length;
}

CodedOutputStream::CodedOutputStream(ByteStream& output, bool leaveOpen)
    : CodedOutputStream(output, DefaultBufferSize, leaveOpen) {}

CodedOutputStream::CodedOutputStream(ByteStream& output, int32_t bufferSize, bool leaveOpen)
    : ownBuffer_(std::make_unique_for_overwrite<uint8_t[]>(CheckedBufferSize(bufferSize))),
      buffer_(ownBuffer_.get()),
      next_(buffer_),
      limit_(buffer_ + bufferSize),
      output_(&output),
      leaveOpen_(leaveOpen) {}

CodedOutputStream::CodedOutputStream(ByteStream& output, std::span<uint8_t> buffer, bool leaveOpen)
    : buffer_(buffer.data()),
      next_(buffer_),
      limit_(buffer_ + CheckedBufferSize(std::ssize(buffer))),
      output_(&output),
      leaveOpen_(leaveOpen) {}

// Adds the stream's own position, which need not start at 0, whereas `Written` counts from 0 for a
// stream.
int64_t CodedOutputStream::Position() const { return (output_ ? output_->Position() : 0) + (next_ - buffer_); }

int32_t CodedOutputStream::SpaceLeft() const {
    if (output_) {
        throw std::logic_error("SpaceLeft can only be called on CodedOutputStreams that are writing to a flat array.");
    }
    return static_cast<int32_t>(limit_ - next_);
}

void CodedOutputStream::CheckNoSpaceLeft() const {
    if (SpaceLeft() != 0) throw std::logic_error("Did not write as much data as expected.");
}

void CodedOutputStream::Flush() {
    // An array is skipped here, since `RefreshBuffer` would throw.
    if (output_ && next_ != buffer_) RefreshBuffer();
}

void CodedOutputStream::Dispose() {
    Flush();
    if (!leaveOpen_) output_->Dispose();
}

void CodedOutputStream::WriteString(std::optional<std::string_view> value) {
    if (!value) Log::Error("CodedOutputStream.WriteString, meet a null value!");
    const std::string_view text = value.value_or("");
    if (Utf::IsValid(text)) return WriteBytes(AsBytes(text));
    WriteBytes(AsBytes(Utf::ReplaceMalformed(text)));
}

void CodedOutputStream::WriteBytes(ByteView value) {
    WriteRawVarint64(value.size());
    WriteRawBytes(value);
}

void CodedOutputStream::WriteRawLittleEndian32(uint32_t value) {
    for (int shift = 0; shift < 32; shift += 8) WriteRawByte(value >> shift);
}

void CodedOutputStream::WriteRawLittleEndian64(uint64_t value) {
    WriteRawLittleEndian32(static_cast<uint32_t>(value));
    WriteRawLittleEndian32(static_cast<uint32_t>(value >> 32));
}

void CodedOutputStream::WriteRawByte(uint32_t value) {
    if (next_ == limit_) RefreshBuffer();
    *next_++ = static_cast<uint8_t>(value);
}

// Fills the free space, flushes, then buffers the rest if it fits or sends it straight to the
// stream. With 96 of 4096 bytes free, 5000 bytes split into 96 and 4904, and the latter go
// directly. An array keeps the part that fitted when this throws.
void CodedOutputStream::WriteRawBytes(ByteView value) {
    const size_t fitting = std::min<size_t>(value.size(), limit_ - next_);
    ByteArray::Copy(value, 0, {next_, limit_}, 0, fitting);
    next_ += fitting;
    if (fitting == value.size()) return;

    RefreshBuffer();
    const ByteView rest = value.subspan(fitting);
    if (std::ssize(rest) <= limit_ - next_) return WriteRawBytes(rest);
    output_->Write(rest);
    flushedBytes_ += std::ssize(rest);
}

void CodedOutputStream::WriteRawBytes(ByteView value, int32_t offset, int32_t length) {
    ByteArray::CheckRange(value, offset, length);
    WriteRawBytes(value.subspan(offset, length));
}

// The varint may still fit or may straddle a flush: with one byte free, 300 puts AC before it and
// 02 after it.
void CodedOutputStream::WriteVarintAtBufferEnd(uint64_t value) {
    std::array<uint8_t, WireFormat::kLongestVarint> bytes;
    WriteRawBytes({bytes.data(), StoreVarint(value, bytes.data())});
}

void CodedOutputStream::RefreshBuffer() {
    if (!output_) throw OutOfSpaceException();
    output_->Write({buffer_, next_});
    // `Written` depends on `next_`, so this must come before the reset.
    flushedBytes_ = Written();
    next_ = buffer_;
}

void CodedOutputStream::WritePlaceholderAtBufferEnd() {
    if (!output_) throw OutOfSpaceException();
    WriteRawBytes(kPlaceholder);
}

void CodedOutputStream::PatchLengthInOutput(int64_t length) {
    auto bytes = kPlaceholder;
    FillPlaceholder(length, bytes.data());
    // The flush puts the end of the record at the stream's position, so the length starts at `end
    // - length - 5`: 495 for an end of 5000 and a length of 4500. Going back to `end` lets later
    // writes append.
    RefreshBuffer();
    const int64_t end = output_->Position();
    output_->SetPosition(end - length - kLengthBytes);
    output_->Write(bytes);
    output_->SetPosition(end);
    if (const int64_t excess = length >> 7 * kLengthBytes)
        throw std::runtime_error(Format("{0}is big than int32", excess));
}

}  // namespace ProtoBuf
