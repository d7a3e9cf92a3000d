#pragma once

#include "base/Result.h"
#include "engine/tasks/Task.h"

/// Finds downloaded content that has correct checksums, but is not usable.
class ContentCheck {
public:
    /// Fails if a downloaded config table is missing or not usable, but the content that ships with the program has a
    /// usable one.
    static TaskOf<Status> CheckTables();
};
