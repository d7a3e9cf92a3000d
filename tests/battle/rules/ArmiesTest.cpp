/*
 * Checks how armies come into being and go away: from level text and board cells to placed
 * soldiers, then through spawning, death, recovery and destruction, down to broken table rows. The
 * tests drive GameLevelMgr, mostly through the fixture's runner, and then compare the actor lists,
 * the camp registry of SpriteManager and the error log, since a unit can be right in one and stale
 * in another. Table rows are changed before the deployment that uses them. Tests that count errors
 * per case clear the log first, so that a count belongs to one case.
 */
#include <set>

#include "battle/effects/TSEffect1.h"
#include "core/scenes/GameInstance.h"
#include "game/save/GameData.h"
#include "tests/battle/rules/BattleTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

using ArmiesTest = BattleTest;

// The listener receives the real position, so a failed match prints where the soldier stands. The
// height is not compared.
MATCHER_P2(StandsAt, x, z, "") {
    *result_listener << arg->WorldPos().x << ", " << arg->WorldPos().z;
    return std::abs(arg->WorldPos().x - x) < 0.01f && std::abs(arg->WorldPos().z - z) < 0.01f;
}

TEST(LevelFileTest, KindsBecomeArmyIdsAndEmptyRowsAtTheEndAreRemoved) {
    // The first line gives the level, the others give kinds: 2.7 is cut to 2 and becomes 100000 +
    // 1000 * 2 + 3 = 102003. Both x and -4 become empty places. The blank line in the middle stays
    // as an empty row, so later rows keep their index, while the 0,0 at the end goes.
    EXPECT_EQ(*GameLevelUtils::ParseLevelText("\xEF\xBB\xBF"
                                              "3,9\r\n0,2.7,x\n\n1,-4,1\n0,0\n\n"),
              (GameLevelUtils::Rows{{0, 102003, 0}, {}, {101003, 0, 101003}}));
    // The computed id would exceed an int, so it stops at the largest int value.
    EXPECT_EQ(GameLevelUtils::ParseLevelText("2147483647\n2147483647")->front().front(), 2147483647);
    // In a level without any soldier the rows of zeros stay.
    EXPECT_EQ(*GameLevelUtils::ParseLevelText("5\n0,0\n0,0"), (GameLevelUtils::Rows{{0, 0}, {0, 0}}));
}

TEST_F(ArmiesTest, SoldiersHaveThePositionsOfTheirPatterns) {
    RowOf(Pan).ArmyCount.Set(5);
    RowOf(Poker).ArmyCount.Set(4);
    // Cell 24 lies at (0, 0), and its five soldiers stand like the dots on a die. The count of 4
    // yields a single soldier at (-3.6, 3.6), the place of cell 48. Kind 99 ends up as army
    // 101001, as the last check shows.
    Deploy("24:101001,48:103001", "1\n1\n0,99");
    for (const bool recovered : {false, true}) {
        if (recovered) GameLevelMgr::I().GameLevelRecovery();
        EXPECT_THAT(Players(), ElementsAre(StandsAt(0.4, -0.4), StandsAt(0.4, 0.4), StandsAt(0, 0),
                                           StandsAt(-0.4, -0.4), StandsAt(-0.4, 0.4), StandsAt(-3.6, 3.6)));
        EXPECT_THAT(Enemies(), ElementsAre(StandsAt(9, -0.4), StandsAt(9.4, 0)));
    }
    EXPECT_EQ(Enemy(1).Data->ArmyTable->Id(), 101001);
}

TEST_F(ArmiesTest, TheEnemysFrontFacesThePlayer) {
    Deploy("3:101001", MixedLevel(441, 1));
    for (const Ref<TActor>& enemy : Enemies()) {
        const int area = static_cast<int>(enemy->Data->AreaType);
        // Two areas share a band of seven ranks: at x = 12 the rank is 2.8 / 0.4 = 7, so 7 / 7 =
        // 1, and the area must be 3 or 4.
        ASSERT_EQ((area - 1) / 2, std::lround((enemy->MoveComp().InitPosition().x - 9.2f) / 0.4f) / 7);
        ASSERT_EQ(enemy->AnimComp().AnimDirection(), SpriteDirectionEnum::SW);
    }
}

