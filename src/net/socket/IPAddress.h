#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct sockaddr;

namespace Net {

enum class AddressFamily { IPv4, IPv6 };

/// An IPv4 or IPv6 address; 0.0.0.0 unless told otherwise.
struct IPAddress {
    AddressFamily family = AddressFamily::IPv4;
    std::array<uint8_t, 16> bytes{};  ///< In network order; IPv4 uses the first four.
    uint32_t scope = 0;               ///< The interface of a link-local IPv6 address.

    static IPAddress Any() { return {}; }
    static IPAddress Loopback() { return {AddressFamily::IPv4, {127, 0, 0, 1}}; }

    /// Reads a literal; an IPv6 one may stand in brackets. Never asks the resolver.
    static std::optional<IPAddress> TryParse(const std::string& text);

    /// The literal itself, or all addresses of a name in the resolver's order. Blocks, and throws when the lookup
    /// fails.
    static std::vector<IPAddress> Resolve(const std::string& host);

    /// `Resolve` of the machine's own name.
    static std::vector<IPAddress> OfThisMachine();

    std::string ToString() const;
    bool operator==(const IPAddress&) const = default;
};

struct IPEndPoint {
    IPAddress address;
    uint16_t port = 0;

    IPEndPoint() = default;

    /// Throws for a port outside 0 to 65535.
    IPEndPoint(const IPAddress& address, int port);

    /// Throws unless the system's record is of one of the two IP families.
    explicit IPEndPoint(const sockaddr& native);

    std::string ToString() const;
    bool operator==(const IPEndPoint&) const = default;
};

}  // namespace Net
