#pragma once

#include <memory>
#include <vector>

#include "battle/states/StateConfig.h"
#include "battle/units/TEventDispatcher.h"
#include "engine/object/Ref.h"

class FSM;
class TActor;

/// The base class for the states of a unit. Each object is created once and entered many times, so `Enter` or `Exit`
/// must reset its fields.
class TBaseState : public Object {
public:
    explicit TBaseState(int stateId) : id(stateId) {}

    void Init(Ref<FSM> machine, Ref<TActor> unit);
    /// `obj` holds the parameters of the state, if it has any. A value of another type is ignored.
    virtual void Enter(const std::any& /*obj*/) {}
    /// Called late in each frame while the unit is in this state.
    virtual void Update() {}
    virtual void Exit(int /*nextStateId*/, const std::any& /*obj*/) {}

    const int id;

protected:
    Ref<FSM> fsm;
    Ref<TActor> actor;
};

/// The state machine of a unit.
class FSM final : public Object, public TEventDispatcher {
public:
    void Setup(Ref<TActor> actor) { actor_ = actor; }
    /// Ignores null. Throws if a state with this id exists.
    void AddState(std::unique_ptr<TBaseState> state);
    Ref<TBaseState> FindState(int stateId) const;

    /// Exits the current state and enters the state `stateId`, which may be the same state. `Enter` may call
    /// `SwitchState`. If `stateId` is unknown, the current state is exited, but remains the current state.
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
