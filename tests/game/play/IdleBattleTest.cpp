/*
 * Lets the idle battle run by itself on the test clock and checks its soldiers, coins and enemies.
 * One test counts coin events over a minute and then leaves for the battle screen, to see that
 * coins under way still arrive. The other kills all enemies within one frame and waits for the
 * whole group to return.
 */
#include "battle/units/TActor.h"
#include "foundation/audio/AudioMgr.h"
#include "game/idle/FakeWarManage.h"
#include "net/events/EventMgr.h"
#include "tests/support/game/GameTest.h"

using Game::Sprite::FakeWar::FakeWarManage;

namespace {

class IdleBattleTest : public GameTest {
protected:
    static constexpr int kSoundOfFall = 118;

    static size_t EnemiesAlive() { return FakeWarManage::I().fakeWarEnemy->GetEnemys().Size(); }

    FakeWarManage& war = FakeWarManage::I();
};

TEST_F(IdleBattleTest, TheSoldiersStayInTheirAreaAndAllCoinsArrive) {
    int bursts = 0;
    int arrivals = 0;
    int soundsOfFalls = 0;
    Start(SavedGame{});
    // Counted in each frame, because a sound could start and end unnoticed before a single check
    // at the end. The sum stays 0 only if no frame had one.
    afterEachFrame = [&] { soundsOfFalls += AudioMgr::Instance()->GetPlayingSourceInsCount(kSoundOfFall); };
    EventMgr::RegisterEvent(TEventType::FakeWarRewardGet, Callback<>([&] { ++bursts; }), "test");
    EventMgr::RegisterEvent(TEventType::FakeWarCloseGoldenChest, Callback<>([&] { ++arrivals; }), "test");
    Play(60);
    EXPECT_GT(bursts, 8);
    EXPECT_EQ(soundsOfFalls, 0);
    for (const auto& guard : war.fakeWarSelf->GetAllActors()) {
        EXPECT_EQ(guard->Data->GetAttribute(SpriteConfig::SPRITE_CURR_HP),
                  guard->Data->GetAttribute(SpriteConfig::SPRITE_MAX_HP));
        EXPECT_TRUE(war.IsInTargetPosRange(*guard, {2, 0, 98}, 25));
    }

    OpenBattleScreen();
    const int burstsAtHome = bursts;
    // No new burst may start on the battle screen, so these 20 seconds only let the last coins
    // land. Only then must both counters be equal. Arriving coins do not change ResGold.
    Play(20);
    EXPECT_EQ(bursts, burstsAtHome);
    EXPECT_EQ(arrivals, bursts);
    EXPECT_EQ(game.CurrencyData().ResGold(), 0);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(IdleBattleTest, EnemiesThatDieAtTheSameTimeAllRespawn) {
    Start(SavedGame{});
    for (const auto& [flag, enemy] : Game::Level::FakeWarEnemy::Living(war.fakeWarEnemy->GetEnemys())) {
        // The damage is far above the health of an enemy, and no frame runs between the hits, so
        // all five die at the same time.
        enemy->FightComp().Hurt(1'000'000);
    }
    EXPECT_EQ(EnemiesAlive(), 0);
    Play(2.7);
    EXPECT_EQ(EnemiesAlive(), 5);
    for (const auto& [flag, enemy] : war.fakeWarEnemy->GetEnemys()) {
        EXPECT_TRUE(enemy->IsStanding());
        // Respawned enemies must be on their own side of the field, not among the soldiers.
        EXPECT_GT(enemy->WorldPos().x, 9);
    }
}

}  // namespace
