#include "tests/support/ChildProcess.h"

#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <stdexcept>
#include <utility>

ChildProcess::ChildProcess(std::vector<std::string> arguments) : program_(arguments.at(0)) {
    std::vector<char*> pointers;
    for (std::string& argument : arguments) pointers.push_back(argument.data());
    pointers.push_back(nullptr);

    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0) throw std::runtime_error("No pipe for " + program_);
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
    const int error = posix_spawnp(&id_, program_.c_str(), &actions, nullptr, pointers.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    close(ends[1]);
    if (error != 0) {
        close(ends[0]);
        throw std::runtime_error("Could not start " + program_);
    }
    output_ = fdopen(ends[0], "r");
}

std::string ChildProcess::ReadLine() {
    std::string line;
    for (int next; (next = std::fgetc(output_)) != EOF && next != '\n';) line += static_cast<char>(next);
    return line;
}

std::string ChildProcess::Finish() {
    std::string rest;
    for (int next; (next = std::fgetc(output_)) != EOF;) rest += static_cast<char>(next);
    if (Reap() != 0) throw std::runtime_error(program_ + " failed");
    return rest;
}

void ChildProcess::Kill() {
    if (!output_) return;
    kill(id_, SIGKILL);
    Reap();
}

int ChildProcess::Reap() {
    std::fclose(std::exchange(output_, nullptr));
    int status = 0;
    waitpid(id_, &status, 0);
    return status;
}
