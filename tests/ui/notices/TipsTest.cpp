/*
 * Checks three kinds of short message: floating toasts, the pop tip with its timer, and the coin
 * labels that rise from a position. The toast tests follow one object through its life: it rests
 * at height 300, leaves to height 450 while fading, and then serves a later message. They depend
 * on exact running times, because a toast leaves by itself between 2.5 and 4 seconds after it
 * appears. The pop tip tests call WndMgr::Initialize first, which preloads the panel they fetch.
 */
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/graphics/Image.h"
#include "tests/ui/notices/NoticeTest.h"
#include "ui/notices/GetResources.h"
#include "ui/notices/UIFloatTips.h"
#include "ui/notices/UIPopTips.h"
#include "ui/tools/UITools.h"

namespace {

using testing::HasSubstr;
using testing::Not;
using testing::Pair;
using testing::StartsWith;
using namespace UI;
using TipsType = FloatTips::TipsType;

class TipsTest : public NoticeTest {
protected:
    /// Shows a toast that needs a new object. Waits until the object is loaded, without advancing the clock.
    Ref<SceneObject> NewToast(const std::string& text, TipsType type = TipsType::Normal, int64_t displayKey = 0) {
        const int before = ToastCount();
        toasts.FloatMsg(text, type, displayKey);
        EXPECT_TRUE(RunUntil([&] { return ToastCount() > before; }));
        // A new toast is appended to the layer, so its index equals the former count. If an idle
        // toast could be reused, the count would not grow and the wait above would fail.
        return toasts.GetTipsParent()->Child(before);
    }

    // There is no layer before the first toast or after DeInit, which counts as zero toasts.
    int ToastCount() const { return toasts.GetTipsParent() ? toasts.GetTipsParent()->ChildCount() : 0; }
    static std::string TextOf(Ref<SceneObject> object) {
        // A toast holds a separate content object for each layout, such as Cont1 and Cont2, so
        // inactive texts must be skipped.
        return object->GetComponentBelow<Text>(Among::Active)->GetText();
    }
    static std::pair<float, float> HeightAndAlpha(Ref<SceneObject> toast) {
        return {toast->LocalPosition().y, toast->GetComponent<CanvasGroup>()->Alpha()};
    }

