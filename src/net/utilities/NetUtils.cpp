#include "net/utilities/NetUtils.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <netpacket/packet.h>

#include <algorithm>
#include <bitset>
#include <charconv>
#include <memory>

#include "base/Digest.h"
#include "base/Owned.h"
#include "base/Strings.h"
#include "core/log/D.h"
#include "net/socket/AsyncSocket.h"

namespace Qelt {
namespace {

constexpr std::chrono::microseconds kLivenessWait{1000};

bool CheckBase(int base) {
    if (base == 16 || base == 10 || base == 2) return true;
    D::Warning("NetUtils.ByteArray2LogString() error, n = {0}", base);
    return false;
}

std::string WriteByte(uint8_t byte, int base) {
    return base == 2 ? std::bitset<8>(byte).to_string() : ToText(byte, base == 16 ? "X2" : "D");
}

uint8_t ReadByte(std::string_view digits, int base) {
    if (digits.empty()) return 0;
    uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.begin(), digits.end(), value, base);
    if (error != std::errc() || end != digits.end() || (base != 2 && value > UINT8_MAX)) {
        throw std::invalid_argument(Format("'{0}' is not a byte in base {1}", digits, base));
    }
    return static_cast<uint8_t>(value);
}

std::string ToUpperHex(ByteView bytes) { return Strings::ToUpper(Strings::ToHex(bytes)); }

std::vector<Net::IPAddress> ResolveOrWarn(const std::string& host) {
    try {
        return Net::IPAddress::Resolve(host);
    } catch (const std::exception& error) {
        D::Warning(error.what());
        return {};
    }
}

using Interfaces = Owned<ifaddrs, freeifaddrs>;

Interfaces OwnInterfaces() {
    ifaddrs* first = nullptr;
    getifaddrs(&first);
    return Interfaces(first);
}

/// Returns nothing for the loopback interface, whose hardware address is all zeros.
ByteView HardwareAddressOf(const ifaddrs& entry) {
    if (!entry.ifa_addr || entry.ifa_addr->sa_family != AF_PACKET || (entry.ifa_flags & IFF_LOOPBACK)) return {};
    const auto& link = reinterpret_cast<const sockaddr_ll&>(*entry.ifa_addr);
    return {link.sll_addr, std::min<size_t>(link.sll_halen, sizeof link.sll_addr)};
}

}  // namespace

std::string NetUtils::ByteArray2String(ByteView data, int toBase) {
    if (!CheckBase(toBase)) return {};
    std::vector<std::string> texts;
    for (const uint8_t byte : data) texts.push_back(WriteByte(byte, toBase));
    return "[" + Strings::Join(texts, ", ") + "]";
}

Bytes NetUtils::String2ByteArray(std::string_view str, int fromBase) {
    if (!CheckBase(fromBase)) return {};
    Bytes bytes;
    for (const auto digits : Strings::Split(str, ',')) bytes.push_back(ReadByte(Strings::Trim(digits), fromBase));
    return bytes;
}

std::optional<Net::IPAddress> NetUtils::ParseIpAddressV6(const std::string& address) {
    const auto addresses = ResolveOrWarn(address);
    if (addresses.empty()) return std::nullopt;
    const auto v6 = std::ranges::find(addresses, Net::AddressFamily::IPv6, &Net::IPAddress::family);
    return v6 != addresses.end() ? *v6 : addresses.back();
}

std::string NetUtils::GetMacAddress() {
    const Interfaces interfaces = OwnInterfaces();
    for (const ifaddrs* entry = interfaces.get(); entry; entry = entry->ifa_next) {
        const ByteView address = HardwareAddressOf(*entry);
        if (!address.empty() || std::string_view(entry->ifa_name) == "en0") return ToUpperHex(address);
    }
    return {};
}

std::string NetUtils::GetIPAddress() {
    const Interfaces interfaces = OwnInterfaces();
    for (const ifaddrs* entry = interfaces.get(); entry; entry = entry->ifa_next) {
        if (!entry->ifa_addr || entry->ifa_addr->sa_family != AF_INET) continue;
        std::string text = Net::IPEndPoint(*entry->ifa_addr).address.ToString();
        if (text.starts_with("172.") || text.starts_with("192.")) return text;
    }
    return {};
}

std::string NetUtils::GetMd5(std::string_view str) { return ToUpperHex(Digest::Md5(AsBytes(str))); }

bool NetUtils::IsSocketConnected(const Net::AsyncSocket& socket) {
    return !socket.HasEnded(kLivenessWait) && socket.Connected();
}

}  // namespace Qelt
