/*
 * Draws into a texture or a multisampled buffer, and clears, copies and reads the result. The
 * methods work on OpenGL's global state: `Activate` binds the framebuffer and resets viewport,
 * clipping and write masks, and the clearing methods build on it. They leave the target active and
 * clipped to the cleared area, so call `Activate` again before drawing elsewhere in it. Colours
 * are stored premultiplied with alpha, which `Clear` applies and `Read` undoes.
 */
#include "engine/graphics/gl/GlTarget.h"

#include <epoxy/gl.h>

#include <algorithm>

#include "engine/graphics/gl/GlProgram.h"

namespace {

// Needs no vertex buffer. The vertex ids 0 to 3 give the uv values (0, 0), (1, 0), (0, 1) and (1,
// 1), and `2 * uv - 1` turns them into the corners of the window, from (-1, -1) to (1, 1).
constexpr char kCoveringVertices[] = R"(#version 330 core
out vec2 uv;
void main() {
    uv = vec2(gl_VertexID % 2, gl_VertexID / 2);
    gl_Position = vec4(2.0 * uv - 1.0, 0.0, 1.0);
})";

// `picture` is never set and keeps its default 0, which means texture unit 0. `CopyToWindow` binds
// the texture there.
constexpr char kPlainPixels[] = R"(#version 330 core
in vec2 uv;
out vec4 pixel;
uniform sampler2D picture;
void main() { pixel = texture(picture, uv); })";

GlTexture::Storage StorageFor(RenderFormat::Channels channels) {
    switch (channels) {
        case RenderFormat::Channels::Floats: return GlTexture::Storage::Floats;
        case RenderFormat::Channels::None: return GlTexture::Storage::Depth;
        case RenderFormat::Channels::Bytes: break;
    }
    return GlTexture::Storage::Bytes;
}

/// Creates a buffer and attaches it to the active framebuffer.
GLuint Attach(GLenum place, GLenum format, int width, int height, int samples) {
    GLuint buffer = 0;
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    // With 0 samples this creates an ordinary buffer without multisampling.
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
    return buffer;
}

}  // namespace

GlTarget::GlTarget(int width, int height, RenderFormat format)
    : width_(width),
      height_(height),
      hasColors_(format.channels != RenderFormat::Channels::None),
      sampled_(width, height, StorageFor(format.channels)) {
    glGenFramebuffers(1, &framebuffer_);
    // The attachments below go to the bound framebuffer, so it must be active first.
    Activate();
    glFramebufferTexture2D(GL_FRAMEBUFFER, hasColors_ ? GL_COLOR_ATTACHMENT0 : GL_DEPTH_STENCIL_ATTACHMENT,
                           GL_TEXTURE_2D, sampled_.Id(), 0);
    if (!hasColors_) {
        // Without a colour attachment, OpenGL 3.3 treats the framebuffer as incomplete unless
        // drawing and reading colours are switched off.
        glDrawBuffer(GL_NONE);
        glReadBuffer(GL_NONE);
    } else if (format.depthBits > 0) {
        // A format with 24 depth bits gets a stencil buffer, one with 16 gets depth only, and one
        // with 0 gets neither.
        const bool hasStencil = format.depthBits > 16;
        depthAndStencil_ = hasStencil ? Attach(GL_DEPTH_STENCIL_ATTACHMENT, GL_DEPTH24_STENCIL8, width, height, 0)
                                      : Attach(GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT16, width, height, 0);
    }
    Clear(Color::Clear(), Area());
}

GlTarget::GlTarget(int width, int height, Multisampled)
    : width_(width), height_(height), hasColors_(true), sampled_(0, 0) {
    // The picture is drawn into renderbuffers, which shaders cannot sample. It has to be copied to
    // another target with `CopyColorsTo`, which also merges the samples.
    constexpr int kSamples = 4;
    glGenFramebuffers(1, &framebuffer_);
    Activate();
    samples_ = Attach(GL_COLOR_ATTACHMENT0, GL_RGBA8, width, height, kSamples);
    depthAndStencil_ = Attach(GL_DEPTH_STENCIL_ATTACHMENT, GL_DEPTH24_STENCIL8, width, height, kSamples);
}

