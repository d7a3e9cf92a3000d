#pragma once

#include <cstdio>
#include <string>
#include <vector>

/// Another program, whose standard output the test reads. It is ended with this object if it still runs.
class ChildProcess {
public:
    /// The first argument is the program, looked for on the search path. Throws when it cannot be started.
    explicit ChildProcess(std::vector<std::string> arguments);
    ~ChildProcess() { Kill(); }
    ChildProcess(const ChildProcess&) = delete;
    ChildProcess& operator=(const ChildProcess&) = delete;

    /// Waits for the next line and gives it without its end; empty once the output has ended.
    std::string ReadLine();

    /// Waits for the program's end and gives the rest of its output. Throws unless it succeeded.
    std::string Finish();

    /// Ends it without a chance to say goodbye.
    void Kill();

private:
    int Reap();

    std::string program_;
    int id_ = 0;
    std::FILE* output_ = nullptr;
};
