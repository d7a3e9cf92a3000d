/*
 * Keeps the stream in `content_` with one position shared by reads and writes; once disposed,
 * these and `SetPosition` throw.
 */
#include "protocol/streams/MemoryStream.h"

#include <algorithm>
#include <stdexcept>

namespace ProtoBuf {

size_t MemoryStream::Read(std::span<uint8_t> target) {
    CheckOpen();
    const size_t count = std::min(target.size(), content_.size() - position_);
    std::copy_n(content_.begin() + position_, count, target.begin());
    position_ += count;
    return count;
}

void MemoryStream::Write(ByteView bytes) {
    CheckOpen();
    // With 10 bytes stored and position 8, writing 5 overwrites 2 and appends 3, leaving position
    // 13.
    const size_t overwritten = std::min(bytes.size(), content_.size() - position_);
    std::copy_n(bytes.begin(), overwritten, content_.begin() + position_);
    content_.insert(content_.end(), bytes.begin() + overwritten, bytes.end());
    position_ += bytes.size();
}

void MemoryStream::SetPosition(int64_t position) {
    CheckOpen();
    // The end itself is allowed. A larger position would make `content_.size() - position_` wrap
    // around.
    if (position < 0 || position > std::ssize(content_)) throw std::out_of_range("The position is outside the stream.");
    position_ = static_cast<size_t>(position);
}

void MemoryStream::CheckOpen() const {
    if (disposed_) throw std::logic_error("The stream has been disposed.");
}

}  // namespace ProtoBuf