TEST_F(ArmiesTest, OnlySpawnedSoldiersArePooledAfterTheirDeath) {
    Deploy("3:101001", "1\n2");
    runner.Start(1);
    const Units board = Players();
    BattleRunner::Spawn(Army(Pan), {-3, 0, 0});
    const Ref<TActor> spawned = Players().back();
    Fell(*board[0]);
    Fell(*spawned);
    RunSeconds(1.5);

    // The first spawn gets the fallen spawned actor back, the second gets another one. The fallen
    // board soldier keeps its place in the list, so there are two more entries but only one more
    // alive: -1 + 2.
    BattleRunner::Spawn(Army(Pan), {-3, 0, 0});
    BattleRunner::Spawn(Army(Pan), {-3, 0, 1});
    ASSERT_THAT(Players(), SizeIs(board.size() + 2));
    EXPECT_EQ(Players()[board.size()], spawned);
    EXPECT_NE(Players().back(), board[0]);
    EXPECT_EQ(GameLevelMgr::I().playerArmy->AliveSpriteCount(), std::ssize(board) + 1);

    // Recovery revives the board soldiers in place. Had a spawn taken over a dead one, the board
    // would now lack a member.
    GameLevelMgr::I().GameLevelRecovery();
    EXPECT_EQ(Players(), board);
    EXPECT_TRUE(board[0]->IsStanding() && board[0]->VisibleComp().Visible());
    EXPECT_FALSE(spawned->VisibleComp().Visible());
    EXPECT_EQ(OnField(SpriteCampEnum::CAMP_SELF), std::ssize(board));
}

TEST_F(ArmiesTest, AnInterruptedBirthEffectRestoresTheSoldiersPosition) {
    Deploy("3:101001", "1\n2");
    runner.Start(1);
    BattleRunner::Spawn(Army(Pan), {-3, 0, 0});
    const Ref<SceneObject> born = Players().back()->LoadComp().go->Find("Anim");
    const Ref<SceneObject> usual = Player().LoadComp().go->Find("Anim");
    RunFrames(2);
    // Proves that the effect is under way and has lifted the model. Without this, the checks after
    // the recovery could pass without an interruption.
    ASSERT_GT(born->LocalPosition().y, usual->LocalPosition().y + 0.5f);

    GameLevelMgr::I().GameLevelRecovery();
    EXPECT_EQ(born->LocalPosition().y, usual->LocalPosition().y);
    EXPECT_EQ(born->LocalScale().y, usual->LocalScale().y);
}

TEST_F(ArmiesTest, TheNextLevelReusesEnemiesWithNewModelsAndHidesTheRest) {
    Game::Data::GameData::I().LevelData().SetCurrGameLevel(200);
    GameLevelMgr::I().Init();
    // A Ref turns false when its actor is destroyed. A veteran may be visible exactly when the new
    // level has taken it over.
    const Units veterans = Enemies();
    Game::Data::GameData::I().LevelData().SetCurrGameLevel(1);
    GameLevelMgr::I().GameLevelRecovery();
    // Recovering twice must not hand out one unit for two places, which the set of distinct
    // pointers would reveal.
    GameLevelMgr::I().GameLevelRecovery();

    const Units recruits = Enemies();
    std::set<TActor*> distinct;
    for (const Ref<TActor>& enemy : recruits) {
        distinct.insert(enemy.Get());
        EXPECT_THAT(enemy->LoadComp().go->Name(), HasSubstr("plain"));
    }
    EXPECT_EQ(distinct.size(), recruits.size());
    EXPECT_EQ(OnField(SpriteCampEnum::CAMP_ENEMY), std::ssize(recruits));
    // Units of kinds that are not in the level were destroyed.
    for (const Ref<TActor>& veteran : veterans)
        EXPECT_EQ(veteran && veteran->VisibleComp().Visible(), distinct.contains(veteran.Get()));
}

