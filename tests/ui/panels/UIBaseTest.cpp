/*
 * Tests the base class of the panels: the order of its hooks, loading at once or in the
 * background, drawing order, masks, events, updates and attachment to other panels. Some tests own
 * a probe as a local variable and call Initialize themselves, which also shows it. Others let
 * WndMgr create the panel and so put it on the stack. The probes record their hooks in `calls`,
 * which is compared as a whole or cleared between steps. The last tests use a window derived from
 * UIPopWinBase with templates of their own.
 */
#include "core/resources/assets/Assets.h"
#include "core/resources/bundles/Bundles.h"
#include "engine/loop/Time.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/graphics/Text.h"
#include "tests/support/web/TestWebServer.h"
#include "tests/ui/panels/ProbePanels.h"
#include "ui/panels/GameHooks.h"
#include "ui/panels/UIPopWinBase.h"
#include "ui/root/QeltUIMaskLayer.h"
#include "ui/root/UIMgr.h"

using namespace UI;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using UIBaseTest = ProbeTest;

TEST_F(UIBaseTest, CallsItsHooksInOrder) {
    PlainProbe panel;
    // A dirty panel is refreshed when shown, which puts "refresh " into the record below.
    panel.DirtyFlag = true;
    panel.UILoaded.Add([&] { panel.calls += "loaded "; });
    const auto data = std::make_shared<UIData>();
    data->onShown = [&](UIBase&) { panel.calls += "told "; };
    panel.Initialize("Probe", data);
    panel.Hide();
    panel.Hide();

    // The data's onShown runs between the shown hook and the refresh, and UILoaded fires last,
    // after the first showing. The second Hide adds nothing because the panel is already hidden.
    EXPECT_EQ(panel.calls, "init bind load shown told refresh loaded hidden ");
    EXPECT_EQ(panel.gameObject()->Parent(), Qelt::UIMgr::UIRoot());
    EXPECT_FALSE(panel.gameObject()->IsActiveItself());
    EXPECT_THAT(panel.scale, IsNear(Vector2{3, 3}));
    EXPECT_FALSE(panel.Restart());
}

TEST_F(UIBaseTest, ShowAndHideDuringTheLoadTakeEffectAfterIt) {
    SlowProbe panel;
    const auto first = std::make_shared<UIData>();
    panel.Initialize("Probe", first);
    // While the background load is running, Load reports false and a child lookup gives null.
    EXPECT_FALSE(panel.Load());
    EXPECT_FALSE(panel.GetChild("Root"));
    panel.Show(std::make_shared<UIData>());
    // The last request wins once the load ends. The panel was never visible, so neither "shown "
    // nor "hidden " is recorded.
    panel.Hide();

    Loaded(Ref(&panel));
    EXPECT_EQ(panel.calls, "init bind load ");
    EXPECT_FALSE(panel.gameObject()->IsActiveItself());
    panel.Show();
    EXPECT_TRUE(panel.IsShow());
    // Data given to Show during the load does not replace the data from Initialize.
    EXPECT_EQ(panel.InitData, first);
}

TEST_F(UIBaseTest, ShowsANoticeAfterASecondOfLoading) {
    TestWebServer server;
    // The server accepts the request but sends no answer, which keeps the load pending for as long
    // as the test needs.
    server.Answer("/AssetBundles/late", {.delivery = HttpAnswer::Delivery::Silence});
    AB::Assets::SetAssetPath(server.Url());
    AB::BundleDatas manifest;
    manifest.Datas.Add("late", {.bundleName = "late"});
    // The manifest assigns the template to the bundle "late", so loading the panel has to ask the
    // server for it.
    manifest.Names.Add(ResourceDict::UIWndVt6("Test/Late"), {.bundleName = "late"});
    ASSERT_TRUE(AB::Bundles::InitBundleManifest(manifest.ToFile()));
    // The shield is created and removed during the test, so it is looked up afresh each time.
    // noticeAlpha may be called only while there is one.
    const auto shield = [] { return Qelt::UIMgr::UIRoot()->Find("PanelShield(Clone)"); };
    const auto noticeAlpha = [&] { return shield()->Find("Notice")->GetComponent<CanvasGroup>()->Alpha(); };

    SlowProbe panel;
    panel.path = "Test/Late";
    panel.Initialize("Late", nullptr);
    panel.Show();
    // After 0.9 seconds the shield is there but its notice is still transparent. At 1.4 seconds
    // the notice is visible.
    RunSeconds(0.9);
    EXPECT_EQ(noticeAlpha(), 0);
    RunSeconds(0.5);
    EXPECT_EQ(noticeAlpha(), 1);
    panel.Hide();
    RunFrame();
    EXPECT_FALSE(shield());

    // The load is still pending, and showing the panel again starts the wait for the notice from
    // zero.
    panel.Show();
    RunFrame();
    EXPECT_EQ(noticeAlpha(), 0);
    // Stopping the server ends the load without a template. The shield has to go in this case too.
    server.Stop();
    ASSERT_TRUE(RunUntil([&] { return !panel.IsLoading(); }));
    RunFrame();
    EXPECT_FALSE(shield());
}

