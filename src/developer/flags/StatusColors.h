#pragma once

#include "engine/maths/Color.h"

/// Colours for good, medium and bad values, readable on a dark background.
namespace Qelt::StatusColors {

inline constexpr Color kGreen{0.36f, 0.92f, 0.55f};
inline constexpr Color kYellow{1, 0.87f, 0.25f};
inline constexpr Color kRed{1, 0.42f, 0.42f};

}  // namespace Qelt::StatusColors
