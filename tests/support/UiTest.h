#pragma once

#include "engine/platform/InputEvent.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/pointer/PointerSystem.h"
#include "tests/support/DrawingTest.h"

/// The engine with a canvas that covers the screen at one unit per pixel, and functions that touch the screen. Points
/// are counted from the lower left corner. Each step of a touch runs one frame.
class UiTest : public DrawingTest {
protected:
    explicit UiTest(int width = 400, int height = 400);

    /// Adds a template to the canvas and runs its first frame.
    Ref<SceneObject> Show(std::string_view json);
    /// Returns the component at a path below the canvas.
    template <class T>
    Ref<T> At(std::string_view path) const {
        return canvas->Owner().Find(path)->GetComponent<T>();
    }

    void Press(Vector2 point, int finger = 0) { Post(PointerInput::Action::Press, point, finger); }
    void MoveTo(Vector2 point, int finger = 0) { Post(PointerInput::Action::Move, point, finger); }
    void Release(Vector2 point, int finger = 0) { Post(PointerInput::Action::Release, point, finger); }
    void Tap(Vector2 point);
    /// Taps the centre of the object's rect. If another object covers this point, that object gets the tap.
    void Tap(Ref<SceneObject> object);
    /// Drags in even steps and releases at `to`.
    void Drag(Vector2 from, Vector2 to, int steps = 10);

    Ref<Canvas> canvas;
    Ref<PointerSystem> pointerSystem;

private:
    void Post(PointerInput::Action action, Vector2 point, int finger);
};

MATCHER_P(IsNear, expected, "") {
    *result_listener << "(" << arg.x << ", " << arg.y << ")";
    return Distance(Vector2{arg.x, arg.y}, expected) < 0.1f;
}

MATCHER_P(Covers, expected, "") {
    *result_listener << "(" << arg.x << ", " << arg.y << ", " << arg.width << ", " << arg.height << ")";
    return Distance(arg.Min(), expected.Min()) < 0.1f && Distance(arg.Max(), expected.Max()) < 0.1f;
}
