/*
 * Filters the triangles of a map mesh once, in the constructor, and then serves the same vertices
 * and indices to a quad tree for collision queries and to an engine mesh for display. The engine
 * mesh is built on demand and shared by the views, so a view must not be shown after its
 * `ObstacleMesh` is gone. The playable area has its own check here, which uses no mesh.
 */
#include "map/obstacles/ObstacleMesh.h"

#include "core/log/D.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "map/geometry/Boxes.h"
#include "map/kernel/SceneUtils.h"

namespace Qelt::Map {
namespace {

/// Vertices with larger coordinates are invalid, because products of their coordinates might not be finite.
constexpr float kMaxCoordinate = 1e9f;
constexpr int kObstacleTreeDepth = 4;
/// Draws the obstacles over rocks, hills and rivers.
constexpr int kObstacleViewOrder = 5;

bool IsValidVertex(Vector3 vertex) {
    // NaN fails these comparisons too, so a vertex with a NaN coordinate is invalid.
    return std::abs(vertex.x) < kMaxCoordinate && std::abs(vertex.y) < kMaxCoordinate &&
           std::abs(vertex.z) < kMaxCoordinate;
}

}  // namespace

ObstacleMesh::ObstacleMesh(std::span<const Vector3> vertices, std::span<const int> indices)
    : vertices_(vertices.begin(), vertices.end()) {
    const auto isValid = [&](int index) {
        return index >= 0 && index < std::ssize(vertices) && IsValidVertex(vertices[index]);
    };
    size_t dropped = 0;
    // One or two indices left over at the end form no triangle. They are ignored and not counted
    // as dropped.
    for (; indices.size() >= 3; indices = indices.subspan(3)) {
        if (std::ranges::all_of(indices.first(3), isValid)) {
            indices_.insert(indices_.end(), indices.begin(), indices.begin() + 3);
        } else {
            ++dropped;
        }
    }
    // Overwrites invalid vertices instead of erasing them, because erasing would shift the
    // positions that `indices_` refers to. It also keeps the rectangle in `uvs` finite.
    std::ranges::replace_if(vertices_, std::not_fn(IsValidVertex), Vector3());
    if (dropped > 0)
        D::Error("{0} triangles of a mesh of the map are left out: they have missing or invalid vertices", dropped);
}

ObstacleMesh::~ObstacleMesh() { Utils::DestroyGameObject(engineMesh_); }

std::vector<Vector2> ObstacleMesh::uvs() const {
    const Vector2 least = Utils::CalculateRect(vertices_).Min();
    std::vector<Vector2> places;
    for (const Vector3 vertex : vertices_) places.push_back(vertex.XZ() - least);
    return places;
}

TriangleQuadTree ObstacleMesh::CreateTree(Vector2 size) const {
    TriangleQuadTree tree;
    tree.Create(size, vertices_, indices_, kObstacleTreeDepth, /*addVertex=*/false);
    return tree;
}

Ref<Mesh> ObstacleMesh::EngineMesh() {
    if (engineMesh_) return engineMesh_;
    std::vector<Vertex> corners;
    // `corners.size()` is the index of the vertex being added, since `uvs` returns one entry per
    // vertex in the same order.
    for (const Vector2 uv : uvs()) corners.push_back({.position = vertices_[corners.size()], .uv = uv});
    engineMesh_ = Mesh::Create("Obstacles");
    engineMesh_->SetVertices(std::move(corners));
    engineMesh_->SetIndices({indices_.begin(), indices_.end()});
    return engineMesh_;
}

Ref<SceneObject> ObstacleMesh::CreateView(std::string name, Ref<Material> material) {
    const Ref<SceneObject> view = SceneObject::Create(std::move(name));
    view->SetActive(false);
    const Ref<MeshRenderer> renderer = view->AddComponent<MeshRenderer>();
    renderer->mesh = EngineMesh();
    renderer->sortingOrder = kObstacleViewOrder;
    renderer->SetSharedMaterial(material);
    return view;
}

bool PlayableArea::Holds(Vector2 center, float radius) const {
    // With a size of 100 by 100 and a radius of 5, the center may be at most 45 from (50, 50).
    // Only `size.x` determines the disc's radius.
    if (isCircle) return Distance(center, size / 2) <= size.x / 2 - radius;
    return center.x >= radius && center.x <= size.x - radius && center.y >= radius && center.y <= size.y - radius;
}

}  // namespace Qelt::Map
