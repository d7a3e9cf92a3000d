#include "app/program/ScriptActions.h"

#include "base/Format.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Graphics.h"
#include "engine/loop/Application.h"
#include "engine/loop/Time.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/pointer/UiHits.h"

namespace ScriptActions {
namespace {

constexpr int kPatienceSeconds = 30;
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

/// Nothing when there is no object, or something else lies in front of its middle.
std::optional<Vector2> PointToReach(const Ref<SceneObject>& object) {
    if (!object) return std::nullopt;
    const Vector2 point = ScreenPointOf(*object);
    const Ref<SceneObject> front = UiHits::FrontMost(point).object;
    return front && front->IsWithin(*object) ? std::optional(point) : std::nullopt;
}

/// Lasts until the frame that sees the event has run.
Task Post(InputEvent event) {
    Input::Post(std::move(event));
    co_await Wait::NextFrame();
}

Task Point(PointerInput::Action action, Vector2 point) { return Post(PointerInput{action, point}); }

}  // namespace

Task Pause(float seconds) {
    for (const Stopwatch waited; waited.Seconds() < seconds;) co_await Wait::NextFrame();
}

Task AwaitLog(const LogWatch& watch, size_t number) {
    for (const Stopwatch waited; !watch.HasSeen(number);) {
        if (waited.Seconds() > kPatienceSeconds)
            throw std::runtime_error(Format("no such log line in {0} seconds", kPatienceSeconds));
        co_await Wait::NextFrame();
    }
}

Task AwaitObject(std::string path) {
    const Stopwatch waited;
    std::optional<Vector2> point;
    for (int stillFrames = 0; stillFrames < kFramesAtRest;) {
        if (waited.Seconds() > kPatienceSeconds)
            throw std::runtime_error(Format("it did not come to rest within reach in {0} seconds", kPatienceSeconds));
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
    // What appeared in this frame has its place only once the frame is laid out.
    co_await Wait::EndOfFrame();
    co_await Tap(MiddleOf(path));
}

Task Drag(Vector2 from, Vector2 to, float seconds) {
    RequireOnScreen(from);
    co_await Point(PointerInput::Action::Press, from);
    for (const Stopwatch dragged; dragged.Seconds() < seconds;) {
        co_await Point(PointerInput::Action::Move, Lerp(from, to, static_cast<float>(dragged.Seconds() / seconds)));
    }
    co_await Point(PointerInput::Action::Move, to);
    co_await Point(PointerInput::Action::Release, to);
}

Task DragObject(std::string fromPath, std::string toPath) {
    // By frames, so that it is the same drag however slowly they come.
    constexpr int kSteps = 16;
    co_await Wait::EndOfFrame();
    const Vector2 from = MiddleOf(fromPath);
    const Vector2 to = MiddleOf(toPath);
    RequireOnScreen(from);
    co_await Point(PointerInput::Action::Press, from);
    for (int step = 1; step <= kSteps; ++step)
        co_await Point(PointerInput::Action::Move, Lerp(from, to, static_cast<float>(step) / kSteps));
    co_await Point(PointerInput::Action::Release, to);
}

Task Type(std::string text) { return Post(TextInput{std::move(text)}); }

Task Shoot(std::string pngFile) {
    co_await Wait::EndOfFrame();
    if (const Status saved = Graphics::SaveScreenshot(pngFile); !saved) throw std::runtime_error(saved.Error());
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
