/*
 * Drives a message box with one action button and a close button, and the goods tip, through taps,
 * and checks which callbacks run and when. ShowBox opens the box with callbacks that append
 * "button" or "cross" to `calls`, so the content of `calls` gives both the choice and the order.
 * StartCoolDown fills the advert hooks before a box with a countdown is opened. The closing
 * animation ends within the 0.3 seconds that the tests run after a tap, so checks before and after
 * this wait tell the two kinds of callback apart.
 */
#include "core/MainConfig.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/graphics/Image.h"
#include "net/link/GameTime.h"
#include "tests/ui/notices/NoticeTest.h"
#include "ui/notices/UIGoodsTips.h"
#include "ui/notices/UIMsgBoxs.h"
#include "ui/panels/GameHooks.h"
#include "ui/tools/UITools.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using namespace UI;

class OneButtonBoxTest : public NoticeTest {
protected:
    Ref<UIMsgBoxs> ShowBox(bool isCountingDown = false) {
        UIMsgBoxsData options;
        options.isCountingDown = isCountingDown;
        UITools::ShowMsgBox("Text", "Title", "Take", Noting("button"), Noting("cross"), &options);
        return Opened<UIMsgBoxs>();
    }

    // The end time is fixed when this is called, so the time left shrinks with the game clock and
    // turns negative after the end. With 5 seconds it starts at 5000 and is -1500 after 6.5
    // seconds.
    static void StartCoolDown(int seconds, int offersLeft) {
        GameHooks::Get().advert = {
            .leftToday = [offersLeft] { return offersLeft; },
            .cooldownLeftMilliseconds = [end = GameTime::Time() + seconds * 1000] { return end - GameTime::Time(); }};
    }

    static bool IsGrey(Ref<UIMsgBoxs> box) {
        return ChildOf(box, "Root/Button/Face")->GetComponent<Image>()->GetColor() == UITools::GameColor::Grey;
    }

    void SetUp() override { clock.Advance(1000); }
};

TEST_F(OneButtonBoxTest, TheCloseButtonCallsBackAtOnceAndTheOtherButtonAfterClosing) {
    const auto box = ShowBox();
    // The first tap starts the closing. The second tap on the cross and the one on the button fall
    // into the animation and must add nothing.
    for (const char* path : {"Root/Close", "Root/Close", "Root/Button"}) Tap(ChildOf(box, path));
    EXPECT_THAT(calls, ElementsAre("cross"));
    EXPECT_TRUE(box->IsShow());
    RunSeconds(0.3);
    EXPECT_FALSE(box->IsShow());

    ShowBox();
    // The second showing reuses the object behind `box`, so the fade of the previous closing has
    // to be undone.
    EXPECT_EQ(ChildOf(box, "Root")->GetComponent<CanvasGroup>()->Alpha(), 1);
    for (const char* path : {"Root/Button", "Root/Button", "Root/Close"}) Tap(ChildOf(box, path));
    // This "cross" is left from the first half. "button" is added only once the box has closed.
    EXPECT_THAT(calls, ElementsAre("cross"));
    RunSeconds(0.3);
    EXPECT_THAT(calls, ElementsAre("cross", "button"));
    EXPECT_FALSE(box->IsShow());
}

TEST_F(OneButtonBoxTest, AnInterruptedClosingAnimationDoesNotAffectTheNextShowing) {
    const auto box = ShowBox();
    Tap(ChildOf(box, "Root/Button"));
    WndMgr::HideAll();
    // ShowBox runs 0.5 seconds, longer than the closing takes. An animation end left over from the
    // first showing would hide the box or call "button" within that time.
    EXPECT_TRUE(ShowBox()->IsShow());
    EXPECT_THAT(calls, IsEmpty());
}

TEST_F(OneButtonBoxTest, TheBoxClosesEvenIfItsCallbackThrows) {
    UITools::ShowMsgBox("Text", "Title", "Take", [] { throw std::runtime_error("no shop"); });
    const auto box = Opened<UIMsgBoxs>();
    Tap(ChildOf(box, "Root/Button"));
    RunSeconds(0.3);
    EXPECT_FALSE(box->IsShow());

    // Showing the box without data logs the second expected error. The log is cleared afterwards
    // because TearDown accepts no errors.
    WndMgr::Show<UIMsgBoxs>();
    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("no shop"), HasSubstr("拿不到界面参数！！！")));
    log.Clear();
}

TEST_F(OneButtonBoxTest, DuringTheCoolDownTheButtonIsGreyCountsDownAndDoesNothing) {
    StartCoolDown(/*seconds=*/5, /*offersLeft=*/4);
    const auto box = ShowBox(true);
    EXPECT_TRUE(IsGrey(box));
    Tap(ChildOf(box, "Root/Button"));
    RunSeconds(2);
    // Opening took 0.5 seconds and the wait 2, so about 2.5 of the 5 seconds are left, shown as
    // whole seconds rounded down.
    EXPECT_EQ(TextAt(box, "Root/Button/Text"), "00:02");
    EXPECT_THAT(calls, IsEmpty());

    RunSeconds(4);
    EXPECT_FALSE(IsGrey(box));
    EXPECT_EQ(TextAt(box, "Root/Button/Text"), "Take");
    Tap(ChildOf(box, "Root/Button"));
    RunSeconds(0.3);
    EXPECT_THAT(calls, ElementsAre("button"));
}

TEST_F(OneButtonBoxTest, AfterTheDaysLastOfferThereIsNoCountdown) {
    StartCoolDown(/*seconds=*/2, /*offersLeft=*/0);
    const auto box = ShowBox(true);
    // By now 4.5 seconds have passed and the cool-down of 2 is over, yet the button stays grey
    // because no offer is left.
    RunSeconds(4);
    EXPECT_TRUE(IsGrey(box));
    EXPECT_EQ(TextAt(box, "Root/Button/Text"), "Take");
}

TEST_F(OneButtonBoxTest, WithoutANetworkTheDayIsThatOfTheDevice) {
    GameHooks::Get().advert.lastTimeStamp = [] { return GameTime::LocalTime(); };
    EXPECT_FALSE(UIMsgBoxs::IsSameDay());
    SceneObject::Create("Config")->AddComponent<MainConfig>()->isNoNet = true;
    EXPECT_TRUE(UIMsgBoxs::IsSameDay());
}

TEST_F(OneButtonBoxTest, EitherButtonOfTheGoodsTipInvokesBothCallbacks) {
    for (const std::string path : {"Root/Close", "Root/Button"}) {
        const auto data = std::make_shared<UIGoodsTipsData>();
        data->cliclCallBack = Noting("cross " + path);
        data->clickGoodBtnCallBack = Noting("button " + path);
        WndMgr::Show<UIGoodsTips>(data);
        Tap(ChildOf(Opened<UIGoodsTips>(), path));
        RunSeconds(0.3);
        // Taking the calls out leaves the list empty for the next path. The order is the same
        // whichever button was tapped.
        EXPECT_THAT(std::exchange(calls, {}), ElementsAre("cross " + path, "button " + path));
    }
    UITools::ShowGoodsTips("A king", "Hail", "goods_king");
    const auto tip = Opened<UIGoodsTips>();
    const auto picture = ChildOf(tip, "Root/Goods1")->GetComponent<Image>();
    // The picture arrives some time after the tip opens, hence the polling.
    EXPECT_TRUE(RunUntil([&] { return picture->GetSprite()->Name() == "goods_king"; }));
    EXPECT_EQ(TextAt(tip, "Root/Title/Text"), "A king");
    tip->Hide();
    EXPECT_THAT(calls, IsEmpty());
}

}  // namespace
