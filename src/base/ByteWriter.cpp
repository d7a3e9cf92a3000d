#include "base/ByteWriter.h"

void ByteWriter::Append(ByteView bytes) { bytes_.insert(bytes_.end(), bytes.begin(), bytes.end()); }

void ByteWriter::WriteText(std::string_view text) {
    Write(static_cast<uint32_t>(text.size()));
    Append(AsBytes(text));
}
