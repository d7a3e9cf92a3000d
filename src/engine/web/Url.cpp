/*
 * Converts between plain text, percent-encoded text, form queries and file URLs. Query and OfFile
 * build on Escape, and ToFile undoes OfFile through Unescape.
 */
#include "engine/web/Url.h"

#include "base/Format.h"
#include "base/Strings.h"

namespace {

constexpr std::string_view kFileScheme = "file://";

bool IsUnreserved(char letter) {
    return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') || (letter >= '0' && letter <= '9') ||
           Strings::Contains("-._~", {&letter, 1});
}

}  // namespace

std::string Url::Escape(std::string_view text) {
    std::string escaped;
    for (const char letter : text) {
        // The cast keeps bytes above 127 from becoming negative numbers: the UTF-8 bytes of "é"
        // give "%C3%A9".
        escaped += IsUnreserved(letter) ? std::string(1, letter) : Format("%{0:X2}", static_cast<uint8_t>(letter));
    }
    return escaped;
}

std::string Url::Unescape(std::string_view text) {
    std::string plain;
    while (!text.empty()) {
        // Decoded bytes are not examined again, so "%2541" becomes "%41" and not "A".
        const auto byte = text.size() >= 3 && text[0] == '%' ? Strings::FromHex(text.substr(1, 2)) : std::nullopt;
        plain += byte ? AsText(*byte) : text.substr(0, 1);
        text.remove_prefix(byte ? 3 : 1);
    }
    return plain;
}

std::string Url::Query(const WebFields& fields) {
    std::vector<std::string> pairs;
    for (const auto& [name, value] : fields) pairs.push_back(Escape(name) + "=" + Escape(value));
    return Strings::Join(pairs, "&");
}

bool Url::IsWebAddress(std::string_view url) { return url.starts_with("http://") || url.starts_with("https://"); }

std::string Url::OfFile(const std::filesystem::path& path) {
    return std::string(kFileScheme) + Strings::ReplaceAll(Escape(std::filesystem::absolute(path).string()), "%2F", "/");
}

std::optional<std::filesystem::path> Url::ToFile(std::string_view url) {
    if (!url.starts_with(kFileScheme)) return std::nullopt;
    return Unescape(url.substr(kFileScheme.size()));
}
