#pragma once

#include <vector>

#include "engine/scene/Component.h"

class Toggle;

/// Of the running toggles that name this group, at most one is on.
class ToggleGroup : public Component {
public:
    static void Describe(Fields& fields);

    /// Whether the toggle that is on can be turned off without turning on another.
    bool allowNoneOn = false;

    /// Toggles do this themselves when they are enabled; a second time changes nothing.
    void Register(Toggle& toggle);
    /// Toggles do this themselves when they are disabled; a second time changes nothing.
    void Unregister(Toggle& toggle);

    const std::vector<Ref<Toggle>>& Toggles() const { return toggles_; }
    /// Empty when all are off.
    Ref<Toggle> FirstOn() const;
    /// Those that were on raise their events.
    void TurnOthersOff(Toggle& chosen);

private:
    std::vector<Ref<Toggle>> toggles_;
};
