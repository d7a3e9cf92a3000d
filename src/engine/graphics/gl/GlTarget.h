#pragma once

#include "engine/graphics/gl/GlTexture.h"

/// A texture that can be drawn into, with depth and stencil. Starts transparent. Needs the graphics context.
class GlTarget {
public:
    GlTarget(int width, int height);
    ~GlTarget();

    int Width() const { return width_; }
    int Height() const { return height_; }
    GlTexture& Colors() { return colors_; }

    /// What is drawn from now on goes here, unclipped.
    void Activate() const;
    /// Both also wipe depth and stencil.
    void Clear(Color color) const;
    void ClearDepth() const;
    Picture Read() const;
    /// Stretches the picture over the window's back buffer.
    void CopyToWindow(int windowWidth, int windowHeight) const;

private:
    int width_;
    int height_;
    GlTexture colors_;
    unsigned depthAndStencil_ = 0;
    unsigned framebuffer_ = 0;
};
