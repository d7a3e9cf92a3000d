/*
 * Checks single units and the searches that SpriteManager makes among them. Most tests set units
 * up through the BattleTest helpers or SpriteFactory, change one circumstance such as visibility,
 * position or table row, and then read components or search results. Where an effect needs
 * updates, the test runs the frames or seconds itself. A table row has to be edited before the
 * CreateSprite call that is to use it.
 */
#include <set>

#include "battle/animation/AutoAnimator.h"
#include "battle/animation/DirUtils.h"
#include "battle/fight/TBaseSkillInfo.h"
#include "battle/registry/SpriteFactory.h"
#include "battle/states/CombatStates.h"
#include "battle/units/SoldierModel.h"
#include "core/resources/ResourceMgr.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationGround.h"
#include "tests/battle/rules/BattleTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class UnitTest : public BattleTest {
protected:
    static std::string FrameOf(const TActor& unit) {
        return unit.AnimComp().Anim()->Owner().GetComponent<SpriteRenderer>()->sprite->Name();
    }
};

TEST(FacingTest, BordersBetweenFacingsCountAsStraightFacings) {
    using enum SpriteDirectionEnum;
    // 0.41421356 is the tangent of 22.5 degrees and 2.41421356 that of 67.5, the two borders of
    // NE; points on them count as E and N. Equal points have no direction and give S.
    const std::tuple<double, double, SpriteDirectionEnum> cases[] = {{0, 1, N},
                                                                     {1, 1, NE},
                                                                     {1, 0.41421356237309503, E},
                                                                     {1, 2.414213562373095, N},
                                                                     {1, -1, SE},
                                                                     {0, -1, S},
                                                                     {-1, -1, SW},
                                                                     {-1, 0, W},
                                                                     {-1, 1, NW},
                                                                     {0, 0, S}};
    for (const auto& [x, y, facing] : cases)
        EXPECT_EQ(DirUtils::GetDirectionByTan(x, y, 0, 0), facing) << x << " " << y;
}

TEST_F(UnitTest, AnAttackerFacesItsTargetAndPlaysItsFramesOnce) {
    Duel(Pan, -0.5f);
    Player().FightComp().Attack(Enemy());
    EXPECT_EQ(Player().AnimComp().Anim()->Owner().LocalScale().x, -1);

    std::string shown;
    ASSERT_TRUE(Within(1, [&] {
        const std::string frame = FrameOf(Player());
        // A frame can stay on show for several updates, so its digit is appended only when it
        // differs from the last one. A second pass of the animation would still be noticed, as
        // 2345623456.
        if (frame.starts_with("pan_blue_plain_fight_leftdown_") && !shown.ends_with(frame.back()))
            shown += frame.back();
        return StateOf(Player()) == StateConfig::STATE_IDLE;
    }));
    EXPECT_EQ(shown, "23456");
}

TEST_F(UnitTest, OnlyTheLastMoveRequestCountsAndHiddenUnitsKeepIt) {
    Duel(Pan, 5);
    const Vector3 start = Player().WorldPos();
    // While hidden, the unit accepts requests without carrying them out. The second request
    // replaces the first, so once visible it walks 2 units along z.
    Player().VisibleComp().SetVisible(false);
    Player().MoveComp().JumpTo({});
    Player().MoveComp().WalkTo(start + Vector3{0, 0, 2});
    EXPECT_EQ(Player().MoveComp().Agent()->avoidancePriority, 37);
    RunSeconds(1);
    EXPECT_NEAR(Player().WorldPos().z, start.z, 0.01f);
    Player().VisibleComp().SetVisible(true);
    RunSeconds(3);
    EXPECT_NEAR(Player().WorldPos().z, start.z + 2, 0.15f);
}

