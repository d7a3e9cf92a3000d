#pragma once

#include "tests/support/ChildProcess.h"

/// The real program without a visible window. Runs in `folder`, so arguments can name files relative to it, and saves
/// to "save" there.
class RunningProgram : public ChildProcess {
public:
    RunningProgram(const TemporaryFolder& folder, const std::vector<std::string>& arguments);

    /// Returns the log without the start-up, which contains errors of platform services. Throws if the start-up is not
    /// finished.
    std::string LogSinceStarted() const { return Log().substr(Log().find(" started\n")); }
};

/// Returns the path of a file or folder in the project's folder "scripts".
std::string InScripts(std::string_view name);
