/*
 * Checks how single acts start, run and end inside a set: sounds, animations, timelines and
 * effects that cannot be created. A test starts an act through Begin or Launch of the shared
 * fixture, moves time on in steps and then looks at the actor, the log or ShouldEnded of the set.
 * The fixture supplies the actor blue, the list of played sounds and the log. An end is noticed in
 * an update, so the tests step past the nominal length before they expect one.
 */
#include "act/harness/BattleTestManager.h"
#include "engine/maths/Random.h"
#include "tests/support/act/ActTest.h"

namespace Qelt::Act {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

using PlainActs = ActTest;

TEST_F(PlainActs, ASoundIsPassedToTheHostAndLastsItsTime) {
    std::tuple<std::string, float, float> played;
    ActMgr::ActSoundPlay() = [&](const std::string& name, float volume, float time) { played = {name, volume, time}; };
    const auto set = Begin("ActSound", "name:string=bang|volume:float=0.5|time:float=2");
    EXPECT_EQ(played, std::tuple("bang", 0.5f, 2.0f));
    // The sound still counts as running when its two seconds are over; the step after them ends
    // the set.
    StepSeconds(2);
    EXPECT_FALSE(set->ShouldEnded());
    Step();
    EXPECT_TRUE(set->ShouldEnded());
}

TEST_F(PlainActs, AnAnimationLastsItsFullLengthAfterALoop) {
    // The idle loop runs for a while first, so a length or position taken over from the loop would
    // give the strike a wrong end.
    StepSeconds(3);
    blue->SetSpeedFactor(SpeedControlType::SCT_CONSTANT, 0.25f);
    blue->SetActive(false);
    const auto set = Begin("ActAnimation", "target_actor:string=Blue|name:string=strike");
    // The actor was switched off above, so the act has to switch it on itself.
    EXPECT_TRUE(blue->ActorNode()->IsActiveItself());
    // The times fit a strike of one second that the factor 0.25 stretches to four: it still plays
    // after 3.5 seconds and is over after 4.5.
    StepSeconds(3.5);
    EXPECT_TRUE(blue->IsPlayingAnimation("strike"));
    EXPECT_FALSE(set->ShouldEnded());
    StepSeconds(1);
    EXPECT_TRUE(set->ShouldEnded());
}

TEST_F(PlainActs, AnAnimationDoesNotEndDuringTheFadeFromALoop) {
    StepSeconds(3);
    const auto set = Launch({MakeAct("ActAnimation", "Go", "target_actor:string=Blue|name:string=strike")});
    // A set cannot end while one of its events has no maximum count. Without this line the last
    // check would hold for that reason and say nothing about the fade.
    set->SetTriggerEventMaxCount("Go", 1);
    set->TriggerEvent("Go");
    RunFrames(10);
    EXPECT_FALSE(set->ShouldEnded());
}

TEST_F(PlainActs, ALoopStartsAtARandomTimeAndLastsUntilAnotherAnimationStarts) {
    // 0x80000000 is half of the 32-bit range, so the loop starts at the normalized time 0.5. The
    // animation has advanced by one step when Begin returns, hence the added kStep.
    Random::SetSource([] { return 0x80000000u; });
    const auto set = Begin("ActAnimation", "target_actor:string=Blue|name:string=run|is_loop:bool=true");
    EXPECT_NEAR(blue->GetCurrentNormalizedTime(), 0.5 + kStep, 1e-3);
    StepSeconds(3);
    EXPECT_FALSE(set->ShouldEnded());
    // Three seconds do not end the looping act; the start of another animation does, within three
    // steps.
    blue->PlayAnimation("idle");
    Step(3);
    EXPECT_TRUE(set->ShouldEnded());
}

TEST_F(PlainActs, APlayingAnimationRestartsAtTheGivenTime) {
    // Without a reset time the strike starts again from zero, and with 0.5 it starts from its
    // middle. With -1 it is not reset but runs on from the first Begin, which gives three steps
    // instead of one.
    const std::pair<std::string, double> cases[] = {
        {"", kStep}, {"|reset_time_position:float=0.5", 0.5 + kStep}, {"|reset_time_position:float=-1", 3 * kStep}};
    for (const auto& [reset, expected] : cases) {
        Begin("ActAnimation", "target_actor:string=Blue|name:string=strike");
        Begin("ActAnimation", "target_actor:string=Blue|name:string=strike" + reset);
        EXPECT_NEAR(blue->GetCurrentNormalizedTime(), expected, 1e-3) << reset;
    }
}

TEST_F(PlainActs, AnAnimationHasTheSpeedOfItsSetUnlessItNamesAnother) {
    blue->SetSpeedFactor(SpeedControlType::SCT_SHOW_TIME, 0.5f);
    ActMgr::GetActSetData("A")->SCType = SpeedControlType::SCT_SHOW_TIME;
    // An empty name takes the type of the set, SCT_SHOW_TIME, and so the speed 0.25. An unknown
    // name does not fall back to the set: it gives 0.5, the same as SCT_CONSTANT.
    const std::pair<std::string, float> cases[] = {
        {"", 0.25f}, {"SCT_CONSTANT", 0.5f}, {"SCT_SHOW_TIME", 0.25f}, {"Unknown", 0.5f}};
    for (const auto& [name, speed] : cases) {
        Begin("ActAnimation", "target_actor:string=Blue|name:string=strike|speed_factor:string=" + name);
        Step(2);
        EXPECT_NEAR(blue->GetCurrentNormalizedTime(), 3 * kStep * speed, 1e-3) << name;
    }
}

TEST_F(PlainActs, ATimelineStartsItsSetsByTimeAndSkipsDisabledOrMissingOnes) {
    // The timeline is played twice at once, so its sounds and its error are expected in pairs. The
    // entry at 0.5 s without an act set is logged and does not keep the later 'last' from
    // starting.
    Qelt::Act::Test::BattleTestManager::PlayTimeline("Talk");
    Qelt::Act::Test::BattleTestManager::PlayTimeline("Talk");
    StepSeconds(1.25);
    EXPECT_THAT(sounds, ElementsAre("first", "first"));
    StepSeconds(1);
    EXPECT_THAT(sounds, ElementsAre("first", "first", "last", "last"));
    EXPECT_THAT(log.Errors(),
                testing::AllOf(testing::SizeIs(2), testing::Each(HasSubstr("0.5 s of 'Talk' has no act set"))));
    EXPECT_TRUE(IsStageClear());
}

/// With a time as the trigger, such an act ends when it starts. With a named point, it ends in its first update.
TEST_F(PlainActs, ActsThatCannotStartEndImmediatelyAndLeaveNoObjects) {
    // This actor exists, but its prefab cannot be found. Acts that name it end without an error,
    // whereas an animation without an actor logs one.
    ActorMgr::CreateActor("Late", "Assets/Missing.prefab");
    // These two end with a separator so that further properties can be appended directly; 'both'
    // has none, so a property after it brings its own.
    const std::string spark = "prefab:string=Assets/Spark.prefab|", ray = "prefab:string=Assets/Ray.prefab|";
    const std::string bolt = "asset_path:string=Assets/Bolt.prefab|",
                      both = "start_actor:string=Blue|target_actor:string=Red";
    // The third value is the one error expected in the log, or null where the act must end
    // silently.
    const std::tuple<const char*, std::string, const char*> cases[] = {
        {"ActAnimation", "name:string=run", "Actor is null, can not paly animation"},
        {"ActAnimation", "name:string=run|target_actor:string=Late", nullptr},
        {"ActAnimation", "name:string=run|target_actor:string=Blue|enable:bool=false", nullptr},
        {"ActActSetTimeline", "asset_name:string=Missing", nullptr},
        {"ActEffect", "prefab:string=Missing", "[ActEffect] Failed to load effect Missing."},
        {"ActEffect", spark + "is_enable:bool=false", nullptr},
        {"ActEffect", spark + "bind_bone:bool=true|target_actor:string=Blue|bone:string=Hand", nullptr},
        {"ActEffect", spark + "bind_bone:bool=true|target_actor:string=Late", nullptr},
        {"ActAreaEffect", "prefab:string=Missing", "加载光效资源 Missing 失败."},
        {"ActLinkEffect", ray, nullptr},
        {"ActLinkEffect", ray + both + "|time:float=0.005", nullptr},
        {"ActLinkEffect", "prefab:string=Missing|" + both, "加载光效资源 Missing 失败."},
        {"ActLinkEffect", spark + both, "加载光效资源 Assets/Spark.prefab 失败, 没有 LineRenderer 对象."},
        {"ActLightningChain", "asset_path:string=Assets/Ray.prefab|" + both, nullptr},
        {"ActLightningChain", bolt + "start_actor:string=Blue", nullptr},
        {"ActLightningChain", bolt + "start_actor:string=Late|target_actor:string=Red", nullptr},
        {"ActTrackEffect", "prefab:string=Missing", "[ActTrackEffect] Failed to effect Missing."},
        {"ActTrackEffect", "ref_prefab:string=Nobody", "找不到引用光效 Nobody "},
        {"ActTrackEffect", spark + "track_id:string=Loop", "[ActTrackEffect] Track 'Loop' not found"},
        {"ActTrackEffect", spark + "start_actor_id:string=Late", nullptr},
        {"ActTrackEffect", "ref_prefab:string=Blue|target_actor:string=Late", nullptr},
        {"ActTrackEffect", "ref_prefab:string=Blue|time:float=0", nullptr},
    };
    // Counted after 'Late' was created, so the comparison covers just what the acts themselves
    // leave behind.
    const size_t objects = SmallStage::AllObjects().size();
    for (const auto& [kind, properties, error] : cases) {
        for (const char* trigger : {"0", "#Now"}) {
            SCOPED_TRACE(properties + " at " + trigger);
            log.Clear();
            const auto set = Launch({MakeAct(kind, trigger, properties)});
            // An act at a named point ends in its first update instead of at its start, so it gets
            // one step more.
            Step(trigger[0] == '#' ? 3 : 2);
            EXPECT_TRUE(set->ShouldEnded());
            EXPECT_EQ(log.Errors(), error ? std::vector<std::string>{error} : std::vector<std::string>());
            EXPECT_EQ(SmallStage::AllObjects().size(), objects);
            // Some cases use Blue as the flying object or ask it to run, so a failed act must
            // neither have moved it nor changed its animation.
            EXPECT_THAT(blue->ActorNode(), IsAt(Vector3{10, 0, 0}));
            EXPECT_TRUE(blue->IsPlayingAnimation("idle"));
        }
    }
}

}  // namespace
}  // namespace Qelt::Act
