/*
 * Computes the rectangle of an object from its parent's rect, anchors, pivot, position and size
 * difference. Setters change these values and call Resolve, which stores the local rect, moves the
 * object and, if the rect changed, resolves the children and informs the layout. Moves made from
 * outside come back through WhenPlaced and adjust position_. The pivot is the origin of the local
 * rect.
 */
#include "engine/ui/UiRect.h"

#include "engine/graphics/Camera.h"
#include "engine/maths/Plane.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Layout.h"

REGISTER_TYPE(UiRect);

Rect ExtentOf(const Rect& area, const Matrix4& placement) {
    Vector2 min{Maths::kInfinity, Maths::kInfinity};
    // Starts inverted, so that the first corner sets both. All four corners count, because the
    // placement may rotate.
    Vector2 max = -min;
    for (const Vector2 corner : {Vector2{0, 0}, Vector2{0, 1}, Vector2{1, 1}, Vector2{1, 0}}) {
        const Vector2 point = placement.TransformPoint(Vector3::FromXY(area.PointAt(corner))).XY();
        min = Min(min, point);
        max = Max(max, point);
    }
    return Rect::FromMinMax(min, max);
}

void UiRect::Describe(Fields& fields) {
    Component::Describe(fields);
    fields.Field("anchors", &UiRect::anchors_);
    fields.Field("pivot", &UiRect::pivot_);
    fields.Field("position", &UiRect::position_);
    // This is added to the size of the anchor area, so it is the full size where the anchors
    // coincide.
    fields.Field("size", &UiRect::sizeDifference_);
}

void UiRect::SetAnchors(const Anchors& anchors) {
    if (anchors == anchors_) return;
    anchors_ = anchors;
    Resolve();
}

void UiRect::SetPivot(Vector2 pivot) { Change(pivot_, pivot); }
void UiRect::SetAnchoredPosition(Vector2 position) { Change(position_, position); }
void UiRect::SetSizeDifference(Vector2 difference) { Change(sizeDifference_, difference); }

Vector2 UiRect::OffsetMin() const { return position_ - Scale(sizeDifference_, pivot_); }
Vector2 UiRect::OffsetMax() const { return OffsetMin() + sizeDifference_; }

void UiRect::SetOffsets(Vector2 min, Vector2 max) {
    // Offsets of (10, 5) and (-10, -5) give a difference of (-20, -10) and, with a centred pivot,
    // the position (0, 0).
    sizeDifference_ = max - min;
    position_ = min + Scale(sizeDifference_, pivot_);
    Resolve();
}

void UiRect::StretchOverParent() {
    anchors_ = Anchors::Stretch();
    SetOffsets({}, {});
}

void UiRect::SetSize(int axis, float size) {
    Vector2 difference = sizeDifference_;
    // In an anchor area 200 wide, a size of 150 is stored as -50.
    difference[axis] = size - AnchorArea().Size()[axis];
    SetSizeDifference(difference);
}

void UiRect::PlaceFromStart(int axis, float inset, float size) {
    // Axis 0 starts at the left edge, 0, and axis 1 at the top edge, 1. On axis 1, an inset of 10,
    // a size of 30 and a centred pivot give the position -25, so the rect reaches from 10 to 40
    // below the top.
    anchors_.min[axis] = anchors_.max[axis] = static_cast<float>(axis);
    sizeDifference_[axis] = size;
    position_[axis] = axis == 0 ? inset + size * pivot_.x : -inset - size * (1 - pivot_.y);
    Resolve();
}

std::array<Vector3, 4> UiRect::WorldCorners() const {
    const auto at = [&](Vector2 corner) { return Owner().PointToWorld(Vector3::FromXY(rect_.PointAt(corner))); };
    return {at({0, 0}), at({0, 1}), at({1, 1}), at({1, 0})};
}

Rect UiRect::WorldExtent() const { return ExtentOf(rect_, Owner().LocalToWorld()); }

