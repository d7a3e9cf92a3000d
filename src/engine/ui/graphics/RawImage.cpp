/*
 * Draws the chosen part of a texture as one quad that fills the rect.
 */
#include "engine/ui/graphics/RawImage.h"

REGISTER_TYPE(RawImage);

void RawImage::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields.Field("texture", &RawImage::texture_);
    fields.Field("uvRect", &RawImage::uvRect_);
}

void RawImage::SetTexture(Ref<Texture> texture) {
    texture_ = texture;
    // The quad does not depend on which texture is set, so the mesh can stay.
    MarkMaterialDirty();
}

void RawImage::BuildMesh(UiMesh& mesh) { mesh.AddRect(GetRect().LocalRect(), GetColor().ToColor32(), uvRect_); }
