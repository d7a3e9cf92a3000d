/*
 * Tests how taps reach an actor in the world through its collider, and how its listeners are
 * added, replaced and removed. The handlers append notes to one string, so a comparison shows both
 * which of them ran and in what order.
 */
#include "act/actors/ActorMgr.h"
#include "engine/ui/pointer/ColliderPicker.h"
#include "tests/support/UiTest.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/root/QeltUIMaskLayer.h"
#include "ui/root/UIMgr.h"

namespace {

using Qelt::EventTriggerType;
using Qelt::Act::ActorMgr;

class TappedActor : public UiTest {
protected:
    static constexpr Vector2 kOnActor{100, 100};

    Qelt::UIEvent::Listener Noting(std::string note) {
        return [this, note](Ref<SceneObject>, const PointerEvent&) { notes += note; };
    }

    std::string notes;
    // Members are initialized in order of declaration, so the picker is on the camera before the
    // actor is created.
    Ref<ColliderPicker> picker = camera->Owner().AddComponent<ColliderPicker>();
    std::shared_ptr<Qelt::Act::Actor> actor = ActorMgr::CreateActor(
        "Guard", *Build(R"({"position": [100, 100, 20], "components": {"BoxCollider": {"size": [50, 50, 1]}}})"));
};

TEST_F(TappedActor, ReceivesTapsOnItsColliderUnlessAGraphicCoversIt) {
    actor->AddComponent<Qelt::EventTriggerListener>();
    actor->AddListener(EventTriggerType::Down, Noting("down "));
    actor->AddListener("onClick", Noting("click"));
    Tap(kOnActor);
    // Empties the notes, so that the last check covers just the three taps that follow.
    EXPECT_EQ(std::exchange(notes, ""), "down click");

    // The collider is 50 wide around x = 100 and ends at 125, so a tap at 130 misses it.
    Tap(kOnActor + Vector2{30, 0});
    picker->SetEnabled(false);
    Tap(kOnActor);
    picker->SetEnabled(true);
    Show(R"({"components": {"UiRect": {"anchors": "Stretch"}, "Image": {}}})");
    Tap(kOnActor);
    EXPECT_EQ(notes, "");
}

TEST_F(TappedActor, OnlyUniqueAddingUsesTheModelsListenerAndReplacesHandlers) {
    actor->AddGameObjectComponent<Qelt::EventTriggerListener>();
    actor->AddListener(EventTriggerType::Click, Noting("lost"));
    actor->RemoveAllListener(EventTriggerType::Click);
    // One message comes from adding and one from removing, as neither call finds the listener.
    EXPECT_EQ(log.Count("listener: EventTriggerListener not found."), 2);

    actor->AddListener(EventTriggerType::Click, Noting("first"), /*unique=*/true);
    actor->AddListener(EventTriggerType::Click, Noting("second"), /*unique=*/true);
    Tap(kOnActor);
    actor->RemoveAllListener(EventTriggerType::Click);
    Tap(kOnActor);
    // The first handler was replaced, and the tap after the removal adds nothing.
    EXPECT_EQ(notes, "second");
}

TEST_F(TappedActor, AMaskDoesNotMoveTheActor) {
    Qelt::UIMgr::AddQeltUIMasK(*actor, /*blockDrag=*/true, /*blockClick=*/false);
    RunFrames(2);
    const auto mask = actor->GetComponent<Qelt::UI::QeltUIMaskLayer>();
    EXPECT_TRUE(mask->BlockDrag && !mask->BlockClick());
    EXPECT_EQ(actor->internalPosition(), (Vector3{100, 100, 20}));
}

}  // namespace
