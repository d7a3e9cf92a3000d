/*
 * Sends an effect from its source through a list of waypoints in order. `InitMove` prepares the
 * list and stores its length in `relationCount`; `Update` flies towards the front entry and
 * removes it when it is near, so `MTList` is used up by the flight.
 */
#include "battle/effects/moves/TSEffectEjectionMove.h"

#include "battle/effects/TSEffect1.h"
#include "engine/scene/SceneObject.h"

namespace Game::Effect {

bool TSEffectEjectionMove::InitMove() {
    if (!TSEffectBaseMove::InitMove()) return false;
    TSEffect1& effect = Effect();
    RemoveMoveTranInfoNull();
    for (MoveTranInfo& waypoint : effect.MTList) waypoint.tran = CheckMountPoints(waypoint.tran);
    if (effect.MTList.empty()) effect.MTList.push_back({targetTran});
    effect.EffectRelation().relationCount = static_cast<int>(effect.MTList.size());
    if (effect.Src) tran->SetPosition(effect.Src->Position());
    return true;
}

bool TSEffectEjectionMove::Update() {
    if (!TSEffectBaseMove::Update()) return false;
    TSEffect1& effect = Effect();
    std::vector<MoveTranInfo>& waypoints = effect.MTList;
    if (waypoints.empty()) return true;

    // A copy, because `erase` below removes the entry and `next` is still needed afterwards.
    const Ref<SceneObject> next = waypoints.front().tran;
    if (next) {
        currPos = effect.Owner().Position();
        targetPos = next->Position();
        if (!IsNearTarget()) {
            currPos = MoveTowards(currPos, targetPos, DistancePerFrame());
            effect.Owner().SetPosition(currPos);
            return true;
        }
        effect.EffectCollider().UpdateColliderComp();
    }

    // Also drops a waypoint whose object is gone; unless it was the last, no callback is made for
    // it.
    waypoints.erase(waypoints.begin());
    if (waypoints.empty()) {
        effect.EffectDelayDestoryControl().OnCollision();
        effect.EffectMoveEndCallBack().OnMoveEndCallBack(-1, true);
    } else if (next) {
        // Gives the index of the waypoint just reached: with 3 at the start and 2 left, it is 3 -
        // 2 - 1 = 0. The last waypoint is reported as -1 instead.
        const int reached = effect.EffectRelation().relationCount - static_cast<int>(waypoints.size()) - 1;
        effect.EffectMoveEndCallBack().OnMoveEndCallBack(reached, true);
    }
    return true;
}

}  // namespace Game::Effect