// A duplicate id throws, while a change to an id that the machine lacks is only logged and leaves
// the current state in place.
TEST_F(UnitTest, TheStateMachineRefusesDuplicateAndUnknownIds) {
    Duel(Pan, 5);
    EXPECT_THROW(Player().StateComp().Fsm().AddState(std::make_unique<WinState>()), std::invalid_argument);
    Player().StateComp().MoveTo({});
    EXPECT_TRUE(log.Contains("当前状态机找不到状态id为 2"));
    EXPECT_EQ(StateOf(Player()), StateConfig::STATE_STAND);
}

TEST_F(UnitTest, AReusedUnitHasTheModelRangeAndSkillOfItsNewRecord) {
    const auto first = SpriteFactory::CreateSprite(SpriteData::FromRow(&RowOf(Pan), SpriteCampEnum::CAMP_SELF));
    const Ref<SceneObject> firstModel = first->LoadComp().go;
    // SetIdleSprite hands the unit back, and the next CreateSprite must return the same object.
    // The range is half the table's value: level 10 sets 20, which gives 10 and a square of 100.
    // The first model outlives the reuse at level 2 but is gone at level 10.
    for (const int level : {2, 10}) {
        SpriteManager::I().SetIdleSprite(*first);
        RowOf(Pan, level).AtkRangeMax.Set(2 * level);
        RowOf(Pan, level).Common.Set(level);
        ASSERT_EQ(SpriteFactory::CreateSprite(SpriteData::FromRow(&RowOf(Pan, level), SpriteCampEnum::CAMP_SELF)),
                  first);
        RunFrame();
        EXPECT_EQ(first->FightComp().MaxAttackRangeSquare(), level * level);
        EXPECT_TRUE(first->EffectComp().GetSkillInfo(level));
        EXPECT_EQ(static_cast<bool>(firstModel), level == 2);
    }
    // The replaced model must not stay behind as a second child, nor may the reuse add a second
    // listener to the state machine.
    EXPECT_EQ(first->gameObject()->ChildCount(), 1);
    EXPECT_EQ(FrameOf(*first), "pan_blue_gold_idle_leftup_2");
    EXPECT_EQ(first->StateComp().Fsm().eventListener.Snapshot().size(), 1u);
}

TEST_F(UnitTest, OneQueuedUnitStartsPerFrame) {
    std::vector<std::shared_ptr<TActor>> units;
    // The last argument queues the unit instead of starting it at once; the queue is worked off in
    // the order of creation.
    for (int count = 0; count < 2; ++count) {
        units.push_back(
            SpriteFactory::CreateSprite(SpriteData::FromRow(&RowOf(Pan), SpriteCampEnum::CAMP_ENEMY), true));
    }
    RunFrame();
    EXPECT_TRUE(units[0]->IsInitDone && !units[1]->IsInitDone);
    RunFrame();
    EXPECT_TRUE(units[1]->IsInitDone);
}

TEST_F(UnitTest, AnIncompleteModelIsRefused) {
    for (const char* part : {"Anim", "shadow", "Die"}) {
        const Ref<SceneObject> model = Qelt::ResourceMgr::LoadGameObject(RowOf(Pan).SelfPrefab());
        ASSERT_TRUE(SoldierModel::Of(*model));
        DestroyNow(model->Find(part));
        EXPECT_THAT(SoldierModel::Of(*model).Error(), HasSubstr(part));
    }
    const Ref<SceneObject> stranger = Qelt::ResourceMgr::LoadGameObject(RowOf(Pan).SelfPrefab());
    stranger->SetName("stranger");
    stranger->Find("Anim")->GetComponent<AutoAnimator>()->Init();
    EXPECT_THAT(SoldierModel::Of(*stranger).Error(), HasSubstr("frames"));
}

