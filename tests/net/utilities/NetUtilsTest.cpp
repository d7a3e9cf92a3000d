/*
 * Checks network helpers that turn bytes into text and back, write digests, find and parse
 * addresses and tell whether a socket is still connected. Failures show in different ways: an
 * unsupported base logs an error and gives an empty result, malformed decimal text throws, and a
 * failed address lookup logs a warning and gives no value.
 */
#include "net/utilities/NetUtils.h"

#include <gmock/gmock.h>
#include <sched.h>
#include <unistd.h>

#include "net/socket/AsyncSocket.h"
#include "tests/support/LogRecorder.h"
#include "tests/support/RawPeer.h"
#include "tests/support/WaitUntil.h"

namespace {

using Qelt::NetUtils;

TEST(NetUtils, WritesAndReadsBytesInThreeBases) {
    const Bytes bytes = {1, 171};
    const std::pair<int, std::string> textsByBase[] = {{16, "01, AB"}, {10, "1, 171"}, {2, "00000001, 10101011"}};
    for (const auto& [base, text] : textsByBase) {
        EXPECT_EQ(NetUtils::ByteArray2String(bytes, base), "[" + text + "]");
        EXPECT_EQ(NetUtils::String2ByteArray(text, base), bytes);
    }
    EXPECT_EQ(NetUtils::ByteArray2String({}, 16), "[]");
    // An empty item between two commas counts as 0.
    EXPECT_EQ(NetUtils::String2ByteArray("01, AB,,7", 16), (Bytes{1, 171, 0, 7}));
    // Nine binary digits are accepted and cut to the low eight bits: 259 - 256 = 3. Decimal 256
    // throws instead.
    EXPECT_EQ(NetUtils::String2ByteArray("100000011", 2), Bytes{3});
    for (const char* text : {"256", "-1", "[1]", "1 2"}) EXPECT_ANY_THROW(NetUtils::String2ByteArray(text, 10)) << text;

    LogRecorder log;
    EXPECT_EQ(NetUtils::ByteArray2String(bytes, 8), "");
    EXPECT_EQ(NetUtils::String2ByteArray("1", 8), Bytes());
    EXPECT_EQ(log.Count("NetUtils.ByteArray2LogString() error, n = 8"), 2);
}

TEST(NetUtils, WritesDigestsAndAddressesInUpperCase) {
    EXPECT_EQ(NetUtils::GetMd5("abc"), "900150983CD24FB0D6963F7D28E17F72");
    EXPECT_THAT(NetUtils::GetMacAddress(), testing::MatchesRegex("([0-9A-F]{2})*"));
}

TEST(NetUtils, FindsTheAddressWithoutResolvingTheHostName) {
    // If the system allows it, give the machine an unknown host name.
    constexpr std::string_view kUnknownName = "nobody.invalid";
    // unshare gives this process its own host name, so the machine keeps its name. Without the
    // privilege for it, the test goes on with the real name.
    const bool isRenamed = unshare(CLONE_NEWUTS) == 0 && sethostname(kUnknownName.data(), kUnknownName.size()) == 0;

    LogRecorder log;
    const std::string address = NetUtils::GetIPAddress();
    EXPECT_THAT(log.Messages(), testing::IsEmpty()) << "renamed: " << isRenamed;
    // The text is empty if no address of the machine begins with 172 or 192.
    if (address.empty()) return;
    Net::SocketHandle socket(Net::AddressFamily::IPv4);
    // Port 0 lets the system choose a free port, so the bind depends on the address belonging to
    // this machine.
    EXPECT_NO_THROW(socket.Bind({Net::IPAddress::TryParse(address).value(), 0})) << address;
}

TEST(NetUtils, LogsAWarningIfALookupFails) {
    LogRecorder log;
    EXPECT_EQ(NetUtils::ParseIpAddressV6("[::1]")->ToString(), "::1");
    EXPECT_FALSE(NetUtils::ParseIpAddressV6(""));
    EXPECT_EQ(log.Texts(LogLevel::Warning).size(), 1u);
}

TEST(NetUtils, ASocketIsConnectedUntilTheLastByteOfTheClosedStreamIsRead) {
    RawListener listener;
    Net::SocketHandle handle(Net::AddressFamily::IPv4);
    ASSERT_TRUE(handle.Connect({Net::IPAddress::Loopback(), listener.Port()}, kTestTimeout));
    const auto socket = std::make_shared<Net::AsyncSocket>(std::move(handle));
    RawPeer peer = listener.Accept();
    EXPECT_TRUE(NetUtils::IsSocketConnected(*socket));

    peer.Write(Bytes{1});
    peer.Close();
    // The peer has closed, but its byte is still unread, so the socket has to count as connected.
    EXPECT_TRUE(NetUtils::IsSocketConnected(*socket));

    Bytes last(1);
    ASSERT_TRUE(WaitUntil([&] { return socket->Receive(last) == 1; }));
    EXPECT_TRUE(WaitUntil([&] { return !NetUtils::IsSocketConnected(*socket); }));
}

}  // namespace
