#pragma once

#include "battle/states/FSM.h"

namespace Game::Effect {
class TSEffect1;
}

/// Hides the unit behind its die effect, pays an enemy's coins and updates the camp's count. After the effect a unit of
/// the real battle is removed from the field. The unit stays in this state until it is reset.
class DieState final : public TBaseState {
public:
    DieState() : TBaseState(StateConfig::STATE_DIE) {}

    void Enter(const std::any& obj) override;
    void Exit(int nextStateId, const std::any& obj) override;

private:
    void OpenDieGetCoin();
    void OnDieAnimDone(const std::any& obj, Game::Effect::TSEffect1& effect);
};
