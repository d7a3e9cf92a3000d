#pragma once

namespace Common {

/// One state of a `StateMachine<T>`.
template <class T>
class IState {
public:
    virtual ~IState() = default;

    /// Called by the owner and never by the machine.
    virtual void Init() = 0;
    /// Called by the owner and never by the machine.
    virtual void DeInit() = 0;

    virtual void Enter(T& owner) = 0;
    virtual void Execute(T& owner) = 0;
    virtual void Exit(T& owner) = 0;
};

}  // namespace Common
