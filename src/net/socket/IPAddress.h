#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct sockaddr;

namespace Net {

enum class AddressFamily { IPv4, IPv6 };

struct IPAddress {
    AddressFamily family = AddressFamily::IPv4;
    std::array<uint8_t, 16> bytes{};  ///< In network byte order. IPv4 uses the first four.
    uint32_t scope = 0;               ///< The network interface of a link-local IPv6 address.

    static IPAddress Any() { return {}; }
    static IPAddress Loopback() { return {AddressFamily::IPv4, {127, 0, 0, 1}}; }

    /// Parses an address such as "127.0.0.1", "::1" or "[::1]". Returns nothing for other texts, such as host names.
    static std::optional<IPAddress> TryParse(const std::string& text);

    /// Parses an address or looks up all addresses of a host name. Blocks during the lookup, and throws if it fails.
    static std::vector<IPAddress> Resolve(const std::string& host);

    /// Calls `Resolve` with the device's own host name.
    static std::vector<IPAddress> OfThisMachine();

    std::string ToString() const;
    bool operator==(const IPAddress&) const = default;
};

struct IPEndPoint {
    IPAddress address;
    uint16_t port = 0;

    IPEndPoint() = default;

    /// Throws if `port` is not between 0 and 65535.
    IPEndPoint(const IPAddress& address, int port);

    /// Throws if `native` is not an IPv4 or IPv6 address.
    explicit IPEndPoint(const sockaddr& native);

    std::string ToString() const;
    bool operator==(const IPEndPoint&) const = default;
};

}  // namespace Net
