#pragma once

#include "engine/graphics/assets/Texture.h"

class GlTarget;

struct RenderFormat {
    /// With `None`, the texture stores depth instead of colours. Shaders read the depth from the red channel: 0 at the
    /// near plane, 1 at the far plane.
    enum class Channels { Bytes, Floats, None };

    static constexpr RenderFormat DepthOnly() { return {Channels::None}; }

    Channels channels = Channels::Bytes;
    /// 0, 16 or 24. Only 24 includes a stencil buffer, which UI masks need.
    int depthBits = 24;

    bool operator==(const RenderFormat&) const = default;
};

/// A texture that cameras and `Graphics::Copy` draw into. A ".rendertexture" file is JSON:
/// {"width": 1024, "height": 512}
class RenderTexture : public Texture {
public:
    /// Clamps `width` and `height` to 1..Picture::kMaxSide.
    static Ref<RenderTexture> Create(std::string name, int width, int height, RenderFormat format = {});

    /// Returns a texture from a pool, or creates one. The texture may contain an old picture. Return it with
    /// `ReturnToPool`.
    static Ref<RenderTexture> FromPool(int width, int height, RenderFormat format = {});
    /// Ignores an empty reference and a texture that is already in the pool.
    static void ReturnToPool(Ref<RenderTexture> texture);

    RenderTexture(int width, int height, RenderFormat format);
    ~RenderTexture() override;

    RenderFormat PixelFormat() const { return format_; }

    GlTarget& Target();

private:
    GlTexture& Upload() override;

    RenderFormat format_;
    std::unique_ptr<GlTarget> target_;
};
