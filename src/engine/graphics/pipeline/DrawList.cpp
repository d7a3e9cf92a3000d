/*
 * Gathers geometry into shared vertex and index arrays, plus runs of indices that each have one
 * draw state. Vertices go in first, moved to world space and tinted, and `baseVertex_` remembers
 * where they start. Indices that follow are shifted by it, and `GrowRun` extends the open run or
 * starts another. Normals stay either absent or equal in number to the vertices.
 */
#include "engine/graphics/pipeline/DrawList.h"

#include <algorithm>
#include <cstring>

namespace {

constexpr uint32_t kQuadIndices[] = {0, 1, 2, 2, 3, 0};

Color32 Multiplied(Color32 color, Color32 tint) {
    // Adding 127 rounds to the nearest value, so a tint of 255 changes nothing: 128 * 128 gives
    // 16511 / 255 = 64.
    const auto scale = [](int a, int b) { return static_cast<uint8_t>((a * b + 127) / 255); };
    return {scale(color.r, tint.r), scale(color.g, tint.g), scale(color.b, tint.b), scale(color.a, tint.a)};
}

template <class T>
bool HaveSameBytes(const std::vector<T>& a, const std::vector<T>& b) {
    // Compares bits, not numbers, so 0 and -0 count as different.
    return a.size() == b.size() && (a.empty() || std::memcmp(a.data(), b.data(), a.size() * sizeof(T)) == 0);
}

void CopyShifted(std::span<const uint32_t> indices, uint32_t shift, std::span<uint32_t> target) {
    std::ranges::transform(indices, target.begin(), [shift](uint32_t index) { return index + shift; });
}

}  // namespace

void DrawList::Clear() {
    vertices_.clear();
    normals_.clear();
    indices_.clear();
    runs_.clear();
    runIsOpen_ = false;
}

void DrawList::Add(const DrawState& state, std::span<const Vertex> vertices, std::span<const uint32_t> indices,
                   const Matrix4& toWorld, Color tint) {
    AddVertices(vertices, toWorld, tint);
    AddIndices(state, indices);
}

void DrawList::AddQuads(const DrawState& state, std::span<const Vertex> vertices, const Matrix4& toWorld, Color tint) {
    // One to three leftover vertices are stored but get no indices: 6 vertices make one quad.
    const size_t quads = vertices.size() / 4;
    if (quads == 0) return;
    AddVertices(vertices, toWorld, tint);
    const std::span<uint32_t> target = GrowRun(state, quads * 6);
    for (uint32_t quad = 0; quad < quads; ++quad)
        CopyShifted(kQuadIndices, baseVertex_ + quad * 4, target.subspan(quad * 6));
}

std::span<Vertex> DrawList::AddVertices(std::span<const Vertex> vertices, const Matrix4& toWorld, Color tint) {
    baseVertex_ = static_cast<uint32_t>(vertices_.size());
    vertices_.insert(vertices_.end(), vertices.begin(), vertices.end());
    if (!normals_.empty()) normals_.resize(vertices_.size());
    const std::span<Vertex> added = std::span(vertices_).subspan(baseVertex_);
    for (Vertex& vertex : added) vertex.position = toWorld.TransformPoint(vertex.position);
    if (tint != Color::White()) {
        const Color32 factor = tint.ToColor32();
        for (Vertex& vertex : added) vertex.color = Multiplied(vertex.color, factor);
    }
    return added;
}

void DrawList::AddIndices(const DrawState& state, std::span<const uint32_t> indices) {
    if (!indices.empty()) CopyShifted(indices, baseVertex_, GrowRun(state, indices.size()));
}

void DrawList::AddNormals(std::span<const Vector3> normals, const Matrix4& toWorld) {
    if (normals.empty()) return;
    // The inverse transpose keeps normals perpendicular to surfaces that are scaled unevenly.
    const Matrix4 turn = toWorld.Inverse().Transposed();
    // Drops the filler that `AddVertices` appended or, if these are the first normals, adds filler
    // for all earlier vertices.
    normals_.resize(baseVertex_);
    for (const Vector3 normal : normals) normals_.push_back(turn.TransformVector(normal).Normalized());
    normals_.resize(vertices_.size());
}

// `other` must be a different list, because its arrays are read while this list's arrays grow. Its
// first run can merge into the run that is open here.
void DrawList::Append(const DrawList& other) {
    baseVertex_ = static_cast<uint32_t>(vertices_.size());
    vertices_.insert(vertices_.end(), other.vertices_.begin(), other.vertices_.end());
    if (!normals_.empty() || !other.normals_.empty()) {
        normals_.resize(vertices_.size());
        std::ranges::copy(other.normals_, normals_.begin() + baseVertex_);
    }
    for (const Run& run : other.runs_) AddIndices(run.state, other.Indices().subspan(run.firstIndex, run.indexCount));
}

bool DrawList::operator==(const DrawList& other) const {
    return runs_ == other.runs_ && HaveSameBytes(vertices_, other.vertices_) &&
           HaveSameBytes(normals_, other.normals_) && HaveSameBytes(indices_, other.indices_);
}

std::span<uint32_t> DrawList::GrowRun(const DrawState& state, size_t count) {
    const size_t first = indices_.size();
    // The flag is tested first because `runs_` may be empty while no run is open.
    if (!runIsOpen_ || runs_.back().state != state) runs_.push_back({state, static_cast<uint32_t>(first), 0});
    runIsOpen_ = true;
    runs_.back().indexCount += static_cast<uint32_t>(count);
    indices_.resize(first + count);
    // The caller must fill this span before the next call, which may move the indices.
    return std::span(indices_).subspan(first);
}
