/*
 * Checks the blurred picture behind UI panels by reading pixels around the sharp edge between the
 * white and the black half of a scene. A panel that needs the common background is requested with
 * WndMgr::Show, waits for the picture and opens in the next frame, so many tests act in the gap
 * between the two. The remaining tests use the UIBlur component, with which a panel has a picture
 * of its own and the camera is switched off behind it. Both kinds have to follow a change of the
 * screen size.
 */
#include "engine/platform/Screen.h"
#include "engine/ui/UiFrame.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/RawImage.h"
#include "foundation/audio/AudioMgr.h"
#include "tests/ui/panels/ProbePanels.h"
#include "ui/panels/GameHooks.h"

using namespace UI;

namespace {

/// The scene is white on the left and black on the right.
class BlurTest : public ProbeTest {
protected:
    BlurTest() {
        AddPatch({0, 0, 180, 640}, kWhite);
        WndMgr::Initialize();
    }

    // Samples 6 pixels to either side of the edge at x 180 and compares them with the flat areas
    // far away. A sharp edge gives 255, 255, 0 and 0 and fails the first comparison, because 255
    // is not above 265.
    static bool EdgeIsSoft() {
        const int white = PixelAt(20, 100).r;
        const int nearWhite = PixelAt(174, 100).r;
        const int nearBlack = PixelAt(186, 100).r;
        return white > nearWhite + 10 && nearWhite > nearBlack && nearBlack > PixelAt(340, 100).r + 10;
    }
    static bool PanelIsVisible() { return PixelAt(180, 320) == kGreen; }
    static Ref<Texture> BackgroundTexture() {
        return WndMgr::GetCommonBluredBackgroundObj()->GetComponentBelow<RawImage>(Among::All)->MainTexture();
    }
    // The green card is listed in m_TopShowObjs, so it belongs on top of the picture and not in
    // it. It is 100 wide around x 180 and thus reaches from 130 to 230.
    Ref<SceneObject> ShowOwnBlur() {
        return Build(R"({"name": "Blur", "components": {"UiRect": {"anchors": "Stretch"}, "Image": {},
            "UIBlur": {"m_TopShowObjs": ["Card"]}}, "children": [{"name": "Card", "components":
            {"UiRect": {"size": [100, 100]}, "Image": {"color": "#00FF00"}}}]})",
                     canvas->Owner());
    }
};

TEST_F(BlurTest, PanelAndBackgroundAppearTogetherInTheFrameAfterShow) {
    const auto panel = WndMgr::Show<ScreenProbe>("Screen");
    // Show returns the panel at once, but none of its own methods has been called until the
    // background is ready.
    EXPECT_EQ(panel->calls, "");
    EXPECT_FALSE(EdgeIsSoft());
    RunFrame();
    EXPECT_TRUE(EdgeIsSoft());
    EXPECT_TRUE(PanelIsVisible());

    WndMgr::Pop();
    EXPECT_THAT(PixelAt(174, 100), LooksLike(kWhite));
}

TEST_F(BlurTest, AClickHandlerGetsTheBackgroundInTheNextFrame) {
    const auto opener = Loaded(WndMgr::Show<PlainProbe>("Opener"));
    opener->AddClick("Button", [] { WndMgr::Show<ScreenProbe>("Screen"); });
    Tap(kMiddle);
    Graphics::SetDrawingEachFrame(true);
    RunFrame();
    EXPECT_TRUE(EdgeIsSoft());
}

TEST_F(BlurTest, ThePanelBelowGetsNoClicksWhileTheBackgroundIsPending) {
    int clicks = 0;
    Loaded(WndMgr::Show<PlainProbe>("Below"))->AddClick("Button", [&] { ++clicks; });
    // The press still lands on the lower panel. Its release comes after Show and must not complete
    // the click there.
    Press(kMiddle);
    WndMgr::Show<ScreenProbe>("Screen");
    Release(kMiddle);
    EXPECT_EQ(clicks, 0);
}

TEST_F(BlurTest, TwoPanelsOpenedInOneFrameKeepTheirOrderAndWaitForTheBackground) {
    const auto first = WndMgr::Show<ScreenProbe>("First");
    const auto second = WndMgr::Show<ScreenProbe>("Second");
    // IsShow is already true for a panel that is still waiting for the background.
    EXPECT_TRUE(second->IsShow());
    UiFrame::Prepare();
    EXPECT_TRUE(EdgeIsSoft());
    RunFrame();
    EXPECT_FALSE(first->IsShow());
    EXPECT_LT(first->CanvasOrder(), second->CanvasOrder());
}

TEST_F(BlurTest, TheBackgroundStaysWhileAStackedPanelNeedsIt) {
    int hidings = 0;
    EventMgr::RegisterEvent(
        TEventType::HideUIBluredBackground, [&] { ++hidings; }, "Test");
    WndMgr::Show<ScreenProbe>("Screen");
    WndMgr::Show<PopUpProbe>("PopUp");
    RunFrame();
    WndMgr::Pop();
    // The hidden screen is still on the stack and keeps the background alive. Only the Pop below
    // takes it off.
    WndMgr::Hide();
    EXPECT_TRUE(WndMgr::IsShowCommonBluredBackground());
    WndMgr::Pop();
    EXPECT_FALSE(WndMgr::IsShowCommonBluredBackground());
    // The background is already gone, so this second request must not announce another hiding.
    EventMgr::FireEvent(TEventType::HideCommonBlureBackground);
    EXPECT_EQ(hidings, 1);
}

