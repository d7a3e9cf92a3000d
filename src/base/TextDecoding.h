#pragma once

#include <iosfwd>
#include <string>

#include "base/Bytes.h"

inline constexpr std::string_view kUtf8ByteOrderMark = "\xEF\xBB\xBF";

/// Decodes a file or a web response to valid UTF-8 without a byte-order mark. The input is UTF-8 unless its byte-order
/// mark says UTF-16 or UTF-32.
std::string DecodeText(ByteView bytes);
std::string DecodeText(std::istream& stream);