TEST_F(ArmiesTest, ADestroyedArmyIsUnregisteredAndReturnsAttachedEffects) {
    Duel(Buckler, 3, Twang);
    const Ref<TActor> soldier = Player();
    const Ref<SceneObject> model = soldier->LoadComp().go;
    // The model may carry effects of its own, so a hit is recognised by a rise above this count.
    const size_t ownEffects = model->GetComponentsBelow<Game::Effect::TSEffect1>(Among::All).size();
    Enemy().FightComp().Attack(soldier);
    ASSERT_TRUE(
        Within(3, [&] { return model->GetComponentsBelow<Game::Effect::TSEffect1>(Among::All).size() > ownEffects; }));

    // Army 0 empties cell 3 and destroys the model while the hit effect hangs below it. The effect
    // must get back to the effect root first, or it would be destroyed with the model and be
    // missing from the count of children.
    GameLevelMgr::I().playerArmy->armyFormation[3]->UpdateMatrix(0, 3);
    RunSeconds(5);
    EXPECT_FALSE(soldier || model);
    EXPECT_FALSE(SpriteManager::I().FindOtherCampNearSprite(Enemy()));
    EXPECT_EQ(Game::Config::GameInstance::EffectRootTran()->ChildCount(), 2) << "the arrow and its hit effect";
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(ArmiesTest, SoldiersMoveWithTheirCellAndAPreviewIsNeverATarget) {
    Deploy("", "1\n1");
    TBaseArmyFormation& cell = *GameLevelMgr::I().playerArmy->armyFormation[0];
    cell.CreatNewActor(Army(King), 0, /*isCreat=*/true);
    cell.UpdateSoliders(48);
    RunFrames(2);
    EXPECT_THAT(Players(), ElementsAre(StandsAt(-3.6, 3.6)));
    EXPECT_EQ(Player().Data->AreaType, SoliderAreaEnum::SOLIDER_AREA_6);
    EXPECT_EQ(SpriteManager::I().FindAreaSpriteCount(SpriteCampEnum::CAMP_ENEMY, SoliderAreaEnum::SOLIDER_AREA_1), 0);
    // The real soldier has to leave first. Otherwise the enemy's search at the end would find it,
    // and the test could not show that the visible preview is ignored.
    cell.ClearSoliders(0);

    TBaseArmyFormation ghost;
    ghost.CreatTemporaryActor(Army(King), {}, /*isCreat=*/true);
    ghost.gameObject->SetPosition({1, 0, 2});
    ghost.GetMatrixActors().front()->VisibleComp().SetVisible(true);
    RunFrames(2);
    EXPECT_THAT(ghost.GetMatrixActors(), ElementsAre(StandsAt(1, 2)));
    EXPECT_FALSE(SpriteManager::I().FindOtherCampNearSprite(Enemy()));
}

TEST_F(ArmiesTest, AMissingSkillOrProjectileIsReportedOnce) {
    RowOf(Pan).Common.Set(999);
    Cfg::C::CArmySkillCfg::I(Twang)->Bullet.Set(999);
    // Each broken reference affects one of the two kinds. The fight must still reach its end, and
    // the missing row is logged once rather than at every attack.
    for (const Kind kind : {Pan, Twang}) {
        log.Clear();
        Deploy(Format("3:{0}", Army(kind)), "1\n2");
        runner.Start(1);
        EXPECT_EQ(runner.RunToEnd().winner, SpriteCampEnum::CAMP_ENEMY) << kind;
        EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("row 999"))) << kind;
    }
}

