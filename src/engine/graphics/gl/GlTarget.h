#pragma once

#include "engine/graphics/RenderTexture.h"
#include "engine/graphics/gl/GlTexture.h"

/// A texture that can be drawn into. Starts transparent. Needs the graphics context.
class GlTarget {
public:
    GlTarget(int width, int height, RenderFormat format = {});
    ~GlTarget();

    int Width() const { return width_; }
    int Height() const { return height_; }
    /// The colours, or the depth of a target without any.
    GlTexture& Sampled() { return sampled_; }

    /// What is drawn from now on goes here, unclipped.
    void Activate() const;
    /// Both also wipe depth and stencil.
    void Clear(Color color) const;
    void ClearDepth() const;
    /// Both must have the same size and 24 bits of depth.
    void CopyDepthTo(const GlTarget& other) const;
    /// A target without colours reads as its depth in grey.
    Picture Read() const;
    /// Stretches the picture over the window's back buffer.
    void CopyToWindow(int windowWidth, int windowHeight) const;

private:
    int width_;
    int height_;
    bool hasColors_;
    GlTexture sampled_;
    unsigned depthAndStencil_ = 0;
    unsigned framebuffer_ = 0;
};
