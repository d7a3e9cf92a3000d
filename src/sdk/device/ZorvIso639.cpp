#include "sdk/device/ZorvIso639.h"

#include <algorithm>

namespace Zorv {

namespace {

constexpr std::string_view kCodes[] = {"af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl",
                                       "en", "et", "fo", "fi", "fr", "de", "el", "he", "hu", "is",
                                       "id", "it", "ja", "ko", "lv", "lt", "no", "pl", "pt", "ro",
                                       "ru", "sh", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi"};

/// Language codes of the system that the services do not support, each with the code that the services use instead.
constexpr std::pair<std::string_view, std::string_view> kVarieties[] = {
    {"nb", "no"}, {"nn", "no"}, {"bs", "sh"}, {"hr", "sh"}, {"sr", "sh"}};

}  // namespace

std::string ZorvIso639::CodeOf(std::string_view systemLanguage) {
    for (const auto& [variety, code] : kVarieties) {
        if (variety == systemLanguage) return std::string(code);
    }
    return std::ranges::count(kCodes, systemLanguage) > 0 ? std::string(systemLanguage) : "en";
}

}  // namespace Zorv
