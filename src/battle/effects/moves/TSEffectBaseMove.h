#pragma once

#include <memory>
#include <span>
#include <vector>

#include "battle/effects/TSEffectBase.h"
#include "engine/maths/Vector3.h"

class SceneObject;

namespace Game::Effect {

class ColliderComp;

/// Moves an effect, or the objects of its paths, from the source to the target. The base class itself moves nothing.
class TSEffectBaseMove : public TSEffectBase {
public:
    /// Creates the move for the effect's `FlyType`.
    static std::unique_ptr<TSEffectBaseMove> For(TSEffect1& effect);
    /// Attaches `effect` to the mount point on `target` that has the effect's `startMountPoint` type. Does nothing if
    /// there is no such mount point.
    static void OnSetStartPos(const Ref<TSEffect1>& effect, const Ref<SceneObject>& target);

    using TSEffectBase::TSEffectBase;

    /// The effect's own object; empty before `InitMove` and after `Clear`.
    Ref<SceneObject> tran;
    /// The target or its mount point. If this is empty, the effect flies to `targetPos`. If `targetPos` is zero too,
    /// the effect cannot fly.
    Ref<SceneObject> targetTran;
    Vector3 targetPos;
    /// The position for the collider test.
    Vector3 currPos;
    bool isCanFly = true;
    /// True if `OnHideGameObject` was called after the last start or reset.
    bool IsDone = false;
    /// 0 before the first step, then 1.
    int updateFrameCount = 0;

    /// Starts the move. Returns false if the effect does not fly. If there is no target, hides the effect, calls the
    /// callback for the end of the move and returns false.
    virtual bool InitMove();
    /// Makes one step. Returns false if the effect cannot move, for example because it has no target.
    virtual bool Update();
    void Clear() override;

    /// Returns the effect's `endMountPoint` on `object`, or `object` itself if there is no such mount point.
    Ref<SceneObject> CheckMountPoints(const Ref<SceneObject>& object) const;
    /// Returns a random point of each box in the effect's `PointsList`.
    std::vector<Vector3> GetRandomPointList() const;
    /// Removes paths without an object.
    void RemoveMoveTranInfoNull() const;
    /// Adds a path. The collider may be null.
    void OnSetMTList(const Ref<SceneObject>& object, std::shared_ptr<ColliderComp> collider) const;
    /// Adds paths and starts the move. If `isClear` is true, first removes the existing paths.
    void OnSetMTList(std::span<const Ref<SceneObject>> objects,
                     std::span<const std::shared_ptr<ColliderComp>> colliders, bool isClear);

protected:
    /// Sets `targetPos` to the target's current position.
    void FollowTarget();
    /// The distance that the effect flies in this frame.
    float DistancePerFrame() const;
    /// True if `currPos` is in the target's collider. Always false with `ignoreColliderBox`.
    bool TouchesTarget() const;
    bool IsNearTarget() const;
    /// Calls the callback for the end of the path. Then starts the flight back, if there is one. Returns false if the
    /// callback or the flight back has restarted the move.
    bool EndPath(int path, bool showRelation) const;
    /// Calls the callback for the end of the path. Then starts the flight back, or hides the effect.
    void Arrive(int path);

    Vector3 startPos_;

private:
    /// The effect has arrived and will be hidden. Prevents further reports of the same arrival.
    bool hasArrived_ = false;
    /// The number of calls of `InitMove`.
    int startCount_ = 0;
};

}  // namespace Game::Effect
