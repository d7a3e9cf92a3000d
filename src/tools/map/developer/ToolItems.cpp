#include "tools/map/developer/ToolItems.h"

#include "base/Format.h"
#include "base/Log.h"
#include "developer/flags/DevelopTools.h"
#include "map/camera/MapCameraMgr.h"
#include "map/hosts/MapMgr.h"

namespace Qelt::Map::ToolItems {

void AddButton(std::string description, std::string verb, Callback<> press) {
    DevelopTools::AddButtonItem(std::make_shared<DTButtonItem>(DTButtonItem{
        .Description = std::move(description), .Value = std::move(verb), .Callback = [press](DTButtonItem& item) {
            press();
            Log::Info(Format("Tool {0}: {1}", item.Description, item.Value));
        }}));
}

void AddLiveSwitch(std::string description, std::function<bool()> isOn, Callback<bool> turn) {
    DevelopTools::AddButtonItem(std::make_shared<DTButtonItem>(
        DTButtonItem{.Description = std::move(description),
                     .valueFunc = [isOn] { return isOn() ? "on" : "off"; },
                     .Callback =
                         [isOn, turn](DTButtonItem& item) {
                             turn(!isOn());
                             Log::Info(Format("Tool {0}: {1}", item.Description, item.valueFunc()));
                         }}));
}

void AddSwitch(std::string description, Callback<bool> turn, bool startsOn) {
    const auto isOn = std::make_shared<bool>(startsOn);
    AddLiveSwitch(
        std::move(description), [isOn] { return *isOn; },
        [isOn, turn](bool on) {
            turn(on);
            *isOn = on;
        });
}

void FlyTo(Vector3 place, float height) {
    constexpr float kSeconds = 0.25f;
    MapCameraMgr::MoveCameraToTarget(place.x, place.z, MapMgr::CalculateCameraZoom(height), kSeconds, kSeconds, {},
                                     /*forceMoving=*/true, /*clampToBorder=*/false);
}

}  // namespace Qelt::Map::ToolItems
