/*
 * Checks how single units fight: damage, following and cool-down, ways around comrades, opening
 * moves, projectiles, and what happens when a death, a victory or a recovery interrupts any of it.
 * Most tests set up a duel or a small board, give an order and then advance game time, reading the
 * unit's state machine, life and position. Some only deploy and give orders by hand, while those
 * about opening moves, the end of a fight or recovery also start the runner. Pending actions are
 * tested by waiting past the moment at which they would have taken effect.
 */
#include "battle/fight/PrewarBehaviors.h"
#include "engine/maths/Quaternion.h"
#include "engine/navigation/NavigationAgent.h"
#include "game/save/GameData.h"
#include "net/events/EventMgr.h"
#include "tests/battle/rules/BattleTest.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using FightTest = BattleTest;

TEST_F(FightTest, TheDamageIsAttackMinusDefenceWithinLimits) {
    Duel(Pan, 5);
    // Attack 10 against defence 20 still deals 3, and attack 1 against 5 still deals 1, so a blow
    // is never without effect. With no defence 7.5 is cut to 7. The last case deals 4 instead of 9
    // because no more life is left.
    const std::tuple<float, float, float, int> cases[] = {{10, 20, 50, 3},  {7.5f, 0, 50, 7}, {4.5f, 10, 50, 2},
                                                          {7.5f, 9, 50, 2}, {1, 5, 50, 1},    {9, 0, 4, 4}};
    for (const auto& [attack, defence, life, damage] : cases) {
        Player().Data->SetAttribute(SpriteConfig::SPRITE_ATK, attack);
        Enemy().Data->SetAttribute(SpriteConfig::SPRITE_DEF, defence);
        Enemy().Data->SetAttribute(SpriteConfig::SPRITE_CURR_HP, life);
        EXPECT_EQ(FightManager::Hurt(Player(), Enemy()), damage) << attack << " against " << defence;
    }
}

TEST_F(FightTest, AUnitFollowsItsTargetAttacksInRangeAndWaitsForTheCoolDown) {
    Duel(Pan, 2);
    // At a distance of 2 the target is out of reach, so the order is accepted but leads to
    // following, and the cool-down has not begun.
    EXPECT_TRUE(Player().FightComp().Attack(Enemy()));
    EXPECT_EQ(StateOf(Player()), StateConfig::STATE_FOLLOW);
    EXPECT_FALSE(Player().FightComp().IsInAttackCD());

    ASSERT_TRUE(Within(3, [] { return StateOf(Player()) == StateConfig::STATE_ATTACK; }));
    // The blow has started the cool-down. A new order is refused and leaves the unit idle, ready
    // to strike later.
    EXPECT_FALSE(Player().FightComp().Attack(Enemy()));
    EXPECT_EQ(StateOf(Player()), StateConfig::STATE_IDLE);
}

TEST_F(FightTest, ADelayedAttackDoesNotInterruptAnotherAttack) {
    Duel(King, 0.5f);
    Player().FightComp().target = Enemy();
    // The event at the end of a cool-down prepares an attack on the stored target. The direct
    // order then begins one at once, and the prepared one must not break it off when its time
    // comes.
    Player().StateComp().Fsm().DispatchEvent(StateConfig::EVENT_FSM_ATTACK_CD_COMPLETE);
    Player().FightComp().Attack(Enemy());
    RunSeconds(0.3);
    EXPECT_EQ(StateOf(Player()), StateConfig::STATE_ATTACK);
}

