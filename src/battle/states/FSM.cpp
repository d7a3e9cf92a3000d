/*
 * Owns a unit's states, finds them by id and forwards updates to the current one. States get their
 * machine and unit in `AddState`, so `Setup` must come before it.
 */
#include "battle/states/FSM.h"

#include <stdexcept>

#include "core/log/D.h"

void TBaseState::Init(Ref<FSM> machine, Ref<TActor> unit) {
    fsm = machine;
    actor = unit;
}

void FSM::AddState(std::unique_ptr<TBaseState> state) {
    if (!state) return;
    if (FindState(state->id)) {
        throw std::invalid_argument(Format("!!FSM.AddState已经有此ID的状态，禁止重复添加!!hasStateID:{0}", state->id));
    }
    state->Init(this, actor_);
    states_.push_back(std::move(state));
}

Ref<TBaseState> FSM::FindState(int stateId) const {
    for (const auto& state : states_) {
        if (state->id == stateId) return state.get();
    }
    return nullptr;
}

void FSM::SwitchState(int stateId, const std::any& enterObj, const std::any& exitObj) {
    if (currState_) currState_->Exit(stateId, exitObj);
    const Ref<TBaseState> next = FindState(stateId);
    if (!next) return Qelt::D::Log(" 当前状态机找不到状态id为 {0} 的状态，请确实是否已经添加 ", stateId);
    // Set before `Enter`, so that a nested `SwitchState` exits this state, and its choice is not
    // overwritten afterwards.
    currState_ = next;
    next->Enter(enterObj);
}

void FSM::Update(float /*detalTime*/) {
    if (currState_) currState_->Update();
}