TEST_F(UnitTest, SearchesUseTheGroundDistanceAndSkipDeadAndHiddenUnits) {
    // Enemies 1 and 2 will both be 2 units away. Enemy 2 is of kind 1, which was created before
    // the kind of enemy 1, so it wins the tie.
    Deploy("3:101001", "1\n1,2,1,1");
    const Vector3 here = Player().WorldPos();
    const Vector3 offsets[] = {{0, 0, 3}, {2, 0, 0}, {-2, 0, 0}, {1, 0, 0}};
    for (int index = 0; index < 4; ++index) Place(Enemy(index), here + offsets[index]);
    const auto nearest = [] { return SpriteManager::I().FindOtherCampNearSprite(Player()).Get(); };

    EXPECT_EQ(nearest(), &Enemy(3));
    Enemy(3).VisibleComp().SetVisible(false);
    EXPECT_EQ(nearest(), &Enemy(2)) << "at equal distances, the kind that was created first is found";
    Fell(Enemy(2));
    EXPECT_EQ(nearest(), &Enemy(1));
    Place(Enemy(0), here + Vector3{0, 0, 1});
    EXPECT_EQ(nearest(), &Enemy(0)) << "a move counts within the same frame";
}

TEST_F(UnitTest, ALongRangeUnitChoosesAnyTargetWithinItsReach) {
    Deploy("3:104001", "1\n1,1,1");
    const float distances[] = {1, 4, 5};
    for (int index = 0; index < 3; ++index) Place(Enemy(index), Player().WorldPos() + Vector3{distances[index], 0, 0});
    std::set<TActor*> picked;
    // The reach lies between 4 and 5 units. If both targets within it are equally likely, 40 draws
    // miss one of them with a chance of about 1 in 2 to the power of 39.
    for (int draw = 0; draw < 40; ++draw) picked.insert(SpriteManager::I().FindOtherCampNearSprite(Player()).Get());
    EXPECT_EQ(picked, (std::set{&Enemy(0), &Enemy(1)}));
}

TEST_F(UnitTest, AUnitWithoutAGroundFindsNoWay) {
    Duel(Pan, 5);
    EXPECT_TRUE(SpriteManager::I().FindWayToEnemy(Player()));
    DestroyNow(&NavigationGround::Near(Player().WorldPos())->Owner());
    RunSeconds(1);
    EXPECT_FALSE(SpriteManager::I().FindWayToEnemy(Player()));
}

TEST_F(UnitTest, BoxesIncludeOnlySomeOfTheirEdges) {
    Deploy("3:112001", "1\n1,1,1,1");
    const Vector3 places[] = {{2, 0, 0}, {1, 0, 1}, {0, 0, -0.5f}, {1, 0, -0.5f}};
    for (int index = 0; index < 4; ++index) {
        // Movement is off so that nothing steers the units away from the exact edges.
        Enemy(index).MoveComp().Enable(false);
        Place(Enemy(index), places[index]);
    }
    Player().MoveComp().Enable(false);
    Place(Player(), {});
    Player().AnimComp().SetAnimDirection(SpriteDirectionEnum::E);

    const Units all = Enemies();
    // The box reaches 2 units east of the player and is 1 wide. Enemy 0 on the far edge and enemy
    // 3 on the side edge count; enemy 2 at x 0 is on the near edge and does not. The last argument
    // limits the number of results.
    EXPECT_THAT(SpriteManager::I().FindOtherCampNearSprite(Player(), 2, 1, 9), ElementsAre(all[0], all[3]));
    EXPECT_THAT(SpriteManager::I().FindOtherCampNearSprite(Player(), 2, 1, 1), ElementsAre(all[0]));
    // Around enemy 3 at (1, -0.5), the box spans x from 0 to 2 and z from -2 to 1. Enemy 2 on the
    // lower x edge counts; enemy 0 on the upper x edge and enemy 1 on the upper z edge do not. The
    // player is inside too but belongs to the other camp.
    EXPECT_THAT(SpriteManager::I().FindSurroundRectTarget(Enemy(3), 2, 3, 9), ElementsAre(all[2], all[3]));
}

}  // namespace
