#pragma once

#include "engine/object/Callback.h"

/// Starts the application's modules in the right order and updates them in every frame. Called by the boot component.
class Main {
public:
    /// Starts all modules, then calls `onInitOver`. A second call stops the current stage and the game, and restarts
    /// all modules. If a module throws, so does this function: the modules after it are not started, and `onInitOver`
    /// is not called.
    static void Init(Callback<> onInitOver = {});
    static void InitBaseModules();
    /// Does nothing: the message classes register themselves.
    static void InitHotModules() {}
    /// Does nothing: there are no modules of game logic.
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
