#include "sdk/names/EndpointTable.h"

#include "base/Format.h"
#include "base/Json.h"
#include "base/Strings.h"
#include "sdk/names/NamesConfig.h"

namespace Zorv {

namespace {

const std::string kServicesWithDefaults[] = {"auth2", "chat", "translate", "gateway", "message"};

std::string TextOf(const Json& member) { return member.IsNull() ? "" : member.AsString(); }

std::vector<std::string> AlternativesOf(const Json& member) {
    const std::string text = TextOf(member);
    const std::vector<std::string_view> pieces = Strings::Split(text, '|');
    return {pieces.begin(), pieces.end()};
}

int PortOf(const Json& member) {
    if (member.IsNull()) return -1;
    if (!std::in_range<int>(member.AsInteger())) throw JsonTypeError("the port is out of range");
    return static_cast<int>(member.AsInteger());
}

NameResponseItem ReadItem(const Json& item) {
    if (!item.IsObject()) throw JsonTypeError("a service is not an object");
    return {AlternativesOf(item["schema"]), TextOf(item["host"]), PortOf(item["https_port"]),
            AlternativesOf(item["path"])};
}

}  // namespace

std::string NameResponseItem::UrlOf(const std::string& requestPath) const {
    return Format("{0}://{1}:{2}/{3}", schema.at(0), host, https_port, requestPath);
}

std::string EndpointTable::WantedServices() {
    return Strings::Join(kServicesWithDefaults, ",") + "," + NamesConfig::ChatServerId();
}

EndpointTable EndpointTable::Defaults(const std::string& suffix) {
    EndpointTable table;
    if (suffix.empty()) return table;
    for (const std::string& service : kServicesWithDefaults) table.items_[service].host = service + "." + suffix;
    return table;
}

Result<EndpointTable> EndpointTable::Parse(const std::string& answer) {
    const Result<Json> json = Json::Parse(answer);
    if (!json) return Failure{"it is not JSON"};
    const Json& servers = (*json)["servers"];
    if (!servers.IsObject()) return Failure{"it has no \"servers\""};

    EndpointTable table;
    try {
        for (const auto& [listedAs, item] : servers.AsObject()) {
            const std::string service = listedAs == NamesConfig::ChatServerId() ? kChatServer : listedAs;
            const bool wanted = service == kChatServer || std::ranges::count(kServicesWithDefaults, service) > 0;
            if (wanted && !item.IsNull()) table.items_[service] = ReadItem(item);
        }
    } catch (const JsonTypeError& error) {
        return Failure{error.what()};
    }
    return table;
}

const NameResponseItem* EndpointTable::Find(const std::string& service) const {
    const auto found = items_.find(service);
    return found == items_.end() ? nullptr : &found->second;
}

}  // namespace Zorv
