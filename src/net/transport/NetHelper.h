#pragma once

#include <array>
#include <optional>
#include <span>
#include <stop_token>
#include <string>

#include "base/Bytes.h"
#include "net/socket/IPAddress.h"

namespace Helper {

/// The transport's wire constants, its byte order, and its ways from a host's name to one address.
class NetHelper {
public:
    static constexpr size_t PackHeadSize = 4;
    static constexpr uint8_t CCC_Compress = 0x80;
    static constexpr uint8_t CCC_Crypto = 0x40;
    static constexpr uint8_t CCC_Crc = 0x20;

    /// Set it, if at all, before any connection exists.
    static inline bool NetBigEndian = false;

    /// Reverses the bytes when the transport's byte order is not the host's.
    static void CheckReverse(std::span<uint8_t> bytes);

    /// Throws unless four bytes stand at the offset.
    static int32_t ToInt32(ByteView bytes, size_t offset = 0);
    static std::array<uint8_t, 4> ToBytes(int32_t value);

    /// The body behind its length, as every frame and key message travels.
    static Bytes WithLengthPrefix(ByteView body);

    /// The literal, or the name's first address. Throws when the lookup fails.
    static std::optional<Net::IPAddress> ParseIpAddressV6(const std::string& address);

    /// The literal, or of the name's addresses the one that `FirstReachable` chooses, with all its waiting. Throws when
    /// the lookup fails.
    static std::optional<Net::IPAddress> ParseIpAddressV6(const std::string& address, int port);

    /// Probes the addresses in order, in three rounds of growing patience: up to 32.5 seconds for each silent one.
    static std::optional<Net::IPAddress> FirstReachable(std::span<const Net::IPAddress> addresses, int port,
                                                        const std::stop_token& giveUp = {});

    /// Whether a TCP connection comes about in time. Never throws.
    static bool Reachable(const Net::IPAddress& address, int port, int timeoutMilliseconds);

    /// Whether listening on the port of the loopback address fails.
    static bool PortInUse(int port);
};

}  // namespace Helper
