#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "battle/effects/TSEffectBase.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Callback.h"

class CapsuleCollider;
class SceneObject;

namespace Game::Effect {

/// The capsule collider of a unit, as a target of effects.
class ColliderComp {
public:
    void Init(Ref<SceneObject> object) { object_ = object; }
    /// Sets the centre and the size of the object's capsule collider, and adds the collider if necessary. Call `Init`
    /// first. The parameters are in local space.
    void SetUp(Vector3 topCenter, Vector3 bottomCenter, float radius);
    /// Returns `point` if it is in the bounding box of the capsule, else nothing.
    std::optional<Vector3> IsInArea(Vector3 point) const;
    void Clear() { *this = {}; }

private:
    Ref<SceneObject> object_;
    Ref<CapsuleCollider> collider_;
};

/// Tests whether the effect has hit its `TargetCollider`.
class TSEffectCollider : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    /// Returns true if the `currPos` of the effect's move is in the target's collider, and then also calls `callback`.
    bool OnTouchSelfCollider(const Callback<>& callback = {});
    /// Returns the point of the last hit, or the effect's position if the last test failed.
    Vector3 GetColliderPos() const;

    void SetCylinderCollider(std::shared_ptr<ColliderComp> source, std::shared_ptr<ColliderComp> target);
    /// Swaps the colliders of source and target.
    void ChangeTargetColliderComp();
    /// Adds a collider to a queue. Each call of `UpdateColliderComp` makes the next collider of the queue the
    /// `TargetCollider`.
    void AddTargetColliderComp(std::shared_ptr<ColliderComp> collider);
    void UpdateColliderComp();
    void ClearTargetColliderComp();

private:
    std::vector<std::shared_ptr<ColliderComp>> targetColliderList_;
    std::optional<Vector3> hitPoint_;
};

}  // namespace Game::Effect
