/*
 * Follows scene objects and their components through creation, activation, pauses, destruction,
 * queries, reparenting and scene loads. Witness is the probe: it writes each callback with its
 * object's name into the shared list `calls`, and can run an action inside a chosen callback.
 * Tests take that list and compare it with the expected order. The actions disable, destroy or
 * throw in the middle of a callback, which shows that the engine's loops bear changes to what they
 * are visiting.
 */
#include "engine/loop/Application.h"
#include "engine/scene/Scenes.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> calls;
// Empties the record as well, so that the next check sees just the calls made since.
std::vector<std::string> TakeCalls() { return std::exchange(calls, {}); }

/// Records its callbacks, and runs `then` inside the callback named `when`.
class Witness : public Component {
public:
    std::string when;
    Callback<> then;

private:
    void Note(const std::string& callback) {
        calls.push_back(Owner().Name() + " " + callback);
        // Comes last because the action may destroy this component; nothing here may touch a
        // member after it.
        if (callback == when) then();
    }
    void WhenCreated() override { Note("created"); }
    void WhenEnabled() override { Note("enabled"); }
    void FirstFrame() override { Note("first"); }
    void EachFrame() override { Note("frame"); }
    void LateInFrame() override { Note("late"); }
    void WhenDisabled() override { Note("disabled"); }
    void WhenDestroyed() override { Note("destroyed"); }
    void WhenApplicationPaused(bool paused) override { Note(paused ? "paused" : "resumed"); }
};
// Lets the scene file in the last test name this component in its JSON.
REGISTER_TYPE(Witness);

// Shows that a query for a base class also finds derived components.
class KeenWitness : public Witness {};

class SceneObjectTest : public EngineTest {
protected:
    static Ref<Witness> Watched(const std::string& name, Ref<SceneObject> parent = {}) {
        return SceneObject::Create(name, parent)->AddComponent<Witness>();
    }
};

TEST_F(SceneObjectTest, ComponentCallbacksAreCalledInOrder) {
    const auto witness = Watched("a");
    EXPECT_THAT(TakeCalls(), ElementsAre("a created", "a enabled"));
    RunFrames(2);
    EXPECT_THAT(TakeCalls(), ElementsAre("a first", "a frame", "a late", "a frame", "a late"));

    witness->SetEnabled(false);
    // Sent while the witness is disabled, so "paused" is missing below, whereas "resumed" arrives
    // because it is enabled again by then.
    Application::SetPaused(true);
    RunFrame();
    witness->SetEnabled(true);
    Application::SetPaused(false);
    // Without DestroyNow the object lives on through the next frame, which still calls "frame" and
    // "late" before it is disabled and destroyed.
    Destroy(&witness->Owner());
    EXPECT_TRUE(witness);
    RunFrame();
    EXPECT_THAT(TakeCalls(),
                ElementsAre("a disabled", "a enabled", "a resumed", "a frame", "a late", "a disabled", "a destroyed"));
    EXPECT_FALSE(witness);
    EXPECT_THROW(witness->Owner(), EmptyRefError);
}

TEST_F(SceneObjectTest, InactiveTreesAreCreatedAtTheirFirstActivation) {
    const auto root = SceneObject::Create("root");
    root->SetActive(false);
    Watched("b", Watched("a", root)->Owner());
    // A component that was never created gets no "destroyed" either.
    DestroyNow(&Watched("never", root)->Owner());
    EXPECT_THAT(TakeCalls(), IsEmpty());
    root->SetActive(true);
    // The whole tree is created before any of it is enabled, so components can rely on each other
    // when enabled.
    EXPECT_THAT(TakeCalls(), ElementsAre("a created", "b created", "a enabled", "b enabled"));
}

