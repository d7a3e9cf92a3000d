#pragma once

#include <memory>
#include <vector>

#include "battle/states/StateConfig.h"
#include "battle/units/TEventDispatcher.h"
#include "engine/object/Ref.h"

class FSM;
class TActor;

/// One thing that a unit can be doing. It is made once and entered many times, so `Enter` sets all that it uses.
class TBaseState : public Object {
public:
    explicit TBaseState(int stateId) : id(stateId) {}

    void Init(Ref<FSM> machine, Ref<TActor> unit);
    /// `obj` counts only if it is of the state's own `EnterParams`.
    virtual void Enter(const std::any& /*obj*/) {}
    /// Late in each frame.
    virtual void Update() {}
    virtual void Exit(int /*nextStateId*/, const std::any& /*obj*/) {}

    const int id;

protected:
    Ref<FSM> fsm;
    Ref<TActor> actor;
};

/// Runs one of a unit's states at a time.
class FSM final : public Object, public TEventDispatcher {
public:
    void Setup(Ref<TActor> actor) { actor_ = actor; }
    /// Throws if the id is taken; null is ignored.
    void AddState(std::unique_ptr<TBaseState> state);
    Ref<TBaseState> FindState(int stateId) const;

    /// Leaves the current state, also for itself, and enters the new one, which may switch on from its `Enter`. With
    /// an unknown id the state that was left stays the current one.
    void SwitchState(int stateId, const std::any& enterObj = {}, const std::any& exitObj = {});
    void Update(float detalTime);

    Ref<TBaseState> GetCurrState() const { return currState_; }
    int GetCurrStateId() const { return currState_ ? currState_->id : StateConfig::STATE_NONE; }
    bool IsCurrStateId(int stateId) const { return currState_ && currState_->id == stateId; }

private:
    Ref<TActor> actor_;
    std::vector<std::unique_ptr<TBaseState>> states_;
    Ref<TBaseState> currState_;
};
