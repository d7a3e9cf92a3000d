#pragma once

#include <vector>

#include "engine/scene/Component.h"

class Toggle;

/// When one toggle of the group is switched on, the group switches the others off.
class ToggleGroup : public Component {
public:
    static void Describe(Fields& fields);

    /// If true, the toggle that is on can be switched off.
    bool allowNoneOn = false;

    /// Called by toggles when they are enabled.
    void Register(Toggle& toggle);
    /// Called by toggles when they are disabled.
    void Unregister(Toggle& toggle);

    const std::vector<Ref<Toggle>>& Toggles() const { return toggles_; }
    /// Returns null if all toggles are off.
    Ref<Toggle> FirstOn() const;
    /// Invokes the events of the toggles that change.
    void TurnOthersOff(Toggle& chosen);

private:
    std::vector<Ref<Toggle>> toggles_;
};
