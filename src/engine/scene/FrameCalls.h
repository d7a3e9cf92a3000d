#pragma once

#include "base/Immortal.h"

class Component;

/// The running components that override a per-frame callback, in the order in which they began to run.
class FrameCalls {
public:
    static void Add(Component& component);
    static void Remove(Component& component);

    /// Begins with the `FirstFrame` calls that are due.
    static void RunEachFrame();
    /// Begins with the `FirstFrame` calls that are due.
    static void RunLateInFrame();

private:
    class List;
    struct State;
    static Immortal<State> gState;

    static void Enlist(Component& component);
    static void RunFirstFrames();
};