TEST_F(UIBaseTest, PrefersTheGamesOwnTemplate) {
    // Both templates have the same path, but only this one has the child "Mark", so finding it
    // shows which was loaded.
    AddTemplate(ResourceDict::UIWndVt6Demo("Test/Probe"), R"({"name": "Own", "children": [{"name": "Mark"}]})");
    EXPECT_TRUE(WndMgr::Show<PlainProbe>()->GetChild("Mark"));
}

TEST_F(UIBaseTest, AdoptsAGivenObjectWithoutMovingOrDestroyingIt) {
    const auto data = std::make_shared<UIData>();
    data->name = "Adopter";
    data->gameObject = Show(R"({"name": "Given"})");
    auto panel = UIBase::Create<SlowProbe>(data);
    // With a given object there is nothing to load, so even a probe with background loading has
    // its object at once.
    EXPECT_EQ(panel->gameObject(), data->gameObject);
    EXPECT_EQ(panel->Name(), "Adopter");

    panel.reset();
    // The frame gives a delayed destruction the chance to happen before the parent is checked.
    RunFrame();
    EXPECT_EQ(data->gameObject->Parent().Get(), &canvas->Owner());
}

TEST_F(UIBaseTest, ADestroyedPanelLeavesNeitherObjectNorCallback) {
    const int childrenBefore = Qelt::UIMgr::UIRoot()->ChildCount();
    auto loaded = UIBase::Create<PlainProbe>(std::make_shared<UIData>());
    auto loading = UIBase::Create<SlowProbe>(std::make_shared<UIData>());
    bool heard = false;
    loaded->RegisterEvent(TEventType::ApplicationResume, [&] { heard = true; });
    loaded.reset();
    // This panel is destroyed while its load is still pending. The result must not create an
    // object afterwards.
    loading.reset();

    // Waiting for another load of the same template gives the abandoned one time to finish. The
    // panel shown here stays in WndMgr, which explains the single extra child below.
    Loaded(WndMgr::Show<SlowProbe>())->Hide();
    EventMgr::FireEvent(TEventType::ApplicationResume);
    EXPECT_FALSE(heard);
    EXPECT_EQ(Qelt::UIMgr::UIRoot()->ChildCount(), childrenBefore + 1);
    // A leftover object would show its green button here.
    EXPECT_THAT(PixelAt(180, 320), LooksLike(kBlack));
}

TEST_F(UIBaseTest, AMissingSynchronousTemplateIsLoggedAndNotLoadedAgain) {
    PlainProbe panel;
    panel.path = "Test/None";
    panel.Initialize("Probe", nullptr);
    // Initialize has already tried and logged the failure. A second attempt would raise the count
    // below to 2.
    EXPECT_FALSE(panel.Load());
    EXPECT_EQ(log.Count("go == null, fullResPath: Assets/Vt6/Res/UI/Prefab/Test/None.prefab"), 1);
}

TEST_F(UIBaseTest, APanelWithAFixedOrderUsesNoAutomaticOne) {
    PlainProbe panels[3];
    panels[1].order = ESortingOrder::FloatTips;
    for (PlainProbe& panel : panels) panel.Initialize("Probe", nullptr);
    EXPECT_EQ(panels[0].CanvasOrder(), 100);
    EXPECT_EQ(panels[1].CanvasOrder(), 20040);
    // The third panel gets 101, not 102, because the panel with the fixed order takes no number
    // from the automatic sequence.
    EXPECT_EQ(panels[2].CanvasOrder(), 101);
}

