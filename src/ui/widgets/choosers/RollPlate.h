#pragma once

#include "engine/ui/controls/Button.h"

namespace Qelt {

/// A round menu. The slices of the plate are numbered from 0, like the views. A drag rotates the plate. After the drag,
/// the plate snaps to a slice, and the view with the same number is shown. If there is no such view, the plate does not
/// snap. Initially slice 1 is at the top, or slice 0 if there is only one view. While the menu is open, the views are
/// scaled by `sizeScale`.
class RollPlate final : public Component, public DragHandler {
public:
    static void Describe(Fields& fields);

    /// One button for each view. Each button has a child "Text", which is active while its view is shown, and a child
    /// "Icon".
    std::vector<Ref<SceneObject>> Buttons;
    std::vector<Ref<SceneObject>> views;
    Ref<SceneObject> rollPlate;
    Vector2 sizeScale = Vector2::One();
    Ref<Button> BtnHide;
    int slices = 1;

    /// Shows the view and rotates its slice to the top. The next drag selects a slice relative to the slice of the last
    /// drag, not relative to this slice.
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
