/*
 * Drives the panel manager with small probe panels and checks what a request does to the stack, to
 * the visibility of panels and to the touches they get. Hide closes a panel but leaves its name on
 * the stack, whereas Pop removes the entry and brings back the full-screen panel below. Show
 * returns before a background load has ended, so such panels usually pass through Loaded or
 * RunUntil before they are checked. Later cases make templates and hooks fail and check that the
 * stack stays usable.
 */
#include "game/screens/heroes/UISoliderInfoPop.h"
#include "game/screens/level/UILevel.h"
#include "game/screens/shop/UILotteryPop.h"
#include "tests/ui/panels/ProbePanels.h"
#include "ui/panels/UIGlobalScreenMask.h"

using namespace UI;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

/// Runs without the shared background, so that every panel opens at once.
using WndMgrTest = ProbeTest;

TEST_F(WndMgrTest, ShowingANameAgainReusesThePanelAndItsStackPosition) {
    const auto first = WndMgr::Show<PlainProbe>("A");
    const auto second = Loaded(WndMgr::Show<SlowProbe>("B"));
    EXPECT_EQ(WndMgr::Show<PlainProbe>("A"), first);
    // Showing an open panel again repeats only the shown hook; init, bind and load ran once.
    EXPECT_EQ(first->calls, "init bind load shown shown ");
    EXPECT_EQ(second->calls, "init bind load shown ");

    const auto data = std::make_shared<UIData>();
    WndMgr::Hide("A");
    WndMgr::Show<PlainProbe>("A", data);
    EXPECT_EQ(first->InitData, data);
    // Hide left "A" on the stack, so the new Show reuses that entry below "B" instead of moving
    // the panel to the top.
    EXPECT_THAT(WndMgr::Stack(), ElementsAre("A", "B"));
    EXPECT_LT(first->CanvasOrder(), second->CanvasOrder());
}

TEST_F(WndMgrTest, ReturnsNullForPanelsThatAreNotOpen) {
    EXPECT_FALSE(WndMgr::Pop());
    EXPECT_FALSE(WndMgr::Hide());
    const auto panel = WndMgr::Show<PlainProbe>("A");
    EXPECT_FALSE(WndMgr::Hide("B"));
    EXPECT_FALSE(WndMgr::Get());
    // A request with the wrong panel type yields null and leaves "A" open, as HasUIShowed
    // confirms.
    EXPECT_FALSE(WndMgr::Hide<SlowProbe>("A"));
    EXPECT_FALSE(WndMgr::Show<SlowProbe>("A"));
    EXPECT_TRUE(WndMgr::HasUIShowed());
    EXPECT_EQ(WndMgr::Hide<PlainProbe>("A"), panel);
    EXPECT_FALSE(WndMgr::HasUIShowed());
}

TEST_F(WndMgrTest, OnlyPopShowsTheFullScreenPanelBelowAgain) {
    const auto below = WndMgr::Show<ScreenProbe>("Below");
    const auto popUp = WndMgr::Show<PopUpProbe>("PopUp");
    EXPECT_TRUE(below->IsShow());
    const auto above = WndMgr::Show<ScreenProbe>("Above");
    EXPECT_FALSE(below->IsShow());
    EXPECT_TRUE(popUp->IsShow());

    // Hide keeps "Above" as the top entry, so "Below" stays covered. The Pop after it removes that
    // entry although its panel is already hidden, and only then is "Below" shown.
    EXPECT_TRUE(WndMgr::Hide());
    EXPECT_FALSE(above->IsShow());
    EXPECT_FALSE(below->IsShow());
    EXPECT_TRUE(WndMgr::Pop());
    EXPECT_TRUE(below->IsShow());
    EXPECT_THAT(WndMgr::Stack(), ElementsAre("Below", "PopUp"));
}

// The panel opens between press and release, which must cancel the click on the panel below, even
// while the new template is still loading.
TEST_F(WndMgrTest, PanelsBelowGetNoClicksFromTheOpeningOn) {
    int clicks = 0;
    const auto below = Loaded(WndMgr::Show<PlainProbe>("Below"));
    below->AddClick("Button", [&] { ++clicks; });
    const std::map<std::string, Ref<UIBase> (*)()> openings = {
        {"AtOnce", [] { return Ref<UIBase>(WndMgr::Show<PopUpProbe>("AtOnce")); }},
        {"AfterALoad", [] { return Ref<UIBase>(WndMgr::Show<SlowProbe>("AfterALoad")); }}};
    for (const auto& [name, open] : openings) {
        SCOPED_TRACE(name);
        for (int opening = 0; opening < 2; ++opening) {
            Press(kMiddle);
            const Ref<UIBase> panel = open();
            Release(kMiddle);
            Loaded(panel)->Hide();
            EXPECT_EQ(std::exchange(clicks, 0), 0);
            Tap(kMiddle);
            EXPECT_EQ(std::exchange(clicks, 0), 1);
        }
    }
}