TEST_F(SceneObjectTest, CallbacksMayDestroyTheirOwnTree) {
    for (const char* callback : {"enabled", "first", "frame", "late", "disabled", "destroyed"}) {
        const auto root = SceneObject::Create("root");
        const auto first = Watched("a", root);
        const auto second = Watched("b", root);
        first->when = callback;
        // The reference is captured by value and turns empty once the root is gone, whichever
        // callback destroys it.
        first->then = [root] { DestroyNow(root); };
        root->SetActive(false);
        // With "disabled" the root is already gone here.
        if (root) root->SetActive(true);
        RunFrame();
        // Only the case "destroyed" still needs this: destroying the object sets off the callback,
        // which then destroys the root around it.
        if (first) DestroyNow(&first->Owner());
        RunFrame();
        EXPECT_FALSE(root || first || second) << callback;
        // Destruction that is started again from within itself must not announce the object twice,
        // and nothing may be called after it.
        EXPECT_THAT(calls, testing::Contains("a destroyed").Times(1)) << callback;
        EXPECT_EQ(TakeCalls().back().substr(2), "destroyed") << callback;
    }
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(SceneObjectTest, ADisabledComponentIsNotNotifiedOfAPause) {
    const auto first = Watched("a");
    const auto second = Watched("b");
    first->when = "paused";
    // The second witness is disabled while the pause is being announced, so its state has to be
    // checked just before its own turn.
    first->then = [second] { second->SetEnabled(false); };
    TakeCalls();
    Application::SetPaused(true);
    EXPECT_THAT(TakeCalls(), ElementsAre("a paused", "b disabled"));
}

TEST_F(SceneObjectTest, ExceptionsEndOnlyTheirCallback) {
    const auto thrower = Watched("a");
    thrower->when = "frame";
    thrower->then = [] { throw std::runtime_error("oops"); };
    Watched("b");
    // The exception is logged in both frames: it ends neither the frame for the other object nor
    // later callbacks of the thrower.
    RunFrames(2);
    EXPECT_THAT(calls, testing::Contains("b frame").Times(2));
    EXPECT_THAT(log.Texts(LogLevel::Exception), ElementsAre("oops", "oops"));
}

TEST_F(SceneObjectTest, ReferencesNeverFindALaterObjectInTheSameSlot) {
    const auto old = SceneObject::Create("old");
    DestroyNow(old);
    // May take the place in memory that the first object left, yet the old reference must stay
    // empty.
    const auto young = SceneObject::Create("young");
    EXPECT_FALSE(old);
    EXPECT_EQ(old, nullptr);
    EXPECT_NE(old, young);
}

TEST_F(SceneObjectTest, DelayedDestructionUsesGameTime) {
    const auto object = SceneObject::Create("a");
    Destroy(object, 1);
    Time::SetScale(0);
    RunSeconds(2);
    Time::SetScale(2);
    // The pause used up none of the delay. At double speed each frame counts 1/30 s, so the second
    // is over in the 30th frame.
    RunFrames(29);
    EXPECT_TRUE(object);
    RunFrame();
    EXPECT_FALSE(object);
}

TEST_F(SceneObjectTest, QueriesDifferInWhichObjectsTheyInclude) {
    const auto root = Build(R"({"name": "Logo", "children": [
        {"name": "Demo", "active": false, "children": [{"name": "Camera", "tag": "Eye"}]},
        {"name": "Demo", "children": [{"name": "Camera"}]}]})");
    // Find on an object includes inactive children and takes the first match, whereas Scenes::Find
    // passes over them and returns the camera of the second Demo.
    const auto hidden = root->Find("Demo/Camera");
    const Ref<Witness> keen = hidden->AddComponent<KeenWitness>();

    EXPECT_EQ(Scenes::Find("Demo/Camera"), root->Child(1).Find("Camera"));
    // A leading slash makes the path start at a root object, and the only root here is Logo.
    EXPECT_FALSE(Scenes::Find("/Demo/Camera"));
    EXPECT_FALSE(Scenes::FindWithTag("Eye"));
    EXPECT_FALSE(Scenes::FindComponent<Witness>());
    EXPECT_FALSE(root->GetComponentBelow<Witness>(Among::Active));
    EXPECT_EQ(root->GetComponentBelow<Witness>(Among::All), keen);

    root->Child(0).SetActive(true);
    EXPECT_EQ(Scenes::FindWithTag("Eye"), hidden);
    EXPECT_EQ(SceneObject::Create("Lens", hidden)->GetComponentAbove<Witness>(), keen);
}

TEST_F(SceneObjectTest, ReparentingKeepsTheLocalOrWorldPlacement) {
    const auto parent = Build(R"({"position": [10, 0, 0], "rotation": [0, 90, 0], "scale": [2, 2, 2]})");
    const auto local = Build(R"({"position": [0, 0, 1]})");
    const auto world = Build(R"({"position": [0, 0, 1]})");
    local->SetParent(parent, Keep::Local);
    world->SetParent(parent, Keep::World);
    // The parent's rotation turns local z into world x and its scale doubles it: 10 + 2 * 1 = 12.
    EXPECT_EQ(local->Position(), (Vector3{12, 0, 0}));
    EXPECT_EQ(local->Forward(), Vector3::Right());
    EXPECT_EQ(world->Position(), (Vector3{0, 0, 1}));
    EXPECT_EQ(world->Rotation(), Quaternion::Identity());
    EXPECT_EQ(world->WorldScale(), Vector3::One());

    const uint32_t version = local->PlacementVersion();
    parent->SetLocalPosition({});
    // Moving the parent must change the version of its children too, so that whoever remembers it
    // notices.
    EXPECT_NE(local->PlacementVersion(), version);
    EXPECT_EQ(local->Position(), (Vector3{2, 0, 0}));

    world->SetAsFirstSibling();
    EXPECT_THAT(parent->Children(), ElementsAre(world, local));
    // Would make the parent a child of its own child; the call is refused and changes nothing.
    parent->SetParent(local);
    EXPECT_FALSE(parent->Parent());
}

TEST_F(SceneObjectTest, ScenesReplaceAllObjectsThatDoNotSurviveSceneLoads) {
    AddContent("Scenes/Lawn.scene", R"({"children": [{"name": "a", "components": {"Witness": {}}},
                                                      {"name": "b", "components": {"Witness": {}}}]})");
    const auto passing = SceneObject::Create("passing");
    const auto staying = SceneObject::Create("child", SceneObject::Create("staying"));
    // Called on the child and not on its root, and must still keep the child alive.
    staying->SurviveSceneLoads();

    // A scene that cannot be found must leave the present objects alone, as must a background load
    // until it is done.
    EXPECT_FALSE(Scenes::Load("Nowhere", SceneMode::Single));
    const auto load = Scenes::LoadInBackground("Lawn", SceneMode::Single);
    EXPECT_TRUE(passing);
    ASSERT_TRUE(RunUntil([&] { return load->IsDone(); }));
    EXPECT_FALSE(passing);
    EXPECT_TRUE(staying);
    // How many frames follow the load is not fixed, so later calls are cut off.
    calls.resize(6);
    EXPECT_THAT(calls, ElementsAre("a created", "b created", "a enabled", "b enabled", "a first", "b first"));
}

}  // namespace
