#pragma once

#include "engine/scene/StoredEvent.h"

namespace UI {

using ButtonInteractiveEvent = StoredEvent<bool>;

/// Notifies when `SetInteractable` changes the nearest `ButtonScale` above its object. Does not report the initial
/// state.
class ButtonInteractiveListener final : public Component {
public:
    static void Describe(Fields& fields);

    ButtonInteractiveEvent ButtonInteractionChanged;

    void OnAncestorButtonScaleInteractionChanged(bool isInteractive) { ButtonInteractionChanged.Invoke(isInteractive); }

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
};

}  // namespace UI
