#pragma once

#include "engine/ui/controls/Selectable.h"

class Image;
class Sprite;

/// Shows the state of the button on its object. Pressed, the face sinks onto the lip and the shadow goes; off, it is
/// grey and flat. The face takes all later children with it, so a label or an icon only has to come after it.
class ButtonLook final : public Component, public ControlLook {
public:
    static void Describe(Fields& fields);

    void ShowState(ControlState state, bool atOnce) override;

private:
    void ShowOff(bool off);
    /// In unscaled time: buttons must answer while the game is paused.
    Task Follow(Curve motion);
    void SinkTo(float sunk);

    Ref<Image> face_;
    float depth_ = 0;
    // Each of these may be empty.
    Ref<Graphic> lip_;
    Ref<Graphic> shadow_;
    Ref<Graphic> label_;
    Ref<Sprite> offFace_;

    // These two are stored for the copies of a button in use, which look as it does.
    /// What the grey look has replaced, for as long as it shows.
    struct Colours {
        static void Describe(Fields& fields);

        Ref<Sprite> face;
        Color label;
    };
    std::optional<Colours> beforeOff_;
    /// 0 at rest, 1 on the lip.
    float sunk_ = 0;
};
