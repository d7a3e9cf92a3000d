#pragma once

#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/pointer/PointerHandlers.h"

enum class ControlState { Normal, Pressed, Focused, Off };

/// A component that shows the state of the control on its object also derives from this.
class ControlLook {
public:
    /// `atOnce` when the control appears or goes away: there is nothing to animate then.
    virtual void ShowState(ControlState state, bool atOnce) = 0;

protected:
    ~ControlLook() = default;
};

/// The base of all controls: can be pressed, selected and switched off. It shows its state through the ControlLooks on
/// its object and by tinting its target graphic. A derived class that overrides a handler calls this one's.
class Selectable : public UiComponent, public PressHandler, public HoverHandler, public SelectHandler {
public:
    static void Describe(Fields& fields);

    /// May be empty.
    Ref<Graphic> tinted;
    Color pressedTint{0.85f, 0.85f, 0.85f, 1};
    Color focusedTint = Color::White();
    Color offTint{0.8f, 0.8f, 0.8f, 0.5f};

    /// The control's own switch.
    bool Interactable() const { return interactable_; }
    virtual void SetInteractable(bool interactable);
    /// Running, interactable, and in no canvas group that is not.
    bool IsUsable() const;

    ControlState State() const;
    /// Shows the state if it is not the one shown.
    void RefreshState();
    void Select();

    void WhenPressed(const PointerEvent& event) override;
    void WhenReleased(const PointerEvent& event) override;
    void WhenPointerEntered(const PointerEvent& event) override;
    void WhenPointerLeft(const PointerEvent& event) override;
    void WhenSelected(const SelectionEvent& event) override;
    void WhenDeselected(const SelectionEvent& event) override;

protected:
    /// By default while it is selected by code; a tap leaves no ring behind.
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
