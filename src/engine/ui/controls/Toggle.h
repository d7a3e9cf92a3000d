#pragma once

#include "engine/scene/StoredEvent.h"
#include "engine/ui/controls/Selectable.h"

class ToggleGroup;

/// A control that a click turns on and off.
class Toggle : public Selectable, public ClickHandler {
public:
    static void Describe(Fields& fields);

    /// Visible only while the toggle is on; may be empty.
    Ref<Graphic> mark;
    StoredEvent<bool> onValueChanged;

    bool IsOn() const { return isOn_; }
    /// The others of its group are turned off, and say so, before this one tells that it is on. The last one that is
    /// on stays on unless its group allows none.
    void SetOn(bool on);
    /// Like `SetOn`, but without any event.
    void SetOnSilently(bool on);

    const Ref<ToggleGroup>& GetGroup() const { return group_; }

    void WhenClicked(const PointerEvent& event) override;

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    /// False when nothing changed.
    bool Switch(bool on);
    bool IsInRunningGroup() const;
    void ShowMark();

    bool isOn_ = false;
    Ref<ToggleGroup> group_;
};
