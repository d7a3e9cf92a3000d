#pragma once

#include "engine/ui/controls/Toggle.h"

/// Draws the toggle on its object as a switch with a sliding knob and a coloured track that fades in.
class SwitchLook final : public Component {
public:
    static void Describe(Fields& fields);

    void WhenEnabled() override;
    /// Polls the toggle, because the toggle can change without an event.
    void LateInFrame() override;

private:
    Ref<UiRect> knob_;
    Ref<Graphic> onTrack_;
    /// The distance between the knob's two positions, which are symmetrical around the knob's anchor.
    float travel_ = 0;

    Ref<Toggle> toggle_;
    /// The drawn state, from 0 (off) to 1 (on). Reset when the switch is enabled, so that a panel opens without
    /// animated switches.
    std::optional<float> shown_;
};
