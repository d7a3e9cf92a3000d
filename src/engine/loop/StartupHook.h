#pragma once

/// A function that the engine calls once at start-up. Declare it as a constant in the source file of its service. Hooks
/// of the same moment run in any order. Exceptions are logged and do not stop the start-up.
class StartupHook {
public:
    enum class Moment { BeforeFirstScene, AfterFirstScene };

    StartupHook(Moment moment, void (*hook)());

    static void RunAll(Moment moment);
};
