#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/graphics/pipeline/Vertex.h"
#include "engine/maths/Rect.h"

/// The triangles of one graphic, in the local units of its rect.
class UiMesh {
public:
    /// Keeps the memory, so that building the mesh again allocates nothing.
    void Clear();
    bool IsEmpty() const { return indices_.empty(); }

    /// Gives the new vertex's index.
    uint32_t AddVertex(const Vertex& vertex);
    /// The indices must be those of vertices that were added before.
    void AddTriangle(uint32_t first, uint32_t second, uint32_t third);
    /// Every four vertices, in order around the edge, are one quad.
    void AddQuads(std::span<const Vertex> corners);
    /// Its vertices run bottom left, top left, top right, bottom right.
    void AddRect(const Rect& area, Color32 color, const Rect& uv);

    /// A triangle stream has three vertices of its own for each triangle.
    void AddTriangleStream(std::span<const Vertex> stream);
    /// Replaces what `stream` held.
    void CopyTriangleStream(std::vector<Vertex>& stream) const;

    std::span<Vertex> Vertices() { return vertices_; }
    std::span<const Vertex> Vertices() const { return vertices_; }
    std::span<const uint32_t> Indices() const { return indices_; }
    /// The smallest rectangle around all vertices.
    Rect Extent() const;

private:
    std::vector<Vertex> vertices_;
    std::vector<uint32_t> indices_;
};
