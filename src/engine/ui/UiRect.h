#pragma once

#include <array>
#include <optional>

#include "engine/maths/MathsFields.h"
#include "engine/maths/Matrix4.h"
#include "engine/maths/Rect.h"
#include "engine/scene/Component.h"
#include "engine/ui/Anchors.h"

class Camera;

/// The upright rectangle around `area` after the placement, seen along z.
Rect ExtentOf(const Rect& area, const Matrix4& placement);

/// Gives its object a rectangle that hangs on the parent's, and keeps x and y of the object's local position at the
/// pivot. Moving the object by its position changes the anchored position to match. A parent without a rect counts as
/// a point.
///
/// Stored as "anchors", "pivot", "position" (the anchored one) and "size" (the size difference).
class UiRect : public Component {
public:
    static void Describe(Fields& fields);

    const Anchors& GetAnchors() const { return anchors_; }
    void SetAnchors(const Anchors& anchors);
    /// The point that the rect turns and scales around, in fractions of itself from the bottom left.
    Vector2 Pivot() const { return pivot_; }
    void SetPivot(Vector2 pivot);
    /// From the anchors to the pivot.
    Vector2 AnchoredPosition() const { return position_; }
    void SetAnchoredPosition(Vector2 position);
    /// How much larger the rect is than the room between its anchors: its size, unless it stretches.
    Vector2 SizeDifference() const { return sizeDifference_; }
    void SetSizeDifference(Vector2 difference);

    /// From the lower anchor to the bottom left corner.
    Vector2 OffsetMin() const;
    /// From the upper anchor to the top right corner.
    Vector2 OffsetMax() const;
    void SetOffsets(Vector2 min, Vector2 max);
    /// Covers the parent exactly.
    void StretchOverParent();

    /// Around the pivot, in the object's own units.
    const Rect& LocalRect() const { return rect_; }
    Vector2 Size() const { return rect_.Size(); }
    /// The size itself, whatever the anchors. Axis 0 is the width.
    void SetSize(int axis, float size);
    /// Anchors one axis to the parent's left or top edge and puts the rect `inset` away from it.
    void PlaceFromStart(int axis, float inset, float size);

    /// Bottom left, top left, top right, bottom right.
    std::array<Vector3, 4> WorldCorners() const;
    /// The upright rectangle around the corners, in the world.
    Rect WorldExtent() const;
    /// The upright rectangle around the corners, in the units of `space`.
    Rect ExtentIn(const SceneObject& space) const;

    /// Where a screen point meets the plane of the rect; nothing when `camera` looks along it or away. Without a
    /// camera, screen points are world points.
    std::optional<Vector3> ScreenToWorld(Vector2 screenPoint, const Ref<Camera>& camera) const;
    std::optional<Vector2> ScreenToLocal(Vector2 screenPoint, const Ref<Camera>& camera) const;
    bool Contains(Vector2 screenPoint, const Ref<Camera>& camera) const;

    /// Empty when the parent has none.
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
    void TellResized();

    Anchors anchors_;
    Vector2 pivot_{0.5f, 0.5f};
    Vector2 position_;
    Vector2 sizeDifference_;

    Rect rect_;
    bool resolved_ = false;
    /// The local position that goes with `position_`; any other was set from outside.
    Vector2 placedAt_;
};
