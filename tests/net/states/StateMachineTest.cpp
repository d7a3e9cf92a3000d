/*
 * Checks the order in which the state machine calls its states. The states write into the owner, a
 * string, so one comparison covers a whole sequence of calls.
 */
#include "net/states/StateMachine.h"

#include <gtest/gtest.h>

namespace {

/// Appends to its owner: "+a" for `Enter`, "a" for `Execute` and "-a" for `Exit`.
struct Letter : Common::IState<std::string> {
    explicit Letter(std::string name) : name(std::move(name)) {}
    // The machine must leave setup and teardown to others, so a call of either fails the test.
    void Init() override { ADD_FAILURE(); }
    void DeInit() override { ADD_FAILURE(); }
    void Enter(std::string& owner) override { owner += "+" + name; }
    void Execute(std::string& owner) override { owner += name; }
    void Exit(std::string& owner) override { owner += "-" + name; }
    std::string name;
};

TEST(StateMachine, ChangesAndRevertsStatesAndRunsTheGlobalStateFirst) {
    std::string trace;
    Letter a("a"), b("b"), global("G");
    Common::StateMachine machine(trace);
    machine.GlobalState = &global;
    machine.ChangeState(&a);
    machine.ChangeState(&b);
    machine.ChangeState(&b);
    machine.Update();
    // Changing to the current state does nothing: the second change to `b` leaves no "-b+b".
    EXPECT_EQ(std::exchange(trace, ""), "+a-a+bGb");

    machine.RevertToPreviousState();
    machine.RevertToPreviousState();
    machine.ChangeState(nullptr);
    machine.Update();
    // The first revert goes back to `a`, and the second returns to `b`, because a revert makes the
    // state it leaves the previous one. Without a state, an update still runs the global one.
    EXPECT_EQ(trace, "-b+a-a+b-bG");
}

}  // namespace
