#include "net/socket/IPAddress.h"

#include <arpa/inet.h>
#include <netdb.h>
#include <unistd.h>

#include <climits>
#include <cstring>
#include <memory>
#include <stdexcept>

#include "base/Format.h"
#include "base/Owned.h"
#include "net/socket/SystemCall.h"

namespace Net {
namespace {

uint16_t CheckedPort(int port) {
    if (port < 0 || port > UINT16_MAX) throw std::out_of_range(Format("Port {0} is not between 0 and 65535", port));
    return static_cast<uint16_t>(port);
}

}  // namespace

std::optional<IPAddress> IPAddress::TryParse(const std::string& text) {
    IPAddress address;
    if (inet_pton(AF_INET, text.c_str(), address.bytes.data()) == 1) return address;

    const bool inBrackets = text.starts_with('[') && text.ends_with(']');
    const std::string bare = inBrackets ? text.substr(1, text.size() - 2) : text;
    address.family = AddressFamily::IPv6;
    if (inet_pton(AF_INET6, bare.c_str(), address.bytes.data()) == 1) return address;
    return std::nullopt;
}

std::vector<IPAddress> IPAddress::Resolve(const std::string& host) {
    if (const auto literal = TryParse(host)) return {*literal};

    const addrinfo hints{.ai_family = AF_UNSPEC, .ai_socktype = SOCK_STREAM};
    addrinfo* first = nullptr;
    if (const int error = getaddrinfo(host.c_str(), nullptr, &hints, &first)) {
        throw std::runtime_error(Format("Could not resolve host '{0}': {1}", host, gai_strerror(error)));
    }
    const Owned<addrinfo, freeaddrinfo> answer(first);

    std::vector<IPAddress> addresses;
    for (const addrinfo* entry = first; entry; entry = entry->ai_next) {
        addresses.push_back(IPEndPoint(*entry->ai_addr).address);
    }
    return addresses;
}

std::vector<IPAddress> IPAddress::OfThisMachine() {
    char hostName[HOST_NAME_MAX + 1] = {};
    CheckSystemCall(gethostname(hostName, HOST_NAME_MAX), "Reading the machine's name");
    return Resolve(hostName);
}

std::string IPAddress::ToString() const {
    char text[INET6_ADDRSTRLEN] = {};
    inet_ntop(family == AddressFamily::IPv4 ? AF_INET : AF_INET6, bytes.data(), text, sizeof text);
    return text;
}

IPEndPoint::IPEndPoint(const IPAddress& address, int port) : address(address), port(CheckedPort(port)) {}

IPEndPoint::IPEndPoint(const sockaddr& native) {
    if (native.sa_family == AF_INET) {
        const auto& v4 = reinterpret_cast<const sockaddr_in&>(native);
        std::memcpy(address.bytes.data(), &v4.sin_addr, sizeof v4.sin_addr);
        port = ntohs(v4.sin_port);
    } else if (native.sa_family == AF_INET6) {
        const auto& v6 = reinterpret_cast<const sockaddr_in6&>(native);
        address.family = AddressFamily::IPv6;
        std::memcpy(address.bytes.data(), &v6.sin6_addr, sizeof v6.sin6_addr);
        address.scope = v6.sin6_scope_id;
        port = ntohs(v6.sin6_port);
    } else {
        throw std::invalid_argument(Format("Address family {0} is not IP", native.sa_family));
    }
}

std::string IPEndPoint::ToString() const {
    return Format(address.family == AddressFamily::IPv4 ? "{0}:{1}" : "[{0}]:{1}", address, port);
}

}  // namespace Net
