#pragma once

#include "base/Immortal.h"
#include "engine/object/Callback.h"

class FSM;
class TActor;

/// Where the battle calls up into the game. Each does nothing until its owner has set it.
struct BattleHooks {
    static BattleHooks& Get() { return Immortal<BattleHooks>(); }

    /// Both armies stand, for the first time since the login.
    Callback<> startIdleBattle;
    /// A new unit's machine has its other states.
    Callback<FSM&> addIdleBattleStates;
    Callback<TActor&> idleEnemyFell;
};
