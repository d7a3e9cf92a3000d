#pragma once

#include "engine/maths/Color.h"

/// The colours of a good, a middling and a bad figure, light enough to be read on ink.
namespace Qelt::Signal {

inline constexpr Color kGreen{0.36f, 0.92f, 0.55f};
inline constexpr Color kYellow{1, 0.87f, 0.25f};
inline constexpr Color kRed{1, 0.42f, 0.42f};

}  // namespace Qelt::Signal
