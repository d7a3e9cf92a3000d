#pragma once

#include <optional>
#include <string>

#include "base/Bytes.h"

/// The standard alphabet, with padding.
namespace Base64 {

/// On one line.
std::string Encode(ByteView bytes);

/// Blanks and line ends are skipped. Nothing for any other foreign character, or for missing or misplaced padding.
std::optional<Bytes> Decode(std::string_view text);

}  // namespace Base64
