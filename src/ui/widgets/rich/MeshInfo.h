#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

namespace Qelt::UI {

/// The mesh of the pictures in one or more rich texts. Each group of four vertices is one picture.
struct MeshInfo {
    std::vector<Vector3> Vertices;
    std::vector<Vector2> UVs;
    std::vector<Color> Colors;
    std::vector<int> Triangles;

    /// Keeps the allocated memory.
    void Clear() {
        Vertices.clear();
        UVs.clear();
        Colors.clear();
        Triangles.clear();
    }

    void Release() { *this = MeshInfo(); }
};

}  // namespace Qelt::UI
