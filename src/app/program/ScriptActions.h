#pragma once

#include "app/program/LogWatch.h"
#include "engine/maths/Vector2.h"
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
Task Type(std::string text);
Task Shoot(std::string pngFile);

Task GoToBackground();
Task ComeToForeground();
Task Quit();

}  // namespace ScriptActions
