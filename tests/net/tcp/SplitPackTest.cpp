/*
 * Checks how a stream of received bytes is cut into frames, each a four-byte length and a body.
 * The fixture plays the socket: it copies bytes into the range that the context offers and calls
 * `SplitPack`, which hands over finished bodies and prepares the context for the next receive. All
 * state between two receives is in the context, so a new context means a new connection.
 */
#include "net/tcp/SplitPack.h"

#include <gmock/gmock.h>

#include "net/tcp/IOCPConn.h"
#include "net/transport/IPack.h"
#include "net/transport/NetHelper.h"

namespace {

using Helper::NetHelper;
using namespace Net::Tcp::Common;
using testing::ElementsAre;

class SplitPackTest : public testing::Test {
protected:
    ReceiveContext context = IOCPConn::Pop();
    std::vector<Bytes> bodies;

    void Receive(ByteView stream, size_t bytesPerReceive = SIZE_MAX) {
        while (!stream.empty()) {
            // A socket never delivers more than the offered `count`. `SplitPack` has to leave room
            // after each call, since a count of zero would keep this loop from ending.
            context.bytesTransferred = std::min({stream.size(), bytesPerReceive, context.count});
            std::ranges::copy(stream.first(context.bytesTransferred), context.Range().begin());
            stream = stream.subspan(context.bytesTransferred);
            // The body is only a view, so it is copied before the next receive reuses the buffer.
            SplitPack(context, [&](ByteView body) { bodies.push_back(ToBytes(body)); });
        }
    }
};

TEST_F(SplitPackTest, FindsTheSameFramesInAnySplittingOfTheStream) {
    std::vector<Bytes> sent;
    for (int small = 0; small < 1000; ++small) sent.emplace_back(small % 7, small);
    // With their prefixes, the first three sizes give 4095, 4096 and 4097 bytes, around the
    // initial buffer size, and 8188 fills exactly twice that size. The last body isn't empty,
    // because an empty one would still be waiting at the end.
    for (const size_t size : {4091, 4092, 4093, 8188, 70000, 1}) sent.emplace_back(size, size);
    Bytes stream;
    for (const Bytes& body : sent) std::ranges::copy(NetHelper::WithLengthPrefix(body), std::back_inserter(stream));

    // Pieces of 1 and 3 bytes cut through the length itself, and the largest is limited only by
    // the room in the buffer.
    for (const size_t bytesPerReceive : {1, 3, 4, 5, 4096, 1000000}) {
        context = IOCPConn::Pop();
        bodies.clear();
        Receive(stream, bytesPerReceive);
        EXPECT_TRUE(bodies == sent) << bytesPerReceive;
    }
}

TEST_F(SplitPackTest, DeliversAnEmptyBodyWhenTheNextByteArrives) {
    Receive(NetHelper::ToBytes(0));
    EXPECT_THAT(bodies, ElementsAre());
    // This byte already belongs to the next length. It only triggers the delivery of the empty
    // body.
    Receive(Bytes{1});
    EXPECT_THAT(bodies, ElementsAre(Bytes()));
}

TEST_F(SplitPackTest, GrowsTheBufferOnlyForReceivedBytes) {
    Receive(NetHelper::WithLengthPrefix(Bytes(4092)));
    EXPECT_EQ(context.buffer.size(), 4096u);
    // One byte more than fits, 4 + 4093 = 4097, doubles the buffer.
    Receive(NetHelper::WithLengthPrefix(Bytes(4093)));
    EXPECT_EQ(context.buffer.size(), 8192u);
    // An announced length must not reserve memory by itself. Only 100 bytes of the huge frame
    // follow, so the buffer stays as it is.
    Receive(NetHelper::ToBytes(Net::Common::kMaxFrameSize));
    Receive(Bytes(100));
    EXPECT_EQ(context.buffer.size(), 8192u);
}

TEST_F(SplitPackTest, RefusesImpossibleLengths) {
    // The last value is one byte more than 64 MiB.
    for (const int32_t length : {-1, -4, INT32_MIN, INT32_MAX, (64 << 20) + 1}) {
        // Starts a new stream, since the refused length is still in the old context.
        context = IOCPConn::Pop();
        EXPECT_THROW(Receive(NetHelper::ToBytes(length)), std::runtime_error) << length;
    }
    EXPECT_THAT(bodies, ElementsAre());
}

}  // namespace