TEST_F(ArmiesTest, AttributesAreScaledByTheTablesAndLimited) {
    Cfg::C::CLevelRewardCfg::I(7)->DifficultyNum.Set(0.001f);
    Cfg::C::CLevelRewardCfg::I(8)->DifficultyNum.Set(1e30f);
    Cfg::C::CLevelRewardCfg::I(500)->DifficultyNum.Set(2);
    RowOf(Pan).MaxHp.Set(100);
    const auto& curve = Cfg::C::CDifficultyCfg::RawList();
    for (size_t point = 0; point < curve.size(); ++point) {
        curve[point]->Stage.Set(600 + 100 * point);
        curve[point]->DifficultyKey.Set(1 + point);
    }
    // Level 7 gives 100 * 0.001 = 0.1, which is raised to 1. Level 8 is cut to 2^31, the float
    // nearest to the largest int. The 300 for level 650 equals 100 * 2 * 1.5, where 1.5 lies
    // midway between the keys of the stages 600 and 700. Apart from level 505 the match must be
    // exact.
    for (const auto& [level, life] : {std::pair(7, 1.0f), {8, 2147483648.0f}, {505, 300.0f}, {650, 300.0f}}) {
        runner.Deploy({.level = level, .levelText = "1\n1"});
        EXPECT_NEAR(LifeOf(Enemy()), life, level == 505 ? 1 : 0) << level;
    }
    // Past level 500 the rewards come from row 495: level 505 pays gems only and level 510 an army
    // only.
    EXPECT_EQ(GameLevel::GetLevelRewardGem(505), Cfg::C::CLevelRewardCfg::I(495)->RewardGem());
    EXPECT_EQ(GameLevel::GetLevelRewardArmy(510), Cfg::C::CLevelRewardCfg::I(495)->RewardArmy());
    EXPECT_EQ(GameLevel::GetLevelRewardGem(510) + GameLevel::GetLevelRewardArmy(505), 0);
}

TEST_F(ArmiesTest, ALevelThatCannotBeCreatedIsReportedOnceAndCannotBeWon) {
    RowOf(Poker).EnemyPrefab.Set("Assets/Nowhere.prefab");
    RowOf(Twang).EnemyPrefab.Set(PlayerArmy::SPAWN_FLAG_PREFAB);
    const Practice levels[] = {{.levelText = "1\n0,0"},       {.levelText = MixedLevel(442, 1)},
                               {.levelText = "1\n1,3,3"},     {.levelText = "1\n1,4,4"},
                               {.level = 0, .difficulty = 1}, {.difficulty = std::nanf("")}};
    for (Practice armies : levels) {
        log.Clear();
        // A strong soldier stands ready, so the defeat comes from the level and not from an empty
        // board.
        armies.board[3] = Army(Pan, 9);
        const BattleOutcome outcome = runner.Fight(armies, 1);
        // The recovery comes before the count of errors, so it must not report the same failure
        // again.
        GameLevelMgr::I().GameLevelRecovery();
        EXPECT_EQ(outcome.winner, SpriteCampEnum::CAMP_ENEMY);
        EXPECT_EQ(OnField(SpriteCampEnum::CAMP_ENEMY), 0);
        EXPECT_THAT(log.Errors(), SizeIs(1));
    }
}

TEST_F(ArmiesTest, AnInvalidSpeedOrDistanceIsReportedOnceAndReplaced) {
    const auto bullet = Cfg::C::CBulletCfg::I(Cfg::C::CArmySkillCfg::I(Twang)->Bullet());
    const std::tuple<Kind, std::function<void()>> cases[] = {
        {Pan, [] { RowOf(Pan).BeginSpeed.Set(0); }},
        {Buckler, [] { RowOf(Buckler).MidSpeed.Set(-5); }},
        {Poker, [] { RowOf(Poker).AtkRangeMax.Set(std::nanf("")); }},
        {Sizzle, [] { RowOf(Sizzle).AtkRangeMax.Set(0); }},
        {Boom, [] { Cfg::C::CArmySkillCfg::I(Boom)->Width.Set(0); }},
        {Twang, [&] {
             bullet->Parma1.Set(0);
             bullet->Parma2.Set(0);
         }}};
    // Both sides use the spoiled row, yet one error is expected. Rows stay spoiled for the later
    // cases, which does not mix them because each case has its own kind.
    for (const auto& [kind, spoil] : cases) {
        log.Clear();
        spoil();
        Deploy(Format("3:{0}", Army(kind)), Format("1\n{0}", static_cast<int>(kind)));
        runner.Start(1);
        EXPECT_EQ(runner.RunToEnd().winner, SpriteCampEnum::CAMP_SELF) << kind;
        EXPECT_THAT(log.Errors(), SizeIs(1)) << kind;
    }
}

}  // namespace
