#include "base/Json.h"
#include "map/camera/MapCameraMgr.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/hosts/MapMgr.h"

namespace Qelt::Map {

/// A host begins in the sea. This takes the camera to the player's city.
class WorldMap final : public Component {
    static constexpr char kPlaces[] = "Assets/Res/Map/MapData/places.bytes";

    void LateInFrame() override {
        if (!MapMgr::IsLoaded()) return;
        SetEnabled(false);
        const Result<Json> places = Json::Parse(AsText(Utils::GetBytes(kPlaces).value_or(Bytes())));
        if (!places) return;
        const Json& home = (*places)["home"];
        MapCameraMgr::MoveCameraToTargetInstantly(
            MapMgr::CalculateCameraPositionFromLookAtPosition(home["x"].AsNumber(), home["z"].AsNumber(),
                                                              MapCameraMgr::GetCameraHeight("city")),
            {});
    }
};

REGISTER_TYPE(WorldMap);

}  // namespace Qelt::Map
