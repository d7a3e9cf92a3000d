#include "net/socket/DeveloperListenAddress.h"

#include "core/BuildConfig.h"

namespace Net {
namespace {

Status AddressLiteralRule(const std::string& address) {
    if (!IPAddress::TryParse(address)) return Failure{"it must be an IP address, such as 127.0.0.1"};
    return {};
}

const ConfigKey<std::string> kDeveloperListenAddress("developer_listen_address", "127.0.0.1", AddressLiteralRule);

}  // namespace

IPAddress DeveloperListenAddress() { return IPAddress::TryParse(kDeveloperListenAddress.Get()).value(); }

}  // namespace Net
