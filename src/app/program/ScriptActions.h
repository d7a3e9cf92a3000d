#pragma once

#include "app/program/LogWatch.h"
#include "engine/platform/InputEvent.h"
#include "engine/tasks/Task.h"

/// The commands of a script. Each task finishes when the game has handled its input, and throws if the command fails.
namespace ScriptActions {

/// Waits for `seconds` of real time.
Task Pause(float seconds);
/// Waits until `watch.HasSeen(number)` is true. `watch` must outlive the task.
Task AwaitLog(const LogWatch& watch, size_t number);
/// Waits until the object has stopped moving and its middle can be tapped.
Task AwaitObject(std::string path);

Task Tap(Vector2 point);
Task TapObject(std::string path);
Task Drag(Vector2 from, Vector2 to, float seconds);
Task DragObject(std::string fromPath, std::string toPath);
/// Moves two fingers, side by side around `middle`, from a distance of `from` pixels to `to` pixels.
Task Pinch(Vector2 middle, float from, float to, float seconds);
/// A positive number turns the wheel away from the user.
Task TurnWheel(Vector2 point, float notches);
Task ClickMiddleButton(Vector2 point);
Task HitKey(Key key);
Task Type(std::string text);
Task Shoot(std::string pngFile);

Task GoToBackground();
Task ComeToForeground();
Task Quit();

}  // namespace ScriptActions
