#pragma once

#include <optional>
#include <string>

#include "battle/armies/PlayerArmy.h"

/// A battle with given armies, for test scenes and simulations. It neither reads nor changes the player's progress, and
/// has no result screen.
struct Practice {
    PlayerArmy::Board board{};
    /// Selects the level file, the difficulty, the gold for dead enemies and the camera position.
    int level = 1;
    /// The text of a level file, which is used instead of the file for `level`.
    std::optional<std::string> levelText = {};
    /// Replaces the factor by which the level multiplies hit points, attack and defence.
    std::optional<float> difficulty = {};
    /// Gives each army of the board nine soldiers, regardless of the army table.
    bool fullRanks = false;
};
