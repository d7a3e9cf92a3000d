/*
 * Checks movements, scalings and rotations of objects over time, first by updating the controllers
 * directly, then through LocationMgr, and finally through the components Move and ActorMotion.
 * Drive alternates a frame with an update of LocationMgr, whose controllers advance in that
 * update; the component tests need no such call. The counter arrivals tells how many end handlers
 * have run, which separates a real arrival from a movement that was replaced or lost its object.
 */
#include "act/motion/ActorMotion.h"
#include "act/motion/LocationMgr.h"
#include "engine/animation/StateAnimator.h"
#include "tests/support/EngineTest.h"

namespace {

class Motions : public EngineTest {
protected:
    void Drive(int frames) {
        for (int frame = 0; frame < frames; ++frame) {
            RunFrame();
            LocationMgr::Update();
        }
    }

    // The handler refers to the fixture and counts calls, so one counter can serve several
    // movements in a test.
    Callback<> Arrival() {
        return [this] { ++arrivals; };
    }

    Ref<SceneObject> object = SceneObject::Create("Object");
    int arrivals = 0;
};

TEST_F(Motions, AControllerFinishesOneStepAfterItsArrival) {
    MoveController move(object, {4, 0, 0}, 1, Arrival());
    ScaleController scale(object, {3, 3, 3}, 1);
    RotationController turn(object, Quaternion::Euler(0, 90, 0), 1);
    // Two updates of 0.5 reach the end of a one-second movement, but the controller is finished,
    // and its handler runs, in the third. In between, the object already stands at its target: x
    // is 2, 4 and 4.
    for (const auto& [share, finished] : {std::pair{0.5f, false}, {1.0f, false}, {1.0f, true}}) {
        // The three pointers have different types, so the list needs its element type spelled out.
        for (LocationController* controller : std::initializer_list<LocationController*>{&move, &scale, &turn}) {
            controller->Update(0.5f);
            EXPECT_EQ(controller->IsFinished(), finished);
        }
        EXPECT_EQ(object->Position().x, 4 * share);
        EXPECT_EQ(object->LocalScale().x, 1 + 2 * share);
        EXPECT_NEAR(object->EulerAngles().y, 90 * share, 0.1f);
        EXPECT_EQ(arrivals, finished);
    }
}

TEST_F(Motions, WithoutADurationTheObjectReachesItsTargetEvenWhenPaused) {
    Time::SetScale(0);
    for (const float time : {0.0f, -1.0f}) {
        // The target depends on the time, (2, 1, 5) and then (1, 1, 5), so the second round cannot
        // pass on the result of the first.
        const Vector3 target{2 + time, 1, 5};
        LocationMgr::Move(object, target, time, Arrival());
        LocationMgr::ScaleTo(object, target, time);
        LocationMgr::LookRotation(object, target, time);
        Drive(1);
        EXPECT_EQ(object->Position(), target);
        EXPECT_EQ(object->LocalScale(), target);
        EXPECT_EQ(object->Rotation(), Quaternion::LookRotation(target));
    }
    EXPECT_EQ(arrivals, 2);
}

TEST_F(Motions, AMoveReplacesTheRunningOneButScalingsDoNot) {
    LocationMgr::Move(object, {9, 0, 0}, 0.1f, Arrival());
    const auto turn = LocationMgr::LookAt(object, Vector3::Right(), 0.1f);
    // The second move drops the first together with its handler, which is why arrivals stays 0.
    // The rotation started in between goes on to its end.
    LocationMgr::Move(object, {0, 0, 9}, 0.5f);
    LocationMgr::ScaleTo(object, Vector3::One() * 2, 0.5f);
    // Both scalings run side by side. The shorter one is done after 0.1 seconds, and the longer
    // one goes on writing and leaves 2; had it been replaced, the result would be 5.
    LocationMgr::ScaleTo(object, Vector3::One() * 5, 0.1f);
    // A zero vector has no direction, so no rotation is started and the result is empty.
    EXPECT_FALSE(LocationMgr::LookRotation(object, Vector3::Zero(), 1));
    Drive(40);
    EXPECT_EQ(object->Position(), (Vector3{0, 0, 9}));
    EXPECT_EQ(object->LocalScale().x, 2);
    EXPECT_TRUE(turn->IsFinished());
    EXPECT_EQ(arrivals, 0);
}

TEST_F(Motions, AnEndHandlerMayStartTheNextMoveOrFail) {
    // The exception of this handler is logged and must not keep the move after it from being
    // updated.
    LocationMgr::Move(SceneObject::Create("Clumsy"), {1, 0, 0}, 0, [] { throw std::runtime_error("tripped"); });
    LocationMgr::Move(object, {1, 0, 0}, 0, [this] { LocationMgr::Move(object, {2, 0, 0}, 0, Arrival()); });
    Drive(1);
    // The object has arrived, but the handler that starts the next move runs a step later, so x is
    // still 1.
    EXPECT_EQ(object->Position().x, 1);
    Drive(3);
    EXPECT_EQ(object->Position().x, 2);
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(log.Count("tripped"), 1);
}

TEST_F(Motions, AMoveInTheParentsSpaceFollowsTheParentAndEndsWithoutOne) {
    const Ref<SceneObject> rider = SceneObject::Create("Rider", object);
    const Ref<SceneObject> destroyed = SceneObject::Create("Doomed", object);
    LocationMgr::MoveTargetPosition(rider, {0, 1, 0}, 0.2f, Arrival());
    // The object has no parent, so this movement finishes without calling its handler. The same
    // holds for the one whose object is destroyed below; the single arrival is the rider's.
    const auto orphaned = LocationMgr::MoveTargetPosition(object, {0, 1, 0}, 0.2f, Arrival());
    const auto lost = LocationMgr::Move(destroyed, {0, 1, 0}, 0.2f, Arrival());
    Drive(3);
    object->SetPosition({5, 0, 0});
    Destroy(destroyed);
    Drive(20);
    // The rider's target is (0, 1, 0) relative to its parent, which was moved to x = 5 on the way.
    EXPECT_EQ(rider->Position(), (Vector3{5, 1, 0}));
    EXPECT_TRUE(orphaned->IsFinished() && lost->IsFinished());
    EXPECT_EQ(arrivals, 1);
}

TEST_F(Motions, MoveLoopsOrStopsBeforeItsEnd) {
    const auto lane = Build(R"({"children": [{"name": "A"}, {"name": "B", "position": [10, 0, 0]},
        {"name": "Loop", "components": {"Move": {"start": "../A", "end": "../B", "time": 1}}},
        {"name": "Once", "components": {"Move": {"start": "../A", "end": "../B", "time": 0.51, "isLoop": false}}}]})");
    RunSeconds(1.25);
    // After 1.25 seconds the loop is a quarter into its second round, so x is 2.5.
    EXPECT_NEAR(lane->Find("Loop")->Position().x, 2.5f, 0.2f);
    // Without a loop the object stops at the last frame before its end: at 0.5 of 0.51 seconds x
    // is about 9.8, not 10.
    EXPECT_NEAR(lane->Find("Once")->Position().x, 10 * 0.5f / 0.51f, 0.01f);
}

