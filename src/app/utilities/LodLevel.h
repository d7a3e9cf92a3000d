#pragma once

namespace Wn3 {

/// Levels of detail, from the nearest to the farthest view.
struct LodLevel {
    static constexpr int EMPTY = -1;
    static constexpr int ZERO = 0;
    static constexpr int ONE = 1;
    static constexpr int TWO = 2;
    static constexpr int THREE = 3;
    static constexpr int FOUR = 4;
    static constexpr int FIVE = 5;
    static constexpr int SIX = 6;
    static constexpr int SEVEN = 7;
    static constexpr int ICON = FOUR;
    static constexpr int HIDE_MINOR = FIVE;
    static constexpr int LevelMax = 15;
};

}  // namespace Wn3
