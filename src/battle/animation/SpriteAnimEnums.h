#pragma once

#include <array>

#include "base/Enum.h"

/// A facing on the screen: `N` is up, `E` is right.
enum class SpriteDirectionEnum { N = 1, NW, W, SW, S, SE, E, NE };

inline constexpr auto kAllSpriteDirections = [] {
    using enum SpriteDirectionEnum;
    return std::array{N, NW, W, SW, S, SE, E, NE};
}();

/// `ANIM_SWING` is cheering. `ANIM_DIE` has no frames, since dead units are hidden.
DESCRIBED_ENUM(SpriteAnimStateEnum, ANIM_STAND, ANIM_MOVE, ANIM_SWING, ANIM_DIE, ANIM_ATTACK);
