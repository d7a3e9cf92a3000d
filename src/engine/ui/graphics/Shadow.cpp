/*
 * Puts moved, recoloured copies of a mesh before its own triangles, so that the original is drawn
 * over them. The mesh is first saved as a triangle stream in the shared buffer, because it is
 * cleared and then filled again from there.
 */
#include "engine/ui/graphics/Shadow.h"

#include "base/Immortal.h"

REGISTER_TYPE(Shadow);

namespace {

/// A shared buffer, so that rebuilding a mesh does not allocate memory.
Immortal<std::vector<Vertex>> gScratch;

}  // namespace

void Shadow::Describe(Fields& fields) {
    MeshModifier::Describe(fields);
    fields.Field("color", &Shadow::color_);
    fields.Field("distance", &Shadow::distance_);
    fields.Field("useGraphicAlpha", &Shadow::useGraphicAlpha_);
}

void Shadow::ModifyMesh(UiMesh& mesh) { AddCopiesBehind(mesh, {&distance_, 1}); }

void Shadow::AddCopiesBehind(UiMesh& mesh, std::span<const Vector2> offsets) const {
    std::vector<Vertex>& source = *gScratch;
    mesh.CopyTriangleStream(source);
    mesh.Clear();
    const Color32 color = color_.ToColor32();
    for (const Vector2 offset : offsets) {
        mesh.AddTriangleStream(source);
        // Only the copy just added is changed, so earlier copies keep their own offsets.
        for (Vertex& vertex : mesh.Vertices().last(source.size())) {
            // Multiplies the alphas as fractions of 255: 128 and 128 give 64.
            const auto alpha = static_cast<uint8_t>(useGraphicAlpha_ ? color.a * vertex.color.a / 255 : color.a);
            vertex.position += Vector3::FromXY(offset);
            vertex.color = {color.r, color.g, color.b, alpha};
        }
    }
    mesh.AddTriangleStream(source);
}
