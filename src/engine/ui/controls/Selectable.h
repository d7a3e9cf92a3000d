#pragma once

#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/pointer/PointerHandlers.h"

enum class ControlState { Normal, Pressed, Focused, Off };

/// The interface of components that show the state of the control on the same object, for example by an animation.
class ControlLook {
public:
    /// `atOnce` is true when the control starts or stops running (see `Component::IsRunning`). The new state must then
    /// be shown without an animation.
    virtual void ShowState(ControlState state, bool atOnce) = 0;

protected:
    ~ControlLook() = default;
};

/// The base class of controls. Shows the state of the control by tinting a graphic, and by the `ControlLook`s on the
/// same object. If a derived class overrides an event handler of this class, it must also call the base class's
/// handler.
class Selectable : public UiComponent, public PressHandler, public HoverHandler, public SelectHandler {
public:
    static void Describe(Fields& fields);

    /// May be null.
    Ref<Graphic> tinted;
    Color pressedTint{0.85f, 0.85f, 0.85f, 1};
    Color focusedTint = Color::White();
    Color offTint{0.8f, 0.8f, 0.8f, 0.5f};

    /// The value set by `SetInteractable`. Ignores canvas groups, unlike `IsUsable`.
    bool Interactable() const { return interactable_; }
    virtual void SetInteractable(bool interactable);
    /// True if the control is enabled, active and interactable, and no canvas group at or above its object disables it.
    bool IsUsable() const;

    ControlState State() const;
    /// Updates the appearance if the state has changed.
    void RefreshState();
    void Select();

    void WhenPressed(const PointerEvent& event) override;
    void WhenReleased(const PointerEvent& event) override;
    void WhenPointerEntered(const PointerEvent& event) override;
    void WhenPointerLeft(const PointerEvent& event) override;
    void WhenSelected(const SelectionEvent& event) override;
    void WhenDeselected(const SelectionEvent& event) override;

protected:
    /// Returns whether the control looks selected. By default, this is true after a selection by code, but not
    /// after a tap.
    virtual bool ShowsFocus() const { return focused_; }

    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenParentChanged() override { RefreshState(); }

private:
    void Show(ControlState state, bool atOnce);
    Color TintOf(ControlState state) const;

    bool interactable_ = true;

    bool held_ = false;
    bool pointerInside_ = false;
    bool focused_ = false;
    ControlState shown_ = ControlState::Normal;
};