GlTarget::~GlTarget() {
    // OpenGL ignores the id 0, so buffers that were never created need no test.
    glDeleteFramebuffers(1, &framebuffer_);
    glDeleteRenderbuffers(1, &samples_);
    glDeleteRenderbuffers(1, &depthAndStencil_);
}

void GlTarget::Activate() const {
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
    glViewport(0, 0, width_, height_);
    glDisable(GL_SCISSOR_TEST);
    // `glClear` obeys the write masks, so a mask left switched off by earlier drawing would keep
    // old depth or stencil values.
    glDepthMask(GL_TRUE);
    glStencilMask(~0U);
}

void GlTarget::ClipTo(const Rect& area) const {
    glEnable(GL_SCISSOR_TEST);
    glScissor(Maths::RoundToInt(area.x), Maths::RoundToInt(area.y), Maths::RoundToInt(area.width),
              Maths::RoundToInt(area.height));
}

void GlTarget::Clear(Color color, const Rect& area) const {
    Activate();
    ClipTo(area);
    // Half-transparent red (1, 0, 0, 0.5) is stored as (0.5, 0, 0, 0.5).
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void GlTarget::ClearDepth(const Rect& area) const {
    Activate();
    ClipTo(area);
    glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void GlTarget::CopyColorsTo(const GlTarget& other) const { CopyTo(other, GL_COLOR_BUFFER_BIT); }

void GlTarget::CopyDepthTo(const GlTarget& other) const { CopyTo(other, GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT); }

void GlTarget::CopyTo(const GlTarget& other, unsigned buffers) const {
    // Binds the other framebuffer for both drawing and reading, so the read binding must be
    // replaced afterwards. It also switches off clipping, which would cut off the copy.
    other.Activate();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer_);
    // OpenGL permits only `GL_NEAREST` for depth and stencil. As the sizes are equal, no pixel is
    // scaled anyway.
    glBlitFramebuffer(0, 0, width_, height_, 0, 0, width_, height_, buffers, GL_NEAREST);
}

Picture GlTarget::Read() const {
    Picture picture(width_, height_);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer_);
    if (hasColors_) {
        glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, picture.Pixels().data());
    } else {
        std::vector<float> depths(picture.Pixels().size());
        glReadPixels(0, 0, width_, height_, GL_DEPTH_COMPONENT, GL_FLOAT, depths.data());
        std::ranges::transform(depths, picture.Pixels().begin(), [](float depth) {
            return Color{depth, depth, depth}.ToColor32();
        });
    }
    // OpenGL returns the bottom row first, but a `Picture` starts at the top. With 5 rows, 0 and 4
    // and then 1 and 3 are swapped, and row 2 stays.
    for (int y = 0; y < height_ / 2; ++y) std::ranges::swap_ranges(picture.Row(y), picture.Row(height_ - 1 - y));
    for (Color32& pixel : picture.Pixels()) pixel = Unpremultiplied(pixel);
    return picture;
}

void GlTarget::CopyToWindow(int windowWidth, int windowHeight) {
    // Linked at the first call and then shared by all targets, so the graphics context must exist
    // by then.
    static const unsigned program = *GlProgram::Link(kCoveringVertices, kPlainPixels);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, windowWidth, windowHeight);
    // Any of these could still be on from earlier drawing and would blend, hide or cut off the
    // picture.
    for (const GLenum capability : {GL_BLEND, GL_DEPTH_TEST, GL_STENCIL_TEST, GL_SCISSOR_TEST}) glDisable(capability);
    glUseProgram(program);
    glActiveTexture(GL_TEXTURE0);
    const bool sameSize = windowWidth == width_ && windowHeight == height_;
    // At equal size each window pixel takes exactly one texture pixel. Otherwise neighbouring
    // pixels are mixed for a smoother result.
    sampled_.Bind(sameSize ? TextureFilter::Nearest : TextureFilter::Linear, TextureWrap::Clamp);
    // The shader reads no vertex attributes, but a core profile context still needs a bound vertex
    // array object here.
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}
