#pragma once

#include "engine/object/CallbackList.h"
#include "engine/ui/controls/Selectable.h"
#include "ui/actions/UIAction.h"

namespace UI {

/// A control that shrinks while pressed. After the release, the control returns to its normal scale, with a bounce if
/// `enableBound` is true. Adds a pointer listener to its object if there is none.
class ButtonScale final : public Selectable {
public:
    enum class ButtonState { NORMAL, PRESSED, RELEASE, CANCEL };
    using ButtonInteractionChanged = Callback<bool>;

    static void Describe(Fields& fields);
    /// Returns the nearest `ButtonScale` on an ancestor of the object.
    static Ref<ButtonScale> Above(const SceneObject& object);

    Vector3 normal = Vector3::One();
    Vector3 pressed{0.95f, 0.95f, 0.95f};
    float durationPress = 0.1f;
    bool unscaleTime = false;
    /// The bounce first scales the object to 1 + `boundValue`, even if `normal` is not 1.
    float boundValue = -0.15f;
    float durationBound = 0.15f;
    bool enableBound = false;
    std::string clickAudioAssetPath;
    /// Invoked by `SetInteractable` with the new value, before the value is stored.
    CallbackList<bool> buttonInteractiveChanged;

    void SetInteractable(bool interactable) override;
    ButtonState CurState() const { return state_; }
    /// Starts the animation of the current state.
    void PlayAction();

    void WhenPressed(const PointerEvent& event) override;
    void WhenReleased(const PointerEvent& event) override;
    void WhenPointerLeft(const PointerEvent& event) override;

private:
    void WhenCreated() override;
    void WhenDisabled() override;
    Qelt::UIActionPtr Bounce() const;
    void Run(const Qelt::UIActionPtr& action, bool unscaled);

    ButtonState state_ = ButtonState::NORMAL;
    /// True after the first press. Included in `Describe`, so that a copy of the button resets its scale, which may
    /// have been copied in the middle of an animation.
    bool wasPressed_ = false;
    /// May contain animations that have ended.
    std::vector<Qelt::UIActionPtr> motions_;
};

}  // namespace UI
