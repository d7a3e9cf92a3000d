#pragma once

#include "engine/gizmos/Gizmo.h"

namespace Qelt::Map {

/// Debug drawing for a group of buildings. `BuildingLODManager` adds this component to its own object.
class BuildingGizmos final : public Gizmo {
private:
    void DrawGizmos(GizmoPen& pen) override;
};

}  // namespace Qelt::Map
