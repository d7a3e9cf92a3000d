/*
 * Checks byte conversion, address parsing and the search for a reachable address. The byte order
 * is a global switch, little-endian by default, so a test that changes it must restore it. Parsing
 * is shown to work without network probes by an empty log, as each probe in the search leaves a
 * line there.
 */
#include "net/transport/NetHelper.h"

#include <gmock/gmock.h>

#include "tests/support/LogRecorder.h"
#include "tests/support/RawPeer.h"

namespace {

using Helper::NetHelper;
using Net::IPAddress;
using testing::ElementsAre;

TEST(NetHelper, WritesAndReadsInTheTransportsByteOrder) {
    EXPECT_THAT(NetHelper::ToBytes(5), ElementsAre(5, 0, 0, 0));
    EXPECT_EQ(NetHelper::ToInt32(Bytes{9, 0xFE, 0xFF, 0xFF, 0xFF}, 1), -2);
    // Four bytes from offset 1 would end behind the buffer.
    EXPECT_THROW(NetHelper::ToInt32(Bytes(4), 1), std::out_of_range);

    NetHelper::NetBigEndian = true;
    EXPECT_THAT(NetHelper::WithLengthPrefix(Bytes{7}), ElementsAre(0, 0, 0, 1, 7));
    EXPECT_EQ(NetHelper::ToInt32(Bytes{0, 0, 1, 0}), 256);
    NetHelper::NetBigEndian = false;
}

TEST(NetHelper, AcceptsAddressesWithoutProbing) {
    LogRecorder log;
    EXPECT_EQ(NetHelper::ParseIpAddressV6("::1", 9)->ToString(), "::1");
    EXPECT_EQ(NetHelper::ParseIpAddressV6("10.1.2.3")->ToString(), "10.1.2.3");
    EXPECT_THAT(log.Messages(), testing::IsEmpty());
    EXPECT_ANY_THROW(NetHelper::ParseIpAddressV6(""));
}

TEST(NetHelper, ProbesInOrderWithGrowingTimeOuts) {
    RawListener listener;
    const int port = listener.Port();
    const IPAddress addresses[] = {*IPAddress::TryParse("127.0.0.2"), IPAddress::Loopback()};
    LogRecorder log;
    // The first address fails, and the second is tried before either gets a longer time-out.
    EXPECT_EQ(NetHelper::FirstReachable(addresses, port), IPAddress::Loopback());
    EXPECT_THAT(log.Texts(LogLevel::Log),
                ElementsAre(testing::MatchesRegex("Reachable : 127.0.0.2:[0-9]+ False in [0-9]+ms timeout 500ms"),
                            testing::MatchesRegex("Reachable : 127.0.0.1:[0-9]+ True in [0-9]+ms timeout 500ms")));
    EXPECT_TRUE(NetHelper::PortInUse(port));

    listener.Close();
    EXPECT_FALSE(NetHelper::FirstReachable(addresses, port));
    // With nobody listening, each address is tried with 500, 2000 and 30000 ms; loopback refuses
    // at once, so no time-out is waited for.
    EXPECT_EQ(log.Count("timeout 2000ms"), 2);
    EXPECT_EQ(log.Count("timeout 30000ms"), 2);
    EXPECT_FALSE(NetHelper::PortInUse(0));
}

}  // namespace
