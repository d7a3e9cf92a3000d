// Runs the test cases. Each case needs its own process, because static services are never reset. ctest starts one per
// case; if an editor selects several cases at once, this program does so.

#include <gmock/gmock.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <iostream>

namespace {

/// Runs the case in a new process with the same options. Returns true if it succeeded.
bool RunAlone(std::vector<std::string> words, const testing::TestSuite& suite, const testing::TestInfo& test) {
    words.push_back(std::string("--gtest_filter=") + suite.name() + "." + test.name());
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);

    pid_t process = 0;
    int status = 0;
    return posix_spawn(&process, "/proc/self/exe", nullptr, nullptr, arguments.data(), environ) == 0 &&
           waitpid(process, &status, 0) == process && WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

/// If the filter selects several cases, runs each in its own process and then exits.
class OneProcessEach : public testing::EmptyTestEventListener {
public:
    explicit OneProcessEach(std::vector<std::string> words) : words_(std::move(words)) {}

private:
    void OnTestProgramStart(const testing::UnitTest& run) override {
        if (run.test_to_run_count() <= 1) return;
        std::vector<std::string> failed;
        for (int at = 0; at < run.total_test_suite_count(); ++at) {
            const testing::TestSuite& suite = *run.GetTestSuite(at);
            for (int index = 0; index < suite.total_test_count(); ++index) {
                const testing::TestInfo& test = *suite.GetTestInfo(index);
                if (test.should_run() && !RunAlone(words_, suite, test))
                    failed.push_back(std::string(suite.name()) + "." + test.name());
            }
        }
        std::cout << "\n"
                  << run.test_to_run_count() << " cases, each in its own process; " << failed.size() << " failed\n";
        for (const std::string& name : failed) std::cout << "    " << name << "\n";
        std::cout.flush();
        _exit(failed.empty() ? 0 : 1);
    }

    std::vector<std::string> words_;
};

}  // namespace

int main(int count, char** words) {
    const std::vector<std::string> given(words, words + count);
    testing::InitGoogleMock(&count, words);
    // Called before the printer, which would announce the cases as if they ran in this process.
    testing::TestEventListeners& listeners = testing::UnitTest::GetInstance()->listeners();
    testing::TestEventListener* const printer = listeners.Release(listeners.default_result_printer());
    listeners.Append(new OneProcessEach(given));
    if (printer) listeners.Append(printer);
    return RUN_ALL_TESTS();
}
