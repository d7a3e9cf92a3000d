/*
 * Starts a program whose output and log go to two files in a temporary folder, and reads them by
 * polling. `HasEnded` collects the exit status and keeps it in `status_`, because the system hands
 * it out once. The other methods build on it to tell a running program from one that has ended.
 */
#include "tests/support/ChildProcess.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "base/Strings.h"

namespace {

constexpr std::chrono::milliseconds kPollingInterval{5};

}  // namespace

ChildProcess::ChildProcess(std::vector<std::string> words, const std::filesystem::path& workingFolder) {
    std::vector<char*> pointers;
    // The pointers refer to the strings in `words`, which must stay unchanged until the program is
    // started. The list has to end with a null pointer.
    for (std::string& word : words) pointers.push_back(word.data());
    pointers.push_back(nullptr);

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_addchdir_np(&actions, workingFolder.c_str());
    posix_spawn_file_actions_addopen(&actions, STDOUT_FILENO, (streams_ / "output").c_str(), O_WRONLY | O_CREAT, 0600);
    posix_spawn_file_actions_addopen(&actions, STDERR_FILENO, (streams_ / "log").c_str(), O_WRONLY | O_CREAT, 0600);
    const int error = posix_spawnp(&process_, pointers[0], &actions, nullptr, pointers.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    // The spawn function returns its error instead of setting `errno`. Throwing here skips the
    // destructor, so `Kill` does not run without a process.
    if (error) throw std::system_error(error, std::generic_category(), "cannot start " + words[0]);
}

std::string ChildProcess::ReadLine() {
    while (Output().find('\n', outputRead_) == std::string::npos && !HasEnded(WNOHANG))
        std::this_thread::sleep_for(kPollingInterval);
    // Reads again, because the program may have written its line and exited between the two tests
    // of the loop. An unfinished last line stays unread: after `a\nb`, the second call returns
    // nothing and `Finish` returns `b`.
    const std::string output = Output();
    const size_t end = output.find('\n', outputRead_);
    if (end == std::string::npos) return {};
    const size_t start = std::exchange(outputRead_, end + 1);
    return output.substr(start, end - start);
}

bool ChildProcess::AwaitLog(std::string_view text) {
    while (!Strings::Contains(Log(), text) && !HasEnded(WNOHANG)) std::this_thread::sleep_for(kPollingInterval);
    return Strings::Contains(Log(), text);
}

int ChildProcess::Status() {
    HasEnded(0);
    return status_.value_or(-1);
}

std::string ChildProcess::Finish() {
    if (Status() != 0) throw std::runtime_error("the program failed: " + Log());
    return Output().substr(outputRead_);
}

void ChildProcess::Signal(int signal) const {
    // Once the status is collected, the system may give the process number to another program.
    if (!status_) kill(process_, signal);
}

void ChildProcess::Kill() {
    Signal(SIGKILL);
    Status();
}

bool ChildProcess::HasEnded(int waitFlags) {
    int state = 0;
    // With WNOHANG the call returns 0 while the program runs, so `status_` stays empty. An end by
    // SIGKILL, signal 9, gives 137.
    if (!status_ && TEMP_FAILURE_RETRY(waitpid(process_, &state, waitFlags)) == process_) {
        status_ = WIFEXITED(state) ? WEXITSTATUS(state) : 128 + WTERMSIG(state);
    }
    return status_.has_value();
}
