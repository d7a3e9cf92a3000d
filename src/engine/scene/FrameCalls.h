#pragma once

#include "base/Immortal.h"

class Component;

/// Calls the per-frame callbacks of all running components that override them. The components are called in the order
/// in which they were enabled. A new component that overrides `FirstFrame` gets its place in this order when
/// `FirstFrame` is called.
class FrameCalls {
public:
    static void Add(Component& component);
    static void Remove(Component& component);

    /// `RunEachFrame` and `RunLateInFrame` first call the pending `FirstFrame` callbacks.
    static void RunEachFrame();
    static void RunLateInFrame();

private:
    class List;
    struct State;
    static Immortal<State> gState;

    static void AddToLists(Component& component);
    static void RunFirstFrames();
};
