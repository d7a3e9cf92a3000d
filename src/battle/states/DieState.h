#pragma once

#include "battle/states/FSM.h"

namespace Game::Effect {
class TSEffect1;
}

/// The unit vanishes in its puff, an enemy drops his coins, and his camp is counted again. When the puff is over the
/// unit leaves the field. Only a reset leads out of here.
class DieState final : public TBaseState {
public:
    DieState() : TBaseState(StateConfig::STATE_DIE) {}

    void Enter(const std::any& obj) override;
    void Exit(int nextStateId, const std::any& obj) override;

private:
    void OpenDieGetCoin();
    void OnDieAnimDone(const std::any& obj, Game::Effect::TSEffect1& effect);
};
