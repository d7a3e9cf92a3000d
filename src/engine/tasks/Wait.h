#pragma once

#include <functional>

#include "engine/tasks/Operation.h"

/// A condition that a task awaits with `co_await`. A wait always suspends the task, even if the condition already
/// holds.
class Wait {
public:
    enum class Kind { NextFrame, Seconds, EndOfFrame, Operation, Condition };

    Wait() = default;
    static Wait NextFrame() { return {}; }
    /// In game time, which stops while the game is paused.
    static Wait Seconds(float seconds);
    /// Resumes the task after the frame is drawn and before it is shown.
    static Wait EndOfFrame();
    /// Polls the condition once a frame.
    static Wait Until(std::function<bool()> condition);

    /// Waits for an object with `IsDone()`. An operation is not polled; other objects are polled once a frame.
    template <class T>
    Wait(std::shared_ptr<T> awaited) {
        if (!awaited) return;
        if constexpr (std::derived_from<T, Operation>) {
            kind = Kind::Operation;
            operation = std::move(awaited);
        } else {
            *this = Until([awaited] { return awaited->IsDone(); });
        }
    }

    Kind kind = Kind::NextFrame;
    float seconds = 0;
    std::shared_ptr<Operation> operation;
    std::function<bool()> condition;
};
