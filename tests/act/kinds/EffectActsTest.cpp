/*
 * Checks the two kinds of effect acts, ActEffect and ActAreaEffect, and the EffectMgr that hands
 * out effects by id. Show begins an act and returns the effect it created, and tests compare its
 * position, scale, parent and lifetime with the act's properties. Final effects outlive their act
 * by about five seconds, so tests step through that time before they expect a clear stage.
 */
#include "act/kinds/EffectMgr.h"
#include "engine/animation/StateAnimator.h"
#include "engine/maths/Random.h"
#include "tests/support/act/ActTest.h"

namespace Qelt::Act {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class EffectActs : public ActTest {
protected:
    /// Shows an effect of either kind, with "Smoke" as its final effect.
    Ref<SceneObject> Show(const std::string& kind, const std::string& properties, const std::string& name = "Spark") {
        // The two kinds use different property names for their final effect.
        const std::string finalEffect = kind == "ActEffect" ? "fade_away" : "end_effect";
        Begin(kind,
              "prefab:string=Assets/" + name + ".prefab|" + finalEffect + ":string=Assets/Smoke.prefab|" + properties);
        return Effect(name);
    }

    // Destroying the sets can leave final effects on show. They are gone after 5.25 s, so the next
    // case starts on a clear stage.
    void ClearAway() {
        ActMgr::DestroyAllActSet();
        StepSeconds(5.25);
    }
};

TEST_F(EffectActs, PropertiesSetThePositionOfAnEffect) {
    // A constant zero makes a random offset take its lowest value, so (1, 0, 2) becomes (-1, 0,
    // -2).
    Random::SetSource([] { return 0u; });
    const std::string up = "offset_pos:vector3=0,1,0|", hand = "target_actor:string=Blue|bone:string=Hand|";
    // Blue stands at (10, 0, 0) with its hand at (11, 2, 0). At an actor the offset is doubled, so
    // the hand's height 2 plus 1 * 2 gives 4. A missing bone such as "Tail" falls back to the
    // actor. An ActEffect has scale 2 before its own scale is applied, so 3 gives 6. An
    // ActAreaEffect has 1, or 2 as a child of the soldier.
    const struct {
        std::string kind, properties;
        Vector3 position;
        float scale;
        std::string parent = "";
    } cases[] = {
        {"ActEffect", up + "target_pos:vector3=3,0,0|scale:vector3=2,2,2|is_on_ground:bool=true", {3, 1, 0}, 4},
        {"ActEffect", "offset_pos:vector3=1,0,2|is_random_offset_pos:bool=true", {-1, 0, -2}, 2},
        {"ActEffect", up + "target_actor:string=Blue|bone:string=Tail", {10, 2, 0}, 2},
        {"ActEffect", up + hand, {11, 4, 0}, 2},
        {"ActEffect", up + hand + "is_on_ground:bool=true", {11, 0, 0}, 2},
        {"ActEffect", up + hand + "is_attach:bool=true", {11, 4, 0}, 2, "Hand"},
        {"ActEffect", hand + "is_child:bool=true|scale:vector3=3,3,3", {11, 2, 0}, 6, "Soldier"},
        {"ActEffect", "target_actor:string=Blue|bone:string=Sheath|bind_bone:bool=true", {10, 0, 0}, 2},
        {"ActAreaEffect", up, {0, 1, 0}, 1},
        {"ActAreaEffect", up + hand, {11, 4, 0}, 1},
        {"ActAreaEffect", up + "target_actor:string=Blue|is_attach:bool=true", {10, 2, 0}, 2, "Soldier"},
        {"ActAreaEffect", up + hand + "is_abs_pos:bool=true|center_pos:vector3=1,2,3", {1, 2, 3}, 1},
    };
    for (const auto& [kind, properties, position, scale, parent] : cases) {
        SCOPED_TRACE(kind + " " + properties);
        const Ref<SceneObject> spark = Show(kind, properties);
        ASSERT_TRUE(spark && spark->ActiveInHierarchy());
        EXPECT_EQ(spark->Name(), "Assets/Spark.prefab!");
        EXPECT_THAT(spark, IsAt(position));
        EXPECT_NEAR(spark->WorldScale().x, scale, 1e-3);
        // The name is cut to seven letters, the length of "Soldier", so whatever follows it in the
        // parent's name is ignored.
        EXPECT_EQ(spark->Parent() ? spark->Parent()->Name().substr(0, 7) : "", parent);
        ClearAway();
    }
}

TEST_F(EffectActs, AnEffectIsRotatedByItsDegreesAndAnAreaAlsoByItsBone) {
    const std::string turned = "target_actor:string=Blue|bone:string=Hand|offset_degree:float=30";
    // The hand itself is turned by 90 degrees. An ActEffect ignores this and gets 30, while an
    // area with is_attach_degree adds both, 90 + 30 = 120.
    EXPECT_NEAR(Show("ActEffect", turned)->EulerAngles().y, 30, 0.01);
    ClearAway();
    EXPECT_NEAR(Show("ActAreaEffect", turned + "|is_attach_degree:bool=true")->EulerAngles().y, 120, 0.01);
}

TEST_F(EffectActs, FadeAwayAppearsAtTheLastPositionAndEndEffectAtTheFirst) {
    // Both effects follow Blue from x 10 to 15, and the hand is 1 further. The fade-away effect
    // appears at the last place, 15 + 1 = 16, and the end effect at the first, 10 + 1 = 11.
    const std::tuple<const char*, std::string, Vector3> cases[] = {
        {"ActEffect", "is_attach:bool=true", {16, 2, 0}},
        {"ActAreaEffect", "is_only_attach_pos:bool=true", {11, 2, 0}}};
    for (const auto& [kind, following, place] : cases) {
        // The previous case left Blue at x 15, so it is put back before the effect is created.
        blue->SetPosition({10, 0, 0});
        const Ref<SceneObject> spark = Show(kind, "target_actor:string=Blue|bone:string=Hand|" + following);
        blue->SetPosition({15, 0, 0});
        StepSeconds(1);
        EXPECT_THAT(spark, IsAt(Vector3{16, 2, 0}));
        // The final effect exists from the start but stays inactive until the main effect has
        // gone.
        EXPECT_FALSE(Effect("Smoke")->IsActiveItself());
        Step();
        EXPECT_FALSE(spark);
        StepSeconds(4.75);
        EXPECT_TRUE(Effect("Smoke")->IsActiveItself());
        EXPECT_THAT(Effect("Smoke"), IsAt(place));
        StepSeconds(0.5);
        EXPECT_TRUE(IsStageClear());
    }
}

TEST_F(EffectActs, AnEndAnimationReplacesTheFinalEffect) {
    for (const char* kind : {"ActEffect", "ActAreaEffect"}) {
        const Ref<SceneObject> storm = Show(kind, "has_end_ani:bool=true", "Storm");
        // Cancelling starts the end animation, and the final effect stays inactive. "End" plays on
        // layer 1 while layer 0 stays in "On", and the storm has to live on until it is over.
        ActMgr::CancelActSet("!");
        EXPECT_FALSE(Effect("Smoke")->IsActiveItself());
        StepSeconds(4.75);
        EXPECT_EQ(storm->GetComponent<StateAnimator>()->CurrentState(0), "On");
        EXPECT_EQ(storm->GetComponent<StateAnimator>()->CurrentState(1), "End");
        StepSeconds(0.5);
        EXPECT_TRUE(IsStageClear()) << kind;
    }
}

TEST_F(EffectActs, TheFinalEffectIsDestroyedWithAnEffectAttachedToAnActor) {
    Show("ActEffect", "target_actor:string=Blue|is_attach:bool=true");
    // The attached effect goes with its actor. Its inactive final effect must go as well, or it
    // would stay on the stage for good.
    ActorMgr::DestroyActor("Blue");
    Step(5);
    EXPECT_TRUE(IsStageClear());
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(EffectActs, AMissingParentBoneOrEndEffectIsLoggedAndTheEffectIsShown) {
    // The area cases name an end effect because leaving it out logs a message of its own, and each
    // case expects exactly one. The last case leaves it out for that reason.
    const std::string area = "end_effect:string=Assets/Smoke.prefab|";
    const std::tuple<const char*, std::string, const char*> cases[] = {
        {"ActEffect", "is_child:bool=true", "has is_child but no actor"},
        {"ActAreaEffect", area + "is_child:bool=true", "has is_child but no actor"},
        {"ActAreaEffect", area + "is_only_attach_pos:bool=true", "has is_only_attach_pos but no bone"},
        {"ActAreaEffect", "", "加载结束光效资源  失败"},
    };
    for (const auto& [kind, properties, line] : cases) {
        log.Clear();
        Begin(kind, "prefab:string=Assets/Spark.prefab|" + properties);
        Step(3);
        EXPECT_THAT(log.Messages(), ElementsAre(testing::Field(&LogMessage::text, HasSubstr(line))));
        EXPECT_TRUE(Effect("Spark")->IsActiveItself());
        ClearAway();
    }
}

TEST_F(EffectActs, AnAreaGetsItsActorFromAnEventAndIsPutOnTheGround) {
    const auto set = Launch({MakeAct("ActAreaEffect", "Tap",
                                     "prefab:string=Assets/Spark.prefab|actor:actor=#Actor|target_actor:string=Blue|"
                                     "bone:string=Hand|is_only_attach_pos:bool=true|is_on_ground:bool=true")});
    // The event supplies Red for "actor", which takes precedence over the target_actor Blue. Red's
    // hand is at (21, 2, 0), and is_on_ground brings the height down to 0.
    set->TriggerEvent("Tap", {{"Actor", MixedValue::New(red)}});
    Step();
    EXPECT_THAT(Effect("Spark"), IsAt(Vector3{21, 0, 0}));
}

TEST_F(EffectActs, TheEffectMgrGivesEachEffectAnId) {
    EffectMgr::Init("");
    // A failed load returns id -1 and uses up no number, so the first effect that loads gets 0.
    EXPECT_EQ(EffectMgr::LoadEffect("Missing").id, -1);
    EXPECT_THAT(log.Errors(), ElementsAre("[EffectMgr] Failed to load effect resource 'Missing'"));
    const auto [id, spark] = EffectMgr::LoadEffect("Assets/Spark.prefab");
    // The name is the path in lower case with dots for slashes, followed by the id.
    EXPECT_EQ(spark->Name(), "assets.spark.prefab_0");
    EXPECT_EQ(EffectMgr::LoadEffect("Assets/Spark.prefab").id, 1);
    EXPECT_EQ(EffectMgr::GetEffect(id), spark);
    EffectMgr::DestroyEffect(id);
    // The id is forgotten at once, but the object itself lives until the next step.
    EXPECT_FALSE(EffectMgr::GetEffect(id));
    Step();
    EXPECT_FALSE(spark);
}

}  // namespace
}  // namespace Qelt::Act
