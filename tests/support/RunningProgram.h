#pragma once

#include <sys/types.h>

#include <optional>
#include <string>
#include <vector>

#include "tests/support/TemporaryFolder.h"

/// The real program as a child process, hidden, which is killed if it outlives this object. Its working folder is
/// `folder`, so arguments may name files by what `folder.Write` was given; it saves into "save" there.
class RunningProgram {
public:
    RunningProgram(const TemporaryFolder& folder, const std::vector<std::string>& arguments);
    ~RunningProgram();
    RunningProgram(const RunningProgram&) = delete;
    RunningProgram& operator=(const RunningProgram&) = delete;

    /// Waits for the end and gives the exit status, or 128 plus the signal that ended it.
    int Status();

    /// Waits until the log holds the text; false if the program ends without writing it.
    bool AwaitLog(std::string_view text);
    void Signal(int signal) const;
    pid_t Id() const { return process_; }

    /// What it has written so far to standard error and to standard output.
    std::string Log() const { return streams_.Read("log"); }
    std::string Output() const { return streams_.Read("output"); }
    /// Without the start-up, in which the platform services complain that this is no phone. Throws before that ends.
    std::string LogSinceStarted() const { return Log().substr(Log().find(" started\n")); }

private:
    bool HasEnded(int waitFlags);

    TemporaryFolder streams_;
    pid_t process_ = 0;
    std::optional<int> status_;
};
