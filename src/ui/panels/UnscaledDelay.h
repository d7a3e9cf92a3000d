#pragma once

#include "engine/object/Callback.h"
#include "engine/tasks/Task.h"

namespace UI {

/// For what must also happen while the game is paused, when timers stand still. `Scheduler::Stop` calls it off.
TaskHandle CallAfterUnscaled(float seconds, Callback<> action);

}  // namespace UI
