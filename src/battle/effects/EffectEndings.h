#pragma once

#include <any>
#include <memory>
#include <vector>

#include "battle/effects/EffectTarget.h"
#include "battle/effects/TSEffectBase.h"
#include "foundation/frame/NTimer.h"

// The parts of an effect that see to its end, in the order in which they come: the report, the way back, the wait
// before it hides, and the callbacks of its reset.

namespace Game::Effect {

class TSEffectMoveEndCallBack : public TSEffectBase {
public:
    using Action =
        Callback<uint64_t /*roleId*/, int /*skillId*/, int /*indexId*/, const std::shared_ptr<EffectTarget>&>;

    using TSEffectBase::TSEffectBase;

    /// The action runs once, at the next report.
    void SetMoveEndCallBack(Action action, uint64_t roleId, int skillId, std::shared_ptr<EffectTarget> parameter);
    /// Reports the end of one path, or with -1 of the whole flight, and then shows a hit effect if it may.
    void OnMoveEndCallBack(int indexId, bool showRelation);
    /// Disarms the callback, and clears the effect's move and sound.
    void OnClearMoveEndCallBack();

private:
    Action moveEndAction_;
    uint64_t roleId_ = 0;
    int skillId_ = 0;
    std::shared_ptr<EffectTarget> moveEndParameter_;
};

class TSEffectRebound : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    /// To be asked at an arrival. If true, source and target are swapped and the move has begun again.
    bool CheckCanRebound();
    /// A flight that was cut short on its way back must not cost the next one its return.
    void BeginFlight() { isRebounding_ = false; }

private:
    bool isRebounding_ = false;
};

class TSEffectDelayDestoryControl : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    /// Hides the effect, now or after its `DelayDestoryTime`.
    void OnCollision();
    /// Drops a hiding that is still to come.
    void Clear() override;

private:
    std::shared_ptr<Qelt::NTimer::Timer> timer_;
};

class TSEffectDestoryCallBack : public TSEffectBase {
public:
    using Action = Callback<const std::any& /*parameter*/, TSEffect1&>;

    using TSEffectBase::TSEffectBase;

    /// Adds a callback for the next reset.
    void SetDestoryCallBack(Action action, std::any parameter = {});
    void ClearDestoryCallBack() { calls_.clear(); }
    /// Runs the callbacks in order and forgets them, also those that were added meanwhile.
    void DestoryCallBack();

private:
    std::vector<std::pair<Action, std::any>> calls_;
};

}  // namespace Game::Effect
