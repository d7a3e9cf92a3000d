#pragma once

#include "net/states/IState.h"

namespace Common {

/// A current state, the one before it, and a global state that runs beside both. The owner and the states must outlive
/// the machine. Any of the three may be null, and assigning one calls nothing.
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

    /// Changing to the current state does nothing, not even to the previous one.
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
