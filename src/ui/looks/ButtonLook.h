#pragma once

#include "engine/ui/controls/Selectable.h"

class Image;
class Sprite;

/// Draws the state of the button on its object. When pressed, the face moves down onto the lip (the button's lower
/// edge), and the shadow disappears. When disabled, the button is grey and flat. The siblings after the face, such as a
/// label or an icon, move with the face.
class ButtonLook final : public Component, public ControlLook {
public:
    static void Describe(Fields& fields);

    void ShowState(ControlState state, bool atOnce) override;

private:
    void SetOffLook(bool off);
    /// Uses unscaled time, because buttons must react while the game is paused.
    Task Follow(Curve motion);
    void SetPressDepth(float sunk);

    Ref<Image> face_;
    float depth_ = 0;
    // The following four objects may be null.

    Ref<Graphic> lip_;
    Ref<Graphic> shadow_;
    Ref<Graphic> label_;
    Ref<Sprite> offFace_;

    struct Colours {
        static void Describe(Fields& fields);

        Ref<Sprite> face;
        Color label;
    };
    // `Describe` includes the following two fields, so that a copy of a pressed or disabled button can return to its
    // normal look.

    /// The normal sprite and label colour. Set only while the button looks disabled.
    std::optional<Colours> beforeOff_;
    /// The position of the face: 0 at rest, and 1 on the lip. After a release, the value is briefly negative.
    float sunk_ = 0;
};
