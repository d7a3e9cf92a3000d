#pragma once

#include <sys/types.h>

#include <optional>
#include <string>
#include <vector>

#include "tests/support/TemporaryFolder.h"

/// Runs another program and reads its output. The destructor kills the program.
class ChildProcess {
public:
    /// `words` are the program, which is looked up in the PATH, and its arguments. Throws if the program cannot be
    /// started.
    explicit ChildProcess(std::vector<std::string> words, const std::filesystem::path& workingFolder = ".");
    ~ChildProcess() { Kill(); }
    ChildProcess(const ChildProcess&) = delete;
    ChildProcess& operator=(const ChildProcess&) = delete;

    /// Everything written to standard error so far.
    std::string Log() const { return streams_.Read("log"); }
    /// Everything written to standard output so far.
    std::string Output() const { return streams_.Read("output"); }

    /// Waits for the next line of the output and returns it without its line end. Empty if the program exits before
    /// that.
    std::string ReadLine();
    /// Waits until the log contains the text. Returns false if the program exits before that.
    bool AwaitLog(std::string_view text);

    /// Waits for the exit. Returns the exit status, or 128 plus the signal that ended the program.
    int Status();
    /// Waits for the exit and returns the output that was not read yet. Throws if the program failed.
    std::string Finish();

    pid_t Id() const { return process_; }
    void Signal(int signal) const;
    /// Sends SIGKILL and waits for the exit.
    void Kill();

private:
    bool HasEnded(int waitFlags);

    TemporaryFolder streams_;
    pid_t process_ = 0;
    std::optional<int> status_;
    size_t outputRead_ = 0;
};
