#include "core/entrance/ServiceAnswers.h"

#include <algorithm>

#include "base/Format.h"
#include "base/Strings.h"

namespace Qelt::ServiceAnswers {

namespace {

constexpr size_t kLongestExcerpt = 300;

/// Anything that would end the host's place in a URL makes it none.
bool IsHost(std::string_view host) { return !host.empty() && host.find_first_of("/\\@?# ") == host.npos; }

}  // namespace

std::string TextOf(const Json& value) {
    if (value.IsNull()) return "";
    if (value.IsBool()) return ToText(value.AsBool());
    return value.IsString() ? value.AsString() : value.ToString();
}

std::deque<std::string> NameServers(const Json& environments) {
    std::deque<std::string> servers;
    for (const auto& [key, environment] : environments.AsObject()) {
        const std::string name = TextOf(environment["servers"]["name"]);
        if (TextOf(environment["env"]) == "gold" && !name.empty()) servers.push_back(name);
    }
    return servers;
}

std::optional<std::string> EntranceUrl(const Json& location) {
    const std::string host = TextOf(location["host"]);
    const auto port = Strings::ParseNumber<uint16_t>(TextOf(location["https_port"]));
    const Json* path = location.Find("path");
    if (!Strings::Contains(TextOf(location["schema"]), "https") || !IsHost(host) || !port || !path) return std::nullopt;
    const std::string folder = TextOf(*path);
    return Format("https://{0}:{1}{2}/client/config", host, *port, folder.empty() ? "" : "/" + folder);
}

std::string Excerpt(std::string_view answer) {
    std::string line(answer.substr(0, kLongestExcerpt));
    std::ranges::replace_if(
        line, [](unsigned char letter) { return letter < ' '; }, ' ');
    return answer.size() > kLongestExcerpt ? line + "..." : line;
}

}  // namespace Qelt::ServiceAnswers
