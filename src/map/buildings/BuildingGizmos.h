#pragma once

#include "engine/gizmos/Gizmo.h"

namespace Qelt::Map {

/// Shows the circles by which a group of buildings decides what is seen. It stands beside the group's
/// `BuildingLODManager`, which adds it.
class BuildingGizmos final : public Gizmo {
private:
    void DrawGizmos(GizmoPen& pen) override;
};

}  // namespace Qelt::Map