/// A short-range unit, an enemy, and standing comrades between them.
class CrowdedFightTest : public FightTest {
protected:
    // The unit under test takes cell 0 and comrade number i takes cell i + 1, so Player(0) is the
    // walker and Player(index + 1) belongs to comrades[index]. This holds only with one soldier
    // per cell, hence the count of 1. Everyone is deployed on cells first and then moved to the
    // wanted place.
    void Crowd(const std::vector<Vector3>& comrades) {
        RowOf(Pan).ArmyCount.Set(1);
        std::string board = Format("0:{0}", Army(Pan));
        for (size_t cell = 1; cell <= comrades.size(); ++cell) board += Format(",{0}:{1}", cell, Army(Pan));
        Deploy(board, "1\n2");
        Place(Player(), {});
        Place(Enemy(), {1.3f, 0, 0});
        for (size_t index = 0; index < comrades.size(); ++index) Place(Player(index + 1), comrades[index]);
        Player().MoveComp().SetWarMoveSpeed();
        Player().FightComp().Attack(Enemy());
    }
    /// A row across the way to the enemy, without gaps.
    static std::vector<Vector3> Rank(int files) {
        std::vector<Vector3> places;
        // An odd number of files puts the middle one exactly on the straight line to the enemy.
        // Nine files reach from z = -1.48 to 1.48.
        for (int file = 0; file < files; ++file) places.push_back({0.4f, 0, 0.37f * (file - files / 2)});
        return places;
    }
    static std::vector<Vector3> Ring() {
        std::vector<Vector3> places;
        // Eight comrades at a radius of 0.5 stand about 0.38 apart, nearly as close as in a row,
        // so no soldier fits between them.
        for (int index = 0; index < 8; ++index)
            places.push_back(Quaternion::AngleAxis(45.0f * index, Vector3::Up()) * Vector3{0.5f, 0, 0});
        return places;
    }
    // Holds for the enemy that Crowd deploys, a Buckler of level 1 whose life starts at the MaxHp
    // of its row.
    static bool HasStruck() { return LifeOf(Enemy()) < RowOf(Buckler).MaxHp(); }
};

TEST_F(CrowdedFightTest, AUnitWalksAroundAWideRowOfStandingComrades) {
    // The ends lie 1.48 and 3.7 to each side, so the second detour is much longer than the first.
    for (const int files : {9, 21}) {
        Crowd(Rank(files));
        EXPECT_TRUE(Within(10, HasStruck)) << files;
    }
}

TEST_F(CrowdedFightTest, AnEnclosedUnitStandsUntilThereIsAWay) {
    // The long row reaches both edges of the ground.
    for (const auto& comrades : {Ring(), Rank(43)}) {
        Crowd(comrades);
        // Gives the unit time to try and to settle. The fifty looks that follow cover five
        // seconds, in which it may neither play a walking animation nor drift away.
        RunSeconds(3);
        const Vector3 place = Player().WorldPos();
        for (int look = 0; look < 50; ++look) {
            RunSeconds(0.1);
            ASSERT_EQ(Player().AnimComp().AnimState(), SpriteAnimStateEnum::ANIM_STAND) << comrades.size();
            ASSERT_LT(Distance(Player().WorldPos(), place), 0.1f) << comrades.size();
        }
        for (size_t index = 1; index <= comrades.size(); ++index) {
            // Opens a way of three places in both formations. In the ring these are the comrades
            // at 0, 45 and 315 degrees, 0.1 and about 0.36 away from the point; in the row they
            // are the files at z = 0 and ±0.37. The fallen stay in the list, so the indices remain
            // valid during the loop.
            if (Distance(comrades[index - 1], {0.4f, 0, 0}) < 0.5f) Fell(Player(index));
        }
        EXPECT_TRUE(Within(5, HasStruck)) << comrades.size();
    }
}

TEST_F(CrowdedFightTest, AUnitFindsANarrowGapUnderAFlyingComrade) {
    // A row with one gap, 1.33 soldiers wide. The way around the row is too long for this test.
    std::vector<Vector3> wall;
    for (int side : {-1, 1}) {
        // The innermost files stand 0.42 to each side of z = 1.5, which leaves 0.84 between their
        // centres. The row reaches from about z = -5.95 to 8.95.
        for (int file = 0; file < 20; ++file) wall.push_back({0.4f, 0, 1.5f + side * (0.42f + 0.37f * file)});
    }
    wall.push_back({0.4f, 4, 1.5f});
    Crowd(wall);
    // The last comrade hangs at height 4 over the gap and must not count as an obstacle there. It
    // is placed again once its movement is disabled, so that it stays up.
    Player(wall.size()).MoveComp().Enable(false);
    Place(Player(wall.size()), wall.back());
    EXPECT_TRUE(Within(10, HasStruck));
}

TEST_F(CrowdedFightTest, ABlockedRunToTheFlankEndsSoon) {
    Crowd(Ring());
    // The ring leaves no way to the goal. The run has to give up and turn into following, or the
    // unit would be stuck in its opening move.
    Player().StateComp().PrewarBehaviorMoveToPos({5, 0, 0});
    EXPECT_TRUE(Within(1.5, [] { return StateOf(Player()) == StateConfig::STATE_FOLLOW; }));
}

