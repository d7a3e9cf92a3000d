#include "developer/overlay/panels/Counters.h"

#include "developer/flags/StatusColors.h"
#include "engine/loop/Application.h"
#include "engine/loop/Time.h"
#include "tests/support/DrawingTest.h"

namespace Qelt::TechArtTool {
namespace {

class CountersTest : public DrawingTest {
protected:
    void RunAtRate(double framesPerSecond, int frames) {
        while (frames-- > 0) {
            clock.Advance(1 / framesPerSecond);
            Application::RunFrame();
        }
    }

    const Ref<SceneObject> holder = SceneObject::Create("Counters");
};

TEST_F(CountersTest, TheFrameRateDoesNotDependOnTheGameSpeed) {
    const Ref<FPSCounter> counter = holder->AddComponent<FPSCounter>();
    const std::tuple<float, double, const char*, Color> cases[] = {
        {1, 29.999, "30.00", StatusColors::kRed},
        {2, 40, "40.00", StatusColors::kYellow},
        {0, 10, "40.00", StatusColors::kYellow},
        {1, 50.001, "50.00", StatusColors::kGreen},
    };
    for (const auto& [speed, rate, text, color] : cases) {
        Time::SetScale(speed);
        RunAtRate(rate, 60);
        EXPECT_EQ(counter->fpsText, text);
        EXPECT_EQ(counter->color, color) << text;
    }
}

TEST_F(CountersTest, VisibleRenderersAreCountedEveryThirtyFrames) {
    const auto add = [&](int count, const Rect& area) {
        Ref<SceneObject> patch;
        while (count-- > 0) (patch = AddPatch(area, kRed)->Owner())->SetParent(holder);
        return patch;
    };
    constexpr Rect kInView{0, 0, 8, 8};
    add(100, kInView);
    add(5, {500, 0, 8, 8});
    add(1, kInView)->SetActive(false);
    add(1, kInView)->SetLayer(3);
    camera->layerMask = ~(1 << 3);
    AddPatch(kInView, kBlue);

    const Ref<DrawCallCounter> counter = holder->AddComponent<DrawCallCounter>();
    counter->goRoot = holder;
    RunFrames(3);
    EXPECT_EQ(counter->drawcalls, 100);
    EXPECT_EQ(counter->rendererCount, 107);
    EXPECT_EQ(counter->color, StatusColors::kGreen);

    add(100, kInView);
    RunFrames(10);
    EXPECT_EQ(counter->drawcalls, 100);
    RunFrames(20);
    EXPECT_EQ(counter->color, StatusColors::kYellow);
    add(1, kInView);
    RunFrames(30);
    EXPECT_EQ(counter->color, StatusColors::kRed);
}

}  // namespace
}  // namespace Qelt::TechArtTool
