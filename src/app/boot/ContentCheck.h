#pragma once

#include "base/Result.h"
#include "engine/tasks/Task.h"

/// Finds content with right checksums that the game could not be played with.
class ContentCheck {
public:
    /// Fails if a config table is missing or cannot be read while the one that ships with the program is sound.
    static TaskOf<Status> CheckTables();
};
