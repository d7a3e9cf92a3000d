#pragma once

#include "engine/graphics/Texture.h"

class GlTarget;

/// A texture that cameras and Graphics::Copy draw into; it has depth and stencil. A ".rendertexture" file is JSON:
/// {"width": 1024, "height": 512}.
class RenderTexture : public Texture {
public:
    /// Sides are brought into 1..Picture::kMaxSide.
    static Ref<RenderTexture> Create(std::string name, int width, int height);

    /// One from the pool, with whatever was drawn into it last. Give it back by GiveBack.
    static Ref<RenderTexture> Borrow(int width, int height);
    /// An empty reference, and one that is back already, are ignored.
    static void GiveBack(Ref<RenderTexture> texture);

    RenderTexture(int width, int height);
    ~RenderTexture() override;

    /// For the painter.
    GlTarget& Target();

private:
    GlTexture& Upload() override;

    std::unique_ptr<GlTarget> target_;
};
