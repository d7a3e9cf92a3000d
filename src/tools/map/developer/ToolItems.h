#pragma once

#include <functional>
#include <string>

#include "engine/maths/Vector3.h"
#include "engine/object/Callback.h"

/// What the tools of the scene `MapTools` share. Each tap on one of these items is logged.
namespace Qelt::Map::ToolItems {

/// The button reads what `verb` gives at the moment.
void AddLiveButton(std::string description, std::function<std::string()> verb, Callback<> press);
void AddButton(std::string description, std::string verb, Callback<> press);
/// The switch reads "on" or "off", and a tap asks for the other.
void AddLiveSwitch(std::string description, std::function<bool()> isOn, Callback<bool> turn);
/// A switch that keeps its state itself.
void AddSwitch(std::string description, Callback<bool> turn, bool startsOn = false);

/// Flies the map's camera to where it looks at a place from that height. While the game's time stands, it jumps.
void FlyTo(Vector3 place, float height);

}  // namespace Qelt::Map::ToolItems
