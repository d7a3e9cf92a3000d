#pragma once

#include "engine/graphics/assets/RenderTexture.h"
#include "engine/graphics/gl/GlTexture.h"

/// A texture that can be drawn into. Starts transparent. Needs the graphics context.
class GlTarget {
public:
    GlTarget(int width, int height, RenderFormat format = {});
    /// With four samples to a pixel. It can only be drawn into and copied from.
    struct Multisampled {};
    GlTarget(int width, int height, Multisampled);
    ~GlTarget();

    int Width() const { return width_; }
    int Height() const { return height_; }
    /// The colours, or the depth of a target without any.
    GlTexture& Sampled() { return sampled_; }

    /// What is drawn from now on goes here, unclipped.
    void Activate() const;
    /// While it is active: nothing is drawn outside these pixels, which are counted from the bottom left.
    void ClipTo(const Rect& area) const;
    /// Also wipes depth and stencil.
    void Clear(Color color, const Rect& area) const;
    /// Also wipes the stencil.
    void ClearDepth(const Rect& area) const;
    Rect Area() const { return {0, 0, static_cast<float>(width_), static_cast<float>(height_)}; }
    /// The other target must have the same size and formats.
    void CopyColorsTo(const GlTarget& other) const;
    /// The other target must have the same size and formats.
    void CopyDepthTo(const GlTarget& other) const;
    /// A target without colours reads as its depth in grey.
    Picture Read() const;
    /// Stretches the picture over the window's back buffer. Not by a blit: software drivers compile that anew at each
    /// start, but keep our programs.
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
