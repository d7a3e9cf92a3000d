#pragma once

#include <optional>
#include <string>

#include "base/Bytes.h"

/// Base64 with the standard alphabet and padding.
namespace Base64 {

/// Returns a single line.
std::string Encode(ByteView bytes);

/// Skips spaces, tabs and line breaks. Returns nothing if the rest is not Base64 with correct padding.
std::optional<Bytes> Decode(std::string_view text);

}  // namespace Base64
