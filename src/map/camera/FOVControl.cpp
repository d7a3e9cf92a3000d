/*
 * Registers the camera's curve assets and components together with their fields, and derives the
 * map camera's field of view from its height.
 */
#include "map/camera/FOVControl.h"

#include "map/kernel/Map.h"

namespace Qelt::Map {

REGISTER_TYPE(FOVConfig);
REGISTER_TYPE(BorderClampConfig);
REGISTER_TYPE(FOVControl);
REGISTER_TYPE(MapZoom);

void BorderClampConfig::Describe(Fields& fields) {
    CurveConfig::Describe(fields);
    fields.Field("zDeltaOffset", &BorderClampConfig::zDeltaOffset);
    fields.Field("zBaseOffset", &BorderClampConfig::zBaseOffset);
}

void FOVControl::Describe(Fields& fields) { fields.Field("config", &FOVControl::config); }

void FOVControl::UpdateFOV() {
    const Map* map = Map::currentMap();
    // At an unchanged height this returns early, so a newly assigned `config` has no effect until
    // the camera's height changes.
    if (!config || !map || Maths::Approximately(map->GetCameraHeight(), lastCameraHeight_)) return;
    lastCameraHeight_ = map->GetCameraHeight();
    map->camera()->fieldOfView = GetFOV(lastCameraHeight_);
}

void MapZoom::Describe(Fields& fields) {
    fields.Field("CurrentZoom", &MapZoom::CurrentZoom);
    fields.Field("layerID", &MapZoom::layerID);
}

}  // namespace Qelt::Map
