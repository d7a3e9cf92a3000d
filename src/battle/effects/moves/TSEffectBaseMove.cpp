/*
 * Holds the steps that the moves of an effect share: finding the target, starting, testing for
 * arrival and reporting it. `InitMove` must succeed before `Update` is useful, since it sets
 * `tran` and the target and resets the state of the last flight. Subclasses call the base
 * `InitMove` and `Update` first and stop if these return false. At the end of a path, `Arrive`
 * goes through `EndPath`, whose callback may start the move again.
 */
#include "battle/effects/moves/TSEffectBaseMove.h"

#include "battle/effects/TSEffect1.h"
#include "battle/effects/moves/ArcMoves.h"
#include "battle/effects/moves/TSEffectBeamMove.h"
#include "battle/effects/moves/TSEffectBezierMove.h"
#include "battle/effects/moves/TSEffectCircleMove.h"
#include "battle/effects/moves/TSEffectEjectionMove.h"
#include "engine/loop/Time.h"
#include "engine/maths/Random.h"
#include "engine/scene/SceneObject.h"

namespace Game::Effect {

std::unique_ptr<TSEffectBaseMove> TSEffectBaseMove::For(TSEffect1& effect) {
    switch (effect.FlyType) {
        case FlyEnum::LINE: return std::make_unique<TSEffectLineMove>(effect);
        case FlyEnum::CURVE: return std::make_unique<TSEffectCurveMove>(effect);
        case FlyEnum::FIXHEITHTCURVE: return std::make_unique<TSEffectFixHeightCurveMove>(effect);
        case FlyEnum::ANIMATIONCURVE: return std::make_unique<TSEffectAnimationCurveMove>(effect);
        case FlyEnum::BEZIER: return std::make_unique<TSEffectBezierMove>(effect);
        case FlyEnum::EJECTION: return std::make_unique<TSEffectEjectionMove>(effect);
        case FlyEnum::Beam: return std::make_unique<TSEffectBeamMove>(effect);
        case FlyEnum::CIRCLE: return std::make_unique<TSEffectCircleMove>(effect);
    }
    // Other fly types get the base class, which still checks the target and controls the trail but
    // moves nothing.
    return std::make_unique<TSEffectBaseMove>(effect);
}

void TSEffectBaseMove::OnSetStartPos(const Ref<TSEffect1>& effect, const Ref<SceneObject>& target) {
    if (effect && target) effect->HangOn(MountPoint::Find(*target, effect->startMountPoint));
}

bool TSEffectBaseMove::InitMove() {
    TSEffect1& effect = Effect();
    ++startCount_;
    tran = effect.Owner();
    effect.EffectTrailControl().OnEnableEffectTrail(false);
    IsDone = false;
    hasArrived_ = false;
    updateFrameCount = 0;
    if (!effect.IsFly) return false;

    // Without a `Target`, a `targetTran` or `targetPos` that was set earlier stays in force.
    if (effect.Target) targetTran = CheckMountPoints(effect.Target);
    isCanFly = targetTran || targetPos != Vector3();
    if (isCanFly) return true;
    effect.OnHideGameObject();
    effect.EffectMoveEndCallBack().OnMoveEndCallBack(-1, true);
    return false;
}

bool TSEffectBaseMove::Update() {
    // `InitMove` has switched the trail off. It comes back on in the second step, so the jump to
    // the start and the first step draw no trail.
    if (updateFrameCount < 1)
        ++updateFrameCount;
    else
        Effect().EffectTrailControl().OnEnableEffectTrail(true);
    return Effect().IsFly;
}

void TSEffectBaseMove::Clear() {
    // The frame count, `IsDone` and `hasArrived_` keep their values until the next `InitMove`.
    startPos_ = currPos = targetPos = {};
    tran = targetTran = nullptr;
    isCanFly = true;
}

Ref<SceneObject> TSEffectBaseMove::CheckMountPoints(const Ref<SceneObject>& object) const {
    const MountPointEnum type = Effect().endMountPoint;
    const Ref<SceneObject> point = object && type != MountPointEnum::NONE ? MountPoint::Find(*object, type) : nullptr;
    return point ? point : object;
}

std::vector<Vector3> TSEffectBaseMove::GetRandomPointList() const {
    std::vector<Vector3> points;
    for (const auto& [min, max] : Effect().PointsList) {
        Vector3& point = points.emplace_back(Vector3{Random::Range(min.x, max.x), Random::Range(min.y, max.y)});
        // With a target, z becomes a length: for a distance of 20, fractions from 0.25 to 0.75
        // give 5 to 15. Without one there is no distance to scale by, so the box is used as it is.
        point.z = targetTran && tran ? Random::Range(Maths::Clamp01(min.z), Maths::Clamp01(max.z)) *
                                           Distance(tran->Position(), targetTran->Position())
                                     : Random::Range(min.z, max.z);
    }
    return points;
}

void TSEffectBaseMove::RemoveMoveTranInfoNull() const {
    std::erase_if(Effect().MTList, [](const MoveTranInfo& path) { return !path.tran; });
}

void TSEffectBaseMove::OnSetMTList(const Ref<SceneObject>& object, std::shared_ptr<ColliderComp> collider) const {
    if (!object) return;
    Effect().MTList.push_back({CheckMountPoints(object)});
    Effect().EffectCollider().AddTargetColliderComp(std::move(collider));
}

void TSEffectBaseMove::OnSetMTList(std::span<const Ref<SceneObject>> objects,
                                   std::span<const std::shared_ptr<ColliderComp>> colliders, bool isClear) {
    if (objects.empty()) return;
    if (isClear) {
        Effect().MTList.clear();
        Effect().EffectCollider().ClearTargetColliderComp();
    }
    for (size_t index = 0; index < objects.size(); ++index) {
        // There may be fewer colliders than objects; the remaining paths are added with a null
        // collider.
        OnSetMTList(objects[index], index < colliders.size() ? colliders[index] : nullptr);
    }
    // Called once, after all paths are in the list, because the moves prepare the whole of
    // `MTList` in `InitMove`.
    InitMove();
}

void TSEffectBaseMove::FollowTarget() {
    if (targetTran) targetPos = targetTran->Position();
}

float TSEffectBaseMove::DistancePerFrame() const { return Effect().FlySpeed * Time::Delta(); }

bool TSEffectBaseMove::TouchesTarget() const {
    return !Effect().ignoreColliderBox && Effect().EffectCollider().OnTouchSelfCollider();
}

bool TSEffectBaseMove::IsNearTarget() const { return Distance(currPos, targetPos) < Effect().MaxCollideDis; }

bool TSEffectBaseMove::EndPath(int path, bool showRelation) const {
    TSEffect1& effect = Effect();
    // A changed count after the callback means that the callback has started a new flight. The
    // count is read from `EffectMove()` and not from this object, because the line move inside a
    // `TSEffectBezierMove` has a count of its own.
    const int start = effect.EffectMove().startCount_;
    effect.EffectMoveEndCallBack().OnMoveEndCallBack(path, showRelation);
    // The order matters: if the move was restarted, `CheckCanRebound` is not called, so the new
    // flight is not turned back at once.
    return start == effect.EffectMove().startCount_ && !effect.EffectRebound().CheckCanRebound();
}

void TSEffectBaseMove::Arrive(int path) {
    // If `EndPath` returns false, another flight is already under way, so the effect must be
    // neither marked as arrived nor hidden.
    if (hasArrived_ || !EndPath(path, true)) return;
    TSEffect1& effect = Effect();
    // With a delay, `Update` can still run while the effect waits to be hidden. The flag keeps
    // those steps from reporting the arrival again.
    hasArrived_ = effect.DelayDestoryTime > 0;
    effect.EffectDelayDestoryControl().OnCollision();
}

}  // namespace Game::Effect
