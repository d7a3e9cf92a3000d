/*
 * Measures what the scene adds to each frame and to each copy of a template. The calls of 20,000
 * components are timed once through FrameCalls and once as a plain loop over the same kind of
 * components, and the difference is the cost of the dispatch. The other benchmarks run frames with
 * many suspended tasks and copy a template with references between its objects.
 */
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "engine/loop/Application.h"
#include "engine/maths/MathsFields.h"
#include "engine/scene/FrameCalls.h"
#include "engine/scene/Templates.h"
#include "engine/tasks/Scheduler.h"

namespace {

constexpr int kComponents = 20'000;
constexpr int kCopies = 10'000;

class Marcher : public Component {
public:
    static void Describe(Fields& fields) {
        fields.Field("heading", &Marcher::heading);
        fields.Field("leader", &Marcher::leader);
    }
    void EachFrame() override { ++steps; }

    Vector3 heading;
    Ref<SceneObject> leader;
    int steps = 0;
};

std::vector<Component*> Marchers(SceneObject& army) {
    std::vector<Component*> marchers;
    while (marchers.size() < kComponents)
        marchers.push_back(SceneObject::Create("", army)->AddComponent<Marcher>().Get());
    // The plain pointers are valid until the army is destroyed.
    return marchers;
}

void EachFrameOfComponents(benchmark::State& state) {
    const auto army = SceneObject::Create("Army");
    Marchers(*army);
    for (auto _ : state) FrameCalls::RunEachFrame();
    DestroyNow(army);
}
BENCHMARK(EachFrameOfComponents)->Unit(benchmark::kMicrosecond);

void EachFrameAsPlainLoop(benchmark::State& state) {
    const auto army = SceneObject::Create("Army");
    const std::vector<Component*> marchers = Marchers(*army);
    for (auto _ : state) {
        for (Component* marcher : marchers) marcher->EachFrame();
    }
    DestroyNow(army);
}
BENCHMARK(EachFrameAsPlainLoop)->Unit(benchmark::kMicrosecond);

// Takes the wait by value, so that it lives in the coroutine while the task is suspended. A
// reference to a temporary would dangle.
Task Await(Wait wait) { co_await wait; }

/// The tasks wait for seconds, for an operation or for another task, a third each.
void FrameWithWaitingTasks(benchmark::State& state) {
    const Object owner;
    const auto endless = std::make_shared<Operation>();
    // Each pass starts three tasks: one for the operation that never completes, one for a million
    // seconds, and one that waits for the second. An argument of 10,000 gives 3334 passes and
    // 10,002 tasks, and 0 gives the cost of an empty frame.
    for (int count = 0; count < state.range(0); count += 3) {
        Scheduler::Start(Await(endless), &owner);
        Scheduler::Start(Await(Scheduler::Start(Await(Wait::Seconds(1e6)), &owner)), &owner);
    }
    for (auto _ : state) Application::RunFrame();
    // The tasks hold the address of the owner, so they are stopped before it goes out of scope.
    Scheduler::StopAllOf(&owner);
}
BENCHMARK(FrameWithWaitingTasks)->Arg(0)->Arg(10'000);

void CopiesOfATwentyObjectTemplate(benchmark::State& state) {
    const auto squad = Templates::Read(Json::Members(), "Squad.prefab");
    // Adds 19 soldiers to the root. Each refers to the root as its leader, so the copies also
    // include the cost of references within the template.
    for (int index = 1; index < 20; ++index)
        SceneObject::Create("Soldier", squad)->AddComponent<Marcher>()->leader = squad;
    for (auto _ : state) {
        const auto army = SceneObject::Create("Army");
        const size_t before = mallinfo2().uordblks;
        for (int copy = 0; copy < kCopies; ++copy) Templates::Copy(*squad, army);
        state.PauseTiming();
        state.counters["bytes_per_copy"] = static_cast<double>(mallinfo2().uordblks - before) / kCopies;
        DestroyNow(army);
        // Runs a frame while the timer is paused, so that work left over from the destruction does
        // not count towards the next copies.
        Application::RunFrame();
        state.ResumeTiming();
    }
}
BENCHMARK(CopiesOfATwentyObjectTemplate)->Unit(benchmark::kMillisecond);

}  // namespace
