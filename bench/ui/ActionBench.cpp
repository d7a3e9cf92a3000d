/*
 * Measures a frame in which 300 buttons each run an action. Every iteration moves a test clock on
 * by a sixtieth of a second, begins a frame with that time and then updates the actions, so the
 * length of a frame does not depend on the machine's speed.
 */
#include <benchmark/benchmark.h>

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"
#include "tests/support/TestClock.h"
#include "ui/actions/UIActionCreator.h"
#include "ui/actions/UIActionMgr.h"

namespace {

void FrameOf300RunningActions(benchmark::State& state) {
    Clock& before = Time::CurrentClock();
    TestClock& clock = TestClock::Install();
    const auto panel = SceneObject::Create("Panel");
    for (int index = 0; index < 300; ++index) {
        const auto button = SceneObject::Create("Button", panel);
        button->AddComponent<UiRect>();
        Qelt::UIActionMgr::RunAction(button, Qelt::UIActionCreator::AdvanceButtonAction(Vector3::One(), {}));
    }
    for (auto _ : state) {
        clock.Advance(1.0 / 60);
        Time::BeginFrame();
        Qelt::UIActionMgr::Update();
    }
    DestroyNow(panel);
    // Gives later benchmarks in this process the earlier clock back.
    Time::SetClock(before);
}
BENCHMARK(FrameOf300RunningActions)->Unit(benchmark::kMicrosecond);

}  // namespace
