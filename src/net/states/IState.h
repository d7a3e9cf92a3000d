#pragma once

namespace Common {

/// One state of a `StateMachine<T>`.
template <class T>
class IState {
public:
    virtual ~IState() = default;

    // The state machine does not call `Init` and `DeInit`.
    virtual void Init() = 0;
    virtual void DeInit() = 0;

    virtual void Enter(T& owner) = 0;
    virtual void Execute(T& owner) = 0;
    virtual void Exit(T& owner) = 0;
};

}  // namespace Common
