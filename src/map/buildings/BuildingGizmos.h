#pragma once

#include "engine/gizmos/Gizmo.h"

namespace Qelt::Map {

/// Draws the circles that decide which buildings of a group are visible. `BuildingLODManager` adds this component to
/// its own object.
class BuildingGizmos final : public Gizmo {
private:
    void DrawGizmos(GizmoPen& pen) override;
};

}  // namespace Qelt::Map
