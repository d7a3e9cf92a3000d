#pragma once

#include "engine/graphics/assets/Material.h"
#include "engine/ui/graphics/MeshModifier.h"

/// Passes the sprite's area in its atlas to the image's shader, so that an effect does not draw neighbouring sprites.
/// Added by `ImageEffect`.
class SpriteAreaModifier final : public MeshModifier {
public:
    /// A vector property: the lowest texture coordinates in x and y, the highest in z and w.
    static constexpr std::string_view kProperty = "_SpriteArea";

    ~SpriteAreaModifier() override;

    /// Enlarges the mesh by this many texels on each side, for effects that draw outside the sprite. The shader must
    /// treat pixels outside the sprite's area as transparent. Has no effect on images without a sprite or in the mode
    /// `Filled`.
    void SetMargin(float texels);

    void ModifyMesh(UiMesh& mesh) override;

private:
    void WhenDisabled() override;

    float margin_ = 0;
    Ref<Material> values_;
};
