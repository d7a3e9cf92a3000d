#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Result.h"

namespace Zorv {

/// Where one service lives.
struct NameResponseItem {
    /// Never empty; requests use the first.
    std::vector<std::string> schema = {"https"};
    std::string host;
    int https_port = 443;
    std::vector<std::string> path = {""};

    std::string UrlOf(const std::string& requestPath) const;
};

/// The endpoints by service name.
class EndpointTable {
public:
    static constexpr char kChatServer[] = "chatServer";

    /// The names to ask the name server for, between commas.
    static std::string WantedServices();

    /// Each service at "<name>.<suffix>"; without a suffix, none.
    static EndpointTable Defaults(const std::string& suffix);
    /// The services that an answer of the name server lists, unless any part of it is malformed.
    static Result<EndpointTable> Parse(const std::string& answer);

    /// Null for a service without an endpoint.
    const NameResponseItem* Find(const std::string& service) const;

private:
    std::map<std::string, NameResponseItem> items_;
};

}  // namespace Zorv
