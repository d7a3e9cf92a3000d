#pragma once

#include <array>
#include <optional>

#include "engine/maths/MathsFields.h"
#include "engine/maths/Matrix4.h"
#include "engine/maths/Rect.h"
#include "engine/scene/Component.h"
#include "engine/ui/Anchors.h"

class Camera;

/// Returns the bounds of `area`, transformed by `placement`, in the xy plane.
Rect ExtentOf(const Rect& area, const Matrix4& placement);

/// The rectangle of an object, anchored to its parent's rectangle. The x and y of the object's local position are the
/// position of the pivot; setting them changes the anchored position. If the parent has no rect, the anchors are at the
/// parent's position.
///
/// Stored as "anchors", "pivot", "position" (the anchored position) and "size" (the size difference).
class UiRect : public Component {
public:
    static void Describe(Fields& fields);

    const Anchors& GetAnchors() const { return anchors_; }
    void SetAnchors(const Anchors& anchors);
    /// The centre of rotation and scaling, as fractions of the rect from its bottom left.
    Vector2 Pivot() const { return pivot_; }
    void SetPivot(Vector2 pivot);
    /// The vector from the anchor to the pivot. If the rect stretches, the anchor is an area, and `Pivot` also
    /// determines where in this area the vector starts. For the pivot (0.5, 0.5), the vector starts at the centre of
    /// the area.
    Vector2 AnchoredPosition() const { return position_; }
    void SetAnchoredPosition(Vector2 position);
    /// The size of the rect minus the size of the area between its anchors. Equals the size unless the rect stretches.
    Vector2 SizeDifference() const { return sizeDifference_; }
    void SetSizeDifference(Vector2 difference);

    /// The vector from the lower anchor to the bottom left corner.
    Vector2 OffsetMin() const;
    /// The vector from the upper anchor to the top right corner.
    Vector2 OffsetMax() const;
    void SetOffsets(Vector2 min, Vector2 max);
    /// Makes the rect as large as its parent, also when the parent is resized.
    void StretchOverParent();

    /// In the object's local units. The pivot is at (0, 0).
    const Rect& LocalRect() const { return rect_; }
    Vector2 Size() const { return rect_.Size(); }
    /// Sets the size on one axis, whether the rect stretches or not. Axis 0 is the width, and axis 1 the height.
    void SetSize(int axis, float size);
    /// Anchors the rect to the parent's left edge (axis 0) or top edge (axis 1), at the distance `inset`.
    void PlaceFromStart(int axis, float inset, float size);

    /// In this order: bottom left, top left, top right, bottom right.
    std::array<Vector3, 4> WorldCorners() const;
    /// The bounds of the corners in world space.
    Rect WorldExtent() const;
    /// The bounds of the corners in the local space of `space`.
    Rect ExtentIn(const SceneObject& space) const;

    /// Projects a screen point onto the plane of the rect. Returns nothing if the ray does not hit the plane. Without a
    /// camera, screen points are world points.
    std::optional<Vector3> ScreenToWorld(Vector2 screenPoint, const Ref<Camera>& camera) const;
    std::optional<Vector2> ScreenToLocal(Vector2 screenPoint, const Ref<Camera>& camera) const;
    bool Contains(Vector2 screenPoint, const Ref<Camera>& camera) const;

    /// Returns null if the parent has no rect.
    Ref<UiRect> ParentRect() const;

protected:
    void WhenAttached() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenPlaced() override;
    void WhenParentChanged() override;
    void WhenChildrenChanged() override;

private:
    Rect AnchorArea() const;
    void Change(Vector2& field, Vector2 value);
    void Resolve();
    void NotifyResized();

    Anchors anchors_;
    Vector2 pivot_{0.5f, 0.5f};
    Vector2 position_;
    Vector2 sizeDifference_;

    Rect rect_;
    bool resolved_ = false;
    /// The object's local position that corresponds to `position_`. If the current position differs, other code has
    /// moved the object.
    Vector2 placedPosition_;
};
