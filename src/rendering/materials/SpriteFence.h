#pragma once

#include "engine/graphics/assets/Material.h"
#include "engine/ui/graphics/MeshModifier.h"

/// Tells the shader of the image on its object where the sprite lies in its atlas, so that an effect can measure within
/// the sprite and keep off its neighbours. An `ImageEffect` adds it.
class SpriteFence final : public MeshModifier {
public:
    /// The sprite's least texture coordinates, then its greatest.
    static constexpr std::string_view kProperty = "_SpriteArea";

    ~SpriteFence() override;

    /// Widens the mesh by so many texels on every side, for what is painted round the sprite; the shader must then
    /// take all beyond the fence as empty. An image in the mode `Filled` keeps its mesh.
    void SetMargin(float texels);

    void ModifyMesh(UiMesh& mesh) override;

private:
    void WhenDisabled() override;

    float margin_ = 0;
    Ref<Material> values_;
};
