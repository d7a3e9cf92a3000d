#pragma once

#include "engine/ui/graphics/Graphic.h"

/// Draws a texture, for example the picture of a camera, as one quad. The order of the vertices is bottom left, top
/// left, top right, bottom right.
class RawImage : public Graphic {
public:
    static void Describe(Fields& fields);

    Ref<Texture> MainTexture() override { return texture_; }
    void SetTexture(Ref<Texture> texture);

protected:
    void BuildMesh(UiMesh& mesh) override;

private:
    Ref<Texture> texture_;
    /// The visible part of the texture.
    Rect uvRect_{0, 0, 1, 1};
};
