#pragma once

#include <array>
#include <optional>
#include <span>
#include <stop_token>
#include <string>

#include "base/Bytes.h"
#include "net/socket/IPAddress.h"

namespace Helper {

/// Constants and byte order of the frames, and functions that choose an address for a host name.
class NetHelper {
public:
    static constexpr size_t PackHeadSize = 4;
    static constexpr uint8_t CCC_Compress = 0x80;
    static constexpr uint8_t CCC_Crypto = 0x40;
    static constexpr uint8_t CCC_Crc = 0x20;

    /// The byte order of the numbers in frames. Do not change it while there are connections.
    static inline bool NetBigEndian = false;

    /// Reverses the bytes if `NetBigEndian` differs from the device's byte order.
    static void CheckReverse(std::span<uint8_t> bytes);

    /// Reads four bytes at `offset`. Throws if there are fewer.
    static int32_t ToInt32(ByteView bytes, size_t offset = 0);
    static std::array<uint8_t, 4> ToBytes(int32_t value);

    /// Returns the length of the body followed by the body.
    static Bytes WithLengthPrefix(ByteView body);

    /// Returns the first address of a host name, or `address` itself if it is an IP address. Throws if the lookup
    /// fails.
    static std::optional<Net::IPAddress> ParseIpAddressV6(const std::string& address);

    /// If the name has several addresses, returns the result of `FirstReachable`, which may block for long. Throws if
    /// the lookup fails.
    static std::optional<Net::IPAddress> ParseIpAddressV6(const std::string& address, int port);

    /// Returns the first address that accepts a connection. Returns nothing if no address does, or after `cancel` was
    /// requested. Tries all addresses three times, with growing time-outs: up to 32.5 seconds for each address that
    /// does not answer.
    static std::optional<Net::IPAddress> FirstReachable(std::span<const Net::IPAddress> addresses, int port,
                                                        const std::stop_token& cancel = {});

    /// True if the address accepts a TCP connection within the time-out. Never throws.
    static bool Reachable(const Net::IPAddress& address, int port, int timeoutMilliseconds);

    /// True if listening on the port at the loopback address fails.
    static bool PortInUse(int port);
};

}  // namespace Helper
