/*
 * Checks the gold that accumulates while time passes. The amount follows from the start time, the
 * current time and the rate of the player's level, so the tests move the start time or the clock
 * and then read the reward or the stored record. Collecting pays the gold out and sets the start
 * time to now.
 */
#include "foundation/config/rows/CFakeWarRewardCfg.h"
#include "game/idle/FakeWarManage.h"
#include "game/save/LocalCopy.h"
#include "game/save/SaveText.h"
#include "net/link/GameClock.h"
#include "tests/support/game/GameTest.h"

namespace {

class IdleRewardTest : public GameTest {
protected:
    static Game::Level::FakeWarReward& Reward() { return *Game::Sprite::FakeWar::FakeWarManage::I().fakeWarReward; }
    // Moves the start into the past instead of advancing the clock. The clock counts milliseconds,
    // hence the factor of 1000; a negative value puts the start in the future.
    static void HasRunFor(int64_t seconds) {
        Reward().fakeWarTime = GameClock::Now() - seconds * 1000;
        Reward().CalculateFakeWarReward();
    }
};

TEST_F(IdleRewardTest, GoldGrowsForSixHoursAndIsPartOfEverySave) {
    Start();
    EXPECT_NE(StoredRecord().FakeWarStartTimeStamp, 0);
    const int rate = Reward().nowOutputGold;
    // An hour and a half gives one and a half times the hourly rate. At exactly six hours the gold
    // has reached its limit but does not count as full yet; one second later it does, with the
    // same amount.
    const std::tuple<int, int, bool> cases[] = {
        {0, 0, false}, {5400, rate * 3 / 2, false}, {21'600, rate * 6, false}, {21'601, rate * 6, true}};
    for (const auto& [seconds, gold, isFull] : cases) {
        Reward().fakeWarTime = GameClock::Now() - seconds * 1000;
        // Nothing else recalculates the reward here, so saving has to do it itself.
        game.ServerData().SetLocalData();
        EXPECT_EQ(StoredRecord().FakeWarResCount, gold) << seconds;
        EXPECT_EQ(Reward().GetIsFull(), isFull) << seconds;
    }
}

TEST_F(IdleRewardTest, TheRateIsThatOfTheFirstTierAboveTheCurrentLevel) {
    Start();
    const auto& tiers = Cfg::C::CFakeWarRewardCfg::RawList();
    // A tier ends just below its own level: on reaching it, the next tier's rate applies. Beyond
    // the last tier its rate stays in force.
    const std::pair<int, int> rates[] = {{tiers[2]->Level() - 1, tiers[2]->Gold()},
                                         {tiers[2]->Level(), tiers[3]->Gold()},
                                         {1'000'000, tiers.back()->Gold()}};
    for (const auto& [level, rate] : rates) {
        game.LevelData().SetCurrGameLevel(level);
        EXPECT_EQ(Reward().nowOutputGold, rate) << level;
    }
}

TEST_F(IdleRewardTest, CollectingPaysOnceAndRestartsTheAccumulation) {
    Start({.gold = 5});
    HasRunFor(3600);
    EXPECT_TRUE(Reward().GetReward());
    const cspb::SyncData collected = StoredRecord();
    EXPECT_EQ(collected.GoldResCount, 5 + Reward().nowOutputGold);
    EXPECT_EQ(collected.FakeWarResCount, 0);
    EXPECT_EQ(collected.FakeWarStartTimeStamp, GameClock::Now());
    clock.Advance(1);
    // One second brings nothing to collect. The refused attempt must leave the start time alone,
    // or repeated attempts would keep the gold from growing; comparing the whole record covers
    // this.
    EXPECT_FALSE(Reward().GetReward());
    EXPECT_EQ(StoredRecord(), collected);
}

TEST_F(IdleRewardTest, SettingTheClockBackRemovesNoGold) {
    Start({.gold = 500});
    HasRunFor(-200'000'000'000);
    // The amount is negative here, and paying it out would take gold away. The attempt is refused,
    // yet it restarts the accumulation from now.
    EXPECT_LT(Reward().goldCount, 0);
    EXPECT_FALSE(Reward().GetReward());
    EXPECT_EQ(StoredRecord().GoldResCount, 500);
    EXPECT_EQ(StoredRecord().FakeWarStartTimeStamp, GameClock::Now());
}

TEST_F(IdleRewardTest, AStartTimeInTheFutureIsReplacedWhenTheGameStarts) {
    cspb::SyncData record = SavedGame{.gold = 5}.Record();
    record.FakeWarStartTimeStamp = 4'102'444'800'000;  // In the year 2100.
    // The record has to be written before Start, which loads it. If the future start were kept,
    // the hour that passes below would bring no reward.
    Game::Data::LocalCopy::Write(std::nullopt, Game::Data::SaveText::Write(record));
    Start();
    EXPECT_LE(StoredRecord().FakeWarStartTimeStamp, GameClock::Now());
    clock.Advance(3600);
    EXPECT_TRUE(Reward().GetReward());
}

}  // namespace
