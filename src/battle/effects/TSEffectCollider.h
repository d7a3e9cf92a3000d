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

/// The capsule of a unit that effects may fly into.
class ColliderComp {
public:
    void Init(Ref<SceneObject> object) { object_ = object; }
    /// After `Init`. Shapes the object's capsule collider, adding one if need be; the centres are local.
    void SetUp(Vector3 topCenter, Vector3 bottomCenter, float radius);
    /// The point of contact, if `point` lies in the box around the capsule.
    std::optional<Vector3> IsInArea(Vector3 point) const;
    void Clear() { *this = {}; }

private:
    Ref<SceneObject> object_;
    Ref<CapsuleCollider> collider_;
};

/// Tells whether the move has touched the effect's `TargetCollider`.
class TSEffectCollider : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    /// Tests the move's `currPos`; the callback runs on a hit.
    bool OnTouchSelfCollider(const Callback<>& callback = {});
    /// Where the last test hit, or else where the effect is.
    Vector3 GetColliderPos() const;

    void SetCylinderCollider(std::shared_ptr<ColliderComp> source, std::shared_ptr<ColliderComp> target);
    /// Swaps the colliders of source and target.
    void ChangeTargetColliderComp();
    /// Queues the collider of a later waypoint, which `UpdateColliderComp` makes the target's in its turn.
    void AddTargetColliderComp(std::shared_ptr<ColliderComp> collider);
    void UpdateColliderComp();
    void ClearTargetColliderComp();

private:
    std::vector<std::shared_ptr<ColliderComp>> targetColliderList_;
    std::optional<Vector3> hitPoint_;
};

}  // namespace Game::Effect
