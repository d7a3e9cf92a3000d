#pragma once

#include "tests/support/ChildProcess.h"

/// The real program, hidden. Its working folder is `folder`, so arguments may name files by what `folder.Write` was
/// given; it saves into "save" there.
class RunningProgram : public ChildProcess {
public:
    RunningProgram(const TemporaryFolder& folder, const std::vector<std::string>& arguments);

    /// The log without the start-up, in which the platform services complain that this is no phone. Throws before that
    /// ends.
    std::string LogSinceStarted() const { return Log().substr(Log().find(" started\n")); }
};

/// The path of a file or folder in the project's "scripts".
std::string InScripts(std::string_view name);
