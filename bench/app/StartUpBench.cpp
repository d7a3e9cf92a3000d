// Measures the start of the real program, without a visible window, and its use of the processor when idle.

#include <benchmark/benchmark.h>
#include <unistd.h>

#include <ctime>
#include <fstream>
#include <thread>

#include "base/Format.h"
#include "tests/support/RunningProgram.h"
#include "tests/support/TestDeployment.h"

namespace {

constexpr char kInPlay[] = "GSStage-Enter:GSDemoGamePlay";

double ResidentMebibytes(const RunningProgram& program) {
    double allPages = 0;
    double residentPages = 0;
    std::ifstream(Format("/proc/{0}/statm", program.Id())) >> allPages >> residentPages;
    return residentPages * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

/// The processor time of all threads of the program.
double ProcessorSeconds(const RunningProgram& program) {
    clockid_t clock{};
    timespec used{};
    clock_getcpuclockid(program.Id(), &clock);
    clock_gettime(clock, &used);
    return static_cast<double>(used.tv_sec) + static_cast<double>(used.tv_nsec) / 1e9;
}

/// Starts the program with a new save folder in each iteration, and measures the time until its log contains
/// `milestone`.
void TimeUntil(benchmark::State& state, const char* milestone, const std::vector<std::string>& arguments) {
    for (auto _ : state) {
        const TemporaryFolder folder;
        const auto start = std::chrono::steady_clock::now();
        RunningProgram program(folder, arguments);
        if (!program.AwaitLog(milestone)) return state.SkipWithError("the program exited before the milestone");
        state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        state.counters["resident_MiB"] = ResidentMebibytes(program);
        state.counters["processor_s"] = ProcessorSeconds(program);
    }
}

/// The test servers, and the program's options for them.
struct Online {
    std::vector<std::string> Arguments() const {
        return {"--for", "120", "--config", folder.Write("config.json", deployment.Configuration().ToString())};
    }

    TestDeployment deployment;
    TemporaryFolder folder;
};

/// An upper bound, because it includes the exit of the program after its first frames.
void StartToFirstPicture(benchmark::State& state) {
    for (auto _ : state) {
        const TemporaryFolder folder;
        if (RunningProgram(folder, {"--for", "0"}).Status() != 0) return state.SkipWithError("the program failed");
    }
}

void StartToTheOfflineHomeScreen(benchmark::State& state) { TimeUntil(state, kInPlay, {"--for", "30"}); }

void StartToPlayWithANewCharacter(benchmark::State& state) {
    const Online online;
    TimeUntil(state, kInPlay, online.Arguments());
}

void IdleMinuteAfterLogin(benchmark::State& state) {
    const Online online;
    RunningProgram program(online.folder, online.Arguments());
    if (!program.AwaitLog(kInPlay)) return state.SkipWithError("the login failed");
    std::this_thread::sleep_for(std::chrono::seconds(1));
    const double before = ProcessorSeconds(program);
    for (auto _ : state) std::this_thread::sleep_for(std::chrono::minutes(1));
    state.counters["processor_s"] = ProcessorSeconds(program) - before;
    state.counters["resident_MiB"] = ResidentMebibytes(program);
}

BENCHMARK(StartToFirstPicture)->UseRealTime()->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(StartToTheOfflineHomeScreen)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(StartToPlayWithANewCharacter)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(IdleMinuteAfterLogin)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
