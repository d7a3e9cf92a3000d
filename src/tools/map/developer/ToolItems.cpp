/*
 * Builds the kinds of list items on top of each other: a switch with its own state is a live
 * switch, and a live switch is a live button. So every tap passes through the logging in
 * `AddLiveButton`. `FlyTo` is separate and only moves the camera.
 */
#include "tools/map/developer/ToolItems.h"

#include "base/Format.h"
#include "base/Log.h"
#include "developer/flags/DevelopTools.h"
#include "engine/loop/Time.h"
#include "map/camera/MapCameraMgr.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/Map.h"

namespace Qelt::Map::ToolItems {

void AddLiveButton(std::string description, std::function<std::string()> verb, Callback<> press) {
    const auto pressAndLog = [press](DTButtonItem& item) {
        press();
        // The verb is read after the press, so the log shows the new state, for example "Tool
        // Grid: on".
        Log::Info(Format("Tool {0}: {1}", item.Description, item.valueFunc()));
    };
    DevelopTools::AddButtonItem(std::make_shared<DTButtonItem>(
        DTButtonItem{.Description = std::move(description), .valueFunc = std::move(verb), .Callback = pressAndLog}));
}

void AddButton(std::string description, std::string verb, Callback<> press) {
    const auto sameVerb = [verb] { return verb; };
    AddLiveButton(std::move(description), sameVerb, std::move(press));
}

void AddLiveSwitch(std::string description, std::function<bool()> isOn, Callback<bool> turn) {
    const auto state = [isOn] { return isOn() ? "on" : "off"; };
    AddLiveButton(std::move(description), state, [isOn, turn] { turn(!isOn()); });
}

void AddSwitch(std::string description, Callback<bool> turn, bool startsOn) {
    // Both lambdas share this flag. With a copy in each, a tap would not change what `isOn`
    // returns.
    const auto isOn = std::make_shared<bool>(startsOn);
    AddLiveSwitch(
        std::move(description), [isOn] { return *isOn; },
        [isOn, turn](bool on) {
            // The flag changes after `turn` returns, so during the call the switch still has its
            // old state.
            turn(on);
            *isOn = on;
        });
}

void FlyTo(Vector3 place, float height) {
    if (Time::Scale() == 0) {
        return MapCameraMgr::MoveCameraToTargetInstantly(
            Map::Current().CalculateCameraPositionFromLookAtPosition(place.x, place.z, height), {});
    }
    constexpr float kSeconds = 0.25f;
    MapCameraMgr::MoveCameraToTarget(place.x, place.z, MapMgr::CalculateCameraZoom(height), kSeconds, kSeconds, {},
                                     /*forceMoving=*/true, /*clampToBorder=*/false);
}

}  // namespace Qelt::Map::ToolItems
