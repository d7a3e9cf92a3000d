#include "tests/support/RunningProgram.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "base/Strings.h"
#include "engine/storage/Folders.h"

RunningProgram::RunningProgram(const TemporaryFolder& folder, const std::vector<std::string>& arguments) {
    std::vector<std::string> words{Folders::Program() / "muster", "--hidden", "--save", "save"};
    words.insert(words.end(), arguments.begin(), arguments.end());
    std::vector<char*> pointers;
    for (std::string& word : words) pointers.push_back(word.data());
    pointers.push_back(nullptr);

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_addchdir_np(&actions, folder.Path().c_str());
    posix_spawn_file_actions_addopen(&actions, STDOUT_FILENO, (streams_ / "output").c_str(), O_WRONLY | O_CREAT, 0600);
    posix_spawn_file_actions_addopen(&actions, STDERR_FILENO, (streams_ / "log").c_str(), O_WRONLY | O_CREAT, 0600);
    const int error = posix_spawn(&process_, pointers[0], &actions, nullptr, pointers.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    if (error) throw std::system_error(error, std::generic_category(), "cannot start " + words[0]);
}

RunningProgram::~RunningProgram() {
    Signal(SIGKILL);
    Status();
}

int RunningProgram::Status() {
    HasEnded(0);
    return status_.value_or(-1);
}

bool RunningProgram::AwaitLog(std::string_view text) {
    while (!Strings::Contains(Log(), text) && !HasEnded(WNOHANG))
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    return Strings::Contains(Log(), text);
}

void RunningProgram::Signal(int signal) const {
    if (!status_) kill(process_, signal);
}

bool RunningProgram::HasEnded(int waitFlags) {
    int state = 0;
    if (!status_ && TEMP_FAILURE_RETRY(waitpid(process_, &state, waitFlags)) == process_) {
        status_ = WIFEXITED(state) ? WEXITSTATUS(state) : 128 + WTERMSIG(state);
    }
    return status_.has_value();
}
