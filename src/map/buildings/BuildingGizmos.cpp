/*
 * Forwards an object's debug drawing to the `BuildingLODManager` on the same object, and draws
 * nothing without one.
 */
#include "map/buildings/BuildingGizmos.h"

#include "map/buildings/BuildingLODManager.h"

namespace Qelt::Map {

REGISTER_TYPE(BuildingGizmos);

void BuildingGizmos::DrawGizmos(GizmoPen& pen) {
    if (const auto manager = Owner().GetComponent<BuildingLODManager>()) manager->DrawGizmos(pen);
}

}  // namespace Qelt::Map
