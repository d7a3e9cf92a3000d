/*
 * Checks acts that draw a line between two actors with a Ribbon: a link that follows bones, and
 * lightning that is bent at random. Link and Strike begin the act from Blue's hand and return the
 * ribbon, whose points the tests compare.
 */
#include "act/kinds/LightningChain.h"
#include "engine/maths/Random.h"
#include "engine/particles/Ribbon.h"
#include "tests/support/act/ActTest.h"

namespace Qelt::Act {
namespace {

using testing::ElementsAre;

class LineActs : public ActTest {
protected:
    Ref<Ribbon> Link(const std::string& properties) {
        Begin("ActLinkEffect",
              "prefab:string=Assets/Ray.prefab|start_actor:string=Blue|start_bone:string=Hand|" + properties);
        return Effect("Ray")->GetComponentBelow<Ribbon>(Among::All);
    }

    // Takes a step before it returns, so the ribbon already has its points.
    Ref<Ribbon> Strike(const std::string& properties) {
        Begin("ActLightningChain",
              "asset_path:string=Assets/Bolt.prefab|start_actor:string=Blue|start_bone:string=Hand|"
              "target_actor:string=Red|" +
                  properties);
        Step();
        return Effect("Bolt")->GetComponent<Ribbon>();
    }
};

TEST_F(LineActs, ALinkFollowsItsBonesAndKeepsTheLastPositionOfADestroyedOne) {
    const Ref<Ribbon> line = Link("target_actor:string=Red|target_bone:string=Hand|width:float=0.5");
    EXPECT_THAT(line->points, ElementsAre(Vector3{11, 2, 0}, Vector3{21, 2, 0}));
    EXPECT_EQ(line->width, 0.5f);
    EXPECT_EQ(line->endWidth, 0.5f);

    red->SetPosition({30, 0, 0});
    Step();
    // Red's hand was last seen at x 30 + 1 = 31, and the line keeps that end although the actor is
    // gone.
    ActorMgr::DestroyActor("Red");
    StepSeconds(0.75);
    // The act's time is over at the next step, which updates the line for the last time.
    blue->SetPosition({});
    Step();
    // The last update saw Blue at the origin, so the start stays at (1, 2, 0) and this move is not
    // followed.
    blue->SetPosition({5, 0, 0});
    Step();
    EXPECT_THAT(line->points, ElementsAre(Vector3{1, 2, 0}, Vector3{31, 2, 0}));
    Step();
    EXPECT_FALSE(line);
}

TEST_F(LineActs, ALinkWithoutTargetBoneUsesTheSkeletonOrElseTheModel) {
    EXPECT_EQ(Link("target_actor:string=Red")->points.back(), (Vector3{20, 1, 0}));
    EXPECT_THAT(log.Messages(), testing::IsEmpty());
    // Bone names are case-sensitive, so after this change "Bip01" is not found and the line ends
    // at the model's own position, (20, 0, 0). Only a named bone that is missing gives a warning.
    red->FindTransformInChild("Bip01")->SetName("bip01");
    EXPECT_EQ(Link("target_actor:string=Red|target_bone:string=Tail")->points.back(), (Vector3{20, 0, 0}));
    EXPECT_THAT(log.Texts(LogLevel::Warning), ElementsAre("尝试获取骨骼失败, name = Tail"));
}

// Each halving doubles the segments, so n halvings give 2^n + 1 points: 4 give 17 and 12 give
// 4097. The counts fit a displacement of 15 that is halved as long as it is not below the detail.
// With a detail of 0 or less that would not end within a sensible number of points, so the limit
// of twelve applies.
TEST_F(LineActs, LightningIsHalvedDownToItsDetailAndAtMostTwelveTimes) {
    const std::pair<const char*, size_t> cases[] = {
        {"", 17}, {"detail:int=15", 3}, {"detail:int=16", 2}, {"detail:int=0", 4097}, {"detail:int=-1", 4097}};
    for (const auto& [properties, points] : cases) EXPECT_EQ(Strike(properties)->points.size(), points) << properties;
}

TEST_F(LineActs, LightningStartsAtItsOffsetAndEndsAtTheTarget) {
    Random::SetSource([] { return 0u; });
    const Ref<Ribbon> line =
        Strike("displacement:int=2|detail:int=2|start_offset:vector3=1,0,0|target_offset:vector3=0,4,0");
    // The start is the hand's (11, 2, 0) plus the offset. The middle lies between (12, 2, 0) and
    // the offset target (20, 4, 0), at (16, 3, 0), and the zero random source moves it by -1 on
    // each axis. The last point is the target without its offset.
    const auto bent = ElementsAre(Vector3{12, 2, 0}, Vector3{15, 2, -1}, Vector3{20, 0, 0});
    EXPECT_THAT(line->points, bent);
    ActorMgr::DestroyAllActors();
    Step(2);
    // Without its actors the lightning keeps its last ends until its time is over.
    EXPECT_THAT(line->points, bent);
    StepSeconds(1);
    EXPECT_TRUE(IsStageClear());
}

TEST_F(LineActs, LightningChangesInEachFrameUnlessPaused) {
    const Ref<Ribbon> line = Strike("");
    std::vector<Vector3> before = line->points;
    Step();
    EXPECT_NE(line->points, before);
    before = line->points;
    // At time scale 0 frames still run, but the lightning must keep its shape.
    Time::SetScale(0);
    Step();
    EXPECT_EQ(line->points, before);
}

}  // namespace
}  // namespace Qelt::Act
