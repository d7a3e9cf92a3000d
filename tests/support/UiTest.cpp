/*
 * Turns touches into pointer events and runs a frame after each, so that a press and its release
 * are handled in separate frames.
 */
#include "tests/support/UiTest.h"

#include "engine/platform/Input.h"
#include "engine/ui/pointer/UiHits.h"

UiTest::UiTest(int width, int height)
    : DrawingTest(width, height),
      canvas(SceneObject::Create("Canvas")->AddComponent<Canvas>()),
      pointerSystem(SceneObject::Create("Pointers")->AddComponent<PointerSystem>()) {}

Ref<SceneObject> UiTest::Show(std::string_view json) {
    const Ref<SceneObject> object = Build(json, canvas->Owner());
    RunFrame();
    // Reports errors logged by the template or its first frame, but lets the test go on.
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
    return object;
}

void UiTest::Tap(Vector2 point) {
    Press(point);
    Release(point);
}

// `value` throws if the object has no point on the screen.
void UiTest::Tap(Ref<SceneObject> object) { Tap(UiHits::ScreenPointOf(*object).value()); }

void UiTest::Drag(Vector2 from, Vector2 to, int steps) {
    Press(from);
    // Starts at 1 because the press was already at `from`. Ten steps move by tenths, and the last
    // one reaches `to` before the release.
    for (int step = 1; step <= steps; ++step)
        MoveTo(Lerp(from, to, static_cast<float>(step) / static_cast<float>(steps)));
    Release(to);
}

void UiTest::Post(PointerInput::Action action, Vector2 point, int finger) {
    Input::Post(PointerInput{action, point, finger});
    RunFrame();
}
