/*
 * Opens the login panels through WndMgr, taps and types on them as a user would, and checks which
 * callbacks ran and whether the panel closed. The two Open helpers pack a callback into the
 * panel's init data, and each callback appends a line to `heard`, which therefore records both the
 * outcome and its order. Later tests open a panel again after it was closed, to see what one
 * opening leaves behind for the next.
 */
#include "app/login/UILoginDeveloper.h"
#include "app/login/UILoginProtocol.h"
#include "core/MainConfig.h"
#include "engine/platform/Input.h"
#include "engine/storage/Settings.h"
#include "engine/ui/controls/InputField.h"
#include "tests/support/PanelTest.h"

namespace {

using namespace UI;
using testing::ElementsAre;
using testing::IsEmpty;

class LoginPanelsTest : public PanelTest {
protected:
    // The panels need both: the tests read the identity from MainConfig::I, and WndMgr has to be
    // initialized before the first Show.
    LoginPanelsTest() {
        SceneObject::Create("Config")->AddComponent<MainConfig>();
        WndMgr::Initialize();
    }

    /// The callback adds `opener` and the typed identity to `heard`.
    Ref<UIBase> OpenDeveloper(std::string opener) {
        const auto data = std::make_shared<UIMsgBoxInitData>();
        data->Btn1data.emplace().func = [this, opener](const std::any& identity) {
            // The identity has to arrive as a std::string, otherwise any_cast throws and the test
            // fails.
            heard.push_back(opener + ":" + std::any_cast<std::string>(identity));
        };
        return Settled(WndMgr::Show<UILoginDeveloper>(data));
    }
    Ref<UIBase> OpenAgreement() {
        const auto data = std::make_shared<UILoginProtocolData>();
        data->callback = [this](bool accepted) { heard.emplace_back(accepted ? "accepted" : "refused"); };
        return Settled(WndMgr::Show<UILoginProtocol>(data));
    }
    // Runs half a second of frames after loading, so that taps meet a panel that has finished
    // opening.
    Ref<UIBase> Settled(Ref<UIBase> panel) {
        Loaded(panel);
        RunSeconds(0.5);
        return panel;
    }
    void Type(Ref<UIBase> panel, std::string text) {
        // The tap gives the field the focus, which the posted text needs, and the frame afterwards
        // delivers that text.
        Tap(ChildOf(panel, "Num"));
        Input::Post(TextInput{std::move(text)});
        RunFrame();
    }

    std::vector<std::string> heard;
};

TEST_F(LoginPanelsTest, TheTypedIdentityLogsInAndClosesThePanel) {
    const Ref<UIBase> panel = OpenDeveloper("gateway");
    EXPECT_TRUE(WndMgr::IsShowCommonBluredBackground());
    Type(panel, "monkey_07");
    Tap(ChildOf(panel, "BtnGreenM1"));

    EXPECT_THAT(heard, ElementsAre("gateway:monkey_07"));
    EXPECT_EQ(MainConfig::I->developerId, "monkey_07");
    EXPECT_EQ(Settings::GetString("developLoginKey"), "monkey_07");
    EXPECT_FALSE(panel->IsShow());
    EXPECT_FALSE(WndMgr::IsShowCommonBluredBackground());
    // The identity is stored, but it must not reach the log.
    EXPECT_FALSE(log.Contains("monkey_07"));
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(LoginPanelsTest, TheDeveloperPanelIsShownOverTheBlurredLoadingScreen) {
    Build(R"({"name": "Loading", "include": "Assets/UI/Loading/LogoLoading.prefab"})");
    RunFrame();
    // The same pixel is read before and after opening, so the limits below are relative. For a
    // green of 200 the veiled value must lie between 100 and 170: clearly darker, yet not hidden.
    const Color32 lawn = PixelAt(20, 140);
    OpenDeveloper("gateway");

    const Color32 veiledLawn = PixelAt(20, 140);
    EXPECT_LT(veiledLawn.g, lawn.g - 30);
    EXPECT_GT(veiledLawn.g, lawn.g / 2);
    EXPECT_GT(PixelAt(180, 385).r, 245) << "the card's paper";
}

TEST_F(LoginPanelsTest, TheStoredIdentityIsTheDefaultAndIsPassedToTheLastOpener) {
    Settings::SetString("developLoginKey", "bo");
    // Nothing is typed, so "bo" comes from the setting. The second opening must call its own
    // callback and not the first one again.
    for (const char* opener : {"first", "second"}) Tap(ChildOf(OpenDeveloper(opener), "BtnGreenM1"));
    EXPECT_THAT(heard, ElementsAre("first:bo", "second:bo"));
}

TEST_F(LoginPanelsTest, TheAgreementIsAcceptedOnlyIfTicked) {
    const Ref<UIBase> panel = OpenAgreement();
    const Ref<SceneObject> confirm = ChildOf(panel, "BtnGreen");
    // Each round ends by tapping the text, which flips the tick: off, on, off, and finally on.
    // Taps on the disabled button in between must neither close the panel nor call back.
    for (const bool ticked : {false, true, false}) {
        EXPECT_EQ(confirm->GetComponent<Selectable>()->Interactable(), ticked);
        if (!ticked) Tap(confirm);
        Tap(ChildOf(panel, "Agree/Text"));
    }
    EXPECT_THAT(heard, IsEmpty());
    EXPECT_TRUE(panel->IsShow());

    Tap(confirm);
    EXPECT_THAT(heard, ElementsAre("accepted"));
    EXPECT_FALSE(panel->IsShow());
}

TEST_F(LoginPanelsTest, AnAgreementOpenedFromTheMenuDoesNotCallAnEarlierCallback) {
    const Ref<UIBase> panel = OpenAgreement();
    Tap(ChildOf(panel, "Agree/Text"));
    Tap(ChildOf(panel, "BtnGreen"));
    // Emptying `heard` here lets the last check see only calls made after the menu opened the
    // panel.
    ASSERT_THAT(std::exchange(heard, {}), ElementsAre("accepted"));

    UILoginProtocol::ShowMenu(/*isView=*/false);
    // No new tick is needed, because the one from the first opening is still set.
    Tap(ChildOf(Settled(panel), "BtnGreen"));
    EXPECT_FALSE(panel->IsShow());
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(LoginPanelsTest, InViewModeTheButtonClosesTheAgreementWithoutATick) {
    UILoginProtocol::ShowMenu(/*isView=*/true);
    const Ref<UIBase> panel = Settled(WndMgr::Get<UILoginProtocol>());
    EXPECT_FALSE(ChildOf(panel, "Agree")->IsActiveItself());
    Tap(ChildOf(panel, "BtnGreen"));
    EXPECT_FALSE(panel->IsShow());

    UILoginProtocol::ShowMenu(/*isView=*/false);
    // Closing in view mode does not count as agreeing: the tick box is back, still empty, so this
    // tap leaves the panel open.
    Tap(ChildOf(Settled(panel), "BtnGreen"));
    EXPECT_TRUE(ChildOf(panel, "Agree")->IsActiveItself());
    EXPECT_TRUE(panel->IsShow());
}

}  // namespace
