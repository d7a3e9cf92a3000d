#pragma once

#include <climits>
#include <cstdint>
#include <vector>

#include "game/idle/FakeWarReward.h"
#include "tests/support/battle/BattleRunner.h"

/// Plays the game from a new save record, with the game's rules and battles but without graphics. The player buys
/// packs, merges armies, uses the strongest ones, spawns soldiers and collects the idle gold, but watches no adverts.
/// Create only one per process.
class SimulatedPlayer {
public:
    /// The last level at which the player has each habit.
    struct Habits {
        int buysUntil = INT_MAX;
        int spendsDiamondsUntil = INT_MAX;
        int mergesUntil = INT_MAX;
    };

    struct Fight {
        bool won = false;
        float seconds = 0;
        /// The soldiers of the board, without those spawned during the fight.
        int soldiers = 0;
        int fallen = 0;
        int enemies = 0;
        /// The estimated strength of the enemies relative to the player's, based on the winner's remaining soldiers.
        float pressure = 0;
    };

    struct Level {
        int number = 0;
        /// After `Play`, the last fight is the victory, unless the player gave up.
        std::vector<Fight> fights = {};
        int minutesWaited = 0;
    };

    static constexpr int kMinutesToFillChest = 360;

    SimulatedPlayer(uint32_t seed, Habits habits);

    int CurrentLevel() const;
    /// Fights until the level is won. After every third defeat the player waits for gold and buys new packs. Gives up
    /// when the waits add up to a full chest.
    Level Play();
    /// Fights once, then continues as if the fight was won.
    Level Sample();
    /// Continues as if the level was won, without a fight.
    void Skip();
    /// True if a pack or a won army ever did not fit on the board or into the bag.
    bool LackedRoom() const { return lackedRoom_; }

private:
    void Prepare();
    Fight FightOnce();
    void BookVictory();

    BattleRunner runner_;
    Habits habits_;
    Game::Level::FakeWarReward chest_;
    uint32_t nextFightSeed_;
    bool lackedRoom_ = false;
};
