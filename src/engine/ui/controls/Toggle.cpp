/*
 * Keeps an on/off value and coordinates it with an optional group. Both setters go through
 * `Switch`, which may refuse the change; only then are the other toggles switched off, with or
 * without events.
 */
#include "engine/ui/controls/Toggle.h"

#include "engine/ui/controls/ToggleGroup.h"

REGISTER_TYPE(Toggle);

void Toggle::Describe(Fields& fields) {
    Selectable::Describe(fields);
    fields.Field("isOn", &Toggle::isOn_);
    fields.Field("mark", &Toggle::mark);
    fields.Field("group", &Toggle::group_);
    fields.Field("onValueChanged", &Toggle::onValueChanged);
}

void Toggle::SetOn(bool on) {
    if (!Switch(on)) return;
    // This toggle is already on, so `FirstOn` finds one and the others may go off.
    if (on && IsInRunningGroup()) group_->TurnOthersOff(*this);
    onValueChanged.Invoke(on);
}

void Toggle::SetOnSilently(bool on) {
    if (!Switch(on) || !on || !IsInRunningGroup()) return;
    for (const Ref<Toggle>& other : group_->Toggles()) {
        if (other.Get() != this) other->SetOnSilently(false);
    }
}

void Toggle::WhenClicked(const PointerEvent&) {
    if (IsUsable()) SetOn(!isOn_);
}

void Toggle::WhenEnabled() {
    Selectable::WhenEnabled();
    ShowMark();
    if (!group_) return;
    group_->Register(*this);
    // A toggle that is on when enabled wins over the others. It is registered first, so that
    // `FirstOn` can find it.
    if (isOn_) group_->TurnOthersOff(*this);
}

void Toggle::WhenDisabled() {
    if (group_) group_->Unregister(*this);
    Selectable::WhenDisabled();
}

bool Toggle::Switch(bool on) {
    if (on == isOn_) return false;
    isOn_ = on;
    // `isOn_` is already false here, so `FirstOn` finds only other toggles. If there is none, the
    // change is undone, and the result below is false.
    if (!on && IsInRunningGroup() && !group_->allowNoneOn && !group_->FirstOn()) isOn_ = true;
    ShowMark();
    return isOn_ == on;
}

bool Toggle::IsInRunningGroup() const { return IsRunning() && group_ && group_->IsRunning(); }

void Toggle::ShowMark() {
    if (mark) mark->SetDrawAlpha(isOn_ ? 1 : 0);
}
