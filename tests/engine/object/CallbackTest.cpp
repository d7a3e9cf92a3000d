/*
 * Checks how a CallbackList finds, skips and outlives its callbacks, with Counter as an owner
 * whose totals show which bindings ran.
 */
#include "engine/object/CallbackList.h"
#include "tests/support/EngineTest.h"

namespace {

struct Counter : Object {
    void Add(int amount) { total += amount; }
    void Subtract(int amount) { total -= amount; }
    int total = 0;
};

TEST(Callback, CallbacksAreRemovedByAnEqualBinding) {
    Counter first, second;
    CallbackList<int> list;
    list.Add(Bind(&first, &Counter::Add));
    list.Add(Bind(&second, &Counter::Add));
    // The same object with another method is a different binding, so nothing is removed.
    EXPECT_FALSE(list.Remove(Bind(&first, &Counter::Subtract)));
    EXPECT_TRUE(list.Remove(Bind(&first, &Counter::Add)));
    list.Invoke(3);
    EXPECT_EQ(first.total, 0);
    EXPECT_EQ(second.total, 3);
}

TEST(Callback, CallbacksOfDestroyedOwnersAreSkipped) {
    struct Shared : std::enable_shared_from_this<Shared> {
        void Add(int) { FAIL(); }
    };
    CallbackList<int> list;
    // Both owners die at the end of their own statement, which leaves bindings to dead objects
    // that Invoke must skip and drop.
    list.Add(Bind(std::make_unique<Counter>().get(), &Counter::Add));
    list.Add(Bind(std::make_shared<Shared>().get(), &Shared::Add));
    list.Invoke(1);
    EXPECT_TRUE(list.IsEmpty());
}

TEST(Callback, ListsMayBeChangedAndDestroyedDuringInvoke) {
    LogRecorder log;
    std::string heard;
    auto list = std::make_unique<CallbackList<>>();
    const Callback<> removed = [&] { heard += "removed "; };
    list->Add([&] {
        list->Remove(removed);
        list->Add([&] { heard += "added "; });
        throw std::runtime_error("oops");
    });
    list->Add(removed);
    // The list dies here in the middle of Invoke, yet the callback after it still runs, while the
    // one added during the call does not.
    list->Add([&] { list.reset(); });
    list->Add([&] { heard += "last"; });
    list->Invoke();
    EXPECT_EQ(heard, "last");
    EXPECT_THAT(log.Errors(), testing::ElementsAre("oops"));
}

}  // namespace