    FloatTips& toasts = FloatTips::I();
};

TEST_F(TipsTest, ANewToastReplacesThePreviousOneAndToastsAreReused) {
    const auto first = NewToast("one");
    RunSeconds(1);
    EXPECT_THAT(HeightAndAlpha(first), Pair(300, 1));
    EXPECT_EQ(first->LocalScale(), Vector3::One());
    const auto second = NewToast("two");
    RunSeconds(1);
    EXPECT_THAT(HeightAndAlpha(first), Pair(450, 0));
    EXPECT_THAT(HeightAndAlpha(second), Pair(300, 1));
    // The second toast has now been up for 4 seconds and has left without being replaced.
    RunSeconds(3);
    EXPECT_THAT(HeightAndAlpha(second), Pair(450, 0));

    // Both toasts are idle, and the first one is taken again. The type value 7 gets the layout
    // Cont1.
    toasts.FloatMsg("three", TipsType(7));
    EXPECT_EQ(TextOf(first), "three");
    EXPECT_TRUE(first->Find("Cont1")->IsActiveItself());
    EXPECT_EQ(ToastCount(), 2);
}

TEST_F(TipsTest, AToastReplacedInItsFirstFrameDoesNotEndALaterOne) {
    const auto toast = NewToast("load");
    RunSeconds(4);
    // This reuses the idle toast, and the next message replaces it before a frame has run, so "at
    // once" needs a second object.
    toasts.FloatMsg("sent away");
    NewToast("at once");
    RunSeconds(2);
    toasts.FloatMsg("later");
    // A timer left from "sent away" would be 4.5 seconds old at the end of this wait and would
    // have ended "later", which itself has been up for only 2.5 seconds.
    RunSeconds(2.5);
    EXPECT_EQ(TextOf(toast), "later");
    EXPECT_THAT(HeightAndAlpha(toast), Pair(300, 1));
}

TEST_F(TipsTest, TheLastMessageDuringTheLoadIsShownWithTheIconOfItsLow32Bits) {
    // No toast object is loaded yet, so this message only waits and is overwritten by the next
    // one. One toast results, not two.
    toasts.FloatMsg("lost");
    // The key is 4294967297. Its low 32 bits are 1, which selects the icon "gold".
    const auto toast = NewToast("shown", TipsType::Icon, (int64_t{1} << 32) + 1);
    EXPECT_EQ(TextOf(toast), "shown");
    const auto icon = toast->Find("Cont2/Animation/LeftIcon/Icon")->GetComponent<Image>();
    EXPECT_TRUE(RunUntil([&] { return icon->GetSprite()->Name() == "gold"; }));
    EXPECT_EQ(ToastCount(), 1);
}

TEST_F(TipsTest, ARecreatedLayerContainsNoOldToasts) {
    NewToast("old");
    RunSeconds(1);
    // The old toast is still at rest when the layer goes. Had it survived, the count below would
    // be 2.
    toasts.DeInit();
    EXPECT_FALSE(toasts.GetTipsParent());
    toasts.FloatMsg("new");
    RunFrame();
    ASSERT_TRUE(RunUntil([&] { return ToastCount() > 0; }));
    RunSeconds(1);
    ASSERT_EQ(ToastCount(), 1);
    EXPECT_EQ(TextOf(toasts.GetTipsParent()->Child(0)), "new");
    EXPECT_THAT(HeightAndAlpha(toasts.GetTipsParent()->Child(0)), Pair(300, 1));
}

TEST_F(TipsTest, ThePreloadedPopTipShowsAboveLaterPanelsAndAnEarlyTimerHidesIt) {
    WndMgr::Initialize();
    const auto tip = Loaded(WndMgr::Get<UIPopTips>());
    // The order is read after the tip was loaded, so the comparison below shows that the tip does
    // not depend on when it was created.
    const int laterOrder = WndMgr::Order();
    UITools::UnopenTips();
    EXPECT_THAT(TextAt(tip, "Root/BG/Text"), StartsWith("Not open yet"));
    EXPECT_GT(tip->CanvasOrder(), laterOrder);
    RunSeconds(0.3);
    Tap(ChildOf(tip, "Root/Close"));
    EXPECT_FALSE(tip->IsShow());

    // A null text falls back to a fixed one. The timer of the first showing keeps running: after
    // the next 0.5 seconds it is 0.8 seconds old and the tip is visible, and 0.3 seconds later, at
    // 1.1, it hides the tip.
    UITools::PopTips(nullptr);
    EXPECT_EQ(TextAt(tip, "Root/BG/Text"), "暂未开放");
    RunSeconds(0.5);
    EXPECT_TRUE(tip->IsShow());
    RunSeconds(0.3);
    EXPECT_FALSE(tip->IsShow());
}

TEST_F(TipsTest, TheTextsOfPopTipsFitOneLine) {
    using Qelt::Localization::LocalizationMgr;
    WndMgr::Initialize();
    Loaded(WndMgr::Get<UIPopTips>());
    UITools::UnopenTips();
    const auto label = ChildOf(WndMgr::Get<UIPopTips>(), "Root/BG/Text")->GetComponent<Text>();
    // The label gets its size from the layout, so a frame must run before its width is read.
    RunFrame();
    const float width = label->GetRect().Size().x;
    for (const std::string_view language : LocalizationMgr::Languages) {
        // The language need not be set back, since the constructor of NoticeTest selects English
        // for each test.
        LocalizationMgr::SetCurrentLanguage(language);
        for (const char* key : {"ui_toast_undone", "ui_soldier_unlock_level", "ui_toast_none", "ui_toast_merge_lock",
                                "ui_toast_no_room", "ui_toast_bag_full", "ui_merge_all_toast_none",
                                "ui_shop_ads_toast_none", "army_locked", "army_unlocked"}) {
            const std::string text = LocalizationMgr::Format(key, 500);
            label->SetText(text);
            // A line break would let a long text pass the width check by splitting it.
            EXPECT_THAT(text, Not(HasSubstr("\n")));
            EXPECT_LT(label->PreferredWidth(), width) << text;
        }
    }
}

TEST_F(TipsTest, CoinLabelsRiseFromTheirPositionAndAreReused) {
    const auto data = std::make_shared<UIGetResourceInitData>();
    data->pot_World = {100, 200, 0};
    data->coin_Num = 2.5f;
    const auto panel = Loaded(WndMgr::Show<GetResources>(data));
    const Ref<SceneObject> pool = ChildOf(panel, "Pool");
    panel->UpdateData({300, 400, 0}, 7);
    // The first label comes from the data given to Show, the second from UpdateData. A whole
    // number is written without decimals.
    EXPECT_EQ(TextOf(pool->Child(0)), "+2.5");
    const Ref<SceneObject> label = pool->Child(1);
    EXPECT_EQ(TextOf(label), "+7");
    EXPECT_THAT(label->Position(), IsNear(Vector2{300, 400}));

    RunSeconds(1.1);
    // The label has risen by 100, from 400 to 500, and is switched off at the end.
    EXPECT_THAT(label->Position(), IsNear(Vector2{300, 500}));
    EXPECT_FALSE(label->IsActiveItself());
    // Both labels are idle, and the second is taken instead of a new one. Its alpha must be full
    // again after the previous run.
    panel->UpdateData({}, 12);
    EXPECT_EQ(pool->ChildCount(), 2);
    EXPECT_TRUE(label->IsActiveItself());
    EXPECT_EQ(label->GetComponent<CanvasGroup>()->Alpha(), 1);
}

}  // namespace
