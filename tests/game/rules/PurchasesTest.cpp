/*
 * Checks what purchases, exchanges, victories and adverts take and give. Each test sets up money,
 * level or free places, calls the shop's functions and compares the stored record, so that
 * payment, delivery and counters are checked together as they were saved. Gold packs run in cycles
 * whose last pack holds three cards, and a refused purchase must change neither the money nor the
 * position in the cycle. Time is moved through the test's clock, on which the cooldowns and the
 * daily count depend.
 */
#include "game/shop/Purchases.h"

#include "foundation/config/rows/CCashCardCfg.h"
#include "foundation/config/rows/CFightcardCfg.h"
#include "foundation/config/rows/CLevelRewardCfg.h"
#include "foundation/config/rows/CShopCfg.h"
#include "game/progress/Victory.h"
#include "game/shop/AdvertReward.h"
#include "net/events/EventMgr.h"
#include "net/link/GameClock.h"
#include "tests/support/game/GameTest.h"

using namespace std::chrono_literals;
using Game::Data::HeroGameData;
using Game::Data::Victory;
using Game::Data::Purchases::Pack;
using Game::Data::Purchases::Refusal;

namespace {

namespace Adverts = Game::Data::AdvertReward;
namespace Purchases = Game::Data::Purchases;

class PurchasesTest : public GameTest {
protected:
    // Fills places with armies until this many are left. It cannot free any, so tests call it with
    // falling counts.
    void LeaveFreePlaces(int count) {
        while (board.FreePlaces() > count) board.CreatMatrixByEmpty(kPan);
    }
    void Wait(std::chrono::seconds time) { clock.Advance(time.count()); }
};

TEST_F(PurchasesTest, TheLastPackOfACycleHasThreeCardsAtAThirdOfThePriceEach) {
    Start({.gold = 10'000, .diamonds = 200});
    const int price = Purchases::TermsOf(Pack::Gold).price;
    const int cycle = Purchases::CycleLength();
    // Buys all packs but the last of the cycle; each holds one card and raises the stored count by
    // one.
    for (int pack = 1; pack < cycle; ++pack) {
        EXPECT_EQ(Purchases::Buy(Pack::Gold).armyIds.size(), 1);
        EXPECT_EQ(StoredRecord().FlashcardCount, pack);
    }
    EXPECT_EQ(game.HeroData().DiamondDrawList().weights, Cfg::C::CCashCardCfg::I(1)->Weights2());
    // This purchase comes between the gold packs on purpose: it must not use up the bonus, which
    // the next gold pack still brings.
    EXPECT_EQ(Purchases::Buy(Pack::Diamond).armyIds.size(), 1);
    EXPECT_EQ(StoredRecord().DiamondResCount, 0);
    EXPECT_EQ(StoredRecord().FlashcardCostType, 1);

    const Purchases::Draw bonus = Purchases::Buy(Pack::Gold);
    const cspb::SyncData record = StoredRecord();
    ASSERT_EQ(bonus.armyIds.size(), 3);
    // The price of a card is rounded down before it is multiplied. A price of 200 would give 66
    // for each card and 198 for the pack, so 2 less than the full price is charged.
    EXPECT_EQ(record.GoldResCount, 10'000 - (cycle - 1) * price - price / 3 * 3);
    EXPECT_EQ(record.FlashcardCost, price / 3);
    EXPECT_EQ(record.FlashcardCount, 0);
    EXPECT_EQ(record.Flushcard.back().ArmyId, bonus.armyIds.back());
    // Three armies from the start, one from each of the cycle - 1 gold packs and the diamond pack,
    // and three from the bonus.
    EXPECT_EQ(StoredBoard().size() + StoredBag().size(), 3 + cycle + 3);
    EXPECT_TRUE(game.HeroData().soliderDic.at(bonus.armyIds.back()).isOwn);
}

TEST_F(PurchasesTest, APaidArmyIsDeliveredEvenIfALabelCannotShowTheNewAmount) {
    Start({.gold = 10'000});
    const int places = board.FreePlaces();
    // The listener throws while the new amount is being announced. The exception must not get
    // between the payment and the delivery of the army.
    EventMgr::RegisterEvent(TEventType::UpdateCoinCount, Callback<>([] { throw std::runtime_error(""); }), this);
    EXPECT_EQ(Purchases::Buy(Pack::Gold).armyIds.size(), 1);
    EXPECT_EQ(board.FreePlaces(), places - 1);
    EXPECT_LT(StoredRecord().GoldResCount, 10'000);
}

TEST_F(PurchasesTest, WithoutMoneyOrRoomNothingIsChargedOrCounted) {
    Start({.gold = 99, .diamonds = 199});
    // Moves to the end of the cycle, so the next gold pack needs three places.
    game.HeroData().GoldNumCha = Purchases::CycleLength() - 1;
    EXPECT_EQ(Purchases::Buy(Pack::Gold).refusal, Refusal::NotEnoughGold);
    EXPECT_EQ(Purchases::Buy(Pack::Diamond).refusal, Refusal::NotEnoughDiamonds);

    // Adds to the amounts: 99 and 199 become 100 gold and 400 diamonds, enough for two diamond
    // packs.
    game.CurrencyData().OnSyncCurrencyData(1, 201);
    LeaveFreePlaces(2);
    // Two places are too few for three cards, and a part of the pack is not delivered either.
    EXPECT_EQ(Purchases::Buy(Pack::Gold).refusal, Refusal::NoRoom);
    LeaveFreePlaces(1);
    // The single card takes the last place and is reported with position -1 instead of a cell. The
    // second attempt could be paid with the remaining 200 diamonds and fails for lack of room.
    EXPECT_THAT(Purchases::Buy(Pack::Diamond).posIds, testing::ElementsAre(-1));
    EXPECT_EQ(Purchases::Buy(Pack::Diamond).refusal, Refusal::NoRoom);
    EXPECT_EQ(StoredRecord().GoldResCount, 100);
    EXPECT_EQ(StoredRecord().DiamondResCount, 200);
    EXPECT_EQ(Purchases::TermsOf(Pack::Gold).cardCount, 3);
}

TEST_F(PurchasesTest, AListWithoutAValidCardChargesNothing) {
    Start({.gold = 500});
    // Each pair holds card ids and their weights as text. The lists are empty, have no positive
    // weight, differ in length, contain a negative weight or one that is no number, or name an id
    // that is no army.
    const HeroGameData::CardList lists[] = {{{}, {}},
                                            {{"101001"}, {"0"}},
                                            {{"101001"}, {"1", "1"}},
                                            {{"101001", "102001"}, {"5", "-1"}},
                                            {{"101001"}, {"x"}},
                                            {{"999"}, {"1"}},
                                            {{"3"}, {"1"}}};
    for (const auto& list : lists) EXPECT_EQ(game.HeroData().DradCard(list, 100, 0), HeroGameData::kNoCard);
    // An unknown id with weight 0 does not spoil the list, since the other card can still be
    // drawn. This is the one draw that is paid for, hence 400 gold left of 500.
    EXPECT_EQ(game.HeroData().DradCard({{"999", "103001"}, {"0", "1"}}, 100, 0), kPoker);
    EXPECT_EQ(StoredRecord().GoldResCount, 400);
}

TEST_F(PurchasesTest, ALevelBracketStartsAtItsStageAndTheLastOneHasNoEnd) {
    Start();
    const auto& brackets = Cfg::C::CFightcardCfg::RawList();
    for (size_t index = 1; index < brackets.size(); ++index) {
        for (const size_t bracket : {index - 1, index}) {
            // Tests both sides of each boundary. For a bracket that starts at stage 20, level 19
            // must still have the terms of the one before and level 20 its own.
            game.LevelData().SetCurrGameLevel(brackets[index]->Stage() - (index - bracket));
            ASSERT_EQ(Purchases::TermsOf(Pack::Gold).price, brackets[bracket]->Cost());
            ASSERT_EQ(game.HeroData().SingleDrawList().cards, brackets[bracket]->Card1());
        }
    }
    game.LevelData().SetCurrGameLevel(1'000'000);
    EXPECT_EQ(Purchases::TermsOf(Pack::Gold).price, brackets.back()->Cost());
}

TEST_F(PurchasesTest, AnExchangeCostsExactlyItsPrice) {
    Start();
    const auto offer = Cfg::C::CShopCfg::I(1);
    game.CurrencyData().SetResGold(0);
    // Exactly the price, so the first exchange leaves 0 and the second must be refused. The
    // unknown offer before them must not take any of it.
    game.CurrencyData().SetResDiamond(static_cast<int>(offer->Price()));
    EXPECT_EQ(Purchases::Exchange(99), Refusal::NotOnOffer);
    EXPECT_EQ(Purchases::Exchange(1), Refusal::None);
    EXPECT_EQ(Purchases::Exchange(1), Refusal::NotEnoughDiamonds);
    EXPECT_EQ(StoredRecord().GoldResCount, offer->Amount());
    EXPECT_EQ(StoredRecord().DiamondResCount, 0);
}

TEST_F(PurchasesTest, AVictorySavesItsArmyAtOnceOrReportsThatThereIsNoRoom) {
    Start({.level = 10});
    // The reward belongs to the level that was won, 10, and is read before the victory raises the
    // level to 11.
    const auto reward = Cfg::C::CLevelRewardCfg::I(10);
    EXPECT_TRUE(Victory::GrantRewards().isArmyPlaced);
    EXPECT_THAT(StoredBoard(), testing::Contains(testing::Pair(testing::_, reward->RewardArmy())));
    EXPECT_TRUE(game.HeroData().soliderDic.at(reward->RewardArmy()).isOwn);
    EXPECT_EQ(StoredRecord().GoldResCount, reward->Reward());
    EXPECT_EQ(StoredRecord().DiamondResCount, reward->RewardGem());
    EXPECT_EQ(StoredRecord().CurrentLevel, 11);

    // The first victory leads from 599 to 600, and the places are filled after it. The victory on
    // 600 brings an army that finds no room; this is reported, and the level still rises to 601.
    game.LevelData().SetCurrGameLevel(599);
    Victory::GrantRewards();
    LeaveFreePlaces(0);
    EXPECT_NE(Victory::GrantRewards().armyId, 0);
    EXPECT_FALSE(Victory::Last().isArmyPlaced);
    EXPECT_EQ(StoredRecord().CurrentLevel, 601);
}

TEST_F(PurchasesTest, AmountsAndLevelSaturate) {
    constexpr int kMost = std::numeric_limits<int>::max();
    // Every amount is at the largest int or one below it, so an ordinary addition would overflow,
    // which is undefined for signed numbers. The rewards are still granted, and the values stop at
    // the limit.
    Start({.level = kMost, .gold = kMost - 1, .diamonds = kMost});
    Victory::GrantRewards();
    EXPECT_TRUE(Adverts::Grant());
    EXPECT_EQ(StoredRecord().GoldResCount, kMost);
    EXPECT_EQ(StoredRecord().DiamondResCount, kMost);
    EXPECT_EQ(StoredRecord().CurrentLevel, kMost);
}

TEST_F(PurchasesTest, AdvertsAreCountedPerDayAndTheCooldownContinuesAfterMidnight) {
    Start(SavedGame{});
    const std::chrono::seconds cooldown(Adverts::CooldownSeconds());
    // Stops one short of the daily number; the second Grant in each pass shows that the cooldown
    // blocks a repeat.
    for (int advert = 1; advert < Adverts::PerDay(); ++advert) {
        EXPECT_TRUE(Adverts::Grant());
        EXPECT_FALSE(Adverts::Grant());
        Wait(cooldown);
    }
    // Waits until ten seconds before midnight: the rest of the day, less 10 seconds. At 15:00:00
    // this is 8 hours, 59 minutes and 50 seconds.
    Wait(24h - std::chrono::seconds(GameClock::Now() / 1000) % 24h - 10s);
    EXPECT_TRUE(Adverts::Grant());
    EXPECT_EQ(Adverts::Check(), Adverts::Refusal::UsedUp);

    // Ten seconds after midnight the count is full again, but 20 seconds of the cooldown have
    // passed and the rest still has to be waited for.
    Wait(20s);
    EXPECT_EQ(Adverts::LeftToday(), Adverts::PerDay());
    EXPECT_EQ(Adverts::CooldownLeftMilliseconds(), (cooldown - 20s) / 1ms);
    Wait(cooldown);
    EXPECT_TRUE(Adverts::Grant());
    EXPECT_EQ(StoredRecord().WatchAdsCount, 1);
    EXPECT_EQ(StoredRecord().DiamondResCount, (Adverts::PerDay() + 1) * Adverts::Diamonds());
}

TEST_F(PurchasesTest, SettingTheClockBackCostsOneCooldownAtMost) {
    Start();
    // The last advert seems to lie 1000 hours ahead, as after the clock was set back. The
    // remaining time must be capped at one cooldown, or the player would wait for all those hours.
    game.ServerData().UpdateLastWatchAdsTime(GameClock::Now() + 1000h / 1ms);
    EXPECT_EQ(Adverts::Check(), Adverts::Refusal::CoolingDown);
    Wait(std::chrono::seconds(Adverts::CooldownSeconds()));
    EXPECT_EQ(Adverts::Check(), Adverts::Refusal::None);
}

TEST_F(PurchasesTest, TheCatalogueListsOwnedAndMissingKindsInRowsOfFour) {
    Start({.board = {{2, kPan}, {3, kPan + 1}, {4, 104001}}, .bag = {105003, 106001, 112001}});
    const auto sorted = game.HeroData().SortSolidersByFour();
    // Six armies but five kinds, because kPan and kPan + 1 are one kind. The first row takes four
    // of them, the second holds kind 12 alone, and its unused places are null.
    EXPECT_EQ(sorted.hasCount, 5);
    EXPECT_EQ(sorted.allCount, game.HeroData().soliderTypeDic.Size());
    ASSERT_EQ(sorted.hasSoliders.size(), 2);
    EXPECT_EQ(sorted.hasSoliders[1][0]->type, 12);
    EXPECT_EQ(sorted.hasSoliders[1][1], nullptr);
    EXPECT_EQ(sorted.noneSoliders.size(), 2);
    EXPECT_EQ(sorted.noneSoliders[0][0]->soliderSameTypeDic.Size(), 200);
}

TEST(CurrencyTextTest, AbbreviatesLargeAmounts) {
    // The unit is chosen before rounding, so 999'999 becomes 1000.0K and not 1M. A negative amount
    // is abbreviated by its size and keeps its sign.
    const std::pair<int64_t, const char*> cases[] = {{999, "999"},      {1000, "1K"},        {1500, "1.5K"},
                                                     {1999, "2.0K"},    {-1500, "-1.5K"},    {999'999, "1000.0K"},
                                                     {1'000'999, "1M"}, {2'500'000, "2.5M"}, {1'000'000'000, "1B"}};
    for (const auto& [amount, text] : cases) EXPECT_EQ(Game::Data::CurrencyGameData::GetResourceShowStr(amount), text);
}

}  // namespace
