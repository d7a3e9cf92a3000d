/*
 * Tests how buttons, toggles and labels react to presses, state changes and language keys. The
 * fixture shows one button in the middle of the screen with a label that listens to its state.
 * Touches or setters start an animation, frames are run, and the button's scale is read back.
 * Other cases interrupt this by hiding, copying or disabling the button, or by pausing the game.
 */
#include "core/localization/LocalizationMgr.h"
#include "engine/loop/Time.h"
#include "engine/scene/Templates.h"
#include "engine/ui/controls/Toggle.h"
#include "foundation/audio/AudioManager.h"
#include "tests/support/PanelTest.h"
#include "tests/support/ShippedSound.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/widgets/buttons/ButtonInteractiveListener.h"
#include "ui/widgets/buttons/ButtonScale.h"
#include "ui/widgets/text/StatefulText.h"
#include "ui/widgets/text/UniformText.h"

namespace {

using testing::ElementsAre;
using UI::ButtonScale;

class ButtonBehavioursTest : public PanelTest {
protected:
    static constexpr Vector2 kInside{180, 320};
    static constexpr Vector2 kOutside{10, 10};

    // kInside is the centre of this button and kOutside lies beyond its edges.
    ButtonBehavioursTest() {
        Show(R"({"name": "Ok", "components": {"UiRect": {"size": [100, 100]}, "Image": {}, "ButtonScale": {}},
                 "children": [{"name": "Label", "components": {"StatefulText": {}, "ButtonInteractiveListener": {}}}]})");
        button = At<ButtonScale>("Ok");
    }

    float Scale() const { return button->Owner().LocalScale().x; }

    Ref<ButtonScale> button;
};

TEST_F(ButtonBehavioursTest, APressShrinksTheButtonWithOneSoundAndTheReleaseRestoresItsSize) {
    const auto audio = SceneObject::Create("Audio")->AddComponent<Qelt::AudioManager>();
    button->clickAudioAssetPath = SoundPath("victory");
    int clicks = 0;
    // The JSON does not list this listener; it comes with ButtonScale.
    button->Owner().GetComponent<Qelt::EventTriggerListener>()->onClick().Add([&](auto&&...) { ++clicks; });

    Press(kInside);
    RunSeconds(0.2);
    EXPECT_FLOAT_EQ(Scale(), 0.95f);
    Release(kInside);
    RunSeconds(0.2);
    EXPECT_FLOAT_EQ(Scale(), 1);
    EXPECT_EQ(clicks, 1);
    // Press, release and click together start one sound, not one each.
    EXPECT_EQ(audio->PlayingAudiosCount(), 1);
}

TEST_F(ButtonBehavioursTest, AButtonBouncesBackWhenThePointerLeavesIt) {
    button->enableBound = true;
    Press(kInside);
    MoveTo(kOutside);
    EXPECT_EQ(button->CurState(), ButtonScale::ButtonState::CANCEL);
    Release(kOutside);
    std::vector<float> scales;
    // The first sample is taken before a frame has run, and sampling each frame catches both
    // extremes: the button shrinks to 0.85 and overshoots to 1.075 before it settles.
    for (int frame = 0; frame < 30; ++frame, RunFrame()) scales.push_back(Scale());
    EXPECT_FLOAT_EQ(std::ranges::min(scales), 0.85f);
    EXPECT_FLOAT_EQ(std::ranges::max(scales), 1.075f);
    EXPECT_FLOAT_EQ(Scale(), 1);
}

TEST_F(ButtonBehavioursTest, AButtonHiddenDuringAPressIsShownAgainInItsOwnSize) {
    // 0.05 seconds stop the button in the middle of shrinking, 0.2 seconds after it has finished.
    // The release happens while the button is inactive, so it must find its own size again without
    // that event.
    for (const double seconds : {0.05, 0.2}) {
        Press(kInside);
        RunSeconds(seconds);
        button->Owner().SetActive(false);
        Release(kInside);
        button->Owner().SetActive(true);
        RunSeconds(0.2);
        EXPECT_FLOAT_EQ(Scale(), 1) << seconds;
    }
}

