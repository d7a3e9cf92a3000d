#pragma once

#include "engine/ui/controls/Button.h"

namespace Qelt {

/// A round menu. A drag turns the plate; let go, it snaps to a slice and shows the view of the button that is on top.
/// Slice 1 is on top at first. While the dial is open, the views are smaller by `sizeScale`.
class RollPlate final : public Component, public DragHandler {
public:
    static void Describe(Fields& fields);

    /// One for each view, with a child "Text" that shows with the view, and a child "Icon".
    std::vector<Ref<SceneObject>> Buttons;
    std::vector<Ref<SceneObject>> views;
    Ref<SceneObject> rollPlate;
    Vector2 sizeScale = Vector2::One();
    Ref<Button> BtnHide;
    int slices = 1;

    /// The next drag still counts from the slice on which the last one ended.
    void ShowView(int index);
    void HideRollPlate();

    void WhenDragBegan(const PointerEvent& event) override;
    void WhenDragged(const PointerEvent& event) override;
    void WhenDragEnded(const PointerEvent& event) override;

private:
    void FirstFrame() override;
    void WhenEnabled() override;
    /// Resizes all views to the first one's full size times `scale`.
    void ResizeViews(Vector2 scale);
    /// In radians, clockwise from above.
    float AngleOf(const PointerEvent& event);

    /// The first view's full `SizeDifference`; unknown until the first frame.
    std::optional<Vector2> fullSizeDifference_;
    int currentSlice_ = 1;
    int shownView_ = 1;
    /// The finger that turns the plate: the latest one.
    std::optional<int> dragPointer_;
    float beginAngle_ = 0;
    float lastAngle_ = 0;
};

}  // namespace Qelt
