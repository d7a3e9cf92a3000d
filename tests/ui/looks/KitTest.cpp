/*
 * Shows templates of the UI kit one at a time, presses or taps them and checks the position,
 * colour and visibility of their parts. Parts are found by their path below the object named Part,
 * so these names are a contract with the templates. The animations take a moment, so tests let
 * some time pass before they compare a final state.
 */
#include "base/Format.h"
#include "engine/scene/Templates.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/UiTest.h"

namespace {

/// Shows one template of the kit, as packed by the build, in the middle of the screen. The game is always paused.
class KitTest : public UiTest {
protected:
    static constexpr Vector2 kMiddle{200, 200};

    KitTest() {
        OpenShippedBundles();
        // Animations of the kit must not depend on the scaled time, or all parts would stand still
        // here.
        Time::SetScale(0);
    }

    Ref<SceneObject> ShowPart(std::string_view name) {
        // Doubled braces become single ones in the JSON, and only {0} is replaced by the name.
        return Show(Format(R"({{"name": "Part", "include": "Assets/UI/Kit/{0}.prefab"}})", name));
    }
    Vector2 PlaceOf(std::string_view path) const { return At<UiRect>(path)->AnchoredPosition(); }
};

TEST_F(KitTest, APressedButtonMovesItsFaceAndLabelDown) {
    ShowPart("AmberButton");
    const Vector2 lip = PlaceOf("Part/Lip");
    const Vector2 rest = PlaceOf("Part/Face");

    Press(kMiddle);
    RunSeconds(0.1);
    // The face sinks by 9 units and the label with it, while the lip stays where it is and the
    // shadow disappears.
    EXPECT_THAT(PlaceOf("Part/Face"), IsNear(rest - Vector2{0, 9}));
    EXPECT_THAT(PlaceOf("Part/Text"), IsNear(PlaceOf("Part/Face")));
    EXPECT_THAT(PlaceOf("Part/Lip"), IsNear(lip));
    EXPECT_EQ(At<Image>("Part/Shadow")->DrawColor().a, 0);

    Release(kMiddle);
    RunSeconds(0.2);
    EXPECT_THAT(PlaceOf("Part/Face"), IsNear(rest));
    EXPECT_EQ(At<Image>("Part/Shadow")->DrawColor().a, 1);
}

TEST_F(KitTest, AButtonThatIsHiddenWhilePressedIsShownUnpressedAgain) {
    const Ref<SceneObject> button = ShowPart("Button");
    const Vector2 rest = PlaceOf("Part/Face");
    Press(kMiddle);
    RunFrames(2);
    // The button gets no release, so it has to drop the pressed look by itself when it is hidden.
    button->SetActive(false);
    button->SetActive(true);
    RunSeconds(0.2);
    EXPECT_THAT(PlaceOf("Part/Face"), IsNear(rest));
}

TEST_F(KitTest, ACopyOfAPressedOrDisabledButtonWorksLikeANewOne) {
    const auto original = ShowPart("AmberButton")->GetComponent<Button>();
    const Vector2 rest = PlaceOf("Part/Face");
    const Color32 amber = PixelAt(200, 200);
    // The copy lies exactly over the original, so the pixel in the middle shows the copy. The
    // pause lets it finish any change of its looks.
    const auto copied = [&] {
        const Ref<SceneObject> copy = Templates::Copy(original->Owner(), canvas->Owner());
        copy->GetComponent<Button>()->SetInteractable(true);
        RunSeconds(0.2);
        return copy;
    };
    original->SetInteractable(false);
    const Ref<SceneObject> onceOff = copied();
    EXPECT_THAT(PixelAt(200, 200), LooksLike(amber));
    // The first copy would otherwise cover the original and catch the next press.
    DestroyNow(onceOff);

    original->SetInteractable(true);
    Press({200, 150});
    RunSeconds(0.1);
    // The original is still held down here. The copy must stand at the normal position, not at the
    // lowered one it was copied from.
    EXPECT_THAT(copied()->Find("Face")->GetComponent<UiRect>()->AnchoredPosition(), IsNear(rest));
}

TEST_F(KitTest, AButtonIsGreyOnlyWhileItIsDisabled) {
    ShowPart("AmberButton");
    const Color32 amber = PixelAt(200, 200);
    const Color ink = At<Text>("Part/Text")->GetColor();

    At<Button>("Part")->SetInteractable(false);
    RunFrame();
    // Amber has more red than blue. The reverse proves that the colour was replaced and not just
    // darkened.
    EXPECT_GT(PixelAt(200, 200).b, PixelAt(200, 200).r);
    EXPECT_EQ(At<Text>("Part/Text")->GetColor(), Color::White());

    At<Button>("Part")->SetInteractable(true);
    RunFrame();
    EXPECT_THAT(PixelAt(200, 200), LooksLike(amber));
    EXPECT_EQ(At<Text>("Part/Text")->GetColor(), ink);
}

TEST_F(KitTest, ASwitchIsAnimatedAfterATapButNotWhenItAppears) {
    const Ref<SceneObject> part = ShowPart("Switch");
    const float off = PlaceOf("Part/Knob").x;
    Tap(kMiddle);
    RunFrames(2);
    // After two frames the knob is still between its ends, which are equally far from 0 on either
    // side.
    EXPECT_LT(std::abs(PlaceOf("Part/Knob").x), std::abs(off));
    RunSeconds(0.12);
    EXPECT_EQ(PlaceOf("Part/Knob").x, -off);

    part->SetActive(false);
    part->SetActive(true);
    // The switch has just appeared again, so the knob must be at its other end after a single
    // frame, without sliding there.
    At<Toggle>("Part")->SetOnSilently(false);
    RunFrame();
    EXPECT_EQ(PlaceOf("Part/Knob").x, off);
}

TEST_F(KitTest, AnInputFieldShowsItsRingWhileItHasTheFocus) {
    const Ref<SceneObject> edge = ShowPart("InputField")->Find("Focus");
    EXPECT_FALSE(edge->IsActiveItself());
    Tap(kMiddle);
    EXPECT_TRUE(edge->IsActiveItself());
    // A tap outside the field takes the focus away.
    Tap(Vector2{200, 10});
    EXPECT_FALSE(edge->IsActiveItself());
}

}  // namespace
