#pragma once

#include <optional>
#include <string>

#include "base/Bytes.h"
#include "net/socket/IPAddress.h"

namespace Net {
class AsyncSocket;
}

namespace Qelt {

class NetUtils {
public:
    /// Returns a text such as "[01, AB]", in base 16, 10 or 2. For other bases, logs a warning and returns an empty
    /// text.
    static std::string ByteArray2String(ByteView data, int toBase);

    /// Reads numbers separated by commas, without brackets. An empty field is 0. Throws if a field is not a number from
    /// 0 to 255. In base 2, a number may have up to 32 digits, and only the last 8 are used. For other bases, logs a
    /// warning and returns nothing.
    static Bytes String2ByteArray(std::string_view str, int fromBase);

    /// Returns an IP address unchanged. For a host name, returns its first IPv6 address or, if there is none, its last
    /// address. If the lookup fails, logs a warning and returns nothing.
    static std::optional<Net::IPAddress> ParseIpAddressV6(const std::string& address);

    /// Returns the hardware address of the first network interface that has one, in upper-case hexadecimal digits. Does
    /// not search the interfaces after "en0". Returns an empty text if no address was found.
    static std::string GetMacAddress();

    /// The device's first IPv4 address that starts with "172." or "192.", or an empty text. Reads the network
    /// interfaces, because resolving the device's own name can take many seconds.
    static std::string GetIPAddress();

    /// Returns 32 upper-case hexadecimal digits.
    static std::string GetMd5(std::string_view str);

    /// False if the socket is closed or was never connected, or if the peer has closed the connection and all bytes
    /// were read. Blocks for up to a millisecond.
    static bool IsSocketConnected(const Net::AsyncSocket& socket);
};

}  // namespace Qelt
