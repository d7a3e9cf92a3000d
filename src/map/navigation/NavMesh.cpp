/*
 * Builds nav meshes from vertices and index triples, tests points and rectangles against their
 * triangles, and converts them to and from JSON. `Create` checks all input before it builds a
 * triangle, so the later steps can index vertices freely. JSON holds no edges, because reading
 * goes through `Create`, which numbers them again.
 */
#include "map/navigation/NavMesh.h"

#include <unordered_map>

#include "base/FieldCodecs.h"
#include "base/Format.h"
#include "engine/maths/MathsFields.h"
#include "map/geometry/Tolerance.h"
#include "map/navigation/MathUtils.h"

namespace Qelt::Navigation {
namespace {

struct StoredNavMesh {
    static void Describe(Fields& fields) {
        fields.Field("vertices", &StoredNavMesh::vertices);
        fields.Field("triangles", &StoredNavMesh::triangles);
    }

    std::vector<Vector3> vertices;
    std::vector<int> triangles;
};

}  // namespace

Result<NavMesh> NavMesh::Create(std::vector<Vector3> vertices, std::span<const int> indices) {
    // The limit also keeps edge keys within an int: the largest index is 9998, so no key exceeds
    // 99,989,998.
    if (vertices.size() >= MathUtils::kVertexLimit)
        return Failure{Format("a nav mesh must have fewer than {0} vertices", MathUtils::kVertexLimit)};
    if (!std::ranges::all_of(vertices, [](Vector3 vertex) { return Map::Utils::IsFinite(vertex); }))
        return Failure{"a vertex of the nav mesh is not finite"};
    if (indices.size() % 3 != 0) return Failure{"the nav mesh's last triangle lacks a corner"};
    for (const int index : indices) {
        if (index < 0 || index >= std::ssize(vertices)) return Failure{Format("the nav mesh has no vertex {0}", index)};
    }

    NavMesh mesh{std::move(vertices)};
    std::unordered_map<int, int> edgesByKey;
    const auto edgeBetween = [&](int i, int j) {
        // The map's size is taken before the insertion, so a new edge gets the next free number
        // and a known edge keeps its own. The triangles 0, 1, 2 and 2, 1, 3 share edge 1 and have
        // 5 edges in total.
        return edgesByKey.try_emplace(MathUtils::GenEdgeIndex(i, j), edgesByKey.size()).first->second;
    };
    for (; !indices.empty(); indices = indices.subspan(3)) {
        const int a = indices[0], b = indices[1], c = indices[2];
        // The braces evaluate from left to right, so edges are numbered in the order a, b, c.
        mesh.triangles.push_back({static_cast<int>(mesh.triangles.size()), a, b, c, edgeBetween(a, b),
                                  edgeBetween(b, c), edgeBetween(c, a)});
    }
    mesh.edgeCount = static_cast<int>(edgesByKey.size());
    return mesh;
}

std::vector<int> NavMesh::Indices() const {
    std::vector<int> indices;
    for (const Triangle& triangle : triangles)
        indices.insert(indices.end(), {triangle.aIndex, triangle.bIndex, triangle.cIndex});
    return indices;
}

bool NavMesh::PointIn(const Triangle& triangle, Vector3 point) const {
    const Vector3 a = Vert(triangle.aIndex), b = Vert(triangle.bIndex), c = Vert(triangle.cIndex);
    // A point inside is on the same side of all three edges. For corners at x, z of (0, 0), (4, 0)
    // and (0, 4), the point (1, 1) gives -4, -8 and -4. The point (5, 1) gives -4, 8 and -20, so
    // it is outside.
    const std::array sides{MathUtils::CrossY(a, b, point), MathUtils::CrossY(b, c, point),
                           MathUtils::CrossY(c, a, point)};
    return std::ranges::all_of(sides, MathUtils::GreatOrEqual) || std::ranges::all_of(sides, MathUtils::LessOrEqual);
}

int NavMesh::IntersectPointCount(const Triangle& triangle, const Rect& rect) const {
    // Each test adds 0 or 1. A result of 3 means that the whole triangle is in the rectangle,
    // because a rectangle is convex.
    const auto holds = [&](int index) { return MathUtils::PointInRect(rect, Vert(index)); };
    return holds(triangle.aIndex) + holds(triangle.bIndex) + holds(triangle.cIndex);
}

}  // namespace Qelt::Navigation

void FieldCodec<Qelt::Navigation::NavMesh>::Read(Qelt::Navigation::NavMesh& mesh, const Json& json,
                                                 FieldReader& reader) {
    Qelt::Navigation::StoredNavMesh stored;
    FieldsOf<decltype(stored)>().Read(&stored, json, reader);
    // `Create` is static and does not touch `mesh`, so the old mesh survives if the input is
    // rejected and this function throws.
    auto created = mesh.Create(std::move(stored.vertices), stored.triangles);
    if (!created) throw std::runtime_error(created.Error());
    mesh = std::move(*created);
}

Json FieldCodec<Qelt::Navigation::NavMesh>::Write(const Qelt::Navigation::NavMesh& mesh) {
    const Qelt::Navigation::StoredNavMesh stored{mesh.vertices, mesh.Indices()};
    return FieldsOf<Qelt::Navigation::StoredNavMesh>().Write(&stored);
}
