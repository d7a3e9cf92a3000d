#pragma once

#include <string>

#include "engine/scene/Component.h"

/// Calls an operation that a component names in its `Describe`, some game time later:
///
///     DelayedCalls::Schedule(*this, "Hide", 0.5f);
///
/// The call comes whether or not the component is enabled and its object active, and ends with the component. Calls
/// that are due in one frame come in the order of their times, and none while the game is paused.
class DelayedCalls {
public:
    /// Never calls inside this call, whatever the delay. An operation that the component lacks is logged.
    static void Schedule(Component& component, std::string operation, float delay);
    /// Drops every pending call of that operation.
    static void Cancel(const Component& component, std::string_view operation);
    static void CancelAll(const Component& component);
    static size_t PendingCount();

    /// Called by the frame loop, once a frame.
    static void RunDue();
};
