// The draw button, and the popup with the drawn cards.

#include "game/screens/shop/UILotteryPop.h"
#include "game/shop/Purchases.h"
#include "tests/game/screens/ScreenTest.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

namespace {

class DrawTest : public ScreenTest {
protected:
    static int Price() { return Game::Data::Purchases::TermsOf(Game::Data::Purchases::Pack::Gold).price; }

    // Gives the player the gold for exactly `packs` draws. `draws` is the saved draw counter: the
    // draw that brings it to five yields three cards and sets it back to 0. The gold is added
    // before the battle screen opens.
    void OpenWith(int packs, int draws = 0) {
        Start({.level = 5, .draws = draws});
        game.CurrencyData().OnSyncCurrencyData(packs * Price(), 0);
        OpenBattleScreen();
    }
    // Returns when the popup is gone, which is when the stars are still flying. The ASSERT leaves
    // this helper but not the test that called it.
    void ConfirmAndWaitForTheStars() {
        Tap("Root/BtnOK");
        ASSERT_TRUE(PlayUntil([] { return !Shows("UILottery"); }));
    }
    static int Stars() { return CountBelow("Root/DrawCardEff", "trail"); }
};

TEST_F(DrawTest, DrawnArmiesAreHiddenUntilTheirStarsArrive) {
    // The counter starts at 3, so the first draw gives one army and the second, being the fifth,
    // gives three: four hidden armies in all. Both packs are then paid for, which turns the price
    // red.
    OpenWith(2, /*draws=*/3);
    EXPECT_TRUE(Shows("DrawCard/reddot"));
    Tap("Battle/DrawCard");
    Tap("Root/BtnMore");
    EXPECT_EQ(TextAt("UILottery/Root/Title/Text"), "Three at once!");
    EXPECT_EQ(TextAt("UILottery/Root/DrawSlider/Curr"), "0");
    EXPECT_EQ(ColorAt("BtnMore/NumCoin"), UITools::GameColor::Red);
    EXPECT_EQ(HiddenArmies(), 4);

    ConfirmAndWaitForTheStars();
    EXPECT_EQ(Stars(), 4);
    // The stars have set off but not landed, so all four armies must still be hidden.
    EXPECT_EQ(HiddenArmies(), 4);
    EXPECT_EQ(TextAt("DrawCard/DrawSlider/Curr"), "0");
    EXPECT_EQ(ColorAt("DrawCard/Text"), UITools::GameColor::Red);
    EXPECT_FALSE(Shows("DrawCard/reddot"));
    Play(2.2);
    EXPECT_EQ(HiddenArmies(), 0);
    EXPECT_EQ(Find("Root/DrawCardEff")->ChildCount(), 3);
}

TEST_F(DrawTest, ArmiesForTheBagShareOneStar) {
    OpenWith(1, /*draws=*/4);
    while (board.FreePlaces() > 50) board.CreatMatrixByEmpty(kPan);
    Tap("Battle/DrawCard");
    ConfirmAndWaitForTheStars();
    // With 50 places left, one of the three drawn armies goes to the board and two go to the bag.
    // That makes one star for the board and one shared star for the bag.
    EXPECT_EQ(StoredBag().size(), 2u);
    EXPECT_EQ(Stars(), 2);
}

TEST_F(DrawTest, HiddenArmiesAppearAtOnceWhenThePlayerContinues) {
    OpenWith(5);
    // Each way leaves the battle and ends back at the draw button, so the next round can begin
    // there. The first control of a way must already reveal the army, and the later ones must not
    // hide it again.
    const std::vector<const char*> ways[] = {{"Battle/Barracks", "BarracksInfo/Close"},
                                             {"Root/Return", "Middle/Battle"},
                                             {"Battle/Confirm", "BattleIn/Pause", "Pause/Quit", "Middle/Battle"}};
    for (const auto& way : ways) {
        Tap("Battle/DrawCard");
        ConfirmAndWaitForTheStars();
        ASSERT_EQ(HiddenArmies(), 1);
        for (const char* control : way) {
            Tap(control);
            EXPECT_EQ(HiddenArmies(), 0) << control;
        }
        EXPECT_EQ(Stars(), 0);
    }
    Tap("Battle/DrawCard");
    ConfirmAndWaitForTheStars();
    // The next draw interrupts the stars of the last one. The army from before must appear at
    // once, so the number of hidden armies equals the growth of the stored board. This fifth draw
    // spends the last of the five packs.
    const size_t before = StoredBoard().size();
    Tap("Battle/DrawCard");
    EXPECT_EQ(HiddenArmies(), StoredBoard().size() - before);
}

TEST_F(DrawTest, TapsOnTheMaskAndEarlyOrRepeatedTapsAreIgnored) {
    OpenWith(3);
    // Taken before the popup opens, so that the later tap hits the same place on the mask above
    // the button.
    const Vector2 button = PointOf("Battle/DrawCard");
    Tap("Battle/DrawCard");
    Tap(button);
    Tap(PointOf("Root/BtnMore"));
    Tap(PointOf("Root/BtnOK"));
    Drag({40, 1100}, {400, 1150});
    Play(2);
    EXPECT_TRUE(Shows("UILottery"));

    Tap("Root/BtnOK");
    // The popup is already closing here. A second purchase would leave the gold of one pack
    // instead of two.
    Tap(PointOf("Root/BtnMore"));
    EXPECT_EQ(Gold(), 2 * Price());
}

TEST_F(DrawTest, WithoutGoldBothButtonsLeadToTheShop) {
    OpenWith(1);
    Tap("Battle/DrawCard");
    Tap("Root/BtnMore");
    EXPECT_EQ(BoxText(), "Whether to get more coin?");
    Agree();
    EXPECT_TRUE(Shows("UIShop"));
    EXPECT_FALSE(Shows("UILevel") || Shows("UILottery"));
    EXPECT_EQ(HiddenArmies(), 0);

    Tap("Buttom/Home");
    OpenBattleScreen();
    Tap("Battle/DrawCard");
    // This prompt ends in a full-width question mark, the one from the popup in an ASCII one. They
    // are two different texts, and the comparison is exact.
    EXPECT_EQ(BoxText(), "Whether to get more coin？");
    Agree();
    EXPECT_TRUE(Shows("UIShop"));
    EXPECT_FALSE(Shows("UILevel"));
}

TEST_F(DrawTest, WithoutRoomAToastIsShownAndNothingIsPaid) {
    // There is gold for one pack, so the lack of room is the sole reason for the refusal.
    OpenWith(1);
    while (board.FreePlaces() > 0) board.CreatMatrixByEmpty(kPan);
    Tap("Battle/DrawCard");
    EXPECT_NE(Toast(), "");
    EXPECT_FALSE(Shows("UILottery"));
    EXPECT_EQ(Gold(), Price());
}

TEST_F(DrawTest, OnlyRareCardsOfTheCurrentDrawGlow) {
    constexpr int kBonk = 106001;
    Start(SavedGame{});
    // The second draw has its rare card in the slot where the first had a common one, and the
    // reverse. A glow left over from the first draw would show up in slots 1 and 3.
    for (const std::vector<int>& armies : {std::vector{kBonk, kPan, kBonk}, std::vector{kPan, kBonk, kPan}}) {
        const auto cards = std::make_shared<UI::UICardData>();
        cards->idList = armies;
        cards->DrawCardType = UI::DrawCardTypEnum::COIN_THREE_DRAW;
        UI::WndMgr::Show<UI::UILotteryPop>(cards);
        Play(0.5);
        for (int slot = 1; slot <= 3; ++slot)
            EXPECT_EQ(Shows(Format("Card{0}/ui_jiesuo_card", slot)), armies[slot - 1] == kBonk) << slot;
        ConfirmAndWaitForTheStars();
    }
}

TEST_F(DrawTest, ThreeCardsAreShownForEveryCurrency) {
    Start(SavedGame{});
    const auto cards = std::make_shared<UI::UICardData>();
    cards->idList = {kPan, kPan, kPan};
    // The type says single draw but three ids are given: the layout has to follow the number of
    // cards, not the type.
    cards->DrawCardType = UI::DrawCardTypEnum::DIAMOND_SINGLE_DRAW;
    UI::WndMgr::Show<UI::UILotteryPop>(cards);
    Play(0.1);
    EXPECT_TRUE(Shows("Slot1/Card1") && Shows("Slot3/Card3"));
    EXPECT_FALSE(Shows("SingleDraw"));
}

}  // namespace
