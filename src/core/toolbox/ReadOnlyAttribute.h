#pragma once

namespace Qelt {

/// Marks a field that an editor shows read-only. No effect in the game.
struct ReadOnlyAttribute {};

}  // namespace Qelt
