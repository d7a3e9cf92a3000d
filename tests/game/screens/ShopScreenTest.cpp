// Packs, gold and free diamonds in the shop.

#include "engine/ui/UiRect.h"
#include "foundation/config/rows/CShopCfg.h"
#include "game/screens/shop/UIShop.h"
#include "game/shop/AdvertReward.h"
#include "net/link/GameClock.h"
#include "sdk/adverts/AppLovinAds.h"
#include "tests/game/screens/ScreenTest.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

namespace {

namespace AdvertReward = Game::Data::AdvertReward;
using testing::HasSubstr;

class ShopScreenTest : public ScreenTest {
protected:
    void OpenWith(const SavedGame& saved) {
        Start(saved);
        Tap("Buttom/Shop");
    }
    void Claim() {
        Tap("WatchForCoin/Button");
        Play(0.1);
    }
};

TEST_F(ShopScreenTest, AGoldPackIsPaidWhenConfirmedAndTheShopShowsEveryDraw) {
    OpenWith({.gold = 1000, .draws = 2});
    // Read from the button, so the question and the payment are compared with the price that the
    // player sees.
    const int price = std::stoi(TextAt("NormalCard/Button/Amount/Text"));
    Tap("NormalCard/Button");
    EXPECT_EQ(BoxText(), Format("Open a pack for {0} gold?", price));
    Tap("UIMsgBox/Root/Close");
    // Closing the box instead of agreeing must not cost anything.
    EXPECT_EQ(Gold(), 1000);

    Tap("NormalCard/Button");
    Agree();
    EXPECT_EQ(TextAt("NormalCard/Slider/Curr"), "3");
    // Another pack from within the popup is paid without a further question, which makes two
    // prices in all.
    Tap("Root/BtnMore");
    Tap("Root/BtnOK");
    // The counter started at 2 and both draws must reach the shop behind the popup, which has
    // stayed open.
    EXPECT_EQ(TextAt("NormalCard/Slider/Curr"), "4");
    EXPECT_EQ(Gold(), 1000 - 2 * price);
    // Armies drawn in the shop have no stars to wait for, so they may not stay hidden.
    EXPECT_EQ(HiddenArmies(), 0);
}

TEST_F(ShopScreenTest, APurchaseIsCheckedAgainWhenItIsConfirmed) {
    OpenWith({.gold = 1000});
    Tap("NormalCard/Button");
    while (board.FreePlaces() > 0) board.CreatMatrixByEmpty(kPan);
    // The places were filled while the question was open. Room has to be checked again at this
    // point, or the player would pay for armies that fit nowhere.
    Agree();
    EXPECT_NE(Toast(), "");
    EXPECT_FALSE(Shows("UILottery"));
    EXPECT_EQ(Gold(), 1000);
}

TEST_F(ShopScreenTest, TheSuperPackOffersFreeDiamondsWhenTheyAreUsedUp) {
    // Exactly enough for one super pack, so the balance is 0 afterwards.
    OpenWith({.diamonds = 200});
    Tap("SuperCard/Button");
    Agree();
    EXPECT_EQ(Diamonds(), 0);
    Tap("Root/BtnMore");
    EXPECT_EQ(BoxText(), "Whether to get more diamonds?");
    // Agreeing closes the popup and leads back to the shop, where the same pack now offers free
    // diamonds instead of a purchase.
    Agree();
    EXPECT_FALSE(Shows("UILottery"));

    Tap("SuperCard/Button");
    EXPECT_THAT(BoxText(), HasSubstr("free gems"));
    Agree();
    EXPECT_EQ(Diamonds(), AdvertReward::Diamonds());
}

TEST_F(ShopScreenTest, AnOfferOfGoldCostsItsPrice) {
    Start(SavedGame{});
    const auto offer = Cfg::C::CShopCfg::I(2);
    // The player gets just the price in diamonds, so the bar must read 0 after the trade.
    game.CurrencyData().OnSyncCurrencyData(0, static_cast<int>(offer->Price()));
    Tap("Buttom/Shop");
    Tap("CardGrid/Item2/Button");
    EXPECT_EQ(BoxText(),
              Format("Trade {0} gems for {1} gold?", TextAt("Item2/Button/Amount/Text"), TextAt("Item2/Num")));
    Agree();
    EXPECT_EQ(Gold(), offer->Amount());
    EXPECT_EQ(TextAt("Stone/Text"), "0");
    EXPECT_EQ(CountBelow("FlyRoot", "jinbi"), 10);
}

TEST_F(ShopScreenTest, FreeDiamondsArePaidAtOnceAndTheCooldownContinuesAfterMidnight) {
    constexpr int64_t kDay = 86'400'000;
    OpenWith({});
    // Moves the clock to ten seconds before the next midnight. At noon, 43,200 seconds of the day
    // are left, so it would advance by 43,190.
    clock.Advance((kDay - GameClock::Now() % kDay) / 1000.0 - 10);
    Claim();
    EXPECT_EQ(Diamonds(), AdvertReward::Diamonds());
    EXPECT_EQ(TextAt("CDText"), "01:00");
    EXPECT_EQ(TextAt("WatchForCoin/Curr"), "4");
    // The cooldown has just begun, so this claim must pay nothing.
    Claim();
    EXPECT_EQ(Diamonds(), AdvertReward::Diamonds());

    // Midnight passes during these 20 seconds. The daily count returns to 5, but the cooldown of
    // 60 seconds goes on and has about 40 left.
    Play(20);
    EXPECT_THAT(TextAt("CDText"), testing::AnyOf("00:40", "00:41"));
    EXPECT_EQ(TextAt("WatchForCoin/Curr"), "5");
    clock.Advance(40);
    // The jump of the clock plays no frames; the label and the button need some to catch up.
    Play(1.1);
    EXPECT_FALSE(Shows("CDText"));
    EXPECT_EQ(ColorAt("WatchForCoin/Button/Face"), Color::White());

    // A reward reported by the advert library is paid too, on top of the claimed one.
    AppLovinAds::Instance()->EditorAppLovinEventReceived("REWARDAPPROVEDINFO");
    EXPECT_EQ(Diamonds(), 2 * AdvertReward::Diamonds());
}

TEST_F(ShopScreenTest, AfterTheClockWasSetBackTheMessageBoxWaitsForOneCooldownAtMost) {
    OpenWith({});
    // The last advert now lies 30 minutes in the future. Counting from it would give a wait of 31
    // minutes, but the box may show one minute at most.
    game.ServerData().UpdateLastWatchAdsTime(GameClock::Now() + 30 * 60'000);
    Tap("SuperCard/Button");
    EXPECT_THAT(BoxText(), HasSubstr("free gems"));
    EXPECT_THAT(TextAt("UIMsgBox/Root/Button/Text"), testing::AnyOf("01:00", "00:59"));
}

TEST_F(ShopScreenTest, WithoutAdvertsLeftTheButtonShowsABoxAndThePromptAToast) {
    OpenWith({});
    for (int advert = 0; advert < AdvertReward::PerDay(); ++advert) {
        Claim();
        // Skips the cooldown after each claim, so that the daily limit is what stops the last one.
        clock.Advance(AdvertReward::CooldownSeconds());
    }
    EXPECT_EQ(TextAt("WatchForCoin/Curr"), "0");
    EXPECT_EQ(ColorAt("WatchForCoin/Button/Face"), UITools::GameColor::Grey);
    Claim();
    EXPECT_THAT(BoxText(), HasSubstr("all for today"));
    EXPECT_FALSE(Shows("UIMsgBox/Root/Title"));
    Agree();

    // The diamonds earned so far do not buy this offer, so it leads to the prompt for free ones.
    // With the adverts used up, agreeing shows a toast and pays nothing.
    Tap("CardGrid/Item3/Button");
    Agree();
    EXPECT_THAT(Toast(), HasSubstr("all for today"));
    EXPECT_EQ(Diamonds(), AdvertReward::PerDay() * AdvertReward::Diamonds());
}

TEST_F(ShopScreenTest, ScrollingToTheGoldStopsAtTheEndOfThePage) {
    Start(SavedGame{});
    const auto page = [] { return Find("BG/View")->GetComponent<UiRect>()->WorldExtent(); };
    Tap("Gold/Add");
    Play(1);
    EXPECT_NEAR(page().y, 0, 0.5f);

    // Puts the view somewhere else first, so that scrolling to the bottom has a distance to cover.
    UI::UIShop::PlaceView({0, -300}, {0, 0});
    UI::WndMgr::Get<UI::UIShop>()->ScrollToBottom();
    Play(1);
    EXPECT_NEAR(page().y, 0, 0.5f);
    Tap("Buttom/Home");
    Tap("Buttom/Shop");
    // Entering through the tab starts at the usual place again and does not keep the position from
    // the last visit.
    EXPECT_NEAR(page().y, -200, 0.5f);
}

}  // namespace
