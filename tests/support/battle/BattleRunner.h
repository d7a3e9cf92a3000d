#pragma once

#include <functional>

#include "battle/levels/Practice.h"

/// The state of a battle during or after the fight.
struct BattleOutcome {
    /// Returns a text such as "victory in 14.2 s, 7 of 9 against 0 of 5, fingerprint 1a2b3c4d".
    std::string ToString() const;

    /// `CAMP_NONE` if the fight was not decided in time.
    SpriteCampEnum winner{};
    float seconds = 0;
    /// Includes soldiers that were added during the fight.
    int players = 0;
    int playersAlive = 0;
    int enemies = 0;
    int enemiesAlive = 0;
    /// The longest time without damage, in seconds.
    float longestLull = 0;
    /// A hash of the hit points and positions of all soldiers.
    uint32_t fingerprint = 0;
};

/// Runs battles with the code and content of the game, without graphics, sound or save record, at 60 frames per second
/// of the test clock. The same armies and seed always have the same outcome, also after other battles.
///
///     BattleRunner runner;
///     const BattleOutcome outcome = runner.Fight({.board = *ParseBoard("2:102001,3:104001"), .level = 3}, seed);
class BattleRunner {
public:
    static constexpr double kFrameSeconds = 1.0 / 60;

    /// Sets up the content, the services and the ground. Also sets up a test clock, tasks and cameras unless they
    /// exist. Create only one instance per process.
    BattleRunner();

    /// Calls `Deploy`, `Start` and `RunToEnd`.
    BattleOutcome Fight(Practice armies, uint32_t seed);

    /// Creates the armies and runs one frame.
    void Deploy(Practice armies);
    /// Starts a fight between the current armies, which are those of `Deploy` or the player's own.
    void Start(uint32_t seed);
    /// Runs frames until the fight is decided or `timeLimit` is reached.
    BattleOutcome RunToEnd();
    void RunFrame();
    void RunSeconds(double seconds);
    /// Adds a soldier, like a tap on the ground.
    static void Spawn(int armyId, Vector3 position);

    /// `RunToEnd` stops after this number of seconds of game time.
    float timeLimit = 300;
    /// Called before each frame of `RunToEnd` with the seconds since the start, for example to add soldiers.
    std::function<void(float)> eachFrame;

private:
    int framesFought_ = 0;
};

/// Parses "CELL:ARMY,CELL:ARMY".
Result<PlayerArmy::Board> ParseBoard(std::string_view text);
/// Fills the first `cells` cells from the front with the twelve kinds in turn.
PlayerArmy::Board MixedBoard(int cells, int armyLevel);
/// Returns a level file that fills the grid from the front with the twelve kinds in turn.
std::string MixedLevel(int soldiers, int armyLevel);
