/*
 * Decodes ".mesh" files and registers the asset kind that turns them into a Mesh. MeshFile::Decode
 * checks the whole file and returns plain data, and the maker from DecodeMesh later moves this
 * data into a new Mesh.
 */
#include "engine/graphics/assets/MeshFile.h"

#include "base/ByteReader.h"
#include "engine/content/Content.h"
#include "engine/graphics/assets/Mesh.h"

namespace {

constexpr std::string_view kMeshMark = "MESH";
constexpr size_t kMeshHeaderSize = 16;
// The highest index of 65,536 vertices is 65,535, which just fits into 16 bits.
constexpr uint32_t kMostVerticesForShortIndices = 65'536;

Vertex ReadVertex(ByteReader& reader, uint32_t flags) {
    Vertex vertex;
    // Braces guarantee that the reads run from left to right, as the file order requires; the
    // arguments of an ordinary call may be evaluated in any order. Parts without a flag keep the
    // defaults of Vertex, such as white.
    vertex.position = {reader.Read<float>(), reader.Read<float>(), reader.Read<float>()};
    if (flags & MeshFile::kColors)
        vertex.color = {reader.Read<uint8_t>(), reader.Read<uint8_t>(), reader.Read<uint8_t>(), reader.Read<uint8_t>()};
    if (flags & MeshFile::kUvs) vertex.uv = {reader.Read<float>(), reader.Read<float>()};
    return vertex;
}

AssetMaker DecodeMesh(const std::string& path, Bytes bytes) {
    return [name = Content::NameOf(path), file = std::move(*MeshFile::Decode(bytes))]() mutable -> Ref<Object> {
        const Ref<Mesh> mesh = Mesh::Create(name);
        // The vertices go first, because SetVertices removes sub-meshes and SetIndices checks
        // against the vertices. Both lists are moved out of the maker, so it can run only once.
        mesh->SetVertices(std::move(file.vertices));
        mesh->SetIndices(std::move(file.indices));
        if (file.lit) mesh->ComputeNormals();
        return mesh;
    };
}

const AssetKind kMeshKind(TypeOf<Mesh>(), {".mesh"}, DecodeMesh);

}  // namespace

Result<MeshFile> MeshFile::Decode(ByteView file) {
    ByteReader reader(file);
    if (file.size() < kMeshHeaderSize || AsText(reader.Take(kMeshMark.size())) != kMeshMark)
        return Failure{"not a mesh file"};
    const auto flags = reader.Read<uint32_t>();
    const auto vertexCount = reader.Read<uint32_t>();
    const auto indexCount = reader.Read<uint32_t>();
    // 64-bit sizes keep the products below from overflowing, whatever counts the header gives.
    // Four vertices with `kUvs` and six indices take 4 * 20 + 6 * 2 = 92 bytes after the header.
    const uint64_t vertexSize = 12 + (flags & kColors ? 4 : 0) + (flags & kUvs ? 8 : 0);
    const uint64_t indexSize = vertexCount > kMostVerticesForShortIndices ? 4 : 2;
    // Has to come before the lists are resized: once the counts match the file size, they can't
    // ask for far more memory than the file justifies.
    if (vertexCount * vertexSize + indexCount * indexSize != reader.Remaining() || indexCount % 3 != 0)
        return Failure{"the counts in the header do not match the file size"};

    MeshFile mesh{.lit = (flags & kLit) != 0};
    mesh.vertices.resize(vertexCount);
    mesh.indices.resize(indexCount);
    for (Vertex& vertex : mesh.vertices) {
        vertex = ReadVertex(reader, flags);
        // One test covers all coordinates, since an infinity or NaN in any of them carries through
        // the sum of squares. A coordinate whose square overflows is refused too.
        if (!std::isfinite(vertex.position.SquaredLength() + vertex.uv.SquaredLength()))
            return Failure{"a vertex is not finite"};
    }
    for (uint32_t& index : mesh.indices) {
        index = indexSize == 4 ? reader.Read<uint32_t>() : reader.Read<uint16_t>();
        if (index >= vertexCount) return Failure{"an index refers to a missing vertex"};
    }
    return mesh;
}
