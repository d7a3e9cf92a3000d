#pragma once

#include <optional>
#include <string>

#include "battle/armies/PlayerArmy.h"

/// A battle with armies of its own, for test scenes and simulations. It neither reads nor changes the player's
/// progress, and no screen follows it.
struct Practice {
    PlayerArmy::Board board{};
    /// The level decides file, strength, coins and the camera's pose, as in the game.
    int level = 1;
    /// In place of the level's file: the text of one.
    std::optional<std::string> levelText = {};
    /// In place of the level's factor on hit points, attack and defence.
    std::optional<float> difficulty = {};
    /// Every army of the board has nine soldiers, whatever its row says.
    bool fullRanks = false;
};
