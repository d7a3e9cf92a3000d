#include "net/transport/NetHelper.h"

#include <algorithm>
#include <bit>
#include <chrono>
#include <stdexcept>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Log.h"
#include "net/socket/SocketHandle.h"

namespace Helper {
namespace {

constexpr int kProbeMilliseconds[] = {500, 2000, 30000};

}  // namespace

void NetHelper::CheckReverse(std::span<uint8_t> bytes) {
    if (NetBigEndian != (std::endian::native == std::endian::big)) std::ranges::reverse(bytes);
}

int32_t NetHelper::ToInt32(ByteView bytes, size_t offset) {
    std::array<uint8_t, 4> copy;
    if (offset > bytes.size() || bytes.size() - offset < copy.size()) {
        throw std::out_of_range("Too few bytes for a 32-bit integer");
    }
    std::copy_n(bytes.begin() + offset, copy.size(), copy.begin());
    CheckReverse(copy);
    return std::bit_cast<int32_t>(copy);
}

std::array<uint8_t, 4> NetHelper::ToBytes(int32_t value) {
    auto bytes = std::bit_cast<std::array<uint8_t, 4>>(value);
    CheckReverse(bytes);
    return bytes;
}

Bytes NetHelper::WithLengthPrefix(ByteView body) {
    if (body.size() > INT32_MAX) throw std::length_error("The body is too long for one frame");
    Bytes frame(PackHeadSize + body.size());
    std::ranges::copy(ToBytes(static_cast<int32_t>(body.size())), frame.begin());
    std::ranges::copy(body, frame.begin() + PackHeadSize);
    return frame;
}

std::optional<Net::IPAddress> NetHelper::ParseIpAddressV6(const std::string& address) {
    const auto addresses = Net::IPAddress::Resolve(address);
    if (addresses.empty()) return std::nullopt;
    return addresses.front();
}

std::optional<Net::IPAddress> NetHelper::ParseIpAddressV6(const std::string& address, int port) {
    const auto addresses = Net::IPAddress::Resolve(address);
    return addresses.size() == 1 ? addresses.front() : FirstReachable(addresses, port);
}

std::optional<Net::IPAddress> NetHelper::FirstReachable(std::span<const Net::IPAddress> addresses, int port,
                                                        const std::stop_token& cancel) {
    for (const int timeout : kProbeMilliseconds) {
        for (const Net::IPAddress& address : addresses) {
            if (cancel.stop_requested()) return std::nullopt;
            if (Reachable(address, port, timeout)) return address;
        }
    }
    return std::nullopt;
}

bool NetHelper::Reachable(const Net::IPAddress& address, int port, int timeoutMilliseconds) {
    using namespace std::chrono;
    const auto start = steady_clock::now();
    bool reached = false;
    Guard([&] {
        const milliseconds timeout(std::max(timeoutMilliseconds, 0));
        reached = Net::SocketHandle(address.family).Connect({address, port}, timeout);
    });
    const auto elapsed = duration_cast<milliseconds>(steady_clock::now() - start);
    Log::Info(Format("Reachable : {0}:{1} {2} in {3}ms timeout {4}ms", address, port, reached, elapsed.count(),
                     timeoutMilliseconds));
    return reached;
}

bool NetHelper::PortInUse(int port) {
    try {
        Net::SocketHandle(Net::AddressFamily::IPv4).Listen({Net::IPAddress::Loopback(), port}, 1);
        return false;
    } catch (const std::exception&) {
        return true;
    }
}

}  // namespace Helper
