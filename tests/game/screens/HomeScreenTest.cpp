// The home screen with its two bars and the popup of the idle reward.

#include "core/MainConfig.h"
#include "engine/animation/StateAnimator.h"
#include "engine/storage/Settings.h"
#include "engine/ui/UiRect.h"
#include "foundation/config/rows/CFakeWarRewardCfg.h"
#include "game/idle/FakeWarManage.h"
#include "game/screens/bars/TopResourceMgr.h"
#include "game/screens/bars/UIMain.h"
#include "game/screens/home/UIMainView.h"
#include "tests/game/screens/ScreenTest.h"
#include "ui/panels/GameHooks.h"
#include "ui/panels/WndMgr.h"

namespace {

using testing::ElementsAre;

class HomeScreenTest : public ScreenTest {
protected:
    static Game::Level::FakeWarReward& Reward() { return *Game::Sprite::FakeWar::FakeWarManage::I().fakeWarReward; }
    static Ref<UI::UIMainView> Home() { return UI::WndMgr::Get<UI::UIMainView>(); }

    // Moves the start of the reward into the past, in milliseconds, and has the screen redraw its
    // chest. One hour is 3,600,000; negative hours put the start into the future, as after a clock
    // that was set back.
    void LetGoldPileUp(double hours) {
        Reward().fakeWarTime -= static_cast<int64_t>(hours * 3'600'000);
        Home()->FlushFakeWarReward(false);
    }
    // The level is set in the data first, because the screen reads it from there when it is told
    // to refresh.
    void ShowLevel(int level) {
        game.LevelData().SetCurrGameLevel(level);
        Home()->SetGameLevelData();
    }
    static Ref<Material> MaterialOf(std::string_view path) { return Find(path)->GetComponent<Image>()->GetMaterial(); }
    // Lists the pages that are visible, in the fixed order above. A comparison with a single name
    // therefore also proves that the other two are closed.
    static std::vector<std::string> OpenPages() {
        std::vector<std::string> pages = {"UIMainView", "UIShop", "UIHero"};
        std::erase_if(pages, [](const std::string& page) { return !Shows(page); });
        return pages;
    }
};

TEST_F(HomeScreenTest, AllTenPanelsArePreloadedAndOnlyTheHomeScreenIsShown) {
    Start(SavedGame{});
    EXPECT_THAT(UI::WndMgr::Stack(),
                ElementsAre("UIMainView", "UIShop", "UIHero", "UISoliderInfoPop", "UILevel", "UIGameSetting",
                            "UIFakeWarRewardPop", "GetResources", "UIPopTips", "UISettlement"));
    for (const std::string& name : UI::WndMgr::Stack())
        EXPECT_EQ(UI::WndMgr::Get(name)->IsShow(), name == "UIMainView") << name;
}

TEST_F(HomeScreenTest, PreloadedLabelsUseTheStoredLanguage) {
    // Has to come before Start(), because the labels are filled while the panels are being
    // preloaded.
    Settings::SetString("LOCALIZATION_LANGUAGE_PLAYER_SETTING", "ChCfg");
    Start(SavedGame{});
    EXPECT_EQ(TextAt("Middle/Battle/Text"), "战斗");
    EXPECT_EQ(TextAt("Buttom/Shop/Img/Text"), "商店");
}

TEST_F(HomeScreenTest, ThePageShowsTheTenLevelsAroundTheCurrentOne) {
    Start(SavedGame{});
    // A page starts at a level ending in 1: level 37 is on the page from 31 to 40, as item 7. The
    // largest int also ends in 7, so its page starts 6 below it.
    const struct {
        int level, firstOnPage, currentItem;
    } cases[] = {{1, 1, 1}, {10, 1, 10}, {11, 11, 1}, {37, 31, 7}, {INT32_MAX, INT32_MAX - 6, 7}};
    for (const auto& [level, firstOnPage, currentItem] : cases) {
        ShowLevel(level);
        for (int item = 1; item <= 10; ++item) {
            const std::string disc = Format("Middle/Level/Item{0}", item);
            // Added up in 64 bits, because the last items of the page around INT32_MAX have
            // numbers beyond the range of int.
            EXPECT_EQ(TextAt(disc + "/Text"), std::to_string(int64_t{firstOnPage} + item - 1));
            EXPECT_EQ(SpriteAt(disc), item == currentItem ? "menu_img_2" : "menu_img_4") << level << disc;
            // The current item is never grey, so its material serves as the reference: items up to
            // the current one share it, and later ones must differ.
            const bool isGrey = MaterialOf(disc) != MaterialOf(Format("Middle/Level/Item{0}", currentItem));
            EXPECT_EQ(isGrey, item > currentItem) << level << disc;
        }
    }
    // On the first page, item 5 promises diamonds and item 10 an army. Item 4 shows neither, and
    // item 5 shows no army.
    ShowLevel(1);
    EXPECT_FALSE(Shows("Item4/TipDiamond") || Shows("Item4/TipArmy") || Shows("Item5/TipArmy"));
    EXPECT_TRUE(Shows("Item5/TipDiamond") && Shows("Item10/TipArmy"));
}

TEST_F(HomeScreenTest, TheChestShowsTheRewardAndStaysOpenUntilAllCoinsArrive) {
    Start(SavedGame{});
    EXPECT_TRUE(Shows("IdleReward/chest1"));
    LetGoldPileUp(1);
    ASSERT_TRUE(Shows("IdleReward/chest2"));

    const Ref<StateAnimator> lid = Find("chest2/chest")->GetComponent<StateAnimator>();
    // Two rewards are under way at once. The first closing event must leave the lid open, because
    // the coins of the other reward are still flying; the second one closes it.
    EventMgr::FireEvent(TEventType::FakeWarRewardGet, {true});
    EventMgr::FireEvent(TEventType::FakeWarRewardGet, {true});
    EventMgr::FireEvent(TEventType::FakeWarCloseGoldenChest, {true});
    EXPECT_EQ(lid->CurrentState(), "goldchest1_open");
    EventMgr::FireEvent(TEventType::FakeWarCloseGoldenChest, {true});
    EXPECT_EQ(lid->CurrentState(), "GoldChest_close");

    // With six more hours of gold the third chest takes over. Exactly one child may be active, so
    // the second chest has to be gone.
    LetGoldPileUp(6);
    EXPECT_EQ(CountBelow("Root/IdleReward"), 1);
    EXPECT_EQ(Find("chest3/chest")->GetComponent<StateAnimator>()->CurrentState(), "goldchest1_shake");
}

TEST_F(HomeScreenTest, AfterAVisitToTheShopTheChestIsOpenOnlyWhileItsCoinsFly) {
    Start(SavedGame{});
    // Measures the lid itself rather than the name of its animation state, so the test notices if
    // the state is right but the picture is not.
    const auto lid = [] { return Find("chest1/chest/Lid")->GetComponent<UiRect>()->WorldExtent().y; };
    // `meanwhile` runs while the home screen is hidden behind the shop. The half second afterwards
    // gives the lid time to reach its pose.
    const auto visitShop = [&](auto meanwhile) {
        Tap("Buttom/Shop");
        meanwhile();
        Tap("Buttom/Home");
        Play(0.5);
    };
    const float closed = lid();
    EventMgr::FireEvent(TEventType::FakeWarRewardGet, {true});
    Play(0.5);
    const float open = lid();
    EXPECT_GT(open, closed + 5);

    // Nothing has closed the chest, so it must be found open again although its screen was hidden
    // in between.
    visitShop([] {});
    EXPECT_NEAR(lid(), open, 0.1f);
    // Here the closing event arrives while the home screen is hidden, and must still take effect
    // on return.
    visitShop([] { EventMgr::FireEvent(TEventType::FakeWarCloseGoldenChest, {true}); });
    EXPECT_NEAR(lid(), closed, 0.1f);
}

TEST_F(HomeScreenTest, TheBarTruncatesAmountsButNotRoundOnes) {
    Start(SavedGame{});
    // Amounts are cut off, not rounded: 1199 gives 1.1K and 999,999 gives 999.9K instead of 1000K.
    // Amounts that fit exactly must keep their last digit; cutting a binary fraction slightly
    // below 54.4 would give 54.3K.
    const std::pair<int, const char*> cases[] = {{999, "999"},        {1000, "1K"},       {1199, "1.1K"},
                                                 {1200, "1.2K"},      {54'400, "54.4K"},  {999'999, "999.9K"},
                                                 {2'300'000, "2.3m"}, {INT32_MAX, "2.1B"}};
    for (const auto& [gold, text] : cases) {
        // The call adds to the balance, so it gets the difference between the wanted and the
        // present amount.
        game.CurrencyData().OnSyncCurrencyData(gold - Gold(), 0);
        EXPECT_EQ(TextAt("Gold/Text"), text);
    }
}

TEST_F(HomeScreenTest, ClosingThePopupKeepsTheGoldAndCollectingPaysIt) {
    Start(SavedGame{.gold = 999});
    EXPECT_EQ(TextAt("Gold/Text"), "999");
    LetGoldPileUp(1);
    // Gold for one hour was piled up, so the hourly rate is also about what collecting must pay.
    const int rate = Reward().nowOutputGold;
    Tap("Root/IdleReward");
    EXPECT_EQ(TextAt("UIIdleReward/Root/Tip/Text"), Format("{0}/h", rate));
    Tap("UIIdleReward/Root/Close");
    // Closing the popup pays nothing and lets no coins fly, and the reward stays available for the
    // second visit.
    EXPECT_EQ(Gold(), 999);
    EXPECT_EQ(CountBelow("FlyRoot", "jinbi"), 0);

    Tap("Root/IdleReward");
    Tap("UIIdleReward/Root/Button");
    // The clock runs on during the taps, hence the tolerance of 2 gold.
    EXPECT_NEAR(Gold(), 999 + rate, 2);
    EXPECT_THAT(TextAt("Gold/Text"), testing::MatchesRegex("1\\.[0-9]K"));
    EXPECT_EQ(CountBelow("FlyRoot", "jinbi"), 10);
    EXPECT_TRUE(Shows("IdleReward/chest1"));
}

TEST_F(HomeScreenTest, AfterTheClockWasSetBackTheHiddenChestStillRestartsTheReward) {
    Start(SavedGame{.gold = 50});
    // The reward now starts two hours in the future. No chest can be shown for that, and one error
    // is logged.
    LetGoldPileUp(-2);
    EXPECT_EQ(CountBelow("Root/IdleReward"), 0);
    EXPECT_EQ(log.Errors().size(), 1u);
    // The area of the chest still takes taps without a picture. Collecting pays 0 but starts the
    // reward afresh, which brings the first chest back; otherwise the player would have to wait
    // until the clock caught up.
    Tap("Root/IdleReward");
    EXPECT_EQ(TextAt("UIIdleReward/Root/Coin/Text"), "0");
    Tap("UIIdleReward/Root/Button");
    EXPECT_EQ(Gold(), 50);
    EXPECT_TRUE(Shows("IdleReward/chest1"));
    // TearDown fails on logged errors, so the expected one is removed after it has been checked.
    log.Clear();
}

TEST_F(HomeScreenTest, TheInfoWindowShowsTheNextTierForTwoSeconds) {
    Start(SavedGame{});
    const auto& tiers = Cfg::C::CFakeWarRewardCfg::RawList();
    const auto& last = *tiers.back();
    // The window is about the tier after the current one. Just below tier 3 it shows the range
    // from tier 3 to tier 4 with the gold listed at tier 4; on reaching tier 3 everything moves on
    // by one. From just below the last tier onwards the range ends at 99999 and the gold is that
    // of the last tier. The list needs at least six tiers.
    const struct {
        int level, from, until, gold;
    } cases[] = {{tiers[3]->Level() - 1, tiers[3]->Level(), tiers[4]->Level(), tiers[4]->Gold()},
                 {tiers[3]->Level(), tiers[4]->Level(), tiers[5]->Level(), tiers[5]->Gold()},
                 {last.Level() - 1, last.Level(), 99999, last.Gold()},
                 {last.Level() + 1, last.Level(), 99999, last.Gold()}};
    for (const auto& [level, from, until, gold] : cases) {
        ShowLevel(level);
        Tap("Root/IdleReward");
        Tap("Root/infoButton");
        EXPECT_EQ(TextAt("TXT_title"), Format("Levels {0} to {1}", from, until));
        EXPECT_EQ(TextAt("TXT_reward_gold"), Format("{0}/h", gold));
        Play(2.1);
        EXPECT_FALSE(Shows("infoWindow"));
        Tap("UIIdleReward/Root/Close");
    }
}

TEST_F(HomeScreenTest, CoinsSpreadOutAndTheirObjectsAreReused) {
    Start(SavedGame{});
    UI::UITopResource& bar = *Logic::TopResourceMgr::I().TopRes();
    bar.Fly(GameCurrencyEnum::CURRENCY_GOLD);
    Play(0.4);
    const float middle = Find("FlyRoot")->Position().x;
    // The coins start together, so one that is more than 48 units off the middle after 0.4 seconds
    // shows that they spread.
    EXPECT_TRUE(std::ranges::any_of(Find("FlyRoot")->Children(), [&](const Ref<SceneObject>& coin) {
        return coin->IsActiveItself() && std::abs(coin->Position().x - middle) > 48;
    }));
    Play(5);
    // Counts coins and landing effects together, since either could be created anew instead of
    // being reused.
    const auto objects = [] { return Find("FlyRoot")->ChildCount() + Find("FlyRoot/EndEff")->ChildCount(); };
    const int afterOne = objects();

    // Five seconds after a flight, its cleanup also returns effects of the next flight, whose own timers end later.
    for (int round = 0; round < 4; ++round) {
        // The flights follow each other after 4.4 seconds, less than the five of the cleanup, so
        // each cleanup falls into the next flight.
        bar.Fly(GameCurrencyEnum::CURRENCY_GOLD);
        Play(4.4);
    }
    Play(1);
    bar.Fly(GameCurrencyEnum::CURRENCY_GOLD);
    Play(1.1);
    // All ten effects of the last flight must be visible, although no more objects exist than
    // after the first one.
    EXPECT_EQ(CountBelow("FlyRoot/EndEff"), 10);
    EXPECT_EQ(objects(), afterOne);
}

TEST_F(HomeScreenTest, FlyingCoinsAreNotShownOnTheNextScreen) {
    Start(SavedGame{});
    Logic::TopResourceMgr::I().TopRes()->Fly(GameCurrencyEnum::CURRENCY_DIAMOND);
    Tap("Buttom/Shop");
    Play(2);
    // The flight began on the home screen; two seconds after the change to the shop no coin may be
    // active.
    EXPECT_EQ(CountBelow("FlyRoot", "zhuanshi"), 0);
}

TEST_F(HomeScreenTest, TabsAndPlusButtonsShowOnePageAtATime) {
    Start(SavedGame{});
    // The order matters, because each step starts on the page of the step before. Tapping the tab
    // that is already chosen keeps its page. Headhunt and Arena have no page yet: they leave the
    // home screen and the shop open, and the last one is checked for its toast.
    const std::pair<const char*, const char*> walk[] = {
        {"Buttom/Home1", "UIMainView"}, {"Buttom/Shop", "UIShop"},
        {"Buttom/Shop1", "UIShop"},     {"Buttom/Heros", "UIHero"},
        {"Gold/Add", "UIShop"},         {"Stone/Add", "UIShop"},
        {"Buttom/Home", "UIMainView"},  {"Buttom/Headhunt", "UIMainView"},
        {"Stone/Add", "UIShop"},        {"Buttom/Arena", "UIShop"}};
    for (const auto& [control, page] : walk) {
        Tap(control);
        EXPECT_THAT(OpenPages(), ElementsAre(page)) << control;
        EXPECT_TRUE(Shows(std::string(page) + "/CommonTopBar")) << control;
    }
    EXPECT_THAT(Toast(), testing::StartsWith("Not open yet."));
}

TEST_F(HomeScreenTest, TheHomeScreenStaysOpenIfTheShopIsNotLoaded) {
    Start(SavedGame{});
    // Removes the preloaded shop. Both the tab and the plus button must then keep the home screen,
    // since closing it first would leave no page at all.
    DestroyNow(UI::WndMgr::Get("UIShop")->gameObject());
    for (const char* control : {"Buttom/Shop", "Gold/Add"}) {
        Tap(control);
        EXPECT_THAT(OpenPages(), ElementsAre("UIMainView")) << control;
        EXPECT_THAT(Toast(), testing::StartsWith("Not open yet.")) << control;
        Play(1.1);
    }
}

TEST_F(HomeScreenTest, TheGearOpensTheSettingsAndTheCoinOpensTheCommandsForDevelopersOnly) {
    Start(SavedGame{});
    Tap("Top/Set");
    Tap("UIGameSetting/Root/Title/Close");
    Tap("Gold/Img");
    // Gives the window time to appear, so that its absence really means that the tap was refused.
    Play(0.5);
    EXPECT_FALSE(Shows("UIGmWindow"));
    MainConfig::I->developerModel = true;
    Tap("Gold/Img");
    EXPECT_TRUE(PlayUntil([] { return Shows("UIGmWindow"); }));
}

TEST_F(HomeScreenTest, TheGroupsOfAMainCityCanBeHidden) {
    Start(SavedGame{});
    EXPECT_FALSE(UI::UIMain::I());
    const auto data = std::make_shared<UI::UIData>();
    data->gameObject = Build(R"({"name": "City", "children": [{"name": "UIConvoyInfoDelivered"},
        {"name": "content", "children": [{"name": "left_down_other"}, {"name": "right_top_rss"}]}]})");
    // The group switch acts on a loaded main city, which the game did not have at the start; so a
    // small one is built and registered first.
    UI::WndMgr::AddProxy<UI::UIMain>("UIMain", data)->OnLoadGridView();

    // One call hides two of the three groups, one at the top and one inside `content`, and must
    // leave the third alone.
    UI::GameHooks::Get().mainView.setGroupActive(479, false);
    EXPECT_FALSE(Shows("City/UIConvoyInfoDelivered") || Shows("City/content/left_down_other"));
    EXPECT_TRUE(Shows("City/content/right_top_rss"));
}

}  // namespace
