#include "engine/graphics/gl/GlTarget.h"

#include <epoxy/gl.h>

#include <algorithm>

GlTarget::GlTarget(int width, int height) : width_(width), height_(height), colors_(width, height) {
    glGenRenderbuffers(1, &depthAndStencil_);
    glBindRenderbuffer(GL_RENDERBUFFER, depthAndStencil_);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width, height);

    glGenFramebuffers(1, &framebuffer_);
    Activate();
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, colors_.Id(), 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depthAndStencil_);
    Clear(Color::Clear());
}

GlTarget::~GlTarget() {
    glDeleteFramebuffers(1, &framebuffer_);
    glDeleteRenderbuffers(1, &depthAndStencil_);
}

void GlTarget::Activate() const {
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
    glViewport(0, 0, width_, height_);
    glDisable(GL_SCISSOR_TEST);
    glDepthMask(GL_TRUE);
}

void GlTarget::Clear(Color color) const {
    Activate();
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void GlTarget::ClearDepth() const {
    Activate();
    glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

Picture GlTarget::Read() const {
    Picture picture(width_, height_);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer_);
    glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, picture.Pixels().data());
    for (int y = 0; y < height_ / 2; ++y) std::ranges::swap_ranges(picture.Row(y), picture.Row(height_ - 1 - y));
    for (Color32& pixel : picture.Pixels()) pixel = Unpremultiplied(pixel);
    return picture;
}

void GlTarget::CopyToWindow(int windowWidth, int windowHeight) const {
    Activate();
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    const bool sameSize = windowWidth == width_ && windowHeight == height_;
    glBlitFramebuffer(0, 0, width_, height_, 0, 0, windowWidth, windowHeight, GL_COLOR_BUFFER_BIT,
                      sameSize ? GL_NEAREST : GL_LINEAR);
}
