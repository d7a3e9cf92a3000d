#pragma once

#include "app/program/LogWatch.h"
#include "engine/platform/InputEvent.h"
#include "engine/tasks/Task.h"

/// What the commands of a script do. Each ends once the game has taken notice of it, and throws if it fails.
namespace ScriptActions {

/// In real seconds.
Task Pause(float seconds);
/// The watch must outlive the task.
Task AwaitLog(const LogWatch& watch, size_t number);
/// Waits until the object stands still and a tap on its middle would reach it.
Task AwaitObject(std::string path);

Task Tap(Vector2 point);
Task TapObject(std::string path);
Task Drag(Vector2 from, Vector2 to, float seconds);
Task DragObject(std::string fromPath, std::string toPath);
/// Two fingers side by side around the point, `from` pixels apart at first and `to` at last.
Task Pinch(Vector2 middle, float from, float to, float seconds);
/// Positive notches turn it away from the user.
Task TurnWheel(Vector2 point, float notches);
Task ClickMiddleButton(Vector2 point);
Task HitKey(Key key);
Task Type(std::string text);
Task Shoot(std::string pngFile);

Task GoToBackground();
Task ComeToForeground();
Task Quit();

}  // namespace ScriptActions