TEST_F(WndMgrTest, AGamePanelWithoutItsDataDoesNotOpen) {
    WndMgr::Initialize();
    EXPECT_FALSE(Loaded(WndMgr::Show<UILotteryPop>())->IsShow());
    EXPECT_FALSE(Loaded(WndMgr::Show<UISoliderInfoPop>())->IsShow());
    EXPECT_FALSE(Loaded(WndMgr::Show<UILevel>())->IsShow());
}

TEST_F(WndMgrTest, AnExclusivePopUpClosesWhenAnotherPanelOpens) {
    const auto exclusive = WndMgr::Show<ProbeOf<EPopPanelType::PopUpExclusive>>("Exclusive");
    EXPECT_TRUE(exclusive->IsShow());
    WndMgr::Show<PlainProbe>("Next");
    EXPECT_FALSE(exclusive->IsShow());
    EXPECT_THAT(WndMgr::Stack(), ElementsAre("Exclusive", "Next"));
}

TEST_F(WndMgrTest, AClickOnAMaskClosesTheTopPanelOfTheStack) {
    const auto owner = WndMgr::Show<PopUpProbe>("Owner");
    const auto top = Loaded(WndMgr::Show<PlainProbe>("Top"));
    Tap(kCorner);
    EXPECT_FALSE(top->IsShow());
    EXPECT_TRUE(owner->IsShow());
}

TEST_F(WndMgrTest, ADragOnTheMaskClosesAPopUpButNotABubble) {
    const auto bubble = Loaded(WndMgr::Show<ProbeOf<EPopPanelType::Bubble>>("Bubble"));
    Drag(kCorner, kCorner + Vector2{100, 0});
    EXPECT_TRUE(bubble->IsShow());
    Tap(kCorner);
    EXPECT_FALSE(bubble->IsShow());

    const auto popUp = Loaded(WndMgr::Show<PopUpProbe>("PopUp"));
    // Touches on an object that has just appeared are ignored.
    RunSeconds(0.5);
    Drag(kCorner, kCorner + Vector2{100, 0});
    EXPECT_FALSE(popUp->IsShow());
}

TEST_F(WndMgrTest, ADragThatBeganOnAClosedPopUpDoesNotCloseTheNext) {
    const auto popUp = Loaded(WndMgr::Show<PopUpProbe>("PopUp"));
    // In the first round the drag closes the pop-up before it is reopened; in the second the
    // finger is merely down. The pointer is not lifted in between, so the later move belongs to a
    // press on the earlier opening and must not close the new one.
    for (const bool isDragged : {true, false}) {
        RunFrames(2);
        Press(kCorner);
        if (isDragged) MoveTo(kCorner + Vector2{50, 0});
        EXPECT_EQ(popUp->IsShow(), !isDragged);

        WndMgr::Hide("PopUp");
        WndMgr::Show<PopUpProbe>("PopUp");
        RunFrames(2);
        MoveTo(kCorner + Vector2{100, 0});
        Release(kCorner);
        EXPECT_TRUE(popUp->IsShow()) << isDragged;
    }
}

TEST_F(WndMgrTest, APanelThatMustBeAnsweredIgnoresMasks) {
    const auto question = Loaded(WndMgr::Show<PopUpProbe>("Question"));
    question->hidesOnMask = false;
    Tap(kCorner);
    Drag(kCorner, kCorner + Vector2{100, 0});
    EXPECT_TRUE(question->IsShow());

    // In AClickOnAMaskClosesTheTopPanelOfTheStack the same tap closes the plain panel on top. Here
    // the flag on "Question" below prevents that.
    const auto later = Loaded(WndMgr::Show<PlainProbe>("Later"));
    Tap(kCorner);
    EXPECT_TRUE(later->IsShow());
}

// Names a template that does not exist, so that the load fails either inside Show or some frames
// later, depending on kLoading.
template <Loading kLoading>
struct Missing : ProbeOf<EPopPanelType::FullScreen, kLoading> {
    // The base class depends on the template parameter, so the inherited member is found only
    // through this.
    Missing() { this->path = "Test/None"; }
};

