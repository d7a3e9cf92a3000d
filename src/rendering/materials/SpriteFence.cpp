/*
 * Gives the image's shader the sprite's texture rectangle and, if there is a margin, pushes the
 * mesh's four edges outwards. `SetMargin` just stores the margin and marks the mesh dirty; the
 * work happens in `ModifyMesh`. The material with the rectangle is created on first use, reused
 * for later meshes and destroyed with the component.
 */
#include "rendering/materials/SpriteFence.h"

#include <algorithm>

#include "base/SetIfNew.h"
#include "engine/ui/graphics/Image.h"

REGISTER_TYPE(SpriteFence);

namespace {

/// Moves one edge of an image outwards by `step` in texture coordinates, whose sign tells which edge. The picture stays
/// where it is, since the outermost slice goes on at its own scale.
void PushEdgeOut(std::span<Vertex> vertices, int axis, float step) {
    // A negative `step` reverses the order, so the same search finds the left or lower edge.
    const auto outwards = [&](const Vertex& vertex) { return vertex.uv[axis] * step; };
    // This must be a copy: the last loop moves the edge's vertices but still compares with the old
    // coordinate.
    const Vertex edge = std::ranges::max(vertices, {}, outwards);
    std::optional<Vertex> inner;
    for (const Vertex& vertex : vertices) {
        if (outwards(vertex) < outwards(edge) && (!inner || outwards(vertex) > outwards(*inner))) inner = vertex;
    }
    // All vertices have the same coordinate on this axis, so the scale would be a division by
    // zero.
    if (!inner) return;

    // Position units per texture unit in the outermost slice. If positions 0 to 100 show
    // coordinates 0 to 0.5, the scale is 200, and a step of 0.05 moves the edge to 110.
    const float scale = (edge.position[axis] - inner->position[axis]) / (edge.uv[axis] - inner->uv[axis]);
    for (Vertex& vertex : vertices) {
        if (vertex.uv[axis] != edge.uv[axis]) continue;
        vertex.uv[axis] += step;
        vertex.position[axis] += step * scale;
    }
}

}  // namespace

SpriteFence::~SpriteFence() { Destroy(values_); }

void SpriteFence::SetMargin(float texels) {
    if (SetIfNew(margin_, texels)) MarkMeshDirty();
}

void SpriteFence::ModifyMesh(UiMesh& mesh) {
    const Ref<Image> image = Owner().GetComponent<Image>();
    if (!image || mesh.IsEmpty()) return;
    const Ref<Texture> texture = image->MainTexture();
    const Rect area = texture ? image->GetSprite()->Uv() : Rect{0, 0, 1, 1};
    if (!values_) values_ = Material::Create(nullptr);
    values_->SetVector(kProperty, {area.x, area.y, area.XMax(), area.YMax()});
    image->SetOverrides(values_);

    // The rectangle is already set here, so images that keep their mesh get it too.
    if (!texture || margin_ <= 0 || image->Mode() == ImageMode::Filled) return;
    for (const int axis : {0, 1}) {
        const float step = margin_ / static_cast<float>(axis == 0 ? texture->Width() : texture->Height());
        PushEdgeOut(mesh.Vertices(), axis, step);
        PushEdgeOut(mesh.Vertices(), axis, -step);
    }
}

void SpriteFence::WhenDisabled() {
    MeshModifier::WhenDisabled();
    if (const Ref<Image> image = Owner().GetComponent<Image>()) image->SetOverrides(nullptr);
}
