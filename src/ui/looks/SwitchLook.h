#pragma once

#include "engine/ui/controls/Toggle.h"

/// Draws the toggle on its object as a switch with a sliding knob and a coloured track that fades in.
class SwitchLook final : public Component {
public:
    static void Describe(Fields& fields);

    void WhenEnabled() override;
    /// Polls the toggle, because it can be set without an event.
    void LateInFrame() override;

private:
    Ref<UiRect> knob_;
    Ref<Graphic> onTrack_;
    /// The distance between the knob's two positions, which are symmetrical around the knob's anchor.
    float travel_ = 0;

    Ref<Toggle> toggle_;
    /// The drawn state, from 0 (off) to 1 (on). Empty until the first frame, so that a new panel shows its switches
    /// without an animation.
    std::optional<float> shown_;
};
