#pragma once

#include <memory>
#include <span>

#include "engine/graphics/assets/Mesh.h"

class dtNavMesh;

/// Finds the polygons on which one can walk. Null if there are none, or the triangles span too much to be searched.
std::unique_ptr<dtNavMesh> BakeWalkablePolygons(std::span<const Mesh::Triangle> triangles, float margin);
