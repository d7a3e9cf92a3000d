#pragma once

#include "engine/scene/StoredEvent.h"
#include "engine/ui/controls/Selectable.h"

class ToggleGroup;

class Toggle : public Selectable, public ClickHandler {
public:
    static void Describe(Fields& fields);

    /// Visible only while the toggle is on. May be null.
    Ref<Graphic> mark;
    StoredEvent<bool> onValueChanged;

    bool IsOn() const { return isOn_; }
    /// When the toggle is switched on, the other toggles of its group are switched off. Their events are invoked before
    /// the event of this toggle. In a group without `allowNoneOn`, the toggle cannot be switched off while all others
    /// are off.
    void SetOn(bool on);
    /// Like `SetOn`, but without events.
    void SetOnSilently(bool on);

    const Ref<ToggleGroup>& GetGroup() const { return group_; }

    void WhenClicked(const PointerEvent& event) override;

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    /// Returns false if nothing has changed.
    bool Switch(bool on);
    bool IsInRunningGroup() const;
    void ShowMark();

    bool isOn_ = false;
    Ref<ToggleGroup> group_;
};
