#pragma once

/// A function that the engine runs once by itself at the start, declared as a constant in its service's source file.
/// Hooks of one moment must not depend on each other's order. What one throws is logged, and the start goes on.
class StartupHook {
public:
    enum class Moment { BeforeFirstScene, AfterFirstScene };

    StartupHook(Moment moment, void (*hook)());

    static void RunAll(Moment moment);
};
