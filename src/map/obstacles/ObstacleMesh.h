#pragma once

#include <string>

#include "engine/object/Ref.h"
#include "map/obstacles/TriangleQuadTree.h"

class Material;
class Mesh;
class SceneObject;

namespace Qelt::Map {

/// The valid triangles of a mesh from a map file. The constructor leaves out triangles with missing or invalid
/// vertices, and logs one error for all of them.
class ObstacleMesh {
public:
    static constexpr char kDefaultMaterial[] =
        "Assets/Framework/Script/Map/MapModuleRes/RuntimeRes/obstacle/obstacle_material.mat";

    ObstacleMesh(std::span<const Vector3> vertices, std::span<const int> indices);
    // Not copyable, because the destructor destroys the engine's mesh.
    ObstacleMesh(const ObstacleMesh&) = delete;
    ~ObstacleMesh();

    std::span<const Vector3> vertices() const { return vertices_; }
    std::span<const int> triangles() const { return indices_; }
    /// Returns the position of each vertex on the ground, relative to the least x and z of all vertices.
    std::vector<Vector2> uvs() const;

    /// Creates a quad tree over the area from the origin to `size`. The mesh must outlive the tree.
    TriangleQuadTree CreateTree(Vector2 size) const;
    /// The first call creates the engine's mesh. The destructor destroys it.
    Ref<Mesh> EngineMesh();
    /// Creates an inactive object that shows the mesh. The caller owns the object.
    Ref<SceneObject> CreateView(std::string name, Ref<Material> material);

private:
    std::vector<Vector3> vertices_;
    std::vector<int> indices_;
    Ref<Mesh> engineMesh_;
};

/// The part of a map where objects may be placed: the whole rectangle, or the disc inside it.
struct PlayableArea {
    Vector2 size;
    bool isCircle = false;

    /// True if the circle is inside the area. The circle may touch the border. False if an argument is NaN.
    bool Holds(Vector2 center, float radius) const;
};

}  // namespace Qelt::Map
