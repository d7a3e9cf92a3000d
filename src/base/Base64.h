#pragma once

#include <optional>
#include <string>

#include "base/Bytes.h"

/// Base64 with the standard alphabet and padding.
namespace Base64 {

/// Returns a single line.
std::string Encode(ByteView bytes);

/// Skips white space. Returns nothing if the text contains other characters or has wrong padding.
std::optional<Bytes> Decode(std::string_view text);

}  // namespace Base64