Rect UiRect::ExtentIn(const SceneObject& space) const {
    return ExtentOf(rect_, space.LocalToWorld().Inverse() * Owner().LocalToWorld());
}

std::optional<Vector3> UiRect::ScreenToWorld(Vector2 screenPoint, const Ref<Camera>& camera) const {
    const Vector3 origin = Owner().Position();
    // Without a camera, screen units are taken as world units.
    if (!camera) return Vector3::FromXY(screenPoint, origin.z);
    const Ray ray = camera->ScreenRay(screenPoint);
    const std::optional<float> distance = Plane::Through(origin, Owner().Forward()).Raycast(ray);
    return distance ? std::optional(ray.PointAt(*distance)) : std::nullopt;
}

std::optional<Vector2> UiRect::ScreenToLocal(Vector2 screenPoint, const Ref<Camera>& camera) const {
    const Vector3 scale = Owner().WorldScale();
    const std::optional<Vector3> point = ScreenToWorld(screenPoint, camera);
    if (!point || scale.x == 0 || scale.y == 0) return std::nullopt;
    return Owner().PointToLocal(*point).XY();
}

bool UiRect::Contains(Vector2 screenPoint, const Ref<Camera>& camera) const {
    const std::optional<Vector2> point = ScreenToLocal(screenPoint, camera);
    return point && rect_.Contains(*point);
}

Ref<UiRect> UiRect::ParentRect() const {
    const Ref<SceneObject> parent = Owner().Parent();
    return parent ? parent->GetComponent<UiRect>() : nullptr;
}

void UiRect::WhenAttached() { Resolve(); }
void UiRect::WhenEnabled() { Layout::MarkParentDirty(Owner()); }
void UiRect::WhenDisabled() { Layout::MarkParentDirty(Owner()); }

void UiRect::WhenPlaced() {
    // Before the first Resolve, placedPosition_ is no valid reference.
    if (!resolved_) return;
    const Vector2 place = Owner().LocalPosition().XY();
    position_ += place - placedPosition_;
    placedPosition_ = place;
}

void UiRect::WhenParentChanged() {
    Resolve();
    Layout::MarkParentDirty(Owner());
}

void UiRect::WhenChildrenChanged() { Layout::MarkDirty(Owner()); }

Rect UiRect::AnchorArea() const {
    const Ref<UiRect> parent = ParentRect();
    if (!parent) return {};
    const Rect& area = parent->LocalRect();
    return Rect::FromMinMax(area.PointAt(anchors_.min), area.PointAt(anchors_.max));
}

void UiRect::Change(Vector2& field, Vector2 value) {
    if (Identical(field, value)) return;
    field = value;
    Resolve();
}

void UiRect::Resolve() {
    const Rect anchorArea = AnchorArea();
    // In an anchor area 200 wide, a difference of -20 gives a width of 180; with a centred pivot,
    // the rect goes from -90 to 90.
    const Vector2 size = anchorArea.Size() + sizeDifference_;
    const Rect before = std::exchange(rect_, Rect::FromMinSize(-Scale(size, pivot_), size));
    resolved_ = true;

    // Stored before the object moves, so that WhenPlaced finds no difference and leaves position_
    // alone.
    placedPosition_ = anchorArea.PointAt(pivot_) + position_;
    const Vector3 place = Owner().LocalPosition();
    if (!Identical(place.XY(), placedPosition_)) Owner().SetLocalPosition(Vector3::FromXY(placedPosition_, place.z));
    // Children depend on this rect and not on its place, so a mere move does not reach them.
    if (rect_ != before) NotifyResized();
}

void UiRect::NotifyResized() {
    // Children come first, so that WhenResized finds them up to date.
    for (int index = 0; index < Owner().ChildCount(); ++index) {
        if (const Ref<UiRect> child = Owner().Child(index).GetComponent<UiRect>()) child->Resolve();
    }
    Layout::MarkParentDirty(Owner());
    Owner().Notify(&Component::WhenResized);
}
