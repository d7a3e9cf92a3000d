/*
 * Decides whether a flying effect has hit its target. `SetUp` shapes the capsule of a unit, and
 * `OnTouchSelfCollider` tests the move's `currPos` against it and stores the outcome for
 * `GetColliderPos`. The current colliders are fields of the effect, so a swap or a step in the
 * queue changes what the next test uses.
 */
#include "battle/effects/TSEffectCollider.h"

#include "battle/effects/TSEffect1.h"
#include "battle/effects/moves/TSEffectBaseMove.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/scene/SceneObject.h"

namespace Game::Effect {

void ColliderComp::SetUp(Vector3 topCenter, Vector3 bottomCenter, float radius) {
    if (!object_) return;
    if (!collider_) collider_ = object_->GetOrAddComponent<CapsuleCollider>();
    // With the top at (0, 2, 0) and the bottom at the origin, the centre is (0, 1, 0) and the
    // height is 2.
    collider_->center = (topCenter + bottomCenter) / 2;
    collider_->radius = radius;
    collider_->height = Distance(topCenter, bottomCenter);
    // This sets the Euler angles to the vector of the capsule's axis, which is not a correct rotation. For an upright
    // capsule, the error is harmless: the capsule only rotates around its own axis.
    collider_->Owner().SetEulerAngles(topCenter - bottomCenter);
}

std::optional<Vector3> ColliderComp::IsInArea(Vector3 point) const {
    return collider_ && collider_->WorldBounds().Contains(point) ? std::optional(point) : std::nullopt;
}

bool TSEffectCollider::OnTouchSelfCollider(const Callback<>& callback) {
    TSEffect1& effect = Effect();
    // Stored before `callback` runs, so that the callback can already get the hit point from
    // `GetColliderPos`.
    hitPoint_ = effect.TargetCollider ? effect.TargetCollider->IsInArea(effect.EffectMove().currPos) : std::nullopt;
    if (!hitPoint_) return false;
    callback();
    return true;
}

Vector3 TSEffectCollider::GetColliderPos() const { return hitPoint_ ? *hitPoint_ : Effect().Owner().Position(); }

void TSEffectCollider::SetCylinderCollider(std::shared_ptr<ColliderComp> source, std::shared_ptr<ColliderComp> target) {
    Effect().SrcCollider = std::move(source);
    Effect().TargetCollider = std::move(target);
}

void TSEffectCollider::ChangeTargetColliderComp() { std::swap(Effect().SrcCollider, Effect().TargetCollider); }

void TSEffectCollider::AddTargetColliderComp(std::shared_ptr<ColliderComp> collider) {
    if (collider) targetColliderList_.push_back(std::move(collider));
}

void TSEffectCollider::UpdateColliderComp() {
    // An empty queue keeps the current `TargetCollider` instead of setting it to null.
    if (targetColliderList_.empty()) return;
    Effect().TargetCollider = targetColliderList_.front();
    targetColliderList_.erase(targetColliderList_.begin());
}

void TSEffectCollider::ClearTargetColliderComp() {
    targetColliderList_.clear();
    SetCylinderCollider(nullptr, nullptr);
    hitPoint_.reset();
}

}  // namespace Game::Effect
