#pragma once

#include <climits>
#include <cstdint>
#include <vector>

#include "game/idle/FakeWarReward.h"
#include "tests/support/battle/BattleRunner.h"

/// Plays the game's own rules and battles from a new record, without a picture. He buys packs, merges, fields his
/// strongest armies, spends his charges and collects the idle gold, but takes no adverts. One to a process.
class SimulatedPlayer {
public:
    /// Up to which level the player does each thing.
    struct Habits {
        int buysUntil = INT_MAX;
        int spendsDiamondsUntil = INT_MAX;
        int mergesUntil = INT_MAX;
    };

    struct Fight {
        bool won = false;
        float seconds = 0;
        /// The soldiers of the board; the spawned do not count.
        int soldiers = 0;
        int fallen = 0;
        int enemies = 0;
        /// The enemies' strength as a share of his own, judged by what was left of the winner.
        float pressure = 0;
    };

    struct Level {
        int number = 0;
        /// The last one is the victory, unless he is stuck.
        std::vector<Fight> fights = {};
        int minutesWaited = 0;
    };

    static constexpr int kMinutesToFillChest = 360;

    SimulatedPlayer(uint32_t seed, Habits habits);

    int CurrentLevel() const;
    /// Beaten, he tries twice more, then waits for gold, longer each time. After one full chest he gives up.
    Level Play();
    /// One fight, after which he goes on as if he had won it.
    Level Sample();
    /// Goes on as if he had won, without a fight.
    void Skip();
    /// Whether a pack or a gift has ever found no place.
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
