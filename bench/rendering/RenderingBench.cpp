// Whole frames of the scene "Shadows" at 720x1280 with their rasterizing, for each technique.

#include <benchmark/benchmark.h>

#include "base/Immortal.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Graphics.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/controls/Toggle.h"
#include "tests/support/EngineTest.h"
#include "tests/support/ShippedBundles.h"

namespace {

// Uses the test fixture outside of a test, to get an engine with the scene loaded and to run its
// frames from a benchmark.
class Hamlet final : public EngineTest {
public:
    Hamlet() {
        OpenShippedBundles();
        Screen::SetNativeSize(720, 1280);
        // The orthographic size of 640 is half of the screen's height of 1280. The camera is built
        // before the scene is loaded, and the additive mode keeps it.
        Build(R"({"tag": "UICamera", "position": [0, 0, -100], "components": {"Camera": {"orthographic": true,
            "orthographicSize": 640, "anchoredAtCorner": true, "depth": 1, "clear": "Depth", "layerMask": 32}}})");
        if (!Scenes::Load("Shadows", SceneMode::Additive)) throw std::runtime_error("the scene cannot be loaded");
        Graphics::SetDrawingEachFrame(true);
    }

    using EngineTest::RunFrames;

private:
    // The test framework leaves this function abstract, so the class could not be created without
    // it.
    void TestBody() override {}
};

enum class Edges { Jagged, Hard, Soft };

// All runs share one scene, which is loaded by the first. Whatever a run sets stays for the next,
// so each run must set the kind, the softness and the multisampling, even to their usual values.
void ShadowFrame(benchmark::State& state, const char* tab, Edges edges) {
    static Immortal<Hamlet> shared;
    Hamlet& hamlet = *shared;
    Scenes::Find(tab)->GetComponent<Toggle>()->SetOn(true);
    Scenes::Find("Card/Soft")->GetComponent<Toggle>()->SetOn(edges == Edges::Soft);
    Camera::Main()->multisampled = edges != Edges::Jagged;
    // Lets the changed settings take effect in 20 frames that are not timed.
    hamlet.RunFrames(20);
    for (auto _ : state) hamlet.RunFrames(1);
}

void AsWholeFrames(benchmark::internal::Benchmark* run) {
    // Counts the processor time of all threads of the process, not just of the one that runs the
    // loop.
    run->MeasureProcessCPUTime()->UseRealTime()->Iterations(100)->Unit(benchmark::kMillisecond);
}

BENCHMARK_CAPTURE(ShadowFrame, None, "Kinds/None", Edges::Hard)->Apply(AsWholeFrames);
BENCHMARK_CAPTURE(ShadowFrame, Self, "Kinds/Self", Edges::Hard)->Apply(AsWholeFrames);
BENCHMARK_CAPTURE(ShadowFrame, SelfSoft, "Kinds/Self", Edges::Soft)->Apply(AsWholeFrames);
BENCHMARK_CAPTURE(ShadowFrame, Camera, "Kinds/Camera", Edges::Hard)->Apply(AsWholeFrames);
BENCHMARK_CAPTURE(ShadowFrame, CameraSoft, "Kinds/Camera", Edges::Soft)->Apply(AsWholeFrames);
BENCHMARK_CAPTURE(ShadowFrame, Tesk, "Kinds/Tesk", Edges::Hard)->Apply(AsWholeFrames);
BENCHMARK_CAPTURE(ShadowFrame, Planar, "Kinds/Planar", Edges::Hard)->Apply(AsWholeFrames);
// Differs from the first run only in multisampling, so the two together show its cost.
BENCHMARK_CAPTURE(ShadowFrame, NoneWithoutMultisampling, "Kinds/None", Edges::Jagged)->Apply(AsWholeFrames);

}  // namespace
