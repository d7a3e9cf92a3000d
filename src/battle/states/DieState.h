#pragma once

#include "battle/states/FSM.h"

namespace Game::Effect {
class TSEffect1;
}

/// The state of a dead unit: hides the unit and shows its die effect. In the real battle, also updates the number of
/// living units, counts the gold for an enemy, and removes the unit from the battlefield after the effect. The unit
/// stays in this state until it is revived or halted.
class DieState final : public TBaseState {
public:
    DieState() : TBaseState(StateConfig::STATE_DIE) {}

    void Enter(const std::any& obj) override;
    void Exit(int nextStateId, const std::any& obj) override;

private:
    void OpenDieGetCoin();
    void OnDieAnimDone(const std::any& obj, Game::Effect::TSEffect1& effect);
};
