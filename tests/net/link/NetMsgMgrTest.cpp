/*
 * Checks the queue between the receiving side and the listeners. Tests add messages and call
 * `FixedUpdate` themselves, so each call is one frame whose share of the queue can be counted. The
 * clock stands still unless a listener advances it.
 */
#include "net/link/NetMsgMgr.h"

#include "tests/support/EngineTest.h"

namespace {

using Qelt::NetMsgData;
using Qelt::NetMsgMgr;

class NetMsgMgrTest : public EngineTest {
protected:
    std::vector<uint32_t> ids;

    void Record() {
        NetMsgMgr::AddListener("recorder", [this](const NetMsgData& data) { ids.push_back(data.MsgID); });
    }

    static void Queue(uint32_t count) {
        for (uint32_t id = 0; id < count; ++id) NetMsgMgr::AddMsg({.MsgID = id});
    }

    // Runs one frame and returns how many messages the recorder got in it, so `Record` has to be
    // called first.
    size_t Drain() {
        const size_t before = ids.size();
        NetMsgMgr::FixedUpdate();
        return ids.size() - before;
    }
};

TEST_F(NetMsgMgrTest, DispatchesUpTo50MessagesOrFor25Milliseconds) {
    Record();
    Queue(120);
    // A braced list is evaluated from left to right, so the elements are four successive frames.
    EXPECT_THAT((std::array{Drain(), Drain(), Drain(), Drain()}), testing::ElementsAre(50, 50, 20, 0));
    EXPECT_TRUE(std::ranges::is_sorted(ids));

    // Each message now takes 10 ms. After the third, 30 ms have passed and the limit of 25 is
    // exceeded, which leaves two for the next frame.
    NetMsgMgr::AddListener("slow", [this](const NetMsgData&) { clock.Advance(0.010); });
    Queue(5);
    EXPECT_THAT((std::array{Drain(), Drain()}), testing::ElementsAre(3, 2));
}

TEST_F(NetMsgMgrTest, AnExceptionInAListenerDoesNotAffectTheOthers) {
    NetMsgMgr::AddListener("failing", [](const NetMsgData&) {
        // The listener changes both the listeners and the queue while they are in use. It is gone
        // before message 1, hence the single error, and message 9 is still dispatched in the same
        // frame.
        NetMsgMgr::RemoveListener("failing");
        NetMsgMgr::AddMsg({.MsgID = 9});
        throw std::runtime_error("no");
    });
    Record();
    Queue(2);
    Drain();
    EXPECT_THAT(ids, testing::ElementsAre(0, 1, 9));
    EXPECT_THAT(log.Errors(), testing::ElementsAre("[NetMgsMgr] Msg 回调异常，hook = failing, error = no"));
}

TEST_F(NetMsgMgrTest, RefusesMessagesWhileTheQueueIsFull) {
    // Two messages of this size fit and a third is refused until a frame has emptied the queue.
    const auto addThird = [] { NetMsgMgr::AddMsg({.Raw = Bytes(NetMsgMgr::kMaxQueuedBytes / 3)}); };
    addThird();
    addThird();
    EXPECT_ANY_THROW(addThird());
    Drain();
    EXPECT_NO_THROW(addThird());
}

}  // namespace
