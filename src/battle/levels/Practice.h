#pragma once

#include <optional>
#include <string>

#include "battle/armies/PlayerArmy.h"

/// A battle with given armies, for test scenes and simulations. It neither reads nor changes the player's progress,
/// and no settlement is shown after it.
struct Practice {
    PlayerArmy::Board board{};
    /// Determines the level file, the difficulty, the coins and the camera's pose, as in the game.
    int level = 1;
    /// The text of a level file, which replaces that of `level`.
    std::optional<std::string> levelText = {};
    /// Replaces the level's factor on hit points, attack and defence.
    std::optional<float> difficulty = {};
    /// Gives each army of the board nine soldiers, regardless of its row.
    bool fullRanks = false;
};
