/*
 * Skews an image by moving the vertices that the base class has built. A new offset shows once the
 * mesh is rebuilt, which `Change` requests.
 */
#include "ui/widgets/UISkewImage.h"

#include "engine/maths/MathsFields.h"

namespace Qelt {

REGISTER_TYPE(UISkewImage);

void UISkewImage::Describe(Fields& fields) {
    RawImage::Describe(fields);
    fields.Field("offsetLeftButtom", &UISkewImage::leftBottom_);
    fields.Field("offsetRightButtom", &UISkewImage::rightBottom_);
    fields.Field("offsetLeftTop", &UISkewImage::leftTop_);
    fields.Field("offsetRightTop", &UISkewImage::rightTop_);
}

void UISkewImage::Change(Vector3& corner, Vector3 offset) {
    corner = offset;
    MarkMeshDirty();
    MarkLayoutDirty();
    MarkMaterialDirty();
}

Vector3 UISkewImage::GetOffsetVector(int vertex) const {
    // Relies on the base class's vertex order: left bottom, left top, right top, right bottom. An
    // index above 3 would also get the right bottom offset.
    return vertex == 0 ? leftBottom_ : vertex == 1 ? leftTop_ : vertex == 2 ? rightTop_ : rightBottom_;
}

void UISkewImage::BuildMesh(UiMesh& mesh) {
    RawImage::BuildMesh(mesh);
    // The base class has just rebuilt the positions, so offsets do not add up over several
    // rebuilds.
    for (int index = 0; Vertex & vertex : mesh.Vertices()) vertex.position += GetOffsetVector(index++);
}

}  // namespace Qelt
