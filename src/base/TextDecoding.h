#pragma once

#include <iosfwd>
#include <string>

#include "base/Bytes.h"

inline constexpr std::string_view kUtf8ByteOrderMark = "\xEF\xBB\xBF";

/// The text of a file or a web answer: UTF-8 unless a byte-order mark names UTF-16 or UTF-32. The result is valid UTF-8
/// without a mark.
std::string DecodeText(ByteView bytes);
/// All that is left of a stream, decoded like the bytes of a file.
std::string DecodeText(std::istream& stream);
