#pragma once

#include <vector>

#include "engine/scene/Component.h"

class Toggle;

/// Allows at most one of its enabled toggles to be on.
class ToggleGroup : public Component {
public:
    static void Describe(Fields& fields);

    /// If true, the toggle that is on can be switched off.
    bool allowNoneOn = false;

    /// Called by toggles when they are enabled. Does nothing if the toggle is already registered.
    void Register(Toggle& toggle);
    /// Called by toggles when they are disabled. Does nothing if the toggle is not registered.
    void Unregister(Toggle& toggle);

    const std::vector<Ref<Toggle>>& Toggles() const { return toggles_; }
    /// Returns null if all toggles are off.
    Ref<Toggle> FirstOn() const;
    /// Invokes the events of the toggles that change.
    void TurnOthersOff(Toggle& chosen);

private:
    std::vector<Ref<Toggle>> toggles_;
};
