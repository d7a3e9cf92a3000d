#pragma once

namespace Qelt {

/// Marks a field that editors show as read-only. Has no effect in the game.
struct ReadOnlyAttribute {};

}  // namespace Qelt
