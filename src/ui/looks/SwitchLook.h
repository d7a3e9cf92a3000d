#pragma once

#include "engine/ui/controls/Toggle.h"

/// Shows the toggle on its object as a switch: the knob slides across, and the coloured track fades in under it.
class SwitchLook final : public Component {
public:
    static void Describe(Fields& fields);

    void WhenEnabled() override;
    /// Asks the toggle, which can also be set without an event.
    void LateInFrame() override;

private:
    Ref<UiRect> knob_;
    Ref<Graphic> onTrack_;
    /// From the knob's one end to its other, evenly around its anchor.
    float travel_ = 0;

    Ref<Toggle> toggle_;
    /// From 0, off, to 1, on. Nothing until it has been shown, so that a panel opens with its switches in place.
    std::optional<float> shown_;
};
