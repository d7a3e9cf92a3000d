/*
 * Draws a march route as a flat textured ribbon along a list of points. The constructor loads the
 * object, and `Create` sets up the material, shortens the line at both ends and builds the mesh.
 * `BuildMesh` also stores `maxV_`, the texture coordinate at the end of the line, which
 * `SetMarchedPercent` needs to place the split.
 */
#include "map/march/MarchLine.h"

#include "engine/scene/SceneObject.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/kernel/SceneUtils.h"

namespace Qelt::Map {
namespace {

constexpr float kEndInset = 0.5f;

/// Returns the direction of the line at a point. At a corner, this is the average of the directions before and after
/// the corner.
Vector3 HeadingAt(std::span<const Vector3> points, size_t index) {
    // At the first and last point one of the two parts is zero, so the other alone gives the
    // heading. A corner from +x to +z gives about (0.71, 0, 0.71).
    const Vector3 in = index > 0 ? (points[index] - points[index - 1]).Normalized() : Vector3();
    const Vector3 out = index + 1 < points.size() ? (points[index + 1] - points[index]).Normalized() : Vector3();
    return (in + out).Normalized();
}

}  // namespace

MarchLine::MarchLine(int64_t id, const std::string& assetPath, Ref<Material> material, Color color,
                     std::span<Vector3> points, float speedU, float speedV, float lineWidth)
    : id_(id), gameObject_(MapModuleResourceMgr::LoadGameObject(assetPath)) {
    Create(material, color, points, speedU, speedV, lineWidth);
    SetActive(true);
}

void MarchLine::Create(Ref<Material> material, Color color, std::span<Vector3> points, float speedU, float speedV,
                       float lineWidth) {
    if (!gameObject_) return;
    gameObject_->SetName("MarchLine-" + std::to_string(id_));
    gameObject_->SetPosition(Vector3::Zero());
    renderer_ = gameObject_->GetComponent<MeshRenderer>();
    if (renderer_) renderer_->SetSharedMaterial(material);
    if (material) {
        material->SetFloat("_SpeedU", speedU);
        material->SetFloat("_SpeedV", speedV);
    }
    color_ = color;
    width_ = lineWidth;

    // `FixEndPoint` moves both ends inwards by `kEndInset`. If the line is not longer than twice this distance, the
    // ends could meet or pass each other, so build an empty mesh.
    const bool isLongEnough = GetLength(points) > 2 * kEndInset;
    // Changes the caller's points, so the length had to be measured before. A straight line of
    // length 5 becomes 4 long.
    FixEndPoint(points);
    RebuildMesh(isLongEnough ? points : std::span<Vector3>());
    // Must follow `RebuildMesh`, which updates `maxV_`.
    SetMarchedPercent(0);
}

void MarchLine::SetMarchedPercent(float value) {
    // `value` is a fraction of the line: with `maxV_` at 10, 0.25 puts the split at 2.5.
    if (renderer_ && renderer_->SharedMaterial()) renderer_->SharedMaterial()->SetFloat("_Split", maxV_ * value);
}

void MarchLine::RebuildMesh(std::span<const Vector3> points) {
    if (!renderer_) return;
    // The new mesh is complete before the old one is destroyed, and the renderer gets it directly
    // afterwards.
    Utils::DestroyGameObject(std::exchange(mesh_, BuildMesh(color_, points, 1, width_)));
    renderer_->mesh = mesh_;
}

void MarchLine::SetActive(bool active) {
    if (gameObject_) gameObject_->SetActive(active);
}

void MarchLine::Destroy() {
    // Without a renderer, later calls of `SetMarchedPercent` and `RebuildMesh` do nothing.
    renderer_ = nullptr;
    Utils::DestroyGameObject(std::exchange(mesh_, nullptr));
    Utils::DestroyGameObject(std::exchange(gameObject_, nullptr));
}

float MarchLine::GetLength(std::span<const Vector3> points) {
    float length = 0;
    for (size_t index = 1; index < points.size(); ++index) length += Distance(points[index - 1], points[index]);
    return length;
}

void MarchLine::FixEndPoint(std::span<Vector3> points) {
    if (points.size() < 2) return;
    // Ends at x = 0 and x = 5 move to 0.5 and 4.5.
    points.front() += (points[1] - points.front()).Normalized() * kEndInset;
    points.back() += (points[points.size() - 2] - points.back()).Normalized() * kEndInset;
}

Ref<Mesh> MarchLine::BuildMesh(Color color, std::span<const Vector3> points, float textureSizeRatio, float width) {
    const Ref<Mesh> mesh = Mesh::Create("MarchLine");
    // The texture repeats according to the width: at width 2 and ratio 1, a line of length 10 ends
    // at v = 5.
    const float vPerUnit = textureSizeRatio / width;
    length_ = GetLength(points);
    maxV_ = length_ * vPerUnit;
    // Catches empty and single-point lists, and a width of 0, which makes `maxV_` infinite. The
    // mesh then stays empty.
    if (length_ == 0 || !std::isfinite(maxV_)) {
        length_ = maxV_ = 0;
        return mesh;
    }

    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    float along = 0;
    for (uint32_t index = 0; index < points.size(); ++index) {
        const Vector3 heading = HeadingAt(points, index);
        // At right angles to the heading on the ground. For heading +x and width 2, the two
        // vertices lie at z offsets -1 and +1.
        const Vector3 side = Vector3{heading.z, 0, -heading.x} * (width / 2);
        vertices.push_back({points[index] + side, color.ToColor32(), {0, along * vPerUnit}});
        vertices.push_back({points[index] - side, color.ToColor32(), {1, along * vPerUnit}});
        if (index + 1 == points.size()) break;
        // Two triangles join the vertex pair of this point to the next pair. Index 1 gives 2, 3, 4
        // and 3, 5, 4; the last point has no next pair, so the loop ends before this line.
        for (const uint32_t corner : {0, 1, 2, 1, 3, 2}) indices.push_back(2 * index + corner);
        along += Distance(points[index], points[index + 1]);
    }
    mesh->SetVertices(std::move(vertices));
    mesh->SetIndices(std::move(indices));
    return mesh;
}

}  // namespace Qelt::Map
