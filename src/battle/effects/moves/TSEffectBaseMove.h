#pragma once

#include <memory>
#include <span>
#include <vector>

#include "battle/effects/TSEffectBase.h"
#include "engine/maths/Vector3.h"

class SceneObject;

namespace Game::Effect {

class ColliderComp;

/// Carries an effect, or the objects of its paths, from the source to the target. By itself it starts like every move
/// and then stands still.
class TSEffectBaseMove : public TSEffectBase {
public:
    /// The move that the effect's `FlyType` names.
    static std::unique_ptr<TSEffectBaseMove> For(TSEffect1& effect);
    /// Hangs `effect` on its `startMountPoint` of `target`, if there is one.
    static void OnSetStartPos(const Ref<TSEffect1>& effect, const Ref<SceneObject>& target);

    using TSEffectBase::TSEffectBase;

    /// The effect's own object, from the start until the move is cleared.
    Ref<SceneObject> tran;
    /// The target, or its mount point. Without it the move flies to `targetPos`, unless that is zero.
    Ref<SceneObject> targetTran;
    Vector3 targetPos;
    /// What the collider test looks at.
    Vector3 currPos;
    bool isCanFly = true;
    /// The effect has hidden since the start.
    bool IsDone = false;
    /// Steps since the start, counted up to 1.
    int updateFrameCount = 0;

    /// May be called again at any time. False when the effect does not fly; one with nowhere to fly ends at once.
    virtual bool InitMove();
    /// One step; false when nothing moved.
    virtual bool Update();
    void Clear() override;

    /// The effect's `endMountPoint` of `object`, or else the object itself.
    Ref<SceneObject> CheckMountPoints(const Ref<SceneObject>& object) const;
    /// One point from each box of the effect's `PointsList`.
    std::vector<Vector3> GetRandomPointList() const;
    /// Drops the paths whose object is gone.
    void RemoveMoveTranInfoNull() const;
    /// Adds a path at run time; the collider may be null.
    void OnSetMTList(const Ref<SceneObject>& object, std::shared_ptr<ColliderComp> collider) const;
    /// Adds several paths, or with `isClear` replaces all, and starts the move.
    void OnSetMTList(std::span<const Ref<SceneObject>> objects,
                     std::span<const std::shared_ptr<ColliderComp>> colliders, bool isClear);

protected:
    /// Brings `targetPos` up to date.
    void FollowTarget();
    /// How far the effect flies in this frame.
    float Stride() const;
    /// Whether `currPos` lies in the target's collider, for an effect that asks it.
    bool TouchesTarget() const;
    bool IsNearTarget() const;
    /// Reports the arrival of a path, and sends the effect back or ends it.
    void Arrive(int path);

    Vector3 startPos_;

private:
    /// Arrived, and waiting to be hidden: one arrival must not be reported in every frame of that wait.
    bool isLingering_ = false;
};

}  // namespace Game::Effect
