#pragma once

#include "engine/scene/StoredEvent.h"

namespace UI {

using ButtonInteractiveEvent = StoredEvent<bool>;

/// Forwards the event `buttonInteractiveChanged` of the nearest `ButtonScale` above its object.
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