TEST_F(FightTest, AUnitWithAFreeWayKeepsItsNewTarget) {
    RowOf(Pan).ArmyCount.Set(1);
    Deploy(Format("3:{0}", Army(Pan)), "1\n2,2");
    Place(Player(), {4, 0, 0});
    Place(Enemy(0), {5.5f, 0, 0});
    Place(Enemy(1), {-4, 0, 0});
    Player().StateComp().Follow(Enemy(0));
    RunSeconds(0.3);
    // The new target is 8 away and the old one only about 1.5. Ending below x = 3 shows that the
    // unit has gone towards the new one and has not turned back to the nearer enemy.
    Player().StateComp().Follow(Enemy(1));
    RunSeconds(2);
    EXPECT_LT(Player().WorldPos().x, 3);
}

TEST_F(FightTest, EachKindHitsWithEachAttackAndEachFourthIsSpecial) {
    // Kinds are numbered without gaps, so the first number without a table row ends the loop.
    for (int kind = Pan; Cfg::C::CArmyCfg::I(Army(static_cast<Kind>(kind))); ++kind) {
        Duel(static_cast<Kind>(kind), SpriteConfig::IsLongRangeSprite(kind) ? 3.5f : 0.55f);
        Player().FightComp().Attack(Enemy());
        // Breaks off a first attack before it lands. It must count neither towards the fourth blow
        // nor as a hit, or the special blows would come too early and the hits below would be one
        // too many.
        Player().Halt();
        Player().FightComp().Attack(Enemy());
        for (int blow = 1; blow <= 8; ++blow) {
            // With a skill of its own, a kind uses it at blows 4 and 8. At the other blows, and
            // for kinds without a skill, the id in use equals the kind.
            const bool isSpecial = Player().Data->skillId > 0 && blow % 4 == 0;
            ASSERT_TRUE(Within(5, [] { return StateOf(Player()) == StateConfig::STATE_ATTACK; })) << kind;
            EXPECT_EQ(Player().EffectComp().UseSkillId(), isSpecial ? Player().Data->skillId : kind) << kind;
            ASSERT_TRUE(Within(2, [] { return StateOf(Player()) != StateConfig::STATE_ATTACK; })) << kind;
        }
        Player().StateComp().Stand();
        // Lets projectiles that are still in the air arrive before the life is read.
        RunSeconds(4);
        // Divides the lost life by the damage of one blow. Eight blows make eight hits, so a
        // special blow hurts as much as a common one; Snip hits twice per attack.
        const int hits = std::lround((kPlentyOfLife - LifeOf(Enemy())) / FightManager::Hurt(Player(), Enemy()));
        EXPECT_EQ(hits, kind == Snip ? 16 : 8) << kind;
    }
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(FightTest, AGroupSkillHitsNeighboursUpToItsLimit) {
    Cfg::C::CArmySkillCfg::I(Sizzle)->TargetLim.Set(2);
    Deploy("3:105001", "1\n2,2,0,0,2\n2");
    Place(Player(), Enemy().WorldPos() - Vector3{3, 0, 0});
    Player().FightComp().Attack(Enemy());
    ASSERT_TRUE(Within(2, [] { return LifeOf(Enemy()) < RowOf(Buckler).MaxHp(); }));
    std::vector<bool> hurt;
    for (const Ref<TActor>& enemy : Enemies()) hurt.push_back(LifeOf(*enemy) < RowOf(Buckler).MaxHp());
    // The limit of 2 includes the target itself: it and one neighbour are hurt, the other two
    // enemies are not.
    EXPECT_THAT(hurt, ElementsAre(true, true, false, false));
}

TEST_F(FightTest, AUnitThatDiesDuringItsAttackDealsNoDamage) {
    for (const Kind kind : {Pan, Snip}) {
        Duel(kind, 0.5f);
        Player().FightComp().Attack(Enemy());
        // Two frames are enough to begin the attack but not to land it. The two seconds after the
        // death would reveal a blow that is still pending.
        RunFrames(2);
        Fell(Player());
        RunSeconds(2);
        EXPECT_EQ(StateOf(Player()), StateConfig::STATE_DIE);
        EXPECT_EQ(LifeOf(Enemy()), kPlentyOfLife);
        EXPECT_EQ(OnField(SpriteCampEnum::CAMP_SELF), 0);
    }
}

TEST_F(FightTest, ABlockedUnitStepsAsideAndALongRangeUnitKeepsItsDistance) {
    Duel(Pan, 5);
    const Vector3 start = Player().WorldPos();
    Player().FightComp().Attack(Enemy());
    for (int frame = 0; frame < 30; ++frame) {
        // Set before every frame, so the unit cannot move even if it starts its agent again. It
        // must take this for a blocked way.
        Player().MoveComp().Agent()->stopped = true;
        RunFrame();
    }
    float widest = 0;
    for (int frame = 0; frame < 150; ++frame) {
        RunFrame();
        widest = std::max(widest, std::abs(Player().WorldPos().z - start.z));
    }
    // One side-step lasts about 0.8 seconds at the agent's speed. Repeated steps to the same side
    // would add up to more than the tolerance allows.
    EXPECT_NEAR(widest, 0.8f * Player().MoveComp().Agent()->speed, 0.2f) << "It makes one side-step, not several";

    Duel(Twang, 6);
    Player().FightComp().Attack(Enemy());
    RunSeconds(10);
    EXPECT_GT(Enemy().WorldPos().x - Player().WorldPos().x, 3.5f);
}

TEST_F(FightTest, OpeningMovesTargetTheirOwnFlankOrTheFront) {
    using enum SoliderAreaEnum;
    using enum SoliderPrewarBehaviorEnum;
    // Enemies in the areas 1, 3 and 2.
    Deploy("3:112001", "1\n1,0,0,0,0,0,0,0,1\n\n\n\n1");
    const std::tuple<SoliderPrewarBehaviorEnum, SoliderAreaEnum, int> cases[] = {
        {BEHAVIOR_FRONT_NEAREST, SOLIDER_AREA_5, 1},     {BEHAVIOR_FRONT_FRONT, SOLIDER_AREA_4, 2},
        {BEHAVIOR_BACK_FARTHEST, SOLIDER_AREA_1, 3},     {BEHAVIOR_BACK_FARTHEST, SOLIDER_AREA_2, 2},
        {BEHAVIOR_FRONT_MIDDLE, SOLIDER_AREA_3, 3},      {BEHAVIOR_FRONT_MIDDLE, SOLIDER_AREA_6, 2},
        {BEHAVIOR_FRONT_BACK, SOLIDER_AREA_2, 6},        {BEHAVIOR_FRONT_MIDDLE_OUTSIDE, SOLIDER_AREA_2, 4},
        {BEHAVIOR_FRONT_BACK_VERTEX, SOLIDER_AREA_1, 3}, {BEHAVIOR_FRONT_FRONT_POINT, SOLIDER_AREA_NONE, 0}};
    // Odd and even areas are the two flanks, and the aimed-at area is on the unit's own flank in
    // each case that has one. From area 6 the middle would be area 4, which is empty, so the front
    // area 2 is taken. The moves to 6 and 4 keep their aim although no enemy stands there. Without
    // an own area the result is 0.
    for (const auto& [type, own, aimedAt] : cases) {
        const auto behavior = Game::Comp::PrewarUtils::CreatePrewarBehavior(Player(), own, type);
        EXPECT_EQ(static_cast<int>(behavior->FindAreaTargetType()), aimedAt) << static_cast<int>(type);
    }
}

TEST_F(FightTest, BonkFlashesClickFliesAndSnipRunsToTheFlank) {
    const std::pair<Kind, int> cases[] = {{Bonk, StateConfig::PREWAR_BEHAVIOR_FLASH_TO_POS_STATE},
                                          {Click, StateConfig::PREWAR_BEHAVIOR_FLY_TO_POS_STATE},
                                          {Snip, StateConfig::PREWAR_BEHAVIOR_MOVETO_POS_STATE}};
    for (const auto& [kind, state] : cases) {
        Duel(kind, 7);
        Player().PrewarComp().StartSpritePrewarBehavior();
        ASSERT_TRUE(Within(1.1, [&, state = state] { return StateOf(Player()) == state; })) << kind;
        // Flashing and flying units cannot be attacked during their opening move, while a running
        // one can.
        EXPECT_EQ(Player().FightComp().IsCanBeAttack(), kind == Snip);

        float highest = 0;
        // The condition is evaluated before each frame, so it also serves to record the greatest
        // height. Click rises 3 above the 0.27 at which a unit stands.
        ASSERT_TRUE(Within(9, [&, state = state] {
            highest = std::max(highest, Player().WorldPos().y);
            return StateOf(Player()) != state;
        }));
        EXPECT_NEAR(highest, kind == Click ? 3.27f : 0.27f, 0.05f);
        EXPECT_GT(Player().WorldPos().x, 9);
        EXPECT_GT(std::abs(Player().WorldPos().z), 2);
        EXPECT_TRUE(Player().FightComp().IsCanBeAttack());
    }
}

TEST_F(FightTest, AVictoryBringsAFlyingUnitToTheGround) {
    Duel(Click, 7);
    runner.Start(1);
    ASSERT_TRUE(Within(3, [] { return Player().WorldPos().y > 3; }));
    // The fight ends in mid-air. The unit must come down to its standing height and not cheer
    // where it was.
    Fell(Enemy());
    RunSeconds(0.5);
    EXPECT_EQ(StateOf(Player()), StateConfig::STATE_WIN);
    EXPECT_NEAR(Player().WorldPos().y, 0.27f, 0.01f);
}

TEST_F(FightTest, ABombDoesNotFollowAReusedUnit) {
    Deploy(Format("0:{0}", Army(Pan)), "1\n9");
    // Only a spawned soldier returns to the pool after its death, so the target has to be one.
    BattleRunner::Spawn(Army(Pan), Enemy().WorldPos() - Vector3{3, 0, 0});
    const Ref<TActor> soldier = Players().back();
    Enemy().FightComp().Attack(soldier);
    RunSeconds(0.5);
    Enemy().StateComp().Stand();
    Fell(*soldier);
    // Leaves time for the dead soldier to be pooled while the bomb is still on its way.
    RunSeconds(0.7);

    BattleRunner::Spawn(Army(Pan), {-3, 0, 0});
    // Without the same actor being handed out again, the check of its life would prove nothing.
    ASSERT_EQ(Players().back(), soldier);
    RunSeconds(2);
    EXPECT_EQ(LifeOf(*soldier), RowOf(Pan).MaxHp());
}

TEST_F(FightTest, DeathCancelsADelayedStart) {
    Deploy("3:108001", "1\n2");
    runner.Start(1);
    // Falls before its opening move begins. The delayed start must not bring the dead unit into
    // another state.
    Fell(Player());
    RunSeconds(1.5);
    EXPECT_EQ(StateOf(Player()), StateConfig::STATE_DIE);
}

TEST_F(FightTest, ARecoveryCancelsEverythingThatIsPending) {
    runner.Deploy({.board = MixedBoard(12, 1), .levelText = MixedLevel(42, 1), .difficulty = 1});
    // The moments are spread over the fight, so recoveries interrupt different phases of it.
    for (const double seconds : {0.1, 0.5, 1.5, 4.1, 5.3, 7.7}) {
        runner.Start(1);
        RunSeconds(seconds);
        GameLevelMgr::I().GameLevelRecovery();
        // Anything that survived the recovery would strike, move or change a state within this
        // time.
        RunSeconds(4);
        for (const Units& side : {Players(), Enemies()}) {
            for (const Ref<TActor>& unit : side) {
                ASSERT_EQ(StateOf(*unit), StateConfig::STATE_STAND) << seconds;
                ASSERT_EQ(LifeOf(*unit), unit->Data->ArmyTable->MaxHp()) << seconds;
                ASSERT_LT((unit->WorldPos() - unit->MoveComp().InitPosition()).Length(), 0.25f) << seconds;
            }
        }
        int filed = 0;
        // Area 0 holds units without an area. Summed over all areas each of the 42 soldiers must
        // be filed once; a lost or doubled entry changes the sum.
        for (int area = 0; area <= 6; ++area) {
            filed += SpriteManager::I().FindAreaSpriteCount(SpriteCampEnum::CAMP_SELF, SoliderAreaEnum(area));
        }
        EXPECT_EQ(filed, 42);
    }
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(FightTest, DeadEnemiesShareTheGoldWhichIsPaidAfterTheCheering) {
    Game::Data::GameData& game = Game::Data::GameData::I();
    GameLevelMgr::I().Init();
    const int goldBefore = game.CurrencyData().ResGold();
    const auto win = [&] {
        runner.Start(1);
        // An own soldier that falls brings no gold, so the sum stays 0 until enemies die.
        Fell(Player());
        EXPECT_EQ(game.CurrencyData().levelGold, 0);
        for (const Ref<TActor>& enemy : Enemies()) Fell(*enemy);
        // The shares must add up to the full reward, without a rest lost in the division.
        EXPECT_EQ(game.CurrencyData().levelGold, game.LevelData().LevelReward());
        EXPECT_EQ(StateOf(Player(1)), StateConfig::STATE_WIN);
        RunSeconds(1.9);
    };
    win();
    // Comes 1.9 seconds after the victory, just before the payment, and must cancel it. The level
    // therefore stays 1.
    GameLevelMgr::I().GameLevelRecovery();
    RunSeconds(1);
    EXPECT_EQ(game.LevelData().CurrGameLevel(), 1);

    // Read before the second victory, because that one moves the game on to the next level.
    const int reward = game.LevelData().LevelReward();
    win();
    // Deaths while cheering must not turn the victory into a defeat. The payment falls between 1.9
    // and 2.1 seconds, and the gold has grown by one reward although there were two victories.
    for (const Ref<TActor>& soldier : Players()) Fell(*soldier);
    RunSeconds(0.2);
    EXPECT_EQ(game.LevelData().CurrGameLevel(), 2);
    EXPECT_EQ(game.CurrencyData().ResGold(), goldBefore + reward);
}

TEST_F(FightTest, AListenerThatThrowsDoesNotPreventTheNextFight) {
    for (const auto event : {TEventType::UpdateSelfSpriteCount, TEventType::UpdateEnemySpriteCount}) {
        EventMgr::RegisterEvent(event, Callback<>([] { throw std::runtime_error("a listener's mistake"); }), "test");
    }
    Deploy("3:112001", "1\n2,1");
    for (int fight = 0; fight < 2; ++fight) {
        // Shows in the second round that the recovery has revived all enemies despite the
        // exceptions.
        ASSERT_TRUE(std::ranges::all_of(Enemies(), [](const Ref<TActor>& enemy) { return enemy->IsStanding(); }));
        runner.Start(1);
        EXPECT_EQ(runner.RunToEnd().winner, SpriteCampEnum::CAMP_SELF);
        GameLevelMgr::I().GameLevelRecovery();
    }
}

TEST_F(FightTest, TheNextPracticeMayBeginAtTheLastHit) {
    int begun = 0;
    const auto begin = [&] {
        ++begun;
        // Replaces both armies from inside the notification, while the hit that caused it is still
        // being handled.
        GameLevelMgr::I().InitPractice({.board = *ParseBoard("3:102001"), .levelText = "1\n2", .difficulty = 1});
    };
    for (const auto event : {TEventType::UpdateSelfSpriteCount, TEventType::UpdateEnemySpriteCount}) {
        EventMgr::RegisterEvent(event, Callback<>(begin), "test");
    }
    for (const Kind kind : {Pan, Snip, Twang, Sizzle}) {
        for (const bool playerWins : {true, false}) {
            Duel(kind, SpriteConfig::IsLongRangeSprite(kind) ? 3.5f : 0.55f, kind);
            TActor& winner = playerWins ? Player() : Enemy();
            TActor& loser = playerWins ? Enemy() : Player();
            loser.Data->SetAttribute(SpriteConfig::SPRITE_CURR_HP, 1);
            // Cleared after the deployment, so that only what follows the attack is counted.
            begun = 0;
            // The new practice may replace both actors during this attack, so the two references
            // are not used afterwards.
            winner.FightComp().Attack(loser);
            EXPECT_TRUE(Within(3, [&] { return begun > 0; })) << kind << playerWins;
            RunSeconds(1);
            // One beginning is expected: neither the rest of the old hit nor the new practice
            // itself may trigger another.
            EXPECT_EQ(begun, 1) << kind << playerWins;
        }
    }
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(FightTest, AnEmptyBoardLosesOnlyWhenTheFightStarts) {
    Deploy("", "1\n1");
    // Counting zero soldiers before the start must not end the fight, or a player could lose while
    // still setting up the board.
    GameLevelMgr::I().playerArmy->UpdateSpriteAliveCount();
    EXPECT_FALSE(FightManager::I().IsFightDone());
    runner.Start(1);
    EXPECT_EQ(runner.RunToEnd().winner, SpriteCampEnum::CAMP_ENEMY);
    EXPECT_EQ(StateOf(Enemy()), StateConfig::STATE_WIN);
}

}  // namespace
