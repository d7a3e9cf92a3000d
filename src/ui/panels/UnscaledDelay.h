#pragma once

#include "engine/object/Callback.h"
#include "engine/tasks/Task.h"

namespace UI {

/// Calls `action` after `seconds` of unscaled time, which continues while the game is paused. Cancel with
/// `Scheduler::Stop`.
TaskHandle CallAfterUnscaled(float seconds, Callback<> action);

}  // namespace UI
