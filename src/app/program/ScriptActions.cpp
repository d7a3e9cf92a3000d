#include "app/program/ScriptActions.h"

#include "base/Format.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Graphics.h"
#include "engine/loop/Application.h"
#include "engine/loop/Time.h"
#include "engine/platform/Gestures.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Folders.h"
#include "engine/ui/pointer/LastClick.h"
#include "engine/ui/pointer/UiHits.h"

namespace ScriptActions {
namespace {

/// Long enough for a whole fight, because scripts wait for the end of fights.
constexpr int kTimeoutSeconds = 120;
constexpr int kFramesAtRest = 2;

void RequireOnScreen(Vector2 point) {
    if (Rect::FromMinSize({}, Screen::Size()).Contains(point)) return;
    throw std::runtime_error(Format("({0}, {1}) lies outside the screen", point.x, point.y));
}

Vector2 ScreenPointOf(SceneObject& object) {
    if (const std::optional<Vector2> onCanvas = UiHits::ScreenPointOf(object)) return *onCanvas;
    for (const Ref<Camera>& camera : {Camera::ForUi(), Camera::Main()}) {
        if (camera && camera->Sees(object.Layer())) return camera->WorldToScreen(object.Position()).XY();
    }
    throw std::runtime_error("no camera sees the object");
}

Vector2 MiddleOf(const std::string& path) {
    const Ref<SceneObject> object = Scenes::Find(path);
    if (!object) throw std::runtime_error("there is no such active object");
    return ScreenPointOf(*object);
}

/// Returns the object's screen point. Returns nothing if the object is null, or if a touch at this point would not
/// reach the object.
std::optional<Vector2> PointToReach(const Ref<SceneObject>& object) {
    if (!object) return std::nullopt;
    const Vector2 point = ScreenPointOf(*object);
    if (LastClick::BlocksTouchAt(point)) return std::nullopt;
    const Ref<SceneObject> front = UiHits::FrontMost(point).object;
    const bool isOnCanvas = UiHits::ScreenPointOf(*object).has_value();
    return (front ? front->IsWithin(*object) : !isOnCanvas) ? std::optional(point) : std::nullopt;
}

/// Posts the event and waits until the next frame has handled it.
Task Post(InputEvent event) {
    Input::Post(std::move(event));
    co_await Wait::NextFrame();
}

Task Point(PointerInput::Action action, Vector2 point) { return Post(PointerInput{action, point}); }

/// Moves a pressed finger from `from` to `to`.
Task MoveFinger(Vector2 from, Vector2 to, float seconds) {
    for (const Stopwatch dragged; dragged.Seconds() < seconds;) {
        co_await Point(PointerInput::Action::Move, Lerp(from, to, static_cast<float>(dragged.Seconds() / seconds)));
    }
    co_await Point(PointerInput::Action::Move, to);
}

/// Posts the action for two fingers, side by side and in the same frame. `apart` is their distance.
Task PointWithTwo(PointerInput::Action action, Vector2 middle, float apart) {
    Input::Post(PointerInput{action, middle + Vector2::Left() * (apart / 2), 0});
    return Post(PointerInput{action, middle + Vector2::Right() * (apart / 2), 1});
}

}  // namespace

Task Pause(float seconds) {
    for (const Stopwatch waited; waited.Seconds() < seconds;) co_await Wait::NextFrame();
}

Task AwaitLog(const LogWatch& watch, size_t number) {
    for (const Stopwatch waited; !watch.HasSeen(number);) {
        if (waited.Seconds() > kTimeoutSeconds)
            throw std::runtime_error(Format("no such log line in {0} seconds", kTimeoutSeconds));
        co_await Wait::NextFrame();
    }
}

Task AwaitObject(std::string path) {
    const Stopwatch waited;
    std::optional<Vector2> point;
    for (int stillFrames = 0; stillFrames < kFramesAtRest;) {
        if (waited.Seconds() > kTimeoutSeconds)
            throw std::runtime_error(Format("it did not come to rest within reach in {0} seconds", kTimeoutSeconds));
        co_await Wait::NextFrame();
        const std::optional<Vector2> before = std::exchange(point, PointToReach(Scenes::Find(path)));
        stillFrames = point && point == before ? stillFrames + 1 : 0;
    }
}

Task Tap(Vector2 point) {
    RequireOnScreen(point);
    co_await Point(PointerInput::Action::Press, point);
    co_await Point(PointerInput::Action::Release, point);
}

Task TapObject(std::string path) {
    // Wait for the layout, which sets the position of objects that appeared in this frame.
    co_await Wait::EndOfFrame();
    while (LastClick::BlocksTouchAt(MiddleOf(path))) co_await Wait::NextFrame();
    co_await Tap(MiddleOf(path));
}

Task Drag(Vector2 from, Vector2 to, float seconds) {
    RequireOnScreen(from);
    co_await Point(PointerInput::Action::Press, from);
    co_await MoveFinger(from, to, seconds);
    co_await Point(PointerInput::Action::Release, to);
}

Task DragObject(std::string fromPath, std::string toPath) {
    constexpr float kDragSeconds = 0.3f;
    constexpr float kHoldSeconds = 0.2f;
    co_await Wait::EndOfFrame();
    const Vector2 from = MiddleOf(fromPath);
    const Vector2 to = MiddleOf(toPath);
    RequireOnScreen(from);
    co_await Point(PointerInput::Action::Press, from);
    // First move only a little, so that the drag begins while the finger is on the object, even if frames are slow.
    const Vector2 lifted = MoveTowards(from, to, Gestures::kDragThreshold + 1);
    co_await Point(PointerInput::Action::Move, lifted);
    co_await MoveFinger(lifted, to, kDragSeconds);
    // Hold the finger still before releasing it, so that a dragged list does not continue to scroll.
    co_await Pause(kHoldSeconds);
    co_await Point(PointerInput::Action::Release, to);
}

Task Pinch(Vector2 middle, float from, float to, float seconds) {
    for (const Vector2 side : {Vector2::Left(), Vector2::Right()}) RequireOnScreen(middle + side * (from / 2));
    co_await PointWithTwo(PointerInput::Action::Press, middle, from);
    for (const Stopwatch pinched; pinched.Seconds() < seconds;) {
        const float apart = Maths::Lerp(from, to, static_cast<float>(pinched.Seconds() / seconds));
        co_await PointWithTwo(PointerInput::Action::Move, middle, apart);
    }
    co_await PointWithTwo(PointerInput::Action::Move, middle, to);
    co_await PointWithTwo(PointerInput::Action::Release, middle, to);
}

Task TurnWheel(Vector2 point, float notches) {
    RequireOnScreen(point);
    co_await Point(PointerInput::Action::Move, point);
    co_await Post(WheelInput{{0, notches}});
}

Task ClickMiddleButton(Vector2 point) {
    RequireOnScreen(point);
    co_await Point(PointerInput::Action::Move, point);
    co_await HitKey(Key::MiddleButton);
}

Task HitKey(Key key) {
    co_await Post(KeyInput{key, /*pressed=*/true});
    co_await Post(KeyInput{key, /*pressed=*/false});
}

Task Type(std::string text) { return Post(TextInput{std::move(text)}); }

Task Shoot(std::string pngFile) {
    co_await Wait::EndOfFrame();
    const std::filesystem::path file = Folders::Persistent() / pngFile;
    if (const Status saved = Graphics::SaveScreenshot(file); !saved) throw std::runtime_error(saved.Error());
}

Task GoToBackground() {
    Application::SetFocused(false);
    Application::SetPaused(true);
    co_await Wait::NextFrame();
}

Task ComeToForeground() {
    Application::SetPaused(false);
    Application::SetFocused(true);
    co_await Wait::NextFrame();
}

Task Quit() {
    Application::Quit();
    co_await Wait::NextFrame();
}

}  // namespace ScriptActions