TEST_F(ButtonBehavioursTest, ACopyOfAButtonHasItsOwnSizeDuringAnyAnimation) {
    // Differs from the current scale of 1, so the checks can tell which of the two a copy
    // receives: the current scale at rest, and the normal one during an animation, instead of some
    // value in between.
    button->normal = {2, 2, 1};
    const auto scaleOfCopy = [&] {
        const Ref<SceneObject> copy = Templates::Copy(button->Owner(), canvas->Owner());
        const float scale = copy->LocalScale().x;
        DestroyNow(copy);
        return scale;
    };
    EXPECT_EQ(scaleOfCopy(), 1);
    Press(kInside);
    RunSeconds(0.05);
    EXPECT_EQ(scaleOfCopy(), 2);
    Release(kInside);
    EXPECT_EQ(scaleOfCopy(), 2);
}

TEST_F(ButtonBehavioursTest, AButtonIsAnimatedInAPausedGameOnlyWithUnscaledTime) {
    Time::SetScale(0);
    button->unscaleTime = true;
    Press(kInside);
    RunSeconds(0.2);
    EXPECT_FLOAT_EQ(Scale(), 0.95f);
    button->unscaleTime = false;
    Release(kInside);
    RunSeconds(0.2);
    // The release animation runs on scaled time, which stands still, so the button stays small.
    EXPECT_FLOAT_EQ(Scale(), 0.95f);
}

TEST_F(ButtonBehavioursTest, ADisabledButtonIgnoresPressesAndNotifiesItsDescendantsOnce) {
    std::vector<bool> heard;
    At<UI::ButtonInteractiveListener>("Ok/Label")->ButtonInteractionChanged.Add([&](bool on) { heard.push_back(on); });
    button->SetInteractable(false);
    // The state does not change here, so listeners must not hear it a second time.
    button->SetInteractable(false);
    EXPECT_EQ(At<Text>("Ok/Label")->GetColor(), (Color{0.5f, 0.5f, 0.5f, 1}));
    Press(kInside);
    RunSeconds(0.2);
    EXPECT_EQ(Scale(), 1);

    // Built below a button that is already disabled, the text has to fetch the state itself, as no
    // notification follows.
    const auto late = Build(R"({"name": "Late", "components": {"StatefulText": {}}})", button->Owner());
    RunFrame();
    EXPECT_EQ(late->GetComponent<UI::StatefulText>()->currentState(), UI::StatefulText::TextState::Disabled);

    button->Owner().Find("Label")->SetActive(false);
    button->SetInteractable(true);
    // The label was inactive when the button was enabled, so it heard nothing; it takes over the
    // state when it becomes active again.
    EXPECT_THAT(heard, ElementsAre(false));
    EXPECT_EQ(late->GetComponent<Text>()->GetColor(), Color::White());
    button->Owner().Find("Label")->SetActive(true);
    EXPECT_EQ(At<Text>("Ok/Label")->GetColor(), Color::White());
}

TEST_F(ButtonBehavioursTest, AToggleHidesItsConnectedObjectWhileItIsOn) {
    Show(R"({"name": "Switch",
             "components": {"Toggle": {"onValueChanged": [{"target": "Off:ToggleActive", "operation": "SetToggleActive"}]}},
             "children": [{"name": "Off", "components": {"ToggleActive": {}}}]})");
    // In the second round the object is inactive and must still receive the call that shows it
    // again.
    for (const bool on : {true, false}) {
        At<Toggle>("Switch")->SetOn(on);
        EXPECT_EQ(canvas->Owner().Find("Switch/Off")->IsActiveItself(), !on);
    }
}

TEST_F(ButtonBehavioursTest, AUniformTextSetsAllActiveLabelsAndSetTextClearsTheKey) {
    Qelt::Localization::LocalizationMgr::Init();
    Qelt::Localization::LocalizationMgr::SetCurrentLanguage("EnCfg");
    const auto object =
        Show(R"({"name": "Word", "components": {"UniformText": {"m_Key": "LC_MENU_cancel_cap"}}, "children": [
        {"name": "Fill", "components": {"Text": {}}}, {"name": "Spare", "active": false, "components": {"Text": {}}}]})");
    EXPECT_EQ(At<Text>("Word/Fill")->GetText(), "Cancel");
    // Inactive labels are left out.
    EXPECT_EQ(At<Text>("Word/Spare")->GetText(), "");

    At<UI::UniformText>("Word")->SetText("Go");
    // Added after SetText. With the key still set, the new label could bring back the translated
    // word; instead it takes over "Go".
    Build(R"({"name": "Rim", "components": {"Text": {}}})", object);
    EXPECT_EQ(At<Text>("Word/Fill")->GetText(), "Go");
    EXPECT_EQ(At<Text>("Word/Rim")->GetText(), "Go");
}

}  // namespace