TEST_F(Motions, ActorMotionSetsTheDirectionsOfBaseAndGun) {
    const auto cart = Build(R"({"components": {"ActorMotion": {}}, "children": [
        {"name": "base", "components": {"StateAnimator": {}}}, {"name": "gun", "components": {"StateAnimator": {}}}]})");
    const auto base = cart->Find("base")->GetComponent<StateAnimator>();
    const auto gun = cart->Find("gun")->GetComponent<StateAnimator>();
    cart->GetComponent<ActorMotion>()->SetFireDirection(-1, 0.5f);
    // The fire direction goes to the gun alone. The base keeps fire_dir_x at 0 and points forward,
    // although no move direction was set.
    EXPECT_EQ(base->Parameter("move_dir_z"), 1);
    EXPECT_EQ(base->Parameter("fire_dir_x"), 0);
    EXPECT_EQ(gun->Parameter("fire_dir_x"), -1);
    EXPECT_EQ(gun->Parameter("fire_dir_z"), 0.5f);

    // This object has no child named base, which gives one warning and no failure.
    object->AddComponent<ActorMotion>()->SetMoveDirection(1, 0);
    EXPECT_THAT(log.Texts(LogLevel::Warning), testing::ElementsAre(testing::HasSubstr("base")));
}

TEST_F(Motions, ActorMotionKeepsTheDirectionsThatAreSetBeforeItsObjectIsActive) {
    const auto cart = Build(R"({"active": false, "components": {"StateAnimator": {}, "ActorMotion": {}}})");
    // Both directions are set while the object is inactive and have to reach the animator once it
    // is active. With neither base nor gun below it, the animator on the object itself receives
    // them.
    cart->GetComponent<ActorMotion>()->SetMoveDirection(0.5f, 1);
    cart->GetComponent<ActorMotion>()->SetFireDirection(-0.5f, 1);
    cart->SetActive(true);
    EXPECT_EQ(cart->GetComponent<StateAnimator>()->Parameter("move_dir_x"), 0.5f);
    EXPECT_EQ(cart->GetComponent<StateAnimator>()->Parameter("fire_dir_x"), -0.5f);
}

}  // namespace
