#pragma once

#include <array>
#include <string_view>

#include "engine/maths/Vector3.h"

struct ArmyCacheInfo {
    /// 0 for an empty cell.
    int armyId = 0;
};

/// The positions of both armies, which face each other along the x axis. The player's board has 7 by 7 cells with up to
/// 3 by 3 soldiers each. The front of the board is at x = 4. The enemy's grid has 21 by 21 soldiers. The front of the
/// grid is at about x = 9.
class ArmyConfig {
public:
    // The possible numbers of soldiers in a cell. Each has a `Pattern` below.

    static constexpr int ARMY_NUM1 = 1;
    static constexpr int ARMY_NUM3 = 3;
    static constexpr int ARMY_NUM5 = 5;
    static constexpr int ARMY_NUM7 = 7;
    static constexpr int ARMY_NUM9 = 9;

    static constexpr int ARMY_CELL_ROW_COUNT = 7;
    static constexpr int ARMY_CELL_COL_COUNT = 7;
    static constexpr int kCellCount = ARMY_CELL_ROW_COUNT * ARMY_CELL_COL_COUNT;
    static constexpr int FORMATION_ARRAY_ROW_COUNT = 3;
    static constexpr int FORMATION_ARRAY_COL_COUNT = 3;
    static constexpr int GAME_LEVLE_ARMY_ROW_COUNT = 21;
    static constexpr int GAME_LEVLE_ARMY_COL_COUNT = 21;
    static constexpr int MAX_SOLIDER_LEVEL = 200;
    static constexpr std::string_view ARMY_CACHE_INFO_KEY = "ARMY_CACHE_INFO_KEY";
    static constexpr std::string_view LAYER_NAME = "Soldier";

    /// The distance between neighbouring soldiers (a grid step) in world units. The offsets below are in world units
    /// and are added after scaling.
    static constexpr float ARMY_SOLDIER_POS_SCALE = 0.4f;
    static constexpr float ARMY_SOLDIER_POS_Y_OFFSET = 0.27f;
    static constexpr Vector3 SELF_ARMY_CENTER_POS_OFFSET{0, ARMY_SOLDIER_POS_Y_OFFSET, -0.8f};
    static constexpr Vector3 ENEMY_ARMY_CENTER_POS_OFFSET{13.2f, ARMY_SOLDIER_POS_Y_OFFSET, 0};

    /// The centre of each cell in grid steps. Row 0 is the front. z increases with the column number.
    static constexpr auto ARMY_CELL_CENTER_POS = [] {
        std::array<Vector3, kCellCount> centers;
        for (int cell = 0; cell < kCellCount; ++cell) {
            centers[cell] = {9.0f - 3 * (cell / ARMY_CELL_COL_COUNT), 0, -9.0f + 3 * (cell % ARMY_CELL_COL_COUNT)};
        }
        return centers;
    }();
    /// The positions in the enemy's grid by row and column, in grid steps. Column 0 is the front. z increases with the
    /// row number.
    static constexpr auto GAME_LEVEL_ARMY_POS = [] {
        std::array<std::array<Vector3, GAME_LEVLE_ARMY_COL_COUNT>, GAME_LEVLE_ARMY_ROW_COUNT> places;
        for (int row = 0; row < GAME_LEVLE_ARMY_ROW_COUNT; ++row) {
            for (int col = 0; col < GAME_LEVLE_ARMY_COL_COUNT; ++col) places[row][col] = {col - 10.0f, 0, row - 10.0f};
        }
        return places;
    }();

    /// The places of the soldiers in a cell: 1 for a soldier, 0 for an empty place. Row 0 is in front.
    using Pattern = std::array<std::array<int, FORMATION_ARRAY_COL_COUNT>, FORMATION_ARRAY_ROW_COUNT>;
    static constexpr Pattern FORMATION_ONLY_ONE_POS_ARRAY{{{0, 0, 0}, {0, 1, 0}, {0, 0, 0}}};
    static constexpr Pattern FORMATION_THREE_POS_ARRAY{{{0, 0, 0}, {1, 1, 1}, {0, 0, 0}}};
    static constexpr Pattern FORMATION_FIVE_POS_ARRAY{{{1, 0, 1}, {0, 1, 0}, {1, 0, 1}}};
    static constexpr Pattern FORMATION_SEVEN_POS_ARRAY{{{1, 1, 1}, {0, 1, 0}, {1, 1, 1}}};
    static constexpr Pattern FORMATION_NINE_POS_ARRAY{{{1, 1, 1}, {1, 1, 1}, {1, 1, 1}}};

    /// The cells of a new player's board.
    static constexpr std::array<ArmyCacheInfo, kCellCount> DEFAULT_ARMY_CACHE_INFO{
        {{}, {}, {102001}, {102001}, {102001}}};

    /// The centre of the starting positions of the soldiers on the board. Zero until `PlayerArmy::UpdateCenterPosition`
    /// is called.
    static inline Vector3 PLAYER_ARMY_CENTER_POS;
    /// Set when the enemies are created.
    static inline Vector3 ENEMY_ARMY_CENTER_POS;
    /// The midpoint of the two centres above at the last call of `GameLevelMgr::InitGameLevel`.
    static inline Vector3 REAL_CENTER_POS;
};
