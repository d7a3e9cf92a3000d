/*
 * Follows effects that fly along a track and checks their position, facing, start and end points
 * and what remains after the flight. Most tests launch through Throw, which fixes the effect, the
 * target and, by default, a flight of one second, so a quarter of a second is a quarter of the
 * way. They then step time and compare the object with hand-computed points.
 */
#include <set>

#include "engine/animation/StateAnimator.h"
#include "engine/object/Census.h"
#include "tests/support/act/ActTest.h"

namespace Qelt::Act {
namespace {

class TrackAct : public ActTest {
protected:
    /// Starts an effect that flies from the origin to (8, 0, 0) in one second.
    Ref<SceneObject> Throw(const std::string& properties) {
        // The given properties follow the fixed ones. A repeated property is skipped and logged,
        // so a caller cannot replace prefab or target_pos this way, but it can add a target_actor
        // or a ref_prefab, which then take precedence.
        Begin("ActTrackEffect", "prefab:string=Assets/Spark.prefab|target_pos:vector3=8,0,0|" + properties);
        return Effect("Spark");
    }
};

TEST_F(TrackAct, FliesStraightBetweenTheInitialPositionsOfTheBones) {
    const Ref<SceneObject> spark = Throw(
        "start_actor_id:string=Blue|start_bone:string=Hand|start_offset_pos:vector3=0,1,0|scale:vector3=3,3,3|"
        "target_actor:string=Red|target_bone:string=Hand|target_offset_pos:vector3=0,-1,0");
    EXPECT_THAT(spark, IsAt(Vector3{11, 4, 0}));
    EXPECT_EQ(spark->LocalScale().x, 3);
    // Red leaves after the start, and the flight still ends at the old place of its hand. From
    // (11, 4, 0) to (21, 0, 0), a quarter of the way is (13.5, 3, 0).
    red->SetPosition({});
    StepSeconds(0.25);
    EXPECT_THAT(spark, IsAt(Vector3{13.5f, 3, 0}));
    StepSeconds(0.75);
    EXPECT_THAT(spark, IsAt(Vector3{21, 0, 0}));
    Step();
    EXPECT_FALSE(spark);
}

TEST_F(TrackAct, OnAnArcItFacesItsPathItsTargetOrKeepsItsRotation) {
    const std::pair<std::string, int> climbs[] = {{"tangent", 1}, {"target", -1}, {"fixed", 0}};
    for (const auto& [direction, climb] : climbs) {
        const Ref<SceneObject> spark = Throw("track_id:string=Arc|direction_type:track_dir=" + direction);
        StepSeconds(0.25);
        EXPECT_THAT(spark, IsAt(Vector3{2, 2, 0}));
        // The factor 1.6 makes rounding tell the three cases apart. From (2, 2, 0) to the target
        // (8, 0, 0) the direction has y = -0.316, and -0.316 * 1.6 = -0.506 rounds to -1.
        EXPECT_EQ(std::lround(spark->Forward().y * 1.6f), climb) << direction;

        const Quaternion before = spark->Rotation();
        // In a step without time the effect does not move, so there is no new path direction; it
        // has to keep its rotation.
        Time::SetScale(0);
        Step();
        Time::SetScale(1);
        EXPECT_EQ(spark->Rotation(), before);
    }
}

TEST_F(TrackAct, OnTheGroundItStaysAtHeightZeroAndFacesItsPath) {
    const Ref<SceneObject> spark = Throw("track_id:string=Arc|start_pos:vector3=0,5,0|is_on_ground:bool=true");
    EXPECT_THAT(spark, IsAt(Vector3{}));
    StepSeconds(0.5);
    EXPECT_THAT(spark, IsAt(Vector3{4, 0, 0}));
    EXPECT_LT(Distance(spark->Forward(), Vector3::Right()), 1e-3f);
}

TEST_F(TrackAct, RandomTracksDifferAndTheirCopiesAreDestroyed) {
    const size_t assets = CountLivingAssets();
    std::set<float> heights;
    for (int flight = 0; flight < 12; ++flight) {
        const Ref<SceneObject> spark = Throw("track_ids:string_array=StraightLine;Arc|track_random_offset:bool=true");
        StepSeconds(0.5);
        heights.insert(spark->Position().y);
    }
    // Straight flights add the single height 0, so more than three heights need at least three
    // different arcs. Without random offsets the two tracks could give just two heights.
    EXPECT_GT(heights.size(), 3);
    EXPECT_EQ(*heights.begin(), 0);
    EXPECT_NEAR(*heights.rbegin(), 4, 1);
    // The last flight is half done here; it must finish before the copies of its track can be
    // gone.
    StepSeconds(1);
    EXPECT_EQ(CountLivingAssets(), assets);
}

TEST_F(TrackAct, ASceneObjectStaysAtTheTarget) {
    Throw("ref_prefab:string=Blue");
    // The actor's own object flies, starting from its place at (10, 0, 0) and not from the origin:
    // halfway to (8, 0, 0) is (9, 0, 0).
    StepSeconds(0.5);
    EXPECT_THAT(blue->ActorNode(), IsAt(Vector3{9, 0, 0}));
    StepSeconds(2);
    EXPECT_THAT(blue->ActorNode(), IsAt(Vector3{8, 0, 0}));
    EXPECT_TRUE(blue->ActorNode()->IsActiveItself());
    EXPECT_TRUE(IsStageClear());
}

TEST_F(TrackAct, TheEffectLastsThreeSecondsLongerWithAnEndAnimation) {
    Begin("ActTrackEffect", "prefab:string=Assets/Storm.prefab|has_end_ani:bool=true");
    ActMgr::DestroyAllActSet();
    // The effect outlives its destroyed set. After 2.75 seconds it still plays its end animation,
    // and after 3.25 it is gone.
    StepSeconds(2.75);
    EXPECT_EQ(Effect("Storm")->GetComponent<StateAnimator>()->CurrentState(), "End");
    StepSeconds(0.5);
    EXPECT_TRUE(IsStageClear());
}

}  // namespace
}  // namespace Qelt::Act
