#pragma once

#include <sys/types.h>

#include <optional>
#include <string>
#include <vector>

#include "tests/support/TemporaryFolder.h"

/// Another program, whose output the test reads. It is killed if it outlives this object.
class ChildProcess {
public:
    /// The first word is the program, looked for on the search path. Throws when it cannot be started.
    explicit ChildProcess(std::vector<std::string> words, const std::filesystem::path& workingFolder = ".");
    ~ChildProcess() { Kill(); }
    ChildProcess(const ChildProcess&) = delete;
    ChildProcess& operator=(const ChildProcess&) = delete;

    /// What the program has written to standard error so far.
    std::string Log() const { return streams_.Read("log"); }
    /// What the program has written to standard output so far.
    std::string Output() const { return streams_.Read("output"); }

    /// Waits for the next line of the output and gives it without its end; empty if the program ends without one.
    std::string ReadLine();
    /// Waits until the log holds the text; false if the program ends without writing it.
    bool AwaitLog(std::string_view text);

    /// Waits for the end and gives the exit status, or 128 plus the signal that ended it.
    int Status();
    /// Waits for the end and gives the output that was not read yet. Throws unless the program succeeded.
    std::string Finish();

    pid_t Id() const { return process_; }
    void Signal(int signal) const;
    /// Ends the program without a chance to say goodbye.
    void Kill();

private:
    bool HasEnded(int waitFlags);

    TemporaryFolder streams_;
    pid_t process_ = 0;
    std::optional<int> status_;
    size_t outputRead_ = 0;
};