TEST_F(UIBaseTest, TheKindDecidesMaskAndCanvasGroup) {
    using enum EPopPanelType;
    // The last column stands for a CanvasGroup on the panel, which is not the same as having a
    // mask: Other has the group without a mask, PopUp the reverse.
    struct Case {
        EPopPanelType kind;
        bool mask, blocksClicks, blocksDrags, fullScreen;
    };
    for (const Case& row : {Case{Other, false, false, false, true}, Case{FullScreen, true, true, true, true},
                            Case{PopUp, true, true, true, false}, Case{Bubble, true, false, false, false},
                            Case{Exclusive, true, true, false, true}, Case{PopUpExclusive, false, false, false, false},
                            Case{CanDragBlockClick, true, true, false, true}}) {
        SCOPED_TRACE(static_cast<int>(row.kind));
        PlainProbe panel;
        // This replaces the kind from the probe's type and must come before Initialize, which
        // builds the mask.
        panel.SetPopPanelType(row.kind);
        panel.Initialize("Probe", nullptr);
        const auto mask = panel.gameObject()->GetComponentBelow<Qelt::UI::QeltUIMaskLayer>(Among::All);
        EXPECT_EQ(static_cast<bool>(mask), row.mask);
        // A panel without a mask counts as blocking nothing.
        EXPECT_EQ(mask && mask->BlockClick(), row.blocksClicks);
        EXPECT_EQ(mask && mask->BlockDrag, row.blocksDrags);
        EXPECT_EQ(static_cast<bool>(panel.gameObject()->GetComponent<CanvasGroup>()), row.fullScreen);
    }
}

TEST_F(UIBaseTest, ClicksReachAChildUntilRemoved) {
    const auto panel = Loaded(WndMgr::Show<PopUpProbe>());
    int clicks = 0;
    panel->AddClick("Button", [&] { ++clicks; });
    Tap(kMiddle);
    panel->RemoveListener(Qelt::EventTriggerType::Click, "Button");
    Tap(kMiddle);
    EXPECT_EQ(clicks, 1);
    // The button still catches the second tap although its listener is gone. Had the tap reached
    // the mask, this panel would have closed.
    EXPECT_TRUE(panel->IsShow());

    panel->AddClick("Nowhere", [] {});
    EXPECT_TRUE(log.Contains("[UIBase] Failed to find EventTriggerListener on Nowhere."));
}

