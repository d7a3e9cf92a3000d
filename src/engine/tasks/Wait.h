#pragma once

#include <functional>

#include "engine/tasks/Operation.h"

/// What a task waits for: a value that the scheduler reads. Every wait but `EndOfFrame` lasts into a later frame, even
/// if what it asks for is so already.
class Wait {
public:
    enum class Kind { NextFrame, Seconds, EndOfFrame, Operation, Condition };

    Wait() = default;
    static Wait NextFrame() { return {}; }
    /// Game time: a paused game makes it last longer.
    static Wait Seconds(float seconds);
    /// After everything is drawn, before it is shown.
    static Wait EndOfFrame();
    /// Asked once a frame.
    static Wait Until(std::function<bool()> condition);

    /// Anything with `IsDone()`. An operation costs nothing meanwhile, any other is asked once a frame.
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
