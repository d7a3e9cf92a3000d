#pragma once

#include "engine/gizmos/Gizmo.h"

namespace Qelt::Map {

/// Beside a `BuildingLODManager`, which adds it: shows the circles by which that group decides.
class BuildingGizmos final : public Gizmo {
private:
    void DrawGizmos(GizmoPen& pen) override;
};

}  // namespace Qelt::Map
