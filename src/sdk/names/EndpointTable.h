#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Result.h"

namespace Zorv {

/// The endpoint of a service.
struct NameResponseItem {
    /// The URL schemes, at least one. Requests use the first.
    std::vector<std::string> schema = {"https"};
    std::string host;
    int https_port = 443;
    std::vector<std::string> path = {""};

    std::string UrlOf(const std::string& requestPath) const;
};

class EndpointTable {
public:
    static constexpr char kChatServer[] = "chatServer";

    /// The services to request from the name server, separated by commas.
    static std::string WantedServices();

    /// Returns a table with the host "<name>.<suffix>" for each service except the chat server. Returns an empty table
    /// if `suffix` is empty.
    static EndpointTable Defaults(const std::string& suffix);
    /// Reads the endpoints of the known services from an answer of the name server. Fails if the answer or one of these
    /// endpoints is malformed.
    static Result<EndpointTable> Parse(const std::string& answer);

    /// Returns null if the service has no endpoint.
    const NameResponseItem* Find(const std::string& service) const;

private:
    std::map<std::string, NameResponseItem> items_;
};

}  // namespace Zorv