TEST_F(WndMgrTest, AMissingTemplateShowsThePanelBelowAgain) {
    const auto below = WndMgr::Show<ScreenProbe>("Below");
    const auto missing = WndMgr::Show<Missing<Loading::InBackground>>("Slow");
    // A full-screen panel hides the one below as soon as its load begins, so a failed load has to
    // undo this.
    EXPECT_FALSE(below->IsShow());
    ASSERT_TRUE(RunUntil([&] { return !missing->IsLoading(); }));
    EXPECT_THAT(log.Errors(), Contains(HasSubstr("Assets/Vt6/Res/UI/Prefab/Test/None.prefab")));
    EXPECT_TRUE(below->IsShow());

    WndMgr::Show<Missing<Loading::AtOnce>>("Quick");
    EXPECT_TRUE(below->IsShow());
    EXPECT_THAT(WndMgr::Stack(), ElementsAre("Below"));
}

TEST_F(WndMgrTest, PanelsAreReusedAndVisibleAfterHideAll) {
    const auto below = WndMgr::Show<ScreenProbe>("Below");
    const auto above = WndMgr::Show<ScreenProbe>("Above");
    WndMgr::HideAll();
    EXPECT_FALSE(above->IsShow());
    // Get no longer finds the panels after HideAll, yet the next Show returns the same object.
    EXPECT_FALSE(WndMgr::Get("Above"));

    EXPECT_EQ(WndMgr::Show<ScreenProbe>("Below"), below);
    EXPECT_TRUE(below->IsShow());
}

// Unlike a panel that HideAll closes itself, one that was loaded in the background and already
// hidden is not kept for the next Show.
TEST_F(WndMgrTest, ALoadedAndClosedPanelIsRecreatedAfterHideAll) {
    const auto first = Loaded(WndMgr::Show<SlowProbe>("A"));
    WndMgr::Hide("A");
    WndMgr::HideAll();
    EXPECT_NE(WndMgr::Show<SlowProbe>("A"), first);
}

// Pop takes "A" off the stack, and showing it again makes it visible without a new entry, so
// HideAll finds nothing to hide.
TEST_F(WndMgrTest, HideAllDoesNothingOnAnEmptyStack) {
    const auto panel = WndMgr::Show<PlainProbe>("A");
    WndMgr::Pop();
    WndMgr::Show<PlainProbe>("A");
    WndMgr::HideAll();
    EXPECT_TRUE(panel->IsShow());
}

TEST_F(WndMgrTest, ASecondProxyReplacesTheFirstWithACopyOfItsObject) {
    using SlowPopUp = ProbeOf<EPopPanelType::PopUp, Loading::InBackground>;
    const auto first = Loaded(WndMgr::AddProxy<SlowPopUp>("Proxy"));
    const auto second = WndMgr::AddProxy<SlowPopUp>("Proxy");
    EXPECT_FALSE(first->IsShow());
    // Visible without a wait, although its type loads in the background, because it copies the
    // object of the first proxy.
    EXPECT_TRUE(second->IsShow());
    EXPECT_EQ(second->gameObject()->ChildCount(), first->gameObject()->ChildCount());
    EXPECT_EQ(WndMgr::GetProxy<SlowPopUp>("Proxy"), second);
    EXPECT_THAT(WndMgr::Stack(), IsEmpty());

    EXPECT_TRUE(WndMgr::RemoveProxy("Proxy"));
    EXPECT_FALSE(WndMgr::RemoveProxy("Proxy"));
}

TEST_F(WndMgrTest, APreloadedPanelIsHiddenAndOpensAtOnce) {
    WndMgr::PreLoad<SlowProbe>();
    const auto panel = Loaded(WndMgr::Get<SlowProbe>());
    EXPECT_FALSE(panel->IsShow());
    EXPECT_TRUE(WndMgr::Show<SlowProbe>()->IsShow());
}

TEST_F(WndMgrTest, TheGlobalMaskBlocksTapsOnThePanels) {
    int clicks = 0;
    WndMgr::Show<PlainProbe>()->AddClick("Button", [&] { ++clicks; });
    WndMgr::RegisterEvent();
    EventMgr::FireEvent(TEventType::WndShowGlobalMask);
    Loaded(WndMgr::Get<UIGlobalScreenMask>());
    Tap(kMiddle);
    EXPECT_EQ(clicks, 0);

    EventMgr::FireEvent(TEventType::WndHideGlobalMask);
    WndMgr::UnRegisterEvent();
    // Must have no effect after UnRegisterEvent; a mask shown now would block the tap and leave
    // the count at 0.
    EventMgr::FireEvent(TEventType::WndShowGlobalMask);
    Tap(kMiddle);
    EXPECT_EQ(clicks, 1);
}

