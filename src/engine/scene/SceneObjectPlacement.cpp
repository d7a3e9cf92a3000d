/*
 * Stores placement relative to the parent and derives world values on demand. Setters change the
 * local values and mark the world matrices of the object and everything below it as stale. The
 * next read recomputes a stale matrix, starting with the objects above. World setters convert
 * their argument to local values and go through the local setters.
 */
#include "base/Guard.h"
#include "engine/scene/SceneObject.h"

void SceneObject::SetLocalPosition(Vector3 position) {
    if (Identical(position, localPosition_)) return;
    localPosition_ = position;
    MarkMoved();
    // Only position changes call `WhenPlaced`. The size is read again on each pass, because a
    // callback may add or remove components.
    for (size_t index = 0; hasPlacementListener_ && index < components_.size(); ++index) {
        Guard([&] { components_[index]->WhenPlaced(); });
    }
}

void SceneObject::SetLocalRotation(Quaternion rotation) {
    // The stored rotation is normalized but the argument may not be. Setting the same quaternion
    // of length 2 twice therefore marks the object as moved both times.
    if (Identical(rotation, localRotation_)) return;
    localRotation_ = rotation.Normalized();
    MarkMoved();
}

void SceneObject::SetLocalScale(Vector3 scale) {
    if (Identical(scale, localScale_)) return;
    localScale_ = scale;
    MarkMoved();
}

Quaternion SceneObject::Rotation() const { return parent_ ? parent_->Rotation() * localRotation_ : localRotation_; }

Vector3 SceneObject::WorldScale() const {
    const Quaternion back = Rotation().Inverse();
    // Turns a world axis back by the world rotation and reads its own component. With a scale of 2
    // on x, the first column turns back to (2, 0, 0) and gives 2. A negative scale can keep its
    // sign, which the length of the column would lose.
    const auto along = [&](int axis) { return (back * LocalToWorld().columns[axis].XYZ())[axis]; };
    return {along(0), along(1), along(2)};
}

void SceneObject::SetPosition(Vector3 position) {
    SetLocalPosition(parent_ ? parent_->PointToLocal(position) : position);
}

void SceneObject::SetRotation(Quaternion rotation) {
    // The parent's rotation times this local rotation gives `rotation` again.
    SetLocalRotation(parent_ ? parent_->Rotation().Inverse() * rotation : rotation);
}

void SceneObject::LookAt(Vector3 target, Vector3 worldUp) {
    // A target at the object's own position gives no direction to look in.
    if (target != Position()) SetRotation(Quaternion::LookRotation(target - Position(), worldUp));
}

uint32_t SceneObject::PlacementVersion() const {
    // The version only increases in `RefreshWorld`, so a pending move must be applied first.
    // Several moves between two reads count as one.
    if (worldIsStale_) RefreshWorld();
    return placementVersion_;
}

void SceneObject::MarkMoved() {
    // Inactive objects leave the global number alone, but their matrices still become stale.
    if (activeInHierarchy_) ++SceneRevision::placement;
    MarkWorldStale();
}

// `RefreshWorld` first refreshes all objects above the object. An object that is up to date is therefore never below a
// stale object. So if this object is already stale, all objects below it are stale too.
void SceneObject::MarkWorldStale() {
    if (std::exchange(worldIsStale_, true)) return;
    for (const auto& child : children_) child->MarkWorldStale();
}

const Matrix4& SceneObject::RefreshWorld() const {
    const Matrix4 local = Matrix4::Compose(localPosition_, localRotation_, localScale_);
    // `LocalToWorld` refreshes the parent first if it is stale, and so on up to the root.
    // `MarkWorldStale` relies on this when it stops early.
    localToWorld_ = parent_ ? parent_->LocalToWorld() * local : local;
    worldIsStale_ = false;
    ++placementVersion_;
    return localToWorld_;
}
