#pragma once

#include <filesystem>

#include "engine/web/WebMessages.h"

namespace Url {

/// Percent-encodes everything except letters, digits and "-._~".
std::string Escape(std::string_view text);

/// Leaves a "%" unchanged if it is not followed by two hexadecimal digits.
std::string Unescape(std::string_view text);

/// Returns the fields in the form "a=1&b=2". Escapes the names and values.
std::string Query(const WebFields& fields);

/// True if `url` begins with http:// or https://. Check each URL that a server sends: a file URL would make the client
/// read a local file.
bool IsWebAddress(std::string_view url);

std::string OfFile(const std::filesystem::path& path);

std::optional<std::filesystem::path> ToFile(std::string_view url);

}  // namespace Url
