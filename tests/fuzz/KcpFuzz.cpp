// A peer that sends any data to one end of a conversation, which also sends, receives and advances its clock. The first
// byte of each step selects the action. All output must be valid segments, and the memory must stay limited.

#include <cstdlib>

#include "net/udp/Kcp.h"
#include "tests/support/udp/KcpSegment.h"

namespace {

using Net::Udp::Kcp;

/// Shortly before time stamps wrap around.
constexpr uint32_t kStartTime = 0xFFFF'0000;
constexpr size_t kLongestMessage = 256 * UINT8_MAX;

void CheckOutput(ByteView datagram) {
    if (datagram.empty() || datagram.size() > Kcp::kMtu) std::abort();
    try {
        for (const KcpSegment& segment : KcpSegment::AllIn(datagram)) {
            if (segment.window > Kcp::kWindow || segment.remainingFragments >= Kcp::kWindow) std::abort();
        }
    } catch (const ByteReader::EndOfData&) {
        std::abort();
    }
}

/// Uses small numbers, which random bytes would hardly ever contain.
KcpSegment LikelySegment(ByteReader& steps, uint32_t now) {
    return {.command = static_cast<uint8_t>(KcpSegment::kData + steps.Read<uint8_t>() % 4),
            .remainingFragments = steps.Read<uint8_t>(),
            .window = steps.Read<uint8_t>(),
            .timeStamp = now + steps.Read<int16_t>(),
            .number = static_cast<uint32_t>(steps.Read<int8_t>()),
            .expected = static_cast<uint32_t>(steps.Read<int8_t>()),
            .data = Bytes(steps.Read<uint8_t>())};
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) try {
    Kcp kcp(KcpSegment().conversation, CheckOutput);
    uint32_t now = kStartTime;
    size_t bytesSent = 0;
    for (ByteReader steps({data, size});;) {
        switch (steps.Read<uint8_t>() % 5) {
            case 0: kcp.Input(steps.Take(steps.Read<uint8_t>()), now); break;
            case 1: kcp.Input(LikelySegment(steps, now).Datagram(), now); break;
            case 2: kcp.Flush(now += steps.Read<uint16_t>()); break;
            case 3:
                kcp.Receive();
                kcp.Probe();
                break;
            case 4:
                const Bytes message(steps.Read<uint16_t>() % (Kcp::kMaxMessageSize + 1));
                kcp.Send(message);
                bytesSent += message.size() + Kcp::kMtu;
        }
        if (kcp.UnfinishedBytes() > kLongestMessage || kcp.WaitingBytes() > 2 * bytesSent) std::abort();
    }
} catch (const ByteReader::EndOfData&) {
    return 0;
}
