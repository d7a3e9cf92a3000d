#pragma once

#include "engine/object/CallbackList.h"
#include "engine/ui/controls/Selectable.h"
#include "ui/actions/UIAction.h"

namespace UI {

/// A control that shrinks while it is pressed and springs back. It gives its object a listener for click handlers.
class ButtonScale final : public Selectable {
public:
    enum class ButtonState { NORMAL, PRESSED, RELEASE, CANCEL };
    using ButtonInteractionChanged = Callback<bool>;

    static void Describe(Fields& fields);
    /// The nearest one on an ancestor; the object's own does not count.
    static Ref<ButtonScale> Above(const SceneObject& object);

    Vector3 normal = Vector3::One();
    Vector3 pressed{0.95f, 0.95f, 0.95f};
    float durationPress = 0.1f;
    bool unscaleTime = false;
    /// The bounce's scales lie around 1, whatever `normal` is.
    float boundValue = -0.15f;
    float durationBound = 0.15f;
    bool enableBound = false;
    std::string clickAudioAssetPath;
    /// Raised with the new value, before it is stored.
    CallbackList<bool> buttonInteractiveChanged;

    void SetInteractable(bool interactable) override;
    ButtonState CurState() const { return state_; }
    /// Starts the motion that belongs to the state.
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
    /// Stored for the copies of a button in use: its scale may then be that of a motion, of which they know nothing.
    bool wasPressed_ = false;
    /// The motions that are under way, and perhaps some that have ended.
    std::vector<Qelt::UIActionPtr> motions_;
};

}  // namespace UI
