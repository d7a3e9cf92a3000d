/*
 * Drives the protocol object directly, without sockets or a real clock. Tests hand it segments and
 * a time in milliseconds, then read the segments that a flush passes to its callback. Its state
 * shows in these segments: their numbers, the next expected number and the free window. The last
 * test connects two objects through a simulated network that loses, doubles, cuts and delays
 * datagrams.
 */
#include "net/udp/Kcp.h"

#include <gmock/gmock.h>

#include "tests/support/udp/BadNetwork.h"
#include "tests/support/udp/KcpSegment.h"

namespace {

using Net::Udp::Kcp;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class KcpTest : public testing::Test {
protected:
    Kcp::Verdict Input(const KcpSegment& segment, uint32_t now = 0) { return kcp.Input(segment.Datagram(), now); }

    // Returns only what this flush sends, since earlier datagrams are dropped. One datagram can
    // hold several segments; its limit of 1400 bytes is a 24-byte header plus 1376 data bytes.
    std::vector<KcpSegment> Flushed(uint32_t now) {
        datagrams.clear();
        kcp.Flush(now);
        std::vector<KcpSegment> segments;
        for (const Bytes& datagram : datagrams) {
            EXPECT_LE(datagram.size(), 1400u);
            for (const KcpSegment& segment : KcpSegment::AllIn(datagram)) segments.push_back(segment);
        }
        return segments;
    }

    std::vector<uint32_t> NumbersFlushed(uint32_t now) {
        std::vector<uint32_t> numbers;
        for (const KcpSegment& segment : Flushed(now)) numbers.push_back(segment.number);
        return numbers;
    }

    void SendSmall(int count) {
        for (int sent = 0; sent < count; ++sent) kcp.Send(Bytes{1});
    }

    std::vector<Bytes> datagrams;
    // Declared after datagrams, which its callback fills.
    Kcp kcp{10086, [this](ByteView datagram) { datagrams.push_back(ToBytes(datagram)); }};
};

TEST_F(KcpTest, WritesAndReadsTheDocumentedBytes) {
    const Bytes received{0x66, 0x27, 0, 0, 81, 0, 128, 0, 4, 3, 2, 1, 0, 0, 0, 0, 0, 0, 0, 0, 2, 0, 0, 0, 'h', 'i'};
    ASSERT_EQ(kcp.Input(received, 5), Kcp::Verdict::Accepted);
    EXPECT_EQ(kcp.Receive(), ToBytes("hi"));
    kcp.Send(AsBytes("ho"));
    kcp.Flush(0x0A0B);
    // One datagram carries both segments. The acknowledgement returns the received time stamp 4,
    // 3, 2, 1; the data segment has its own, 0x0A0B, lowest byte first.
    EXPECT_THAT(datagrams, ElementsAre(Bytes{0x66, 0x27, 0, 0, 82, 0, 32, 0,    4,    3, 2, 1,  0, 0,  0,   0,  1,
                                             0,    0,    0, 0, 0,  0, 0,  0x66, 0x27, 0, 0, 81, 0, 32, 0,   11, 10,
                                             0,    0,    0, 0, 0,  0, 1,  0,    0,    0, 2, 0,  0, 0,  'h', 'o'}));
}

TEST_F(KcpTest, NumbersFragmentsAndRefusesMoreThanAWindow) {
    // A message may have 32 fragments of 1376 bytes, 44,032 in all. The refused one uses no
    // number, so the next starts at 0.
    EXPECT_THROW(kcp.Send(Bytes(32 * 1376 + 1)), std::length_error);
    kcp.Send(Bytes(2 * 1376 + 1));
    EXPECT_THAT(Flushed(0), ElementsAre(KcpSegment{.remainingFragments = 2, .number = 0, .data = Bytes(1376)},
                                        KcpSegment{.remainingFragments = 1, .number = 1, .data = Bytes(1376)},
                                        KcpSegment{.remainingFragments = 0, .number = 2, .data = Bytes(1)}));
}

TEST_F(KcpTest, RetransmitsWithGrowingPausesUntilTheConnectionIsDead) {
    SendSmall(1);
    std::vector<uint32_t> times;
    for (uint32_t now = 0; !kcp.IsDead(); now += 100) {
        if (!Flushed(now).empty()) times.push_back(now);
    }
    ASSERT_THAT(times, SizeIs(40));
    // The first pauses are 200, 400 and 600 ms, each 200 longer than the one before.
    EXPECT_THAT(std::vector(times.begin(), times.begin() + 4), ElementsAre(0, 200, 600, 1200));
}

TEST_F(KcpTest, RetransmitsASegmentWhenTwoLaterOnesHaveArrived) {
    SendSmall(4);
    Flushed(0);
    // The repeated acknowledgement of segment 1 counts once, so 0 is not yet resent. With 3, two
    // later segments have arrived. Segment 2 has only one behind it and waits for its time-out at
    // 200.
    for (int copy = 0; copy < 2; ++copy) Input({.command = KcpSegment::kAcknowledgement, .number = 1}, 10);
    EXPECT_THAT(NumbersFlushed(10), IsEmpty());
    Input({.command = KcpSegment::kAcknowledgement, .number = 3}, 20);
    EXPECT_THAT(NumbersFlushed(20), ElementsAre(0));
    EXPECT_THAT(NumbersFlushed(200), ElementsAre(2));
    Input({.command = KcpSegment::kWindowAnswer, .expected = 4}, 210);
    EXPECT_EQ(kcp.WaitingBytes(), 0u);
}

TEST_F(KcpTest, AdaptsTheTimeOutToRoundTripsAndIgnoresLateAcknowledgements) {
    SendSmall(1);
    Flushed(0);
    // The first acknowledgement measures 400 ms, which gives a time-out of 400 + 4 × 200 = 1200
    // and a resend at 61,200. The second, at 50,000, belongs to nothing outstanding and must not
    // be measured.
    for (const uint32_t now : {400, 50'000}) Input({.command = KcpSegment::kAcknowledgement, .expected = 1}, now);
    SendSmall(1);
    Flushed(60'000);
    EXPECT_THAT(NumbersFlushed(61'199), IsEmpty());
    EXPECT_THAT(NumbersFlushed(61'200), ElementsAre(1));
}

TEST_F(KcpTest, RespectsBothWindowsAndProbesAFullOne) {
    SendSmall(100);
    Input({.command = KcpSegment::kWindowAnswer, .window = 500});
    // The peer would take 500, but the own window is 32.
    EXPECT_THAT(Flushed(0), SizeIs(32));
    Input({.command = KcpSegment::kWindowAnswer, .window = 0, .expected = 32});
    EXPECT_THAT(Flushed(10), IsEmpty());
    // A closed window stops data, so a probe must ask for it; otherwise one lost window answer
    // could stall the connection.
    EXPECT_THAT(Flushed(10'000), ElementsAre(KcpSegment{.command = KcpSegment::kWindowProbe}));
    Input({.command = KcpSegment::kWindowAnswer, .window = 2, .expected = 32});
    EXPECT_THAT(NumbersFlushed(10'010), ElementsAre(32, 33));
}

TEST_F(KcpTest, KeepsAtMostTwoWindowsAndReportsNewRoom) {
    for (uint32_t number = 0; number < 1000; ++number)
        Input({.number = number, .data = {static_cast<uint8_t>(number)}});
    Input({.command = KcpSegment::kWindowProbe});
    const std::vector<KcpSegment> answers = Flushed(0);
    // Segments 0 to 31 are ready and 32 to 63 wait behind them, hence 64 acknowledgements, a
    // window of 0 and 32 as the next expected number. Later segments are dropped unacknowledged.
    ASSERT_THAT(answers, SizeIs(64 + 1));
    EXPECT_EQ(answers.back(), (KcpSegment{.command = KcpSegment::kWindowAnswer, .window = 0, .expected = 32}));

    for (uint8_t number = 0; number < 64; ++number) ASSERT_EQ(kcp.Receive(), Bytes{number});
    EXPECT_EQ(kcp.Receive(), std::nullopt);
    // Reading has made room, which is announced without a new probe.
    EXPECT_THAT(Flushed(10), ElementsAre(KcpSegment{.command = KcpSegment::kWindowAnswer, .expected = 64}));
}

TEST_F(KcpTest, DeliversAMessageWithTooManyFragmentsInParts) {
    // No fragment is the last, as each announces nine more; after 256 the collected part is
    // delivered.
    for (uint32_t number = 0; number < 300; ++number) Input({.remainingFragments = 9, .number = number, .data = {1}});
    EXPECT_EQ(kcp.Receive(), Bytes(256, 1));
}

TEST_F(KcpTest, InvalidAndOutOfSyncSegmentsHaveNoEffect) {
    const Bytes whole = KcpSegment{.data = {1, 2, 3}}.Datagram();
    for (size_t size = 0; size < whole.size(); ++size) {
        EXPECT_EQ(kcp.Input(ByteView(whole).first(size), 0), Kcp::Verdict::Malformed) << size;
    }
    EXPECT_EQ(Input({.conversation = 7, .data = {1}}), Kcp::Verdict::Malformed);
    EXPECT_EQ(Input({.command = 85}), Kcp::Verdict::Malformed);

    SendSmall(2);
    Flushed(0);
    // Afterwards only 1 and 2 are valid expected numbers: 0 is already overtaken, and 3 would
    // confirm a segment that was never sent. A segment with another value is ignored entirely, so
    // number 1 stays unacknowledged.
    Input({.command = KcpSegment::kAcknowledgement, .number = 0, .expected = 1});
    EXPECT_EQ(Input({.expected = 3, .data = {1}}), Kcp::Verdict::OutOfSync);
    EXPECT_EQ(Input({.command = KcpSegment::kAcknowledgement, .number = 1, .expected = 0}), Kcp::Verdict::OutOfSync);
    EXPECT_EQ(Input({.command = KcpSegment::kWindowAnswer, .expected = 0}), Kcp::Verdict::OutOfSync);
    EXPECT_EQ(kcp.WaitingSegments(), 1u);
    EXPECT_EQ(kcp.Receive(), std::nullopt);
}

TEST_F(KcpTest, DistinguishesADuplicateFromADifferentFirstSegment) {
    Input({.data = {1}});
    EXPECT_EQ(Input({.data = {1}}), Kcp::Verdict::Accepted);
    EXPECT_EQ(Input({.data = {2}}), Kcp::Verdict::Ambiguous);
    // Once a later segment has arrived, a different first one is merely stale. Flushing clears the
    // pending acknowledgements, so the last check sees only the reaction to it.
    Input({.number = 1, .data = {3}});
    Flushed(0);
    EXPECT_EQ(Input({.data = {2}}), Kcp::Verdict::OutOfSync);
    EXPECT_THAT(Flushed(0), ElementsAre(KcpSegment{.command = KcpSegment::kWindowAnswer, .window = 30, .expected = 2}));
}

TEST(KcpPair, DeliversAllMessagesInOrderOverABadNetworkWhileTheClockWraps) {
    constexpr BadNetwork::Faults kFaults{.lost = 0.2, .doubled = 0.2, .cut = 0.1, .longestDelay = 150};
    for (unsigned seed = 0; seed < 10; ++seed) {
        // Kcp takes 32-bit times, so they wrap to 0 after about two seconds, while this counter
        // continues.
        int64_t now = UINT32_MAX - 2000;
        BadNetwork towards[] = {{kFaults, seed}, {kFaults, seed + 100}};
        // The datagrams in towards[i] are on their way to ends[i].
        Kcp ends[] = {{1, [&](ByteView datagram) { towards[1].Send(datagram, now); }},
                      {1, [&](ByteView datagram) { towards[0].Send(datagram, now); }}};
        std::vector<Bytes> sent;
        for (uint8_t number = 0; number < 200; ++number) {
            // Numbers 1, 51, 101 and 151 have the maximum size; number 0 is an empty message.
            sent.emplace_back(number % 50 == 1 ? Kcp::kMaxMessageSize : number * 17, number);
            for (Kcp& end : ends) end.Send(sent.back());
        }

        std::vector<Bytes> received[2];
        for (; received[0].size() < sent.size() || received[1].size() < sent.size(); now += 10) {
            for (int side = 0; side < 2; ++side) {
                ASSERT_FALSE(ends[side].IsDead()) << seed;
                for (const Bytes& datagram : towards[side].TakeArrived(now)) ends[side].Input(datagram, now);
                // Fetch messages rarely, so that the windows become full.
                while (const auto message = now % 3000 < 1000 ? ends[side].Receive() : std::nullopt) {
                    received[side].push_back(*message);
                }
                ends[side].Flush(now);
            }
        }
        EXPECT_TRUE(received[0] == sent && received[1] == sent) << seed;
    }
}

}  // namespace
