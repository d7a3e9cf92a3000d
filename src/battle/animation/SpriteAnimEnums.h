#pragma once

#include <array>

#include "base/Enum.h"

/// A facing on the screen: `N` is up, `E` to the right.
enum class SpriteDirectionEnum { N = 1, NW, W, SW, S, SE, E, NE };

inline constexpr auto kAllSpriteDirections = [] {
    using enum SpriteDirectionEnum;
    return std::array{N, NW, W, SW, S, SE, E, NE};
}();

/// `ANIM_SWING` is the cheer. `ANIM_DIE` has no frames: the fallen vanish.
DESCRIBED_ENUM(SpriteAnimStateEnum, ANIM_STAND, ANIM_MOVE, ANIM_SWING, ANIM_DIE, ANIM_ATTACK);
