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
    /// "[01, AB]" in base 16, 10 or 2. Another base gives a warning and the empty text.
    static std::string ByteArray2String(ByteView data, int toBase);

    /// Reads bytes between commas, without the brackets; an empty place is 0. Throws at what is not a byte, except that
    /// base 2 keeps the low 8 of up to 32 bits. Another base gives a warning and no bytes.
    static Bytes String2ByteArray(std::string_view str, int fromBase);

    /// The literal; of a name its first IPv6 address, else its last one. A failed lookup gives a warning and none.
    static std::optional<Net::IPAddress> ParseIpAddressV6(const std::string& address);

    /// The hardware address of the first interface that has one or is "en0", in upper-case digits; else empty.
    static std::string GetMacAddress();

    /// The device's first IPv4 address that starts with "172." or "192."; else empty. The interfaces tell it: to
    /// resolve the device's own name could take many seconds.
    static std::string GetIPAddress();

    /// 32 upper-case digits.
    static std::string GetMd5(std::string_view str);

    /// Waits up to a millisecond for the news that the peer has closed.
    static bool IsSocketConnected(const Net::AsyncSocket& socket);
};

}  // namespace Qelt
