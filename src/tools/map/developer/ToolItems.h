#pragma once

#include <functional>
#include <string>

#include "engine/maths/Vector3.h"
#include "engine/object/Callback.h"

/// Functions for the tools of the scene `MapTools`. Each tap on an item is logged.
namespace Qelt::Map::ToolItems {

/// The button shows `description` and the result of `verb`. `verb` is called after each tap, and in every frame while
/// the list is open.
void AddLiveButton(std::string description, std::function<std::string()> verb, Callback<> press);
void AddButton(std::string description, std::string verb, Callback<> press);
/// The switch shows the result of `isOn`. A tap calls `turn` with the opposite value.
void AddLiveSwitch(std::string description, std::function<bool()> isOn, Callback<bool> turn);
/// A switch that stores its own state.
void AddSwitch(std::string description, Callback<bool> turn, bool startsOn = false);

/// Moves the map's camera so that it looks at `place` from `height`. If the game time is stopped, the camera jumps
/// there.
void FlyTo(Vector3 place, float height);

}  // namespace Qelt::Map::ToolItems
