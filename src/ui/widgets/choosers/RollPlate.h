#pragma once

#include "engine/ui/controls/Button.h"

namespace Qelt {

/// A menu with a round plate. Each slice of the plate belongs to the view with the same number, counted from 0. The
/// user drags the plate to select a slice. The plate then rotates this slice to the top, and the slice's view is shown.
/// If the slice has no view, the plate stays where the drag ended. Initially, slice 1 is selected, or slice 0 if there
/// is only one view.
class RollPlate final : public Component, public DragHandler {
public:
    static void Describe(Fields& fields);

    /// One button for each view. Each button has a child "Text", which is active while its view is shown, and a child
    /// "Icon".
    std::vector<Ref<SceneObject>> Buttons;
    std::vector<Ref<SceneObject>> views;
    Ref<SceneObject> rollPlate;
    /// The views are scaled by this factor while the menu is open.
    Vector2 sizeScale = Vector2::One();
    Ref<Button> BtnHide;
    int slices = 1;

    /// Shows the view and rotates the view's slice to the top. The next drag ignores this rotation, and still starts
    /// from the slice that the last drag selected.
    void ShowView(int index);
    void HideRollPlate();

    void WhenDragBegan(const PointerEvent& event) override;
    void WhenDragged(const PointerEvent& event) override;
    void WhenDragEnded(const PointerEvent& event) override;

private:
    void FirstFrame() override;
    void WhenEnabled() override;
    /// Gives all views the first view's original `SizeDifference`, and then multiplies their sizes by `scale`.
    void ResizeViews(Vector2 scale);
    /// Returns the angle of the pointer in radians, clockwise from the top.
    float AngleOf(const PointerEvent& event);

    /// The first view's original `SizeDifference`. Empty before the first frame.
    std::optional<Vector2> fullSizeDifference_;
    int currentSlice_ = 1;
    int shownView_ = 1;
    /// The finger that rotates the plate. A later finger replaces an earlier one.
    std::optional<int> dragPointer_;
    float beginAngle_ = 0;
    float lastAngle_ = 0;
};

}  // namespace Qelt
