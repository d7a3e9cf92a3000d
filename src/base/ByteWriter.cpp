/*
 * Appends bytes and length-prefixed strings to a growing buffer.
 */
#include "base/ByteWriter.h"

void ByteWriter::Append(ByteView bytes) { bytes_.insert(bytes_.end(), bytes.begin(), bytes.end()); }

void ByteWriter::WriteText(std::string_view text) {
    Write(static_cast<uint32_t>(text.size()));
    Append(AsBytes(text));
}

void ByteWriter::WriteCompactText(std::string_view text) {
    size_t length = text.size();
    // Writes seven bits at a time, lowest first, with the top bit as the sign that more follow. A
    // length of 300 becomes AC 02.
    for (; length >= 0x80; length >>= 7) Write(static_cast<uint8_t>(length | 0x80));
    Write(static_cast<uint8_t>(length));
    Append(AsBytes(text));
}
