/*
 * Tests two independent classes: one runs queued actions in frames with limited time, the other
 * delivers messages to registered handlers. Both fixtures write a letter for each call and empty
 * the string when they return it, so an expected string such as "EAb" shows the order of the calls
 * in one frame or broadcast.
 */
#include "map/kernel/FrameActionManager.h"
#include "map/kernel/GameMessageQueue.h"
#include "tests/support/EngineTest.h"

namespace Qelt::Map {
namespace {

class NotedAction final : public FrameAction {
public:
    NotedAction(std::function<void()> work, int64_t key)
        : FrameAction(FrameActionType::AddTileObject, key, nullptr), work_(std::move(work)) {}

    bool repeats = false;
    bool enabled = true;

    std::string_view name() const override { return "noted"; }
    bool keepAlive() const override { return repeats; }
    bool isEnabled() const override { return enabled; }

private:
    void DoImpl() override { work_(); }

    std::function<void()> work_;
};

class FrameActionTest : public EngineTest {
protected:
    /// Creates an action that logs the first letter, which is also its key. It has one child for each further letter.
    std::unique_ptr<NotedAction> Action(std::string_view letters) {
        // The letter is copied into the function, as the text behind the view may be gone when the
        // action runs. The text must not be empty.
        auto action = std::make_unique<NotedAction>([this, letter = letters[0]] { done += letter; }, letters[0]);
        for (size_t child = 1; child < letters.size(); ++child)
            action->AddChildAction(Action(letters.substr(child, 1)));
        return action;
    }
    std::string Frame() {
        manager.Update();
        return std::exchange(done, {});
    }

    FrameActionManager manager;
    // Members are initialized in the order of their declaration, so the manager has to come before
    // the queue ids that it gives out.
    const int first = manager.AddQueue("first");
    const int second = manager.AddQueue("second");
    std::string done;
};

TEST_F(FrameActionTest, QueuesShareOneTimeBudgetAndContinueInTheNextFrame) {
    EXPECT_EQ(manager.AddQueue("first"), first);
    manager.AddAction(second, Action("Xyz"));
    manager.AddAction(first, Action("Abc"));
    manager.InsertFrameAction(first, *manager.FindActionPos(first, 'A'), Action("D"));
    manager.AddAction(first, Action("E"), /*addFirst=*/true);
    // Each reading of the clock takes 2 ms, which allows three actions per frame here. The
    // children of A are split between two frames, and the second queue gets the time that the
    // first leaves.
    clock.AdvanceAtEachReading(0.002);
    EXPECT_EQ(Frame(), "EAb");
    EXPECT_EQ(Frame(), "cDX");
    EXPECT_FALSE(manager.HasAction(first, 'A'));
    // Even without time one action is run per frame, so the queues cannot get stuck.
    manager.maxExecuteTimePerFrame = 0;
    EXPECT_EQ(Frame(), "y");
    EXPECT_EQ(Frame(), "z");
    EXPECT_TRUE(manager.IsIdle());
}

TEST_F(FrameActionTest, KeptAliveActionsRunOnceAFrameAndDisabledActionsSkipTheirChildren) {
    for (const char* letters : {"Ab", "C"}) {
        auto action = Action(letters);
        action->repeats = true;
        manager.AddAction(first, std::move(action));
    }
    auto disabled = Action("Xy");
    disabled->enabled = false;
    manager.AddAction(second, std::move(disabled));
    EXPECT_EQ(Frame(), "AbCX");
    EXPECT_EQ(Frame(), "AbC");
    EXPECT_TRUE(manager.RemoveAction(first, 'A'));
    EXPECT_EQ(Frame(), "C");
}

TEST_F(FrameActionTest, RemovingAnActionKeepsTheKeyOfALaterOne) {
    manager.maxExecuteTimePerFrame = 0;
    manager.AddAction(first, Action("A"));
    manager.AddAction(first, Action("Abc"));
    EXPECT_EQ(Frame(), "A");
    EXPECT_TRUE(manager.HasAction(first, 'A'));

    // The second A has now started and has two children left. Removing by type takes the three
    // waiting actions and leaves these children.
    EXPECT_EQ(Frame(), "A");
    for (int more = 0; more < 3; ++more) manager.AddAction(first, Action("A"));
    EXPECT_TRUE(manager.RemoveActionsOfType(first, FrameActionType::AddTileObject));
    manager.maxExecuteTimePerFrame = 1;
    EXPECT_EQ(Frame(), "bc") << "only waiting actions are removed";
}

TEST_F(FrameActionTest, AnActionMayThrowOrRemoveItself) {
    manager.AddAction(first, std::make_unique<NotedAction>([] { throw std::runtime_error("broken step"); }, 1));
    // The action reads its captured string after its own removal and two additions, so the manager
    // has to keep it alive until it returns.
    const auto replaceItself = [this, kept = std::string(40, 'r')] {
        manager.RemoveAction(first, 2);
        for (const char* letters : {"B", "C"}) manager.AddAction(first, Action(letters));
        done += kept.front();
    };
    manager.AddAction(first, std::make_unique<NotedAction>(replaceItself, 2));
    EXPECT_EQ(Frame(), "rBC");
    EXPECT_EQ(Frame(), "");
    EXPECT_EQ(log.Count("broken step"), 1);
}

TEST_F(FrameActionTest, AnActionCannotRunItsOwnQueue) {
    const auto runQueue = [this] {
        done += 'A';
        // A nested run would start A again without end. It has to do nothing, and B follows from
        // the outer run.
        manager.UpdateQueue(first);
    };
    auto action = std::make_unique<NotedAction>(runQueue, 'A');
    action->repeats = true;
    manager.AddAction(first, std::move(action));
    manager.AddAction(first, Action("B"));
    EXPECT_EQ(Frame(), "AB");
    EXPECT_EQ(Frame(), "A");
}

struct Knock : GameMessageTemplate<Knock> {};

class GameMessageQueueTest : public EngineTest {
protected:
    bool Register(
        char name, std::function<void()> also = [] {}) {
        return queue.RegisterGameMessageHandler("Knock", Receiver(name), [this, name, also](const GameMessage&) {
            heard += name;
            also();
        });
    }
    bool Remove(char name) { return queue.RemoveGameMessageHandler("Knock", Receiver(name)); }
    std::string Broadcast(const void* receiver = nullptr) {
        queue.BroadcastGameMessage(Knock(), receiver);
        return std::exchange(heard, {});
    }
    const void* Receiver(char name) const { return &receivers[name - 'a']; }

    GameMessageQueue queue;
    std::array<char, 26> receivers{};
    std::string heard;
};

TEST_F(GameMessageQueueTest, ChangesDuringADeliveryAreAppliedAfterItEvenIfAHandlerThrows) {
    // The removal of c holds at once, and registering it again in the same delivery does not bring
    // it back. The new handler d is first heard in the next broadcast, and e leaves no trace. The
    // exception must not keep the message from b.
    Register('a', [&] {
        Remove('a');
        Remove('c');
        Register('c');
        Register('d');
        Register('e');
        Remove('e');
        throw std::runtime_error("broken handler");
    });
    EXPECT_TRUE(Register('b'));
    EXPECT_FALSE(Register('b'));
    Register('c');
    EXPECT_EQ(Broadcast(), "ab");
    EXPECT_EQ(Broadcast(), "bd");
    EXPECT_EQ(Broadcast(Receiver('d')), "d");
    EXPECT_FALSE(Remove('e'));
    EXPECT_EQ(log.Count("broken handler"), 1);
}

}  // namespace
}  // namespace Qelt::Map
