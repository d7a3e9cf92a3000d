#pragma once

#include "engine/graphics/assets/Texture.h"

class GlTarget;

/// What a render texture keeps of each pixel.
struct RenderFormat {
    /// With `None`, shaders read the depth as the red channel: from 0 at the near plane to 1 at the far one.
    enum class Channels { Bytes, Floats, None };

    static constexpr RenderFormat DepthOnly() { return {Channels::None}; }

    Channels channels = Channels::Bytes;
    /// 0, 16, or 24. Only the last comes with the stencil that masks need.
    int depthBits = 24;

    bool operator==(const RenderFormat&) const = default;
};

/// A texture that cameras and Graphics::Copy draw into. A ".rendertexture" file is JSON:
/// {"width": 1024, "height": 512}.
class RenderTexture : public Texture {
public:
    /// Sides are brought into 1..Picture::kMaxSide.
    static Ref<RenderTexture> Create(std::string name, int width, int height, RenderFormat format = {});

    /// One from the pool, with whatever was drawn into it last. Give it back by GiveBack.
    static Ref<RenderTexture> Borrow(int width, int height, RenderFormat format = {});
    /// An empty reference, and one that is back already, are ignored.
    static void GiveBack(Ref<RenderTexture> texture);

    RenderTexture(int width, int height, RenderFormat format);
    ~RenderTexture() override;

    RenderFormat PixelFormat() const { return format_; }

    /// For the painter.
    GlTarget& Target();

private:
    GlTexture& Upload() override;

    RenderFormat format_;
    std::unique_ptr<GlTarget> target_;
};
