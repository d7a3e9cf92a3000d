#include "engine/graphics/gl/GlTexture.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <bit>

#include "engine/graphics/assets/SpriteSheet.h"

namespace {

/// The level of the smallest mipmap that is used. In even smaller mipmaps, the padding around the sprites of an atlas
/// would be narrower than a pixel.
constexpr int kLastMipmapLevel = std::countr_zero(unsigned{SpriteSheet::kPadding});
/// Below 0, so that larger mipmaps are used, which gives sharper edges.
constexpr float kSharpeningBias = -0.6f;
/// Large pictures are uploaded in strips of this height, because allocating a converted copy of a whole picture takes
/// longer than uploading it.
constexpr int kRowsInAStrip = 32;

GLint ShrinkingFilter(TextureFilter filter) {
    switch (filter) {
        case TextureFilter::Nearest: return GL_NEAREST;
        case TextureFilter::Linear: return GL_LINEAR;
        case TextureFilter::Mipmapped: break;
    }
    return GL_LINEAR_MIPMAP_LINEAR;
}

int HalfOf(int side) { return std::max(side / 2, 1); }

/// Halves the width and height of a premultiplied picture, but not below one pixel.
Picture Halved(const Picture& picture) {
    Picture half(HalfOf(picture.Width()), HalfOf(picture.Height()));
    const int beside = picture.Width() > 1;
    for (int y = 0; y < half.Height(); ++y) {
        const Color32* upper = picture.Row(2 * y).data();
        const Color32* lower = picture.Row(std::min(2 * y + 1, picture.Height() - 1)).data();
        for (Color32& pixel : half.Row(y)) {
            const auto mean = [&](uint8_t Color32::*channel) {
                return static_cast<uint8_t>(
                    (upper[0].*channel + upper[beside].*channel + lower[0].*channel + lower[beside].*channel + 2) / 4);
            };
            pixel = {mean(&Color32::r), mean(&Color32::g), mean(&Color32::b), mean(&Color32::a)};
            upper += 2;
            lower += 2;
        }
    }
    return half;
}

}  // namespace

std::unique_ptr<GlTexture> GlTexture::WithMipmaps(int width, int height) {
    // Allocates all mipmaps before the first upload, because adding them later makes drivers allocate the largest one
    // twice.
    auto texture = std::make_unique<GlTexture>(0, 0);
    texture->SetSampling(TextureFilter::Mipmapped, TextureWrap::Clamp);
    for (int level = 0; level <= kLastMipmapLevel; ++level) {
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        width = HalfOf(width);
        height = HalfOf(height);
    }
    texture->uploadsMipmaps_ = true;
    texture->mipmapsAreStale_ = false;
    return texture;
}

GlTexture::GlTexture(int width, int height, Storage storage) {
    glGenTextures(1, &id_);
    glBindTexture(GL_TEXTURE_2D, id_);
    if (storage == Storage::Depth) {
        glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH24_STENCIL8, width, height, 0, GL_DEPTH_STENCIL, GL_UNSIGNED_INT_24_8,
                     nullptr);
    } else {
        const GLint channels = storage == Storage::Floats ? GL_RGBA32F : GL_RGBA8;
        glTexImage2D(GL_TEXTURE_2D, 0, channels, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    }
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, kLastMipmapLevel);
    glTexParameterf(GL_TEXTURE_2D, GL_TEXTURE_LOD_BIAS, kSharpeningBias);
    SetSampling(filter_, wrap_);
}

GlTexture::~GlTexture() { glDeleteTextures(1, &id_); }

void GlTexture::UploadRows(const Picture& picture, int first, int end) {
    // A pixel of the smallest mipmap covers `kPadding` rows of the picture. Start each strip at a multiple of
    // `kPadding` from the bottom, so that each pixel of a mipmap is in only one strip. The last strip includes the
    // remaining rows.
    int bottom = (picture.Height() - end) / SpriteSheet::kPadding * SpriteSheet::kPadding;
    while (bottom < picture.Height() - first) {
        const int left = picture.Height() - bottom;
        Picture strip(picture.Width(), left < 2 * kRowsInAStrip ? left : kRowsInAStrip);
        for (int y = 0; y < strip.Height(); ++y)
            std::ranges::transform(picture.Row(left - 1 - y), strip.Row(y).begin(), Premultiplied);
        Upload(strip, 0, bottom);
        bottom += strip.Height();
    }
}

void GlTexture::UploadWithMipmaps(Picture piece, int left, int bottom) {
    for (Color32& pixel : piece.Pixels()) pixel = Premultiplied(pixel);
    for (int y = 0; y < piece.Height() / 2; ++y)
        std::ranges::swap_ranges(piece.Row(y), piece.Row(piece.Height() - 1 - y));
    Upload(std::move(piece), left, bottom);
}

void GlTexture::Upload(Picture piece, int left, int bottom) {
    glBindTexture(GL_TEXTURE_2D, id_);
    for (int level = 0; level <= (uploadsMipmaps_ ? kLastMipmapLevel : 0); ++level) {
        if (level > 0) piece = Halved(piece);
        glTexSubImage2D(GL_TEXTURE_2D, level, left >> level, bottom >> level, piece.Width(), piece.Height(), GL_RGBA,
                        GL_UNSIGNED_BYTE, piece.Pixels().data());
    }
    mipmapsAreStale_ = !uploadsMipmaps_;
}

void GlTexture::Bind(TextureFilter filter, TextureWrap wrap) {
    glBindTexture(GL_TEXTURE_2D, id_);
    if (filter != filter_ || wrap != wrap_) SetSampling(filter, wrap);
    if (filter == TextureFilter::Mipmapped && std::exchange(mipmapsAreStale_, false)) glGenerateMipmap(GL_TEXTURE_2D);
}

void GlTexture::SetSampling(TextureFilter filter, TextureWrap wrap) {
    filter_ = filter;
    wrap_ = wrap;
    const GLint edge = wrap == TextureWrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, ShrinkingFilter(filter));
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter == TextureFilter::Nearest ? GL_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
}
