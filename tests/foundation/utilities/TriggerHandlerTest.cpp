/*
 * Tests triggers from the callbacks down to the colliders. Setting a callback through
 * SceneObjectWrap gives the object a TriggerHandler, and setting a size then selects the shape;
 * without a handler the other calls do nothing. Enter, stay and exit are reported while frames
 * run, so the tests move the visitor first and then run frames. One test uses the handler directly
 * to see what becomes of its two colliders.
 */
#include "foundation/utilities/TriggerHandler.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "foundation/utilities/SceneObjectWrap.h"
#include "tests/support/EngineTest.h"

namespace {

class TriggerHandlerTest : public EngineTest {
protected:
    Ref<SceneObject> gate = SceneObject::Create("Gate");
    // The box reaches 0.5 to each side, from x = 1.5 to 2.5, and so overlaps a trigger of radius 2
    // around the origin.
    Ref<SceneObject> visitor = Build(R"({"name": "Guest", "position": [2, 0, 0], "components": {"BoxCollider": {}}})");
};

TEST_F(TriggerHandlerTest, CallsTheCallbacksUntilTheTriggerIsDisabled) {
    std::string told;
    SceneObjectWrap::SetOnTriggerEnter(gate, [&](Ref<SceneObject> other) { told += "+" + other->Name(); });
    SceneObjectWrap::SetOnTriggerStay(gate, [&](Ref<SceneObject>) { told += "="; });
    SceneObjectWrap::SetOnTriggerExit(gate, [&](Ref<SceneObject> other) { told += "-" + other->Name(); });
    SceneObjectWrap::SetTriggerCapsuleColliderRadiusHeight(gate, 2, 5);
    RunFrames(2);
    visitor->SetPosition({3, 0, 0});
    RunFrame();
    // The first frame reports the entry and the second the stay. At x = 3 the box begins at 2.5,
    // outside the radius, which gives the exit.
    EXPECT_EQ(told, "+Guest=-Guest");

    SceneObjectWrap::SetTriggerEnable(gate, false);
    SceneObjectWrap::SetTriggerEnable(gate, true);
    // The visitor now stands in the centre of the gate, so the silence that follows cannot be due
    // to distance. Enabling the trigger again does not bring the callbacks back.
    visitor->SetPosition({});
    RunFrames(2);
    EXPECT_EQ(told, "+Guest=-Guest");
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(TriggerHandlerTest, ChoosingAShapeDestroysTheOther) {
    const auto state = [](Ref<Collider> shape) { return !shape ? "gone" : shape->Enabled() ? "on" : "off"; };
    // Choice 1 keeps the capsule, 2 the box and 3 both. A choice destroys the other shape for
    // good: after 1 and then 2, neither is left. Without a choice both exist but stay off, even
    // though the colliders were enabled.
    const std::tuple<std::vector<int>, std::string, std::string> cases[] = {
        {{}, "off", "off"}, {{1}, "on", "gone"}, {{2}, "gone", "on"}, {{3}, "on", "on"}, {{1, 2}, "gone", "gone"}};
    for (const auto& [choices, capsule, box] : cases) {
        const auto handler = SceneObject::Create("Trigger")->AddComponent<TriggerHandler>();
        handler->SetColliderEnable(true);
        for (const int choice : choices) handler->SetUseTriggerType(choice);
        RunFrame();
        // Sizes are set for both shapes in each case, so these calls also meet destroyed
        // colliders. They must neither fail nor create a new one.
        handler->SetBoxColliderSize(1, 2, 3);
        handler->SetCapsuleColliderRadius(1);
        EXPECT_EQ(state(handler->Owner().GetComponent<CapsuleCollider>()), capsule);
        EXPECT_EQ(state(handler->Owner().GetComponent<BoxCollider>()), box);
    }
}

TEST_F(TriggerHandlerTest, ATriggerCanBeSetUpBeforeItsObjectIsActive) {
    gate->SetActive(false);
    int visitors = 0;
    SceneObjectWrap::SetOnTriggerEnter(gate, [&](Ref<SceneObject>) { ++visitors; });
    SceneObjectWrap::SetTriggerBoxColliderSize(gate, 4, 4, 4);
    RunFrame();
    gate->SetActive(true);
    RunFrames(2);
    // The box of size 4 reaches x = 2 and touches the visitor at 1.5. The second frame is a stay,
    // so the count remains 1.
    EXPECT_EQ(visitors, 1);
    EXPECT_FALSE(gate->GetComponent<CapsuleCollider>());
}

TEST_F(TriggerHandlerTest, WithoutAHandlerNothingIsAdded) {
    SceneObjectWrap::SetTriggerEnable(gate, true);
    SceneObjectWrap::SetTriggerBoxColliderSize(gate, 1, 1, 1);
    SceneObjectWrap::SetOnTriggerEnter(nullptr, nullptr);
    EXPECT_EQ(gate->ComponentCount(), 0);
    EXPECT_EQ(SceneObjectWrap::GetClosestPoint(nullptr, {1, 2, 3}), Vector3::Zero());
    // The point of the visitor's box nearest to the origin is on its left face: 2 - 0.5 = 1.5.
    EXPECT_EQ(SceneObjectWrap::GetClosestPoint(visitor->GetComponent<Collider>(), {}), (Vector3{1.5f, 0, 0}));
}

}  // namespace
