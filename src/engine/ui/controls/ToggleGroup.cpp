/*
 * Keeps the list of enabled toggles, in the order of registration, and switches off all but a
 * chosen one.
 */
#include "engine/ui/controls/ToggleGroup.h"

#include "engine/ui/controls/Toggle.h"

REGISTER_TYPE(ToggleGroup);

void ToggleGroup::Describe(Fields& fields) {
    Component::Describe(fields);
    fields.Field("allowNoneOn", &ToggleGroup::allowNoneOn);
}

void ToggleGroup::Register(Toggle& toggle) {
    // A second registration is ignored, so each toggle is listed once.
    if (std::ranges::count(toggles_, Ref(&toggle)) == 0) toggles_.emplace_back(toggle);
}

void ToggleGroup::Unregister(Toggle& toggle) { std::erase(toggles_, Ref(&toggle)); }

Ref<Toggle> ToggleGroup::FirstOn() const {
    const auto on = std::ranges::find_if(toggles_, [](const Ref<Toggle>& toggle) { return toggle && toggle->IsOn(); });
    return on == toggles_.end() ? nullptr : *on;
}

void ToggleGroup::TurnOthersOff(Toggle& chosen) {
    // Iterates over a copy, because `SetOn` invokes events whose listeners may enable or disable
    // toggles and so change `toggles_`.
    for (const Ref<Toggle>& toggle : std::vector(toggles_)) {
        if (toggle && toggle.Get() != &chosen) toggle->SetOn(false);
    }
}
