#pragma once

namespace Qelt {

/// Marks what an editor may show but not change. It has no effect on the running game.
struct ReadOnlyAttribute {};

}  // namespace Qelt
