#pragma once

/// A function that the engine calls once at start-up. Declare the hook as a constant in a source file. Hooks with the
/// same `Moment` run in any order. Exceptions are logged and do not stop the start-up.
class StartupHook {
public:
    enum class Moment { BeforeFirstScene, AfterFirstScene };

    StartupHook(Moment moment, void (*hook)());

    static void RunAll(Moment moment);
};
