#pragma once

#include <array>
#include <optional>
#include <span>
#include <stop_token>
#include <string>

#include "base/Bytes.h"
#include "net/socket/IPAddress.h"

namespace Helper {

/// The constants and the byte order of frames, and functions for IP addresses and ports.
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

    /// Like the overload above, but if the host name has several addresses, returns the result of `FirstReachable`,
    /// which may block for more than a minute.
    static std::optional<Net::IPAddress> ParseIpAddressV6(const std::string& address, int port);

    /// Returns the first address that accepts a connection, or nothing. Tries all addresses up to three times, with
    /// time-outs of 0.5, 2 and 30 seconds. `cancel` stops the search after the current attempt.
    static std::optional<Net::IPAddress> FirstReachable(std::span<const Net::IPAddress> addresses, int port,
                                                        const std::stop_token& cancel = {});

    /// True if the address accepts a TCP connection within the time-out. Never throws.
    static bool Reachable(const Net::IPAddress& address, int port, int timeoutMilliseconds);

    /// True if listening on the port at the loopback address fails.
    static bool PortInUse(int port);
};

}  // namespace Helper
