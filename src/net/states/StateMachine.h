#pragma once

#include "net/states/IState.h"

namespace Common {

/// A state machine with a current, a previous and a global state. Each may be null. `Update` runs the global and the
/// current state. Assigning the fields directly does not call `Enter` or `Exit`. The owner and the states must outlive
/// the machine.
template <class T>
class StateMachine {
public:
    explicit StateMachine(T& owner) : owner_(owner) {}

    T& Owner() const { return owner_; }
    bool IsInState(const IState<T>* state) const { return CurrentState == state; }

    void Update() {
        if (GlobalState) GlobalState->Execute(owner_);
        if (CurrentState) CurrentState->Execute(owner_);
    }

    void ChangeState(IState<T>* newState) {
        if (IsInState(newState)) return;
        PreviousState = CurrentState;
        if (CurrentState) CurrentState->Exit(owner_);
        CurrentState = newState;
        if (newState) newState->Enter(owner_);
    }

    void RevertToPreviousState() { ChangeState(PreviousState); }

    IState<T>* CurrentState = nullptr;
    IState<T>* PreviousState = nullptr;
    IState<T>* GlobalState = nullptr;

private:
    T& owner_;
};

}  // namespace Common
