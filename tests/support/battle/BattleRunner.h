#pragma once

#include <functional>

#include "battle/levels/Practice.h"

/// How a battle stands, or has ended.
struct BattleOutcome {
    /// "victory in 14.2 s, 7 of 9 against 0 of 5, fingerprint 1a2b3c4d"
    std::string ToString() const;

    /// `CAMP_NONE` if the time ran out.
    SpriteCampEnum winner{};
    float seconds = 0;
    /// Spawned soldiers count too.
    int players = 0;
    int playersAlive = 0;
    int enemies = 0;
    int enemiesAlive = 0;
    /// The longest time in which nobody was hurt.
    float longestLull = 0;
    /// Made of every soldier's hit points and place.
    uint32_t fingerprint = 0;
};

/// Fights with the game's own code and content, but without picture, sound or save record, at 60 frames a second of
/// the test clock. The same armies and seed give the same outcome, whatever was fought before.
///
///     BattleRunner runner;
///     const BattleOutcome outcome = runner.Fight({.board = *ParseBoard("2:102001,3:104001"), .level = 3}, seed);
class BattleRunner {
public:
    static constexpr double kFrameSeconds = 1.0 / 60;

    /// Sets up what the process still lacks: clock, content, services and the ground. Once in a process.
    BattleRunner();

    /// `Start`, then `RunToEnd`.
    BattleOutcome Fight(Practice armies, uint32_t seed);

    /// Stands the armies up, and lets a frame pass.
    void Deploy(Practice armies);
    /// Starts a fight between the armies that stand: those of `Deploy`, or the player's own.
    void Start(uint32_t seed);
    /// Fights until the frame in which the fight is decided, or for `timeLimit`.
    BattleOutcome RunToEnd();
    void RunFrame();
    void RunSeconds(double seconds);
    /// Adds a soldier as a tap on the ground does.
    static void Spawn(int armyId, Vector3 position);

    /// Game seconds.
    float timeLimit = 300;
    /// Called before each frame of `RunToEnd` with the seconds since the start, for a player who spawns.
    std::function<void(float)> eachFrame;

private:
    int framesFought_ = 0;
};

/// Reads "CELL:ARMY,CELL:ARMY".
Result<PlayerArmy::Board> ParseBoard(std::string_view text);
/// The first `cells` cells from the front, with the twelve kinds in turn.
PlayerArmy::Board MixedBoard(int cells, int armyLevel);
/// A level file that fills the grid from the front, with the twelve kinds in turn.
std::string MixedLevel(int soldiers, int armyLevel);
