#pragma once

#include "engine/ui/graphics/Graphic.h"

/// Shows a texture, a camera's picture for example, as one quad: bottom left, top left, top right, bottom right.
class RawImage : public Graphic {
public:
    static void Describe(Fields& fields);

    Ref<Texture> MainTexture() override { return texture_; }
    void SetTexture(Ref<Texture> texture);

protected:
    void BuildMesh(UiMesh& mesh) override;

private:
    Ref<Texture> texture_;
    /// The part of the texture that is shown.
    Rect uvRect_{0, 0, 1, 1};
};
