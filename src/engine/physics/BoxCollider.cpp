/*
 * Answers ray and closest-point queries for a box by moving the query into a frame where the box
 * is axis-aligned, and rotating the result back. That frame leaves out the object's rotation and
 * position but keeps its scale, so distances in it are world distances. Touch tests with other
 * shapes use `Body` instead, which is built anew at each call.
 */
#include "engine/physics/BoxCollider.h"

#include "engine/maths/MathsFields.h"
#include "engine/physics/CollisionBody.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

REGISTER_TYPE(BoxCollider);

namespace {

/// The normal of the face closest to `point`. Ignores faces that a ray in this direction cannot enter.
Vector3 FaceNormalAt(const Bounds& box, Vector3 point, Vector3 direction) {
    Vector3 normal;
    float nearest = Maths::kInfinity;
    for (int axis = 0; axis < 3; ++axis) {
        if (direction[axis] == 0) continue;
        // A ray enters through the side that it comes from. For a direction towards +x, only the
        // low x face counts, and its normal is -x.
        const float gap = std::abs(point[axis] - (direction[axis] > 0 ? box.Min() : box.Max())[axis]);
        if (gap >= nearest) continue;
        nearest = gap;
        normal = {};
        normal[axis] = -Maths::Sign(direction[axis]);
    }
    return normal;
}

}  // namespace

void BoxCollider::Describe(Fields& fields) {
    Collider::Describe(fields);
    fields.Field("center", &BoxCollider::center);
    fields.Field("size", &BoxCollider::size);
    fields.Field("fitsRect", &BoxCollider::fitsRect);
}

Bounds BoxCollider::LocalBounds() const {
    const Ref<UiRect> rect = fitsRect ? Owner().GetComponent<UiRect>() : nullptr;
    if (!rect) return {center, size};
    return {Vector3::FromXY(rect->LocalRect().Center(), center.z), Vector3::FromXY(rect->Size(), size.z)};
}

Bounds BoxCollider::WorldBounds() const { return LocalBounds().Transformed(Owner().LocalToWorld()); }

Vector3 BoxCollider::ClosestPoint(Vector3 point) const {
    const Quaternion rotation = Owner().Rotation();
    const Vector3 position = Owner().Position();
    return position + rotation * ScaledBounds().ClosestPoint(rotation.Inverse() * (point - position));
}

std::optional<RayHit> BoxCollider::Cast(const Ray& ray, float length) {
    const Quaternion rotation = Owner().Rotation();
    const Ray own{rotation.Inverse() * (ray.origin - Owner().Position()), rotation.Inverse() * ray.direction};
    const Bounds box = ScaledBounds();
    const std::optional<float> distance = box.Raycast(own);
    // The range is tested in negated form, so that a NaN distance counts as a miss too.
    if (!distance || !(*distance > 0 && *distance <= length)) return std::nullopt;
    const Vector3 normal = rotation * FaceNormalAt(box, own.PointAt(*distance), own.direction);
    return RayHit{this, Owner(), ray.PointAt(*distance), normal, *distance};
}

Bounds BoxCollider::ScaledBounds() const {
    const Bounds box = LocalBounds();
    const Vector3 scale = Owner().WorldScale();
    const Vector3 scaled = Scale(box.size, scale);
    // A negative scale mirrors the center, but the size must stay positive: size 2 at scale -3
    // gives -6, and the larger of -6 and 6 is 6.
    return {Scale(box.center, scale), Max(scaled, -scaled)};
}

const CollisionBody& BoxCollider::Body() const {
    body_ = CollisionBody::Box(ScaledBounds().size);
    // The shape is centred on its own origin, so the offset by `center` has to be part of the
    // placement.
    body_->Place(WorldBounds().center, Owner().Rotation());
    return *body_;
}
