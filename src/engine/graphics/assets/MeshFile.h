#pragma once

#include <vector>

#include "base/Bytes.h"
#include "base/Result.h"
#include "engine/graphics/pipeline/Vertex.h"

/// The format of ".mesh" files, which `art/drawing/mesh.py` writes. All numbers are little-endian:
///
///     "MESH", then as 32-bit numbers: the flags, the count of vertices, the count of indices
///     for each vertex: x, y, z as floats; with `kColors` the bytes r, g, b, a; with `kUvs` u, v as floats
///     the indices, three to a triangle: 16 bits each, or 32 if there are more than 65,536 vertices
struct MeshFile {
    static constexpr uint32_t kColors = 1;
    static constexpr uint32_t kUvs = 2;
    /// If this flag is set, normals are computed when the mesh is loaded.
    static constexpr uint32_t kLit = 4;

    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    bool lit = false;

    /// Fails if the file is damaged, for example if an index has no vertex. Safe on any thread.
    static Result<MeshFile> Decode(ByteView file);
};
