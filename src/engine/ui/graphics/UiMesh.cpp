/*
 * Stores the vertices of a graphic and, separately, the indices that form its triangles. Rects and
 * quads share corners through the indices, while triangle streams repeat them, so that a modifier
 * can change each triangle alone. Indices are positions in `vertices_`, so both vectors are
 * cleared together.
 */
#include "engine/ui/graphics/UiMesh.h"

#include <cassert>

void UiMesh::Clear() {
    vertices_.clear();
    indices_.clear();
}

uint32_t UiMesh::AddVertex(const Vertex& vertex) {
    vertices_.push_back(vertex);
    return static_cast<uint32_t>(vertices_.size() - 1);
}

void UiMesh::AddTriangle(uint32_t first, uint32_t second, uint32_t third) {
    assert(std::max({first, second, third}) < vertices_.size());
    indices_.insert(indices_.end(), {first, second, third});
}

void UiMesh::AddQuads(std::span<const Vertex> corners) {
    assert(corners.size() % 4 == 0);
    auto first = static_cast<uint32_t>(vertices_.size());
    vertices_.insert(vertices_.end(), corners.begin(), corners.end());
    // Starts at the old vertex count, so a mesh may already have content. A quad at 8 gives the
    // triangles 8, 9, 10 and 10, 11, 8.
    for (; first < vertices_.size(); first += 4) {
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first + 2, first + 3, first);
    }
}

void UiMesh::AddRect(const Rect& area, Color32 color, const Rect& uv) { AddQuads(QuadOf(area, uv, color)); }

void UiMesh::AddTriangleStream(std::span<const Vertex> stream) {
    assert(stream.size() % 3 == 0);
    for (const Vertex& vertex : stream) indices_.push_back(AddVertex(vertex));
}

void UiMesh::CopyTriangleStream(std::vector<Vertex>& stream) const {
    stream.clear();
    // Shared corners are written out again: a quad's 4 vertices become 6.
    for (const uint32_t index : indices_) stream.push_back(vertices_[index]);
}

Rect UiMesh::Extent() const {
    if (vertices_.empty()) return {};
    Vector2 min = vertices_.front().position.XY();
    Vector2 max = min;
    for (const Vertex& vertex : vertices_) {
        min = Min(min, vertex.position.XY());
        max = Max(max, vertex.position.XY());
    }
    return Rect::FromMinMax(min, max);
}
