#pragma once

#include "engine/object/Callback.h"

/// The shell of the application: brings the modules up in their order and gives them their share of every frame. The
/// boot object calls it.
class Main {
public:
    /// A second call ends stage and game and starts every module anew. What a module throws comes out here: the rest
    /// stay down, and `onInitOver` is not called.
    static void Init(Callback<> onInitOver = {});
    static void InitBaseModules();
    /// Every message class enters the id registry by itself, so none is left to register here.
    static void InitHotModules() {}
    /// The place for modules of game logic; there are none.
    static void InitLogicModules() {}

    static bool Inited();
    /// Stops the work of each frame; the modules keep their state.
    static void DeInit();

    /// Does nothing unless `Inited`.
    static void Update();
    /// Does nothing unless `Inited`.
    static void LateUpdate();

    /// Ends the current stage and logs in anew, after a logout if the last login was accepted.
    static void ReStart();
};
