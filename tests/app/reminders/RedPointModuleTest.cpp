/*
 * Checks a tree of named counters in which a parent's count is the sum of its children's and a
 * change is announced by events. The fixture builds one small tree and a listener that notes each
 * change in the order of firing. The tests change leaves and nodes, then compare those notes, the
 * counts, the order of a walk and the logged errors.
 */
#include "app/reminders/RedPointModule.h"

#include "base/Format.h"
#include "net/events/EventMgr.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Wn3::RedPointDesc;
using Wn3::RedPointModule;

/// The root R has the children A and B. A has the leaves A1 and A2.
class RedPointModuleTest : public EngineTest {
protected:
    RedPointModuleTest() {
        EventMgr::Initialize();
        EventMgr::RegisterEvent(
            TEventType::RedPointNumChange,
            [this](EventArgs& args) {
                const std::string& name = args.Get<std::string>(1);
                // Argument 0 is the id of the module that fired, argument 1 the node. The count is
                // read back from the tree, so a note such as A=5 shows that the parent was already
                // updated when its event came.
                if (args.Get<int>(0) == tree.ModuleID())
                    changes.push_back(Format("{0}={1}", name, tree.GetRedPointNumOfNode(name)));
            },
            "Test");
        tree.AddNodeToTree("R");
        for (const auto& [name, parent] : {std::pair("A", "R"), {"B", "R"}, {"A1", "A"}, {"A2", "A"}})
            tree.AddNodeToTree(name, parent);
    }
    static std::string Walk(const RedPointModule& module) {
        std::string names;
        module.TraverseRedpointTree([&](const std::string& name) { names += name + " "; });
        return names;
    }

    RedPointModule tree;
    std::vector<std::string> changes;
};

TEST_F(RedPointModuleTest, AChangedLeafFiresEventsOnlyForItselfAndItsParents) {
    tree.SetRedPointNumOfNode("A1", 2);
    tree.AddRedPointNumOfNode("A2", 3);
    EXPECT_THAT(std::exchange(changes, {}), ElementsAre("A1=2", "A=2", "R=2", "A2=3", "A=5", "R=5"));

    // None of these has an effect: A2 is 3 already, B is 0 already, A has children, -1 is negative
    // and Nobody is no node.
    for (const auto& [name, count] : {std::pair("A2", 3), {"B", 0}, {"A", 7}, {"A1", -1}, {"Nobody", 1}})
        tree.SetRedPointNumOfNode(name, count);
    tree.AddRedPointNumOfNode("A1", -1);
    EXPECT_THAT(changes, IsEmpty());
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(RedPointModuleTest, CountsSaturateAndDecreaseAgain) {
    tree.SetRedPointNumOfNode("A2", 5);
    for (int time = 0; time < 2; ++time) tree.AddRedPointNumOfNode("A1", INT_MAX - 1);
    EXPECT_EQ(tree.GetRedPointNumOfNode("A1"), INT_MAX);
    EXPECT_EQ(tree.GetRedPointNumOfNode("R"), INT_MAX);

    // R becomes 1 + 5 = 6. Applying the difference to the saturated count would give INT_MAX + (1
    // - INT_MAX) = 1.
    tree.SetRedPointNumOfNode("A1", 1);
    EXPECT_EQ(tree.GetRedPointNumOfNode("R"), 6);
}

TEST_F(RedPointModuleTest, NamesAreUniqueAndRemovingANodeKeepsItsParentsCounts) {
    tree.SetRedPointNumOfNode("A1", 2);
    tree.AddNodeToTree("A1", "A");
    tree.AddNodeToTree("A1", "B");
    tree.AddNodeToTree("C", "");
    tree.AddNodeToTree("Second root");
    // A takes A1 and A2 with it, so the next removal finds no node, while R keeps the 2.
    tree.RemoveNodeFromTree("A");
    tree.RemoveNodeFromTree("A1");

    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("Node already exist!"), HasSubstr("名为A1的节点"),
                                          HasSubstr("Parent not found!"), HasSubstr("Node not found!")));
    EXPECT_EQ(Walk(tree), "R B ");
    EXPECT_EQ(tree.GetRedPointNumOfNode("R"), 2);
    EXPECT_EQ(tree.GetRedPointNumOfNode("A1"), -1);
    tree.RemoveNodeFromTree("R");
    tree.AddNodeToTree("B");
    EXPECT_EQ(Walk(tree), "B ");
}

TEST_F(RedPointModuleTest, AConfigurationAddsEveryPathBelowOneRoot) {
    const RedPointDesc root("R"), a("A", &root), other("X");
    const RedPointModule built(
        Wn3::RedPointConfig{{RedPointDesc("A1", &a), RedPointDesc("B", &root), RedPointDesc("C", &other),
                             RedPointDesc("", &root), RedPointDesc("Never", &root)}});

    // C hangs below the one root although its own is X. Never is missing because the entry with
    // the empty name ends the list.
    EXPECT_EQ(Walk(built), "R A A1 B C ");
    EXPECT_EQ(built.ModuleID(), tree.ModuleID() + 1);
}

}  // namespace