TEST_F(UIBaseTest, UpdatesOnceAFrameWhileEnabled) {
    const auto panel = WndMgr::Show<PlainProbe>();
    panel->SetUpdateEnable(true);
    // Enabling twice must not register the panel twice, or two frames would give four updates.
    panel->SetUpdateEnable(true);
    RunFrame();
    // The frame before each clear lets the change take effect, so the counts cover only settled
    // frames.
    panel->calls.clear();
    RunFrames(2);
    EXPECT_EQ(panel->calls, "update update ");

    panel->SetUpdateEnable(false);
    // Switching off and on within one frame has to leave exactly one registration, neither two nor
    // none.
    panel->SetUpdateEnable(true);
    RunFrame();
    panel->calls.clear();
    RunFrame();
    EXPECT_EQ(panel->calls, "update ");

    panel->SetUpdateEnable(false);
    RunFrame();
    panel->calls.clear();
    RunFrame();
    EXPECT_EQ(panel->calls, "");
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(UIBaseTest, ShowsTheTopBarWhileVisible) {
    const Ref<SceneObject> bar = SceneObject::Create("Bar");
    // The first hook puts the bar under the panel's root and returns it as a handle. The second
    // receives that handle when the panel hides and detaches the bar, after which uITopResource is
    // empty.
    GameHooks::Get().topBar = {[&](SceneObject& root, int) -> Ref<Object> {
                                   bar->SetParent(root);
                                   return bar;
                               },
                               [](Ref<Object> shown) { shown.As<SceneObject>()->SetParent(nullptr); }};
    PlainProbe panel;
    panel.topBar = true;
    panel.Initialize("Probe", nullptr);
    EXPECT_EQ(bar->Parent(), panel.gameObject());
    panel.Hide();
    EXPECT_FALSE(bar->Parent());
    EXPECT_FALSE(panel.uITopResource());
}

TEST_F(UIBaseTest, AZoomClosesTheTopPanelOfTheStack) {
    // This panel reacts to the zoom but was not opened through WndMgr, so it is not on the stack.
    // The one that closes is the top of the stack, not the panel that listens.
    PlainProbe listening;
    listening.hideOnZoom = true;
    listening.Initialize("Listening", nullptr);
    const auto top = WndMgr::Show<PlainProbe>();
    GameHooks::Get().map.zoomChanged.Invoke(2);
    EXPECT_FALSE(top->IsShow());
    EXPECT_TRUE(listening.IsShow());
}

TEST_F(UIBaseTest, OnlyAPanelWithoutCanvasCanBeAttachedToALoadedOne) {
    // This template does not include the kit's panel prefab and so has no canvas. Its position of
    // 5, 5 shows below that attaching resets the place to zero.
    AddTemplate(ResourceDict::UIWndVt6("Test/Part"),
                R"({"name": "Part", "components": {"UiRect": {"position": [5, 5]}}})");
    const auto parent = WndMgr::Show<PlainProbe>();
    PlainProbe part;
    part.path = "Test/Part";
    // Before the part is loaded only the path is kept. After Initialize, SetParent moves the
    // object at once.
    part.SetParent(parent, "Root");
    EXPECT_EQ(part.PendingParentPath(), "Root");

    part.Initialize("Part", nullptr);
    part.SetParent(parent, "Button");
    EXPECT_EQ(part.gameObject()->Parent(), parent->GetChild("Button"));
    EXPECT_THAT(part.gameObject()->LocalPosition(), IsNear(Vector2{0, 0}));

    PlainProbe unloaded;
    // The next three calls are refused, each for its own reason and with one error: no parent, a
    // child with its own canvas, and a parent that was never loaded.
    part.SetParent(nullptr, "");
    parent->SetParent(part, "");
    part.SetParent(unloaded, "");
    EXPECT_THAT(log.Errors(),
                ElementsAre("Nil parent window instance", "Specifing parent for a window with canvas is prohibited",
                            "Parent window is not loaded"));
}

class Window final : public UIPopWinBase {
    std::string assetPath() const override { return "Test/Window"; }
    void OnShown() override { SetTopTitle("Hello"); }
};

TEST_F(UIBaseTest, AWindowIsAnimatedInAPausedGameAndClosedByItsButton) {
    AddTemplate(ResourceDict::UIWndVt6("Test/Window"), R"({"name": "Window", "include": "Assets/UI/Kit/Panel.prefab",
        "children": [{"name": "Root", "include": "Assets/UI/Kit/PillDialog.prefab", "components": {"CanvasGroup": {},
            "StateAnimator": {"states": "Assets/UI/Motion/Panel.states", "unscaled": true}}}]})");
    // The game time stands still, so the opening can advance only because the template's animator
    // is marked as unscaled.
    Time::SetScale(0);
    const auto window = Loaded(WndMgr::Show<Window>());
    const Ref<SceneObject> card = ChildOf(window, "Root");
    const Ref<SceneObject> monkey = ChildOf(window, "Monkey");
    // The height is measured in the card's own coordinates, so the growth of the card does not mix
    // with the rise of the monkey.
    const auto monkeyTop = [&] { return monkey->GetComponent<UiRect>()->ExtentIn(*card).Max().y; };
    const float lowered = monkeyTop();
    EXPECT_LT(card->LocalScale().x, 0.95f);

    RunSeconds(0.5);
    EXPECT_EQ(card->LocalScale().x, 1);
    // The monkey starts 90 units lower and reaches its place while the card grows to full size.
    EXPECT_NEAR(monkeyTop() - lowered, 90, 1);
    EXPECT_EQ(ChildOf(window, "Title/Text")->GetComponent<Text>()->GetText(), "Hello");

    Tap(ChildOf(window, "Close"));
    EXPECT_FALSE(window->IsShow());
    // A window closed by its button is hidden but keeps its entry on the stack.
    EXPECT_THAT(WndMgr::Stack(), ElementsAre("Window"));
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(UIBaseTest, AWindowNeedsNeitherButtonNorTitle) {
    // The template is a bare object, yet OnShown still sets a title. The missing title and close
    // button must pass without an error or a listener message.
    AddTemplate(ResourceDict::UIWndVt6("Test/Window"), R"({"name": "Window"})");
    EXPECT_TRUE(Loaded(WndMgr::Show<Window>())->IsShow());
    EXPECT_THAT(log.Errors(), IsEmpty());
    EXPECT_FALSE(log.Contains("EventTriggerListener"));
}

}  // namespace
