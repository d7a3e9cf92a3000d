#pragma once

#include <any>
#include <memory>
#include <vector>

#include "battle/effects/EffectTarget.h"
#include "battle/effects/TSEffectBase.h"
#include "foundation/frame/OwnedTimer.h"

// The parts of an effect that are used when it ends, in this order: the callback on arrival, the flight back to the
// source, the delay before the effect is hidden, and the callbacks for `OnDestory`.

namespace Game::Effect {

class TSEffectMoveEndCallBack : public TSEffectBase {
public:
    using Action =
        Callback<uint64_t /*roleId*/, int /*skillId*/, int /*indexId*/, const std::shared_ptr<EffectTarget>&>;

    using TSEffectBase::TSEffectBase;

    /// Sets the action for the next `OnMoveEndCallBack`. The action is called only once.
    void SetMoveEndCallBack(Action action, uint64_t roleId, int skillId, std::shared_ptr<EffectTarget> parameter);
    /// Calls the action. Then shows the hit effect if `showRelation` is true and `EffectNumLimit` allows the hit
    /// effect. If the skill hits only one target and this target was already dead, shows no hit effect. `indexId` is
    /// the index of the path, or -1 for the last path. Does nothing if `IsTargetReused()` is true.
    void OnMoveEndCallBack(int indexId, bool showRelation);
    /// True if the target unit was reused for another soldier after the last `SetMoveEndCallBack`.
    bool IsTargetReused() const;
    /// Removes the action, and clears the effect's move and sound.
    void OnClearMoveEndCallBack();

private:
    Action moveEndAction_;
    uint64_t roleId_ = 0;
    int skillId_ = 0;
    std::shared_ptr<EffectTarget> moveEndParameter_;
    int targetId_ = 0;
};

class TSEffectRebound : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    /// Called on arrival. If the effect must fly back (`IsRebound`) and has not done so yet, swaps source and target,
    /// starts the flight back and returns true.
    bool CheckCanRebound();
    /// Resets the state of a previous flight, which may have ended on its way back.
    void BeginFlight() { isRebounding_ = false; }

private:
    bool isRebounding_ = false;
};

class TSEffectDelayDestoryControl : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    /// Hides the effect after `DelayDestoryTime`, or immediately if that is 0.
    void OnCollision();
    /// Cancels a pending `OnCollision`.
    void Clear() override { timer_.Stop(); }

private:
    OwnedTimer timer_;
};

class TSEffectDestoryCallBack : public TSEffectBase {
public:
    using Action = Callback<const std::any& /*parameter*/, TSEffect1&>;

    using TSEffectBase::TSEffectBase;

    /// Adds a callback for the next `OnDestory` of the effect, which calls it once. `ResetWithoutCallbacks` removes the
    /// callback without calling it.
    void SetDestoryCallBack(Action action, std::any parameter = {});
    void ClearDestoryCallBack() { calls_.clear(); }
    /// Runs and removes the callbacks. Also removes callbacks that are added during the call, without running them.
    void DestoryCallBack();

private:
    std::vector<std::pair<Action, std::any>> calls_;
};

}  // namespace Game::Effect
