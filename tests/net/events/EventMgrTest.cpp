/*
 * Checks whom EventMgr calls for an event, in which order and with which arguments. Listen
 * registers a callback under a name that also serves to remove it, and the callback appends the
 * name to calls. Fire runs an event, then returns the collected names and clears them.
 */
#include "net/events/EventMgr.h"

#include "tests/support/EngineTest.h"

namespace {

using enum TEventType;

class EventMgrTest : public EngineTest {
protected:
    std::string calls;

    void Listen(
        TEventType type, const char* listener, std::function<void()> then = [] {}) {
        // The name is added before then runs, so it is recorded even if then throws.
        EventMgr::RegisterEvent(
            type, [=, this] { calls += listener, then(); }, listener);
    }

    std::string Fire(TEventType type) {
        EventMgr::FireEvent(type);
        return std::exchange(calls, "");
    }
};

TEST_F(EventMgrTest, ChangesDuringAnEventTakeEffectInTheNextOne) {
    Listen(OnDrag, "a", [&] {
        EventMgr::UnregisterEvent(OnDrag, "b");
        Listen(OnDrag, "c");
    });
    Listen(OnDrag, "b");
    // b is still called after a has removed it, and c has to wait for the next event. There a
    // registers c again, which replaces it, so c is called once.
    EXPECT_EQ(Fire(OnDrag), "ab");
    EXPECT_EQ(Fire(OnDrag), "ac");
    EXPECT_EQ(Fire(OnDragEnd), "");
}

TEST_F(EventMgrTest, ASecondCallbackReplacesTheFirstAndExceptionsReachTheCaller) {
    Listen(OnDrag, "a");
    Listen(OnDrag, "b");
    Listen(OnDrag, "a", [] { throw std::runtime_error("no"); });
    EXPECT_THROW(Fire(OnDrag), std::runtime_error);
    // The new callback keeps the place of a before b, so b is not reached. The exception also kept
    // Fire from clearing calls.
    EXPECT_EQ(calls, "a");
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(EventMgrTest, RemovesAListenerFromAllEventsOrAllListenersOfAnEvent) {
    for (const TEventType type : {OnDrag, OnDragEnd}) Listen(type, "a"), Listen(type, "b");
    EventMgr::UnregisterEvent("a");
    EXPECT_EQ(Fire(OnDrag) + Fire(OnDragEnd), "bb");
    EventMgr::UnregisterEvent(OnDrag);
    EXPECT_EQ(Fire(OnDrag) + Fire(OnDragEnd), "b");
}

TEST_F(EventMgrTest, ListenersShareTheArgumentsAndDestroyedOnesAreSkipped) {
    struct Doubler : Component {
        void Double(EventArgs& args) { args.Set(0, args.Get<int>(0) * 2); }
    };
    const Ref<SceneObject> object = SceneObject::Create("Doubler");
    Doubler* doubler = &*object->AddComponent<Doubler>();
    EventMgr::RegisterEvent(RedPointNumChange, Bind(doubler, &Doubler::Double), doubler);
    const auto write = [&](const EventArgs& args) {
        calls += args.Get<std::string>(1) + std::to_string(args.Get<int>(0));
    };
    EventMgr::RegisterEvent(RedPointNumChange, write, this);

    // The doubler was registered first, so write reads 8 instead of 4.
    EventMgr::FireEvent(RedPointNumChange, {4, "mail"});
    Destroy(object);
    RunFrame();
    EventMgr::FireEvent(RedPointNumChange, {4, "shop"});
    EXPECT_EQ(calls, "mail8shop4");
    // write asks for argument 1, which is missing here.
    EXPECT_ANY_THROW(EventMgr::FireEvent(RedPointNumChange, {4}));
}

TEST(TEventType, KeepsItsNumbers) {
    EXPECT_EQ(DescribeEnum(TEventType{}).Members().size(), 395u);
    EXPECT_EQ(EnumName(TEventType{366}), "ErrorAnimationEvent");
    // No member has this number, so the digits are returned as its name.
    EXPECT_EQ(EnumName(TEventType{367}), "367");
    EXPECT_EQ(EnumName(TEventType{396}), "HideCommonBlureBackground");
}

}  // namespace
