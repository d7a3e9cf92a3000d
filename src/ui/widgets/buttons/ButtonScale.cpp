/*
 * Animates a button's scale when it is pressed and released, and plays a sound at the press.
 * `state_` goes from NORMAL to PRESSED, then to RELEASE, or to CANCEL if the pointer leaves first,
 * and back to NORMAL. `PlayAction` picks the animation for the state, and `Run` starts it and
 * records it in `motions_`. `WhenDisabled` uses that list to stop running animations and restore
 * the normal scale.
 */
#include "ui/widgets/buttons/ButtonScale.h"

#include <functional>

#include "ui/actions/CompositeActions.h"
#include "ui/actions/TransformActions.h"
#include "ui/actions/UIActionMgr.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/widgets/buttons/ClickAudio.h"

namespace UI {

REGISTER_TYPE(ButtonScale);

namespace {

constexpr float kSettleSeconds = 0.1f;

Qelt::UIActionPtr Scaling(Vector3 scale, float seconds) { return std::make_shared<Qelt::ScaleTo>(scale, seconds); }

}  // namespace

void ButtonScale::Describe(Fields& fields) {
    Selectable::Describe(fields);
    fields.Field("normal", &ButtonScale::normal);
    fields.Field("pressed", &ButtonScale::pressed);
    fields.Field("durationPress", &ButtonScale::durationPress);
    fields.Field("unscaleTime", &ButtonScale::unscaleTime);
    fields.Field("boundValue", &ButtonScale::boundValue);
    fields.Field("durationBound", &ButtonScale::durationBound);
    fields.Field("enableBound", &ButtonScale::enableBound);
    fields.Field("clickAudioAssetPath", &ButtonScale::clickAudioAssetPath);
    fields.Field("wasPressed", &ButtonScale::wasPressed_);
}

Ref<ButtonScale> ButtonScale::Above(const SceneObject& object) {
    return object.Parent() ? object.Parent()->GetComponentAbove<ButtonScale>() : nullptr;
}

void ButtonScale::WhenCreated() {
    // `wasPressed_` is a described field, so a copy of a button that has been pressed starts with
    // true. Its scale may have been copied in mid-animation and is therefore reset, once.
    if (std::exchange(wasPressed_, false)) Owner().SetLocalScale(normal);
    if (!Owner().GetComponent<Qelt::PointerListener>()) Owner().AddComponent<Qelt::EventTriggerListener>();
}

void ButtonScale::SetInteractable(bool interactable) {
    // Handlers run before the base class stores the value, so they must use the argument:
    // `Interactable()` still returns the old state.
    if (interactable != Interactable()) buttonInteractiveChanged.Invoke(interactable);
    Selectable::SetInteractable(interactable);
}

void ButtonScale::WhenDisabled() {
    Selectable::WhenDisabled();
    const bool wasHeld = std::exchange(state_, ButtonState::NORMAL) != ButtonState::NORMAL;
    std::erase_if(motions_, std::mem_fn(&Qelt::UIAction::IsEnd));
    // If the button is not held and no motion is running, the scale is left alone, so a value set
    // by other code survives.
    if (!wasHeld && motions_.empty()) return;
    for (const Qelt::UIActionPtr& motion : std::exchange(motions_, {})) motion->Stop();
    Owner().SetLocalScale(normal);
}

void ButtonScale::WhenPressed(const PointerEvent& event) {
    Selectable::WhenPressed(event);
    // `state_` then stays NORMAL, which makes the matching release do nothing.
    if (!Enabled() || !Interactable()) return;
    state_ = ButtonState::PRESSED;
    wasPressed_ = true;
    PlayAction();
    ClickAudio::Play(clickAudioAssetPath);
}

void ButtonScale::WhenPointerLeft(const PointerEvent& event) {
    Selectable::WhenPointerLeft(event);
    // Nothing turns CANCEL back into PRESSED, so a pointer that returns before the release still
    // counts as cancelled.
    if (Enabled() && state_ == ButtonState::PRESSED) state_ = ButtonState::CANCEL;
}

void ButtonScale::WhenReleased(const PointerEvent& event) {
    Selectable::WhenReleased(event);
    if (!Enabled() || state_ == ButtonState::NORMAL) return;
    if (state_ == ButtonState::PRESSED) state_ = ButtonState::RELEASE;
    PlayAction();
    // After CANCEL this motion runs in scaled time, even if `unscaleTime` is set.
    Run(Scaling(normal, kSettleSeconds), unscaleTime && state_ == ButtonState::RELEASE);
    state_ = ButtonState::NORMAL;
}

void ButtonScale::PlayAction() {
    if (state_ == ButtonState::NORMAL) return;
    if (state_ == ButtonState::PRESSED) return Run(Scaling(pressed, durationPress), unscaleTime);
    // RELEASE and CANCEL both get here, so leaving the button first does not prevent the bounce.
    Run(enableBound ? Bounce() : Scaling(normal, durationPress), unscaleTime);
}

Qelt::UIActionPtr ButtonScale::Bounce() const {
    // With `boundValue` 0.2 and `durationBound` 0.1, the scale goes to 1.2 in 0.1 s, to 0.9 in
    // 0.06 s and to `normal` in 0.004 s. The first two targets are relative to a scale of one, not
    // to `normal`.
    return std::make_shared<Qelt::Sequence>(std::vector{
        Scaling(Vector3::One() * (1 + boundValue), durationBound),
        Scaling(Vector3::One() * (1 - 0.5f * boundValue), 0.6f * durationBound),
        Scaling(normal, 0.04f * durationBound),
    });
}

void ButtonScale::Run(const Qelt::UIActionPtr& action, bool unscaled) {
    action->SetUnScaleTime(unscaled);
    Qelt::UIActionMgr::RunAction(Owner(), action);
    // Finished motions are dropped here, so the list does not grow with each click.
    std::erase_if(motions_, std::mem_fn(&Qelt::UIAction::IsEnd));
    motions_.push_back(action);
}

}  // namespace UI
