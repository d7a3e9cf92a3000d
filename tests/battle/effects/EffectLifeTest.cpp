/*
 * Follows effects through their whole life: launch, arrival, hiding, reset and reuse. Most tests
 * build an effect from JSON fields, launch it from the source to the target, run frames and
 * compare what is shown with the arrivals collected in reports. Others cover what an effect brings
 * along, such as hit effects, sounds, scaling and quality settings. Many launch the same effect
 * more than once, because state left over from one use would spoil the next.
 */
#include "battle/effects/AtomEffect.h"
#include "battle/effects/EffectNumLimit.h"
#include "core/quality/GameQuality.h"
#include "engine/device/Device.h"
#include "engine/graphics/Projector.h"
#include "engine/loop/Time.h"
#include "engine/particles/Particles.h"
#include "engine/particles/Trail.h"
#include "foundation/audio/AudioMgr.h"
#include "foundation/frame/FrameUpdateMgr.h"
#include "tests/battle/effects/EffectTest.h"

namespace Game::Effect {
namespace {

using EffectLife = EffectTest;
using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(EffectLife, AnEffectHidesAtItsTimeAndIsResetATenthOfASecondLater) {
    const auto puff = Make(R"("IsAutoDestory": true, "AutoDestoryTime": 0.5)");
    std::vector<int> ends;
    puff->EffectDestoryCallBack().SetDestoryCallBack(
        [&](const std::any& parameter, TSEffect1&) { ends.push_back(std::any_cast<int>(parameter)); }, 3);
    Arm(puff);
    puff->OnInit();
    RunSeconds(0.55);
    EXPECT_FALSE(IsShown(puff));
    // Hiding at 0.5 s does not yet call the callback. That happens at the reset, about 0.1 s
    // later.
    EXPECT_THAT(ends, IsEmpty());
    RunSeconds(0.1);
    // The reset has already happened, so this second one must not call the callback again.
    puff->OnDestory();
    EXPECT_THAT(ends, ElementsAre(3));
    EXPECT_THAT(reports, IsEmpty());
}

TEST_F(EffectLife, AnAbandonedBeamDoesNotArriveAndCanBeReused) {
    const auto beam = Make(R"("FlyType": "Beam", "IsAutoDestory": true, "AutoDestoryTime": 0.5)");
    Launch(beam);
    RunSeconds(0.3);
    beam->ResetWithoutCallbacks();
    EXPECT_FALSE(IsShown(beam));
    Launch(beam);
    // A full 0.5 s plus the 0.1 s until the reset. If the time of the abandoned use still counted,
    // the beam would end 0.3 s too early.
    EXPECT_NEAR(Fly(beam).seconds, 0.6, 0.03);
    EXPECT_EQ(reports.size(), 1u);
}

TEST_F(EffectLife, NoEffectArrivesWhileTheGameIsPaused) {
    // With no distance to cover, only the time scale of 0 holds back the arrival.
    target->SetPosition(source->Position());
    Time::SetScale(0);
    Launch(Make());
    RunFrames(3);
    EXPECT_THAT(reports, IsEmpty());

    Time::SetScale(1);
    RunFrames(3);
    EXPECT_EQ(reports.size(), 1u);
}

TEST_F(EffectLife, AnEffectWithoutATargetEndsAtOnce) {
    const auto shot = Make();
    shot->IsFly = true;
    shot->EffectRelation().relationCount = 3;
    Arm(shot);
    shot->OnInit();
    // The reported index is one less than relationCount: 3 gives 2.
    EXPECT_THAT(reports, ElementsAre(2));
    EXPECT_FALSE(IsShown(shot));
}

TEST_F(EffectLife, AReboundWorksAgainAfterAnInterruptedOne) {
    const auto banana = Make(R"("FlyType": "CURVE", "IsRebound": true)");
    Launch(banana);
    // The way out takes 4 units / 4 per second = 1 s, so at 1.3 s the effect is flying back when
    // it is launched again.
    RunSeconds(1.3);
    Launch(banana);
    RunSeconds(1.3);
    EXPECT_TRUE(IsShown(banana));
    // This makes 2.3 s since the second launch, enough for both ways of 1 s each.
    RunSeconds(1);
    EXPECT_FALSE(IsShown(banana));
    EXPECT_LT(Distance(banana->Owner().Position(), source->Position()), 0.1f);
    // One arrival for each launch. The return to the source is not reported.
    EXPECT_EQ(reports.size(), 2u);
}

TEST_F(EffectLife, ALandingMayStartTheNextFlight) {
    for (const std::string fields : {R"("FlyType": "CURVE")", R"("FlyType": "BEZIER", "BezierMinDis": 5)",
                                     R"("LimitDis": 2, "MTList": [{"tran": "A"}, {"tran": "B"}])"}) {
        const auto shot = Make(fields, R"({"name": "A"}, {"name": "B"})");
        int landings = 0;
        const std::function<void()> launch = [&] {
            // The second flight is too long for a straight Bezier move.
            target->SetPosition({0, 1, landings == 1 ? 6.0f : 4.0f});
            Launch(shot);
            const auto land = [&](uint64_t, int, int, const auto&) {
                // The next launch happens inside the callback, while the previous flight is still
                // being ended. Whatever runs after the callback must not undo the new start.
                if (++landings < 3) launch();
            };
            shot->EffectMoveEndCallBack().SetMoveEndCallBack(land, 7, kSingleSkill, unit);
        };
        launch();
        // Distances of 4, 6 and 4 units at speed 4 need about 3.5 s together.
        RunSeconds(5);
        EXPECT_EQ(landings, 3) << fields;
        EXPECT_FALSE(IsShown(shot)) << fields;
    }
}

TEST_F(EffectLife, ADelayedEndShowsOneHitEffectAndHidesTheProjectileLater) {
    Qelt::FrameUpdateMgr::Init();
    Qelt::NTimer::Init();
    const auto shot = Make(R"("DelayDestoryTime": 0.5, "ImmediateDestoryObjects": ["Head"])", R"({"name": "Head"})");
    GiveHitEffect(shot);
    const auto secondHit = GiveHitEffect(shot);
    // Drives the timers by hand: a few frames, then one fixed step of the whole wait and an empty
    // one.
    const auto wait = [this](float seconds) {
        RunFrames(3);
        Qelt::NTimer::LateUpdate(0);
        for (const float step : {seconds, 0.0f}) Qelt::NTimer::FixedUpdate(step);
    };
    Launch(shot);
    Fly(shot);
    // 0.4 s is less than DelayDestoryTime, so only the objects listed for immediate removal are
    // hidden. The next wait brings the total to 0.6 s and ends the projectile.
    wait(0.4f);
    EXPECT_TRUE(IsShown(shot));
    EXPECT_FALSE(shot->Owner().Find("Head")->IsActiveItself());
    wait(0.2f);
    // One landing uses one hit effect, so the second must stay hidden through the delayed end as
    // well.
    EXPECT_FALSE(IsShown(shot) || IsShown(secondHit));
    shot->OnDestory();
    // The reset shows the hidden part again, ready for the next use.
    EXPECT_TRUE(shot->Owner().Find("Head")->IsActiveItself());
}

TEST_F(EffectLife, VisualsRestartAtOnceAndTrailsInTheSecondStep) {
    const auto shot = Make(R"("trail_arr": ["Fire"], "particle_arr": ["Fire"])", R"({"name": "Fire", "components":
                              {"Trail": {}, "Particles": {"burst": 4, "lifetime": 9, "playWhenEnabled": false}}})");
    for (int use = 0; use < 2; ++use) {
        Launch(shot);
        RunFrame();
        // The particles live for 9 s, so those of the first use still exist at the second launch.
        // A count of 4 and not 8 shows that the restart removed them.
        EXPECT_EQ(shot->particle_arr[0]->Count(), 4);
        EXPECT_FALSE(shot->trail_arr[0]->Enabled());
        RunFrame();
        EXPECT_TRUE(shot->trail_arr[0]->Enabled());
    }
}

TEST_F(EffectLife, HitEffectsAreUsedInTurnAndRemovedAtTheReset) {
    const auto shot = Make();
    const Ref<TSEffect1> hits[] = {GiveHitEffect(shot), GiveHitEffect(shot)};
    // With two hit effects the third landing comes back to the first.
    for (const int turn : {0, 1, 0}) {
        // Hides the hit effect of the previous turn, which would otherwise still be shown when the
        // next one is checked.
        shot->EffectRelation().RelationObjShowActivity(false);
        Launch(shot);
        Fly(shot);
        EXPECT_TRUE(IsShown(hits[turn]) && !IsShown(hits[1 - turn]));
        EXPECT_EQ(hits[turn]->Owner().Parent(), target);
    }
    shot->OnDestory();
    EXPECT_EQ(reports.size(), 3u);
    EXPECT_FALSE(shot->EffectRelation().IsActive());
}

TEST_F(EffectLife, OnlyEffectsOfOtherUnitsSurviveTheDestructionOfAModel) {
    const auto die = Build(R"({"name": "Die", "components": {"TSEffect1": {}}})", target);
    const auto shot = Make();
    const auto hit = GiveHitEffect(shot);
    Launch(shot);
    Fly(shot);
    // The landing made the hit effect a child of the target. Without this call it would be
    // destroyed together with the target, as "Die" is.
    TSEffect1::DetachAllFrom(*target, source);
    DestroyNow(target);
    EXPECT_FALSE(die);
    ASSERT_TRUE(hit);
    EXPECT_FALSE(IsShown(hit));
}

TEST_F(EffectLife, OnlyAGroupSkillShowsAHitEffectOnADeadTarget) {
    unit->facts.isDead = true;
    for (const int skill : {kSingleSkill, kGroupSkill}) {
        const auto shot = Make();
        const auto hit = GiveHitEffect(shot);
        Launch(shot);
        // Launch arms the effect with the single skill, so the skill under test has to be set
        // afterwards. It replaces the first callback: two shots give two reports.
        Arm(shot, skill);
        Fly(shot);
        EXPECT_EQ(IsShown(hit), skill == kGroupSkill);
    }
    EXPECT_EQ(reports.size(), 2u);
}

TEST_F(EffectLife, AWeakDeviceShowsTheTenMostImportantHitEffects) {
    Device::Facts().processorCount = 1;
    Device::Facts().processorMegahertz = 500;
    // The limit under test depends on a low quality level, which the facts set above must produce.
    ASSERT_LE(Qelt::GameQuality::GetDefaultQuality(), 2);
    // Reports an arrival directly, without a flight, for a unit with the given facts.
    const auto land = [this](int priority, EffectTarget::Facts facts) {
        const auto shot = Make();
        const auto hit = GiveHitEffect(shot, priority);
        unit->facts = facts;
        Arm(shot);
        shot->EffectMoveEndCallBack().OnMoveEndCallBack(0, true);
        return hit;
    };
    std::vector<Ref<TSEffect1>> hits;
    // Fills all ten places with priority 2. Only the fifth effect, hits[4], belongs to camp 2.
    for (int count = 0; count < 10; ++count) hits.push_back(land(2, {.camp = count == 4 ? 2 : 1}));

    EXPECT_FALSE(IsShown(land(1, {.camp = 1})));
    // Effects of an idle battle are shown although the ten places are taken.
    EXPECT_TRUE(IsShown(land(1, {.isOfIdleBattle = true})));
    EXPECT_TRUE(std::ranges::all_of(hits, IsShown));
    // At equal priority camp 1 goes before camp 2, so this one takes the place of hits[4]. After
    // that all ten are of camp 1, and a newcomer of camp 2 is refused.
    EXPECT_TRUE(IsShown(land(2, {.camp = 1})));
    EXPECT_FALSE(IsShown(hits[4]));
    EXPECT_FALSE(IsShown(land(2, {.camp = 2})));

    // An effect that is no longer active frees its place, even for the lowest priority.
    hits[0]->Owner().SetActive(false);
    EXPECT_TRUE(IsShown(land(0, {.camp = 2})));
    EXPECT_TRUE(EffectNumLimit::CheckShowRelationEffect(nullptr, hits[0]->EffectRelation()));
    EXPECT_THAT(log.Errors(), ElementsAre("null Target!!!"));
    // The error was expected. The fixture's destructor fails the test if any remains.
    log.Clear();
}

TEST_F(EffectLife, ASoundPlaysTwiceAtMostAndAnEffectStopsOnlyItsOwn) {
    AudioMgr::Initialize("Audio");
    AudioMgr& audio = *AudioMgr::Instance();
    const auto start = [](bool ofIdleBattle) {
        const auto effect = Make(R"("SoundID": 7)");
        effect->IsFakeWarEff = ofIdleBattle;
        effect->OnInit();
        return effect;
    };
    // An effect of an idle battle plays no sound, which soundIns shows as -1. The same value marks
    // the third sound below, refused while two are playing.
    EXPECT_EQ(start(true)->EffectSound().soundIns, -1);
    const auto first = start(false), second = start(false);
    EXPECT_EQ(start(false)->EffectSound().soundIns, -1);
    first->OnHideGameObject();
    EXPECT_EQ(audio.GetPlayingSourceInsCount(7), 1);

    RunSeconds(1);
    // The new sound gets the instance number that the second effect still remembers. Hiding that
    // effect must not stop a sound that is no longer its own.
    ASSERT_EQ(audio.PlaySound(GameAudioID::ui_stage_success), second->EffectSound().soundIns);
    second->OnHideGameObject();
    EXPECT_EQ(audio.GetPlayingSourceInsCount(GameAudioID::ui_stage_success), 1);
}

TEST_F(EffectLife, ScalingIsRevertedAtTheReset) {
    const auto effect = Make(R"("scale_tran_list": ["."])");
    effect->EffectScale().EnableScale(2);
    effect->scale_type = EffectScaleTypeEnum::MODEL_SCALE;
    effect->EffectScale().EnableScale(3);
    // The result is 3 and not 2 * 3 = 6, because scaling does not build up on an earlier one.
    EXPECT_EQ(effect->Owner().LocalScale(), Vector3(3, 3, 3));
    effect->OnDestory();
    EXPECT_EQ(effect->Owner().LocalScale(), Vector3::One());
}

TEST_F(EffectLife, AProjectorIsScaledByItsSizeNotItsObject) {
    const auto effect = Make(R"("scale_tran_list": ["."], "scale_type": "MODEL_SCALE")");
    const Ref<Projector> projector = effect->Owner().AddComponent<Projector>();
    projector->orthographicSize = 2;
    effect->EffectScale().EnableScale(3);
    // The size becomes 2 * 3 = 6 while the object keeps its scale, otherwise the projection would
    // be enlarged twice.
    EXPECT_EQ(projector->orthographicSize, 6);
    EXPECT_EQ(effect->Owner().LocalScale(), Vector3::One());
    effect->OnDestory();
    EXPECT_EQ(projector->orthographicSize, 2);
}

TEST_F(EffectLife, ANewQualityLevelRevertsThePreviousOne) {
    const auto particles = source->AddComponent<Particles>();
    particles->maxCount = 50;
    EffectQualitySetting& setting = source->AddComponent<AtomEffect>()->effectQualitySetting;
    // Level 1 hides the target and lowers the particles to 5. Level 3 has an entry that changes
    // nothing.
    setting.effectQualityList = {{1, {target}, {{particles, 5}}}, {3, {}, {}}};
    // Levels 0 and 4 have no entry and leave things as they are, so 4 keeps what level 1 did.
    // Level 3 does have one, and applying it first reverts level 1.
    for (const auto& [quality, isLowered] : {std::pair{0, false}, {1, true}, {4, true}, {3, false}}) {
        setting.SetEffectByQuality(quality);
        EXPECT_EQ(particles->maxCount, isLowered ? 5 : 50) << quality;
        EXPECT_EQ(target->IsActiveItself(), !isLowered) << quality;
    }
}

}  // namespace
}  // namespace Game::Effect