TEST_F(BlurTest, APanelClosedBeforeItsOpeningStaysClosedUntilTheNextShow) {
    // Every way to close a panel has to cancel the pending opening too, or the panel would appear
    // one frame after it was closed.
    const std::map<std::string, void (*)(UIBase&)> closings = {
        {"ByName", [](UIBase& panel) { WndMgr::Hide(panel.Name()); }},
        {"ByPop", [](UIBase&) { WndMgr::Pop(); }},
        {"ByItself", [](UIBase& panel) { panel.Hide(); }},
        {"WithAll", [](UIBase&) { WndMgr::HideAll(); }}};
    for (const auto& [name, close] : closings) {
        SCOPED_TRACE(name);
        const auto panel = WndMgr::Show<ScreenProbe>(name);
        close(*panel);
        RunFrames(2);
        EXPECT_EQ(panel->calls, "");

        const auto data = std::make_shared<UIData>();
        // The same name brings back the same panel object, which is why the old pointer can be
        // checked below.
        WndMgr::Show<ScreenProbe>(name, data);
        RunFrame();
        EXPECT_TRUE(panel->IsShow());
        EXPECT_EQ(panel->InitData, data);
        WndMgr::HideAll();
    }
}

TEST_F(BlurTest, ABackgroundHiddenWhilePendingStaysHiddenButInvokesItsCallback) {
    const auto panel = WndMgr::Show<ScreenProbe>("Screen");
    // This cancels only the picture. The panel waits for the callback of the background and would
    // never open if that were dropped as well.
    EventMgr::FireEvent(TEventType::HideCommonBlureBackground);
    RunFrame();
    EXPECT_TRUE(panel->IsShow());
    EXPECT_THAT(PixelAt(174, 100), LooksLike(kWhite));
}

TEST_F(BlurTest, ThePanelOpensAlthoughTheMainViewThrows) {
    // The exception must not get in the way of the panel that is waiting for the background.
    GameHooks::Get().mainView.setGroupActive = [](int, bool) { throw std::runtime_error("broken main view"); };
    WndMgr::Show<ScreenProbe>("Screen");
    RunFrame();
    EXPECT_TRUE(PanelIsVisible());
}

TEST_F(BlurTest, WithoutAPictureTheBackgroundIsADarkVeil) {
    WndMgr::ToggleCommonBluredBackground(true, /*reblur=*/false);
    RunFrame();
    EXPECT_FALSE(BackgroundTexture());
    // The white half has to fall below half brightness, and the veil must not lift the black half
    // to 40 or more.
    EXPECT_LT(PixelAt(20, 100).r, 128);
    EXPECT_LT(PixelAt(340, 100).r, 40);
}

TEST_F(BlurTest, ThePictureHasAQuarterOfTheScreensSizeAndRestoresTheCamera) {
    Screen::SetNativeSize(1080, 2341);
    WndMgr::ToggleCommonBluredBackground(true, /*reblur=*/true);
    RunFrame();
    EXPECT_EQ(BackgroundTexture()->Width(), 270);
    // A quarter of 2341 is 585.25, which is rounded up to 586.
    EXPECT_EQ(BackgroundTexture()->Height(), 586);
    EXPECT_FALSE(mainCamera->targetTexture);
}

TEST_F(BlurTest, TheBackgroundStartsTheLoadingMusic) {
    RunFrame();
    EXPECT_EQ(AudioMgr::Instance()->GetPlayingSourceInsCount(GameAudioID::music_bg_loading), 1);
}

TEST_F(BlurTest, APanelsOwnBlurDisablesTheCameraWhileVisible) {
    AddPatch({0, 560, 360, 80}, kRed, 1);
    const Ref<SceneObject> blur = ShowOwnBlur();
    RunFrames(2);
    EXPECT_TRUE(EdgeIsSoft());
    EXPECT_THAT(PixelAt(180, 630), LooksLike(kRed));
    EXPECT_TRUE(PanelIsVisible());
    // This point is 6 pixels beyond the card's right side. If the card had been captured, its
    // blurred green would spill over here.
    EXPECT_THAT(PixelAt(236, 320), LooksLike(kBlack)) << "the card is not in the picture";
    EXPECT_FALSE(mainCamera->Enabled());

    // The camera has to be back immediately, without waiting for another frame.
    blur->SetActive(false);
    EXPECT_TRUE(mainCamera->Enabled());
}

TEST_F(BlurTest, ANewScreenSizeGetsANewPicture) {
    WndMgr::Show<ScreenProbe>("Screen");
    RunFrames(2);
    // The width of the picture follows the screen: 640 gives 160 here, and 360 gives 90 below. The
    // panel's own blur must capture again as well and end with the camera off.
    Screen::SetNativeSize(640, 640);
    RunFrames(2);
    EXPECT_EQ(BackgroundTexture()->Width(), 160);
    WndMgr::Pop();

    const Ref<Image> own = ShowOwnBlur()->GetComponent<Image>();
    RunFrames(2);
    Screen::SetNativeSize(360, 640);
    RunFrames(2);
    EXPECT_EQ(own->GetMaterial()->GetTexture(Material::kMainTexture)->Width(), 90);
    EXPECT_TRUE(EdgeIsSoft());
    EXPECT_FALSE(mainCamera->Enabled());
}

TEST_F(BlurTest, WithoutAMainCameraTheMapCameraIsDisabled) {
    // Without its tag the camera no longer counts as the main one, so it can only be found through
    // the map hook.
    mainCamera->Owner().SetTag("");
    GameHooks::Get().map.camera = mainCamera;
    ShowOwnBlur();
    RunFrame();
    EXPECT_FALSE(mainCamera->Enabled());
}

TEST_F(BlurTest, ABlurDisabledBeforeItsCaptureKeepsTheCameraEnabled) {
    // The blur goes away before its first frame. If it still switched the camera off later,
    // nothing would switch it on again.
    ShowOwnBlur()->SetActive(false);
    RunFrames(2);
    EXPECT_TRUE(mainCamera->Enabled());
}

}  // namespace
