/*
 * Moves a single projectile or a fan of them, one step per call of `Update`. `InitMove` fixes the
 * start position and gives each entry of `MTList` its own direction. `Update` then either lets a
 * lone projectile chase the target, or passes each enabled path to `StepInFan`. The steps share
 * `currPos`, so `StepInFan` loads it from its own path before it tests anything.
 */
#include "battle/effects/moves/TSEffectLineMove.h"

#include "battle/effects/TSEffect1.h"
#include "engine/scene/SceneObject.h"

namespace Game::Effect {

namespace {

/// The paths form a fan around the direction to the target. Returns the angle between a path and this direction, as a
/// multiple of `StartAngle`. If the number of paths is odd and at least seven, some paths have the same angle.
float FanSteps(int index, int count) {
    const float side = index % 2 == 0 ? 1 : -1;
    // Four paths get -0.5, 0.5, -1.5 and 1.5, so none of them has the angle 0. Five paths get 0,
    // -1, 1, -2 and 2.
    if (count % 2 == 0) return -side * (static_cast<float>(index / 2) + 0.5f);
    return index == 0 ? 0 : side * static_cast<float>(index / 3 + 1);
}

}  // namespace

bool TSEffectLineMove::InitMove() {
    if (!TSEffectBaseMove::InitMove()) return false;
    TSEffect1& effect = Effect();
    RemoveMoveTranInfoNull();
    // With an empty list, `tran` becomes the only path, which makes `Update` choose `StepAlone`.
    if (effect.MTList.empty()) effect.MTList.push_back({tran});
    effect.BirthTargetPointRandomOffset().StartPosRandomOffset(*tran);
    // Read after the random offset, because the aim and `LimitDis` are both measured from the
    // point where the flight really begins.
    startPos_ = tran->Position();
    FollowTarget();

    const Vector3 aim = (targetPos - startPos_).Normalized();
    const int count = static_cast<int>(effect.MTList.size());
    for (int index = 0; MoveTranInfo & path : effect.MTList) {
        path.dir = Quaternion::AngleAxis(FanSteps(index++, count) * effect.StartAngle, Vector3::Up()) * aim;
        path.Enable(true);
    }
    effect.EffectRelation().relationCount = count;
    return true;
}

bool TSEffectLineMove::Update() {
    if (!TSEffectBaseMove::Update()) return false;
    FollowTarget();
    const std::vector<MoveTranInfo>& paths = Effect().MTList;
    if (paths.size() < 2) return StepAlone();
    for (int index = 0; index < std::ssize(paths); ++index) {
        if (paths[index].IsEnable && paths[index].tran) StepInFan(index);
    }
    return true;
}

bool TSEffectLineMove::StepAlone() {
    const Ref<SceneObject> shot = Effect().MTList.empty() ? nullptr : Effect().MTList.front().tran;
    if (!shot) return false;
    // `currPos` is still the position of the previous step.
    const bool touches = TouchesTarget();
    if (!touches) currPos = shot->Position();
    if (touches || IsNearTarget()) {
        Arrive(0);
        return true;
    }
    currPos = MoveTowards(currPos, targetPos, DistancePerFrame());
    shot->LookAt(targetPos);
    shot->SetPosition(currPos);
    return true;
}

void TSEffectLineMove::StepInFan(int index) {
    const TSEffect1& effect = Effect();
    const MoveTranInfo& path = effect.MTList[index];
    currPos = path.tran->Position();
    if (TouchesTarget()) return EndInFan(index, false);

    // Height is ignored here. With `IsOnlyCheckDis`, nearness does not end the path, but at
    // `LimitDis` it still decides whether the relation is shown.
    const bool isNear = Distance(currPos.XZ(), targetPos.XZ()) < effect.MaxCollideDis;
    if ((isNear && !effect.IsOnlyCheckDis) || Distance(currPos.XZ(), startPos_.XZ()) >= effect.LimitDis) {
        return EndInFan(index, isNear);
    }
    currPos += path.dir * DistancePerFrame();
    path.tran->LookAt(targetPos);
    path.tran->SetPosition(currPos);
}

void TSEffectLineMove::EndInFan(int index, bool showRelation) {
    if (EndPath(index, showRelation)) Effect().OnHideGameObject(index);
}

}  // namespace Game::Effect
