#pragma once

#include <filesystem>

#include "engine/web/WebMessages.h"

namespace Url {

/// Percent-encodes everything except letters, digits and "-._~".
std::string Escape(std::string_view text);

/// Leaves a "%" unchanged if two hexadecimal digits do not follow.
std::string Unescape(std::string_view text);

/// Returns "a=1&b=2", with escaped names and values.
std::string Query(const WebFields& fields);

/// True if `url` begins with http:// or https://. Check each URL that a server sends: a file URL would make the client
/// read a local file.
bool IsWebAddress(std::string_view url);

std::string OfFile(const std::filesystem::path& path);

/// Returns nothing if `url` is not a file URL.
std::optional<std::filesystem::path> ToFile(std::string_view url);

}  // namespace Url
