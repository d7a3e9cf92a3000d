#pragma once

#include "engine/graphics/assets/RenderTexture.h"
#include "engine/graphics/gl/GlTexture.h"

/// A framebuffer that draws into a texture. The texture is transparent at first. Needs the graphics context.
class GlTarget {
public:
    GlTarget(int width, int height, RenderFormat format = {});
    /// Pass this to the constructor to create a target with four samples per pixel. Such a target can only be drawn
    /// into and copied from. Its first content is undefined.
    struct Multisampled {};
    GlTarget(int width, int height, Multisampled);
    ~GlTarget();

    int Width() const { return width_; }
    int Height() const { return height_; }
    /// The colour texture, or the depth texture of a target without colours.
    GlTexture& Sampled() { return sampled_; }

    /// Makes this the target of all following draw calls, without clipping.
    void Activate() const;
    /// Clips the following draw calls to `area`, in pixels from the bottom left. The target must be active.
    void ClipTo(const Rect& area) const;
    /// Clears colour, depth and stencil.
    void Clear(Color color, const Rect& area) const;
    /// Clears depth and stencil.
    void ClearDepth(const Rect& area) const;
    Rect Area() const { return {0, 0, static_cast<float>(width_), static_cast<float>(height_)}; }
    /// Both targets must have the same size and colour format.
    void CopyColorsTo(const GlTarget& other) const;
    /// Both targets must have the same size and depth format.
    void CopyDepthTo(const GlTarget& other) const;
    /// Returns the colours, or the depth as grey values for a target without colours.
    Picture Read() const;
    /// Stretches the picture to the window's back buffer. Uses a shader instead of a blit, because software drivers
    /// compile the blit again at every start but cache our shaders.
    void CopyToWindow(int windowWidth, int windowHeight);

private:
    void CopyTo(const GlTarget& other, unsigned buffers) const;

    int width_;
    int height_;
    bool hasColors_;
    GlTexture sampled_;
    unsigned samples_ = 0;
    unsigned depthAndStencil_ = 0;
    unsigned framebuffer_ = 0;
};
