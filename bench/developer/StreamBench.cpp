// The screen stream of the real program at 720x1280 while its script drags the map.

#include <benchmark/benchmark.h>

#include "engine/loop/Time.h"
#include "tests/support/StreamingProgram.h"

namespace {

void StreamedPictures(benchmark::State& state) {
    for (auto _ : state) {
        StreamingProgram game;
        if (!game.program.AwaitLog("Streaming the screen")) return state.SkipWithError("the stream did not start");
        ChildProcess watcher = game.Watch();
        watcher.ReadLine();
        const Stopwatch watched;
        int pictures = 0;
        while (!watcher.ReadLine().empty()) ++pictures;
        state.counters["pictures_a_second"] = pictures / watched.Seconds();
    }
}

BENCHMARK(StreamedPictures)->Iterations(1)->UseRealTime()->Unit(benchmark::kSecond);

}  // namespace
