#include "rendering/materials/SpriteAreaModifier.h"

#include <algorithm>

#include "base/SetIfNew.h"
#include "engine/ui/graphics/Image.h"

REGISTER_TYPE(SpriteAreaModifier);

namespace {

/// Moves one edge of an image outwards by `step`, in texture coordinates. If `step` is positive, moves the right or
/// upper edge. If `step` is negative, moves the left or lower edge. The picture is not stretched, because the texture
/// coordinates are moved with the vertices.
void PushEdgeOut(std::span<Vertex> vertices, int axis, float step) {
    const auto outwards = [&](const Vertex& vertex) { return vertex.uv[axis] * step; };
    const Vertex edge = std::ranges::max(vertices, {}, outwards);
    std::optional<Vertex> inner;
    for (const Vertex& vertex : vertices) {
        if (outwards(vertex) < outwards(edge) && (!inner || outwards(vertex) > outwards(*inner))) inner = vertex;
    }
    if (!inner) return;

    const float scale = (edge.position[axis] - inner->position[axis]) / (edge.uv[axis] - inner->uv[axis]);
    for (Vertex& vertex : vertices) {
        if (vertex.uv[axis] != edge.uv[axis]) continue;
        vertex.uv[axis] += step;
        vertex.position[axis] += step * scale;
    }
}

}  // namespace

SpriteAreaModifier::~SpriteAreaModifier() { Destroy(values_); }

void SpriteAreaModifier::SetMargin(float texels) {
    if (SetIfNew(margin_, texels)) MarkMeshDirty();
}

void SpriteAreaModifier::ModifyMesh(UiMesh& mesh) {
    const Ref<Image> image = Owner().GetComponent<Image>();
    if (!image || mesh.IsEmpty()) return;
    const Ref<Texture> texture = image->MainTexture();
    const Rect area = texture ? image->GetSprite()->Uv() : Rect{0, 0, 1, 1};
    if (!values_) values_ = Material::Create(nullptr);
    values_->SetVector(kProperty, {area.x, area.y, area.XMax(), area.YMax()});
    image->SetOverrides(values_);

    if (!texture || margin_ <= 0 || image->Mode() == ImageMode::Filled) return;
    for (const int axis : {0, 1}) {
        const float step = margin_ / static_cast<float>(axis == 0 ? texture->Width() : texture->Height());
        PushEdgeOut(mesh.Vertices(), axis, step);
        PushEdgeOut(mesh.Vertices(), axis, -step);
    }
}

void SpriteAreaModifier::WhenDisabled() {
    MeshModifier::WhenDisabled();
    if (const Ref<Image> image = Owner().GetComponent<Image>()) image->SetOverrides(nullptr);
}
