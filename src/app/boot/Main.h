#pragma once

#include "engine/object/Callback.h"

/// Starts the application's modules in the right order and updates them in every frame.
class Main {
public:
    /// Starts all modules, then calls `onInitOver`. A second call stops the current stage and the game, and restarts
    /// all modules. If a module throws, the exception reaches the caller. The modules after it are then not started,
    /// and `onInitOver` is not called.
    static void Init(Callback<> onInitOver = {});
    static void InitBaseModules();
    static void InitHotModules() {}
    static void InitLogicModules() {}

    static bool Inited();
    /// Stops the updates. The modules keep their state.
    static void DeInit();

    /// Does nothing unless `Inited`.
    static void Update();
    /// Does nothing unless `Inited`.
    static void LateUpdate();

    /// Cancels the current stage and logs in again. Logs out first if the player is logged in.
    static void ReStart();
};
