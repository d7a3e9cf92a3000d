#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/graphics/pipeline/Vertex.h"
#include "engine/maths/Rect.h"

/// The triangles of one graphic, in the local units of its rect.
class UiMesh {
public:
    /// Keeps the memory, so that rebuilding the mesh does not allocate.
    void Clear();
    bool IsEmpty() const { return indices_.empty(); }

    /// Returns the index of the new vertex.
    uint32_t AddVertex(const Vertex& vertex);
    /// The three vertices must have been added before.
    void AddTriangle(uint32_t first, uint32_t second, uint32_t third);
    /// Each group of four vertices is a quad. Its corners must be in order around the edge.
    void AddQuads(std::span<const Vertex> corners);
    /// Adds the vertices in this order: bottom left, top left, top right, bottom right.
    void AddRect(const Rect& area, Color32 color, const Rect& uv);

    /// In a triangle stream, each triangle has three vertices of its own.
    void AddTriangleStream(std::span<const Vertex> stream);
    /// Replaces the contents of `stream`.
    void CopyTriangleStream(std::vector<Vertex>& stream) const;

    std::span<Vertex> Vertices() { return vertices_; }
    std::span<const Vertex> Vertices() const { return vertices_; }
    std::span<const uint32_t> Indices() const { return indices_; }
    Rect Extent() const;

private:
    std::vector<Vertex> vertices_;
    std::vector<uint32_t> indices_;
};
