#pragma once

#include <string>

#include "engine/object/Ref.h"
#include "map/obstacles/TriangleQuadTree.h"

class Material;
class Mesh;
class SceneObject;

namespace Qelt::Map {

/// Triangles from a map file, fit for use: those that name no vertex, or a vertex that is nowhere, are dropped with one
/// error.
class ObstacleMesh {
public:
    static constexpr char kDefaultMaterial[] =
        "Assets/Framework/Script/Map/MapModuleRes/RuntimeRes/obstacle/obstacle_material.mat";

    ObstacleMesh(std::span<const Vector3> vertices, std::span<const int> indices);
    // A tree refers to its vertices.
    ObstacleMesh(const ObstacleMesh&) = delete;
    ~ObstacleMesh();

    std::span<const Vector3> vertices() const { return vertices_; }
    std::span<const int> triangles() const { return indices_; }
    /// In units, from the least x and z.
    std::vector<Vector2> uvs() const;

    /// A tree over the area from the origin to `size`. It must not outlive the mesh.
    TriangleQuadTree CreateTree(Vector2 size) const;
    /// Made at the first call; it ends with the `ObstacleMesh`.
    Ref<Mesh> EngineMesh();
    /// An inactive object that shows the mesh, which is the caller's.
    Ref<SceneObject> CreateView(std::string name, Ref<Material> material);

private:
    std::vector<Vector3> vertices_;
    std::vector<int> indices_;
    Ref<Mesh> engineMesh_;
};

/// The part of a map on which something may stand: all of its rectangle, or the disc within it.
struct PlayableArea {
    Vector2 size;
    bool isCircle = false;

    /// Touching the border is allowed; numbers that are not finite are not.
    bool Holds(Vector2 center, float radius) const;
};

}  // namespace Qelt::Map
