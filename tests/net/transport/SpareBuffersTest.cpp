/*
 * Checks which returned buffers are handed out again; the marks in them tell an old buffer from a
 * new zero-filled one.
 */
#include "net/transport/SpareBuffers.h"

#include <gtest/gtest.h>

namespace {

using Net::Common::SpareBuffers;

constexpr uint8_t kUsed = 7;

TEST(SpareBuffers, ABufferServesAgainOnlyForAFrameOfAboutItsSize) {
    SpareBuffers::GiveBack(Bytes(50'000, kUsed));

    // 50,000 bytes cannot hold 50,001 and are too many for 20,000; the first request for 30,000
    // uses up the buffer.
    EXPECT_EQ(SpareBuffers::Take(50'001), Bytes(50'001));
    EXPECT_EQ(SpareBuffers::Take(20'000), Bytes(20'000));
    EXPECT_EQ(SpareBuffers::Take(30'000), Bytes(30'000, kUsed));
    EXPECT_EQ(SpareBuffers::Take(30'000), Bytes(30'000));
}

TEST(SpareBuffers, TheOldestGoesWhenTooMuchIsKept) {
    constexpr size_t kHalf = SpareBuffers::kMostBytesKept / 2;
    // Three halves exceed the limit, so mark 1 goes.
    for (const uint8_t mark : {1, 2, 3}) SpareBuffers::GiveBack(Bytes(kHalf, mark));

    for (const uint8_t mark : {3, 2, 0}) EXPECT_EQ(SpareBuffers::Take(kHalf).front(), mark);
}

}  // namespace