TEST_F(WndMgrTest, WithoutABackgroundCallbacksAreInvokedAtOnce) {
    int calls = 0;
    WndMgr::ToggleCommonBluredBackground(true, true, [&] { ++calls; });
    WndMgr::ToggleCommonBluredBackground(false, false, [&] { ++calls; });
    EXPECT_EQ(calls, 2);
    EXPECT_FALSE(WndMgr::IsShowCommonBluredBackground());
}

TEST_F(WndMgrTest, APanelThatIsShownAgainWhileOpeningKeepsItsData) {
    const auto data = std::make_shared<UIData>();
    // The hook shows the same name while the outer Show is still running. The nested data is
    // dropped, whereas a Show after the opening replaces InitData.
    data->onShown = [](UIBase&) { WndMgr::Show<PlainProbe>("A", std::make_shared<UIData>()); };
    const auto panel = WndMgr::Show<PlainProbe>("A", data);

    EXPECT_EQ(panel->InitData, data);
    EXPECT_EQ(panel->calls, "init bind load shown shown ");
    EXPECT_THAT(WndMgr::Stack(), ElementsAre("A"));
}

TEST_F(WndMgrTest, APanelWhoseHookThrowsCanStillBeClosed) {
    const auto data = std::make_shared<UIData>();
    data->onShown = [](UIBase&) { throw std::runtime_error("broken hook"); };
    const auto panel = Loaded(WndMgr::Show<PopUpProbe>("A", data));
    EXPECT_THAT(log.Errors(), Contains(HasSubstr("broken hook")));
    EXPECT_TRUE(panel->IsShow());

    Tap(kCorner);
    EXPECT_FALSE(panel->IsShow());
}

/// `OnLoad` throws in the first of these panels.
struct BrokenOnce : ProbeOf<EPopPanelType::FullScreen, Loading::InBackground> {
    void OnLoad() override {
        Probe::OnLoad();
        // exchange sets the flag and returns its old value: false in the first panel, which
        // throws, and true in later ones.
        if (!std::exchange(hasThrown, true)) throw std::runtime_error("broken OnLoad");
    }
    // Static, because the flag must outlive the first panel. It is not reset, so a process sees
    // one throw only.
    static inline bool hasThrown = false;
};

TEST_F(WndMgrTest, APanelWhoseOnLoadThrowsIsClosedAndTheNextShowCreatesANewOne) {
    const auto below = WndMgr::Show<ScreenProbe>("Below");
    const auto broken = WndMgr::Show<BrokenOnce>("A");
    ASSERT_TRUE(RunUntil([&] { return !broken->IsLoading(); }));
    EXPECT_EQ(broken->calls, "init bind load ");
    EXPECT_TRUE(below->IsShow());
    EXPECT_THAT(WndMgr::Stack(), ElementsAre("Below"));

    const auto next = Loaded(WndMgr::Show<BrokenOnce>("A"));
    EXPECT_TRUE(next->IsShow());
    EXPECT_EQ(next->calls, "init bind load shown ");
}

struct BrokenWhenHidden : ScreenProbe {
    void OnHidden() override { throw std::runtime_error("broken OnHidden"); }
};

// "A" throws while it is being hidden; HideAll must still go on to "B" and to the shared
// background.
TEST_F(WndMgrTest, HideAllHidesEverythingAlthoughAHookThrows) {
    WndMgr::Initialize();
    WndMgr::Show<BrokenWhenHidden>("A");
    const auto other = WndMgr::Show<PlainProbe>("B");
    RunFrames(2);
    WndMgr::HideAll();
    EXPECT_FALSE(other->IsShow());
    EXPECT_FALSE(WndMgr::IsShowCommonBluredBackground());
}

struct LeavingScreenProbe : ScreenProbe {
    bool LeavesWhenHidden() const override { return true; }
};

TEST_F(WndMgrTest, APanelThatHidesItselfWhileOpeningDoesNotHideTheScreenBelow) {
    const auto below = WndMgr::Show<ScreenProbe>("Below");
    const auto data = std::make_shared<UIData>();
    // The panel closes before its own Show has returned, so Show must not go on to hide "Below"
    // for a full-screen panel that has already left the stack.
    data->onShown = [](UIBase& panel) { panel.Hide(); };
    const auto leaving = WndMgr::Show<LeavingScreenProbe>("A", data);
    EXPECT_FALSE(leaving->IsShow());
    EXPECT_TRUE(below->IsShow());
    EXPECT_THAT(WndMgr::Stack(), ElementsAre("Below"));
}

}  // namespace
