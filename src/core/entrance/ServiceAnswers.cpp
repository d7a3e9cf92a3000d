#include "core/entrance/ServiceAnswers.h"

#include <algorithm>

#include "base/Format.h"
#include "base/JsonText.h"
#include "base/Strings.h"
#include "base/Utf.h"

namespace Qelt::ServiceAnswers {

namespace {

constexpr size_t kLongestExcerpt = 300;

bool IsControl(unsigned char letter) { return letter < ' '; }

/// True if the text can be a part of a URL: it contains no space, no control character and none of `delimiters`.
bool FitsInUrl(std::string_view text, std::string_view delimiters) {
    return std::ranges::none_of(text, [&](char letter) {
        return IsControl(letter) || letter == ' ' || delimiters.find(letter) != delimiters.npos;
    });
}

}  // namespace

std::deque<std::string> NameServers(const Json& environments) {
    std::deque<std::string> servers;
    for (const auto& [key, environment] : environments.AsObject()) {
        const std::string name = PlainText(environment["servers"]["name"]);
        if (PlainText(environment["env"]) == "gold" && !name.empty()) servers.push_back(name);
    }
    return servers;
}

std::optional<std::string> EntranceUrl(const Json& location) {
    const std::string host = PlainText(location["host"]);
    const auto port = Strings::ParseNumber<uint16_t>(PlainText(location["https_port"]));
    const Json* path = location.Find("path");
    if (!Strings::Contains(PlainText(location["schema"]), "https") || host.empty() || !port || !path)
        return std::nullopt;
    const std::string folder = PlainText(*path);
    if (!FitsInUrl(host, "/\\@?#") || !FitsInUrl(folder, "?#")) return std::nullopt;
    return Format("https://{0}:{1}{2}/client/config", host, *port, folder.empty() ? "" : "/" + folder);
}

std::string Excerpt(std::string_view answer) {
    std::string line(Utf::Substring(answer, 0, kLongestExcerpt));
    std::ranges::replace_if(line, IsControl, ' ');
    return line.size() < answer.size() ? line + "..." : line;
}

}  // namespace Qelt::ServiceAnswers
