#pragma once

#include "base/Result.h"
#include "engine/tasks/Task.h"

/// Finds downloaded content that has correct checksums, but is not usable.
class ContentCheck {
public:
    /// Fails if a config table is missing or not readable, although the same table of the program's own content is.
    static TaskOf<Status> CheckTables();
};
