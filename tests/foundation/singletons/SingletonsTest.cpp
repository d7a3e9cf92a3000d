/*
 * Tries three ways to hold a single instance, which differ in what happens when it is cleaned or
 * destroyed, and a helper that calls methods by name. Instances are created at their first use, so
 * a constructor or a creation hook can already ask for an instance.
 */
#include "engine/scene/Scenes.h"
#include "foundation/singletons/Ins.h"
#include "foundation/singletons/InvokeHelper.h"
#include "foundation/singletons/Singleton.h"
#include "foundation/singletons/SingletonComponent.h"
#include "tests/support/EngineTest.h"

namespace {

using SingletonsTest = EngineTest;

struct Purse : THelper::Ins<Purse> {
    int gold = 5;
};

struct Shop : THelper::Ins<Shop> {
    // Runs inside the creation of Shop and creates Purse on the way.
    Shop() { --Purse::I().gold; }
};

struct Table : Singleton<Table> {
    int rows = 0;
};

struct Herald : SingletonComponent<Herald> {
    // The instance must be known before this hook runs, or asking for it here would not give this
    // object.
    void WhenCreated() override { foundItself = Instance().Get() == this; }
    bool foundItself = false;
};

class Handlers {
public:
    // The class hands out pointers to its own private methods, so the helper can call them without
    // being a friend.
    static void ListMethods(THelper::InvokeHelper<Handlers>::Methods& methods) {
        methods.Add("OnGreet", &Handlers::Ignore);
        methods.Add("OnGreet", &Handlers::Greet);
        methods.Add("On", &Handlers::Ignore);
        methods.Add("Ignore", &Handlers::Ignore);
    }

    std::string greeting;

private:
    void Greet(const std::string& name, int times) { greeting = Format("{0} x{1}", name, times); }
    void Ignore() {}
};

TEST_F(SingletonsTest, AnInstanceIsCreatedOnceAndMayUseAnother) {
    EXPECT_EQ(&Shop::I(), &Shop::I());
    // One less than 5: Shop was constructed once, however often it was asked for.
    EXPECT_EQ(Purse::I().gold, 4);
}

TEST_F(SingletonsTest, ACleanedInstanceStaysUsable) {
    Table& old = Table::Instance();
    Table::Instance().rows = 3;
    // Cleaning only makes the next access create a new instance. References to the old one stay
    // valid and keep their values.
    old.CleanInstance();
    EXPECT_EQ(Table::Instance().rows, 0);
    EXPECT_EQ(old.rows, 3);
}

TEST_F(SingletonsTest, AComponentGetsAnObjectThatSurvivesSceneLoads) {
    const Ref<Herald> herald = Herald::Instance();
    AddContent("Scenes/Empty.scene", "{}");
    ASSERT_TRUE(Scenes::Load("Empty", SceneMode::Single));
    EXPECT_EQ(herald->Owner().Name(), "Herald");
    EXPECT_TRUE(herald->foundItself);

    DestroyNow(herald);
    // A destroyed component is not replaced by itself; CleanInstance has to come first.
    EXPECT_FALSE(Herald::Instance());
    Herald::CleanInstance();
    EXPECT_TRUE(Herald::Instance());
}

TEST(InvokeHelper, CallsTheLastMethodWithThePrefixAndTheGivenName) {
    const THelper::InvokeHelper<Handlers> helper("On");
    Handlers handlers;
    // std::any matches exact types only, so the name must be a std::string and not a literal.
    const std::vector<std::any> arguments{std::string("Ada"), 2};
    EXPECT_TRUE(helper.Invoke(handlers, "Greet", arguments));
    // OnGreet was listed twice and the later entry wins; the first would have left the greeting
    // empty.
    EXPECT_EQ(handlers.greeting, "Ada x2");
    // With an empty name, the prefix alone is the method.
    EXPECT_TRUE(helper.Invoke(handlers, ""));
    EXPECT_FALSE(helper.Invoke(handlers, "Ignore"));
    // An unknown method gives false, but a wrong number of arguments throws.
    EXPECT_THROW(helper.Invoke(handlers, "Greet"), std::invalid_argument);
}

}  // namespace
