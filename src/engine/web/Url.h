#pragma once

#include <filesystem>

#include "engine/web/WebMessages.h"

namespace Url {

/// Percent-encodes all but letters, digits and "-._~".
std::string Escape(std::string_view text);

/// A "%" without two hexadecimal digits behind it stays as it is.
std::string Unescape(std::string_view text);

/// "a=1&b=2" with names and values escaped.
std::string Query(const WebFields& fields);

/// Whether it begins with http:// or https://. What a server names must, or it could have a local file read.
bool IsWebAddress(std::string_view url);

std::string OfFile(const std::filesystem::path& path);

/// Nothing if it is no file URL.
std::optional<std::filesystem::path> ToFile(std::string_view url);

}  // namespace Url
