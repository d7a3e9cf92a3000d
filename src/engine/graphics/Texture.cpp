/*
 * Keeps a picture in memory and its copy on the graphics card in step. SetPixels and Paste change
 * the picture and note which rows the card lacks; nothing is sent until Bind calls Upload. Changes
 * to the pixels, filter or wrap call Graphics::Invalidate, and so does the destructor.
 */
#include "engine/graphics/Texture.h"

#include <algorithm>

#include "engine/graphics/Graphics.h"
#include "engine/graphics/PictureFile.h"
#include "engine/graphics/gl/GlTexture.h"

Ref<Texture> Texture::Create(std::string name, Picture pixels, TextureFilter filter) {
    const Ref<Texture> texture = Asset::Create<Texture>(std::move(pixels), filter);
    texture->SetName(std::move(name));
    return texture;
}

Result<Ref<Texture>> Texture::FromFile(std::string name, ByteView file) {
    Result<Picture> picture = PictureFile::Decode(file);
    if (!picture) return Failure{picture.Error()};
    return Create(std::move(name), std::move(*picture));
}

Ref<Texture> Texture::White() {
    static Ref<Texture> white;
    // Tested on each call, so a new texture is made whenever the reference is empty.
    if (!white) white = Create("White", Picture(1, 1, Color32::White()), TextureFilter::Nearest);
    return white;
}

Texture::Texture(Picture pixels, TextureFilter filter) : filter_(filter) { SetPixels(std::move(pixels)); }

Texture::Texture(int width, int height) : width_(width), height_(height) {}

Texture::~Texture() { Graphics::Invalidate(); }

// Pixel rows count from the top, but texture coordinates from the bottom, so y is flipped. With a
// height of 100, an area with y = 10 and height = 30 starts at (100 - 10 - 30) / 100 = 0.6 and is
// 0.3 high. The maximum with 1 prevents a division by zero for an empty texture.
Rect Texture::UvOf(const PixelRect& area) const {
    const auto across = [&](int x) { return static_cast<float>(x) / static_cast<float>(std::max(width_, 1)); };
    const auto up = [&](int y) { return static_cast<float>(y) / static_cast<float>(std::max(height_, 1)); };
    return {across(area.x), up(height_ - area.y - area.height), across(area.width), up(area.height)};
}

void Texture::SetFilter(TextureFilter filter) {
    if (std::exchange(filter_, filter) != filter) Graphics::Invalidate();
}

void Texture::SetWrap(TextureWrap wrap) {
    if (std::exchange(wrap_, wrap) != wrap) Graphics::Invalidate();
}

// The answer is kept until SetPixels or Paste resets it, since it may have to scan the whole
// picture. A texture without pixels counts as not opaque.
bool Texture::IsOpaque() {
    if (!isOpaque_) {
        const std::span pixels = std::as_const(pixels_).Pixels();
        isOpaque_ = !pixels.empty() && std::ranges::all_of(pixels, [](Color32 pixel) { return pixel.a == 255; });
    }
    return *isOpaque_;
}

void Texture::SetPixels(Picture pixels) {
    pixels_ = std::move(pixels);
    width_ = pixels_.Width();
    height_ = pixels_.Height();
    firstStaleRow_ = 0;
    staleRowsEnd_ = height_;
    isOpaque_.reset();
    // The size may have changed, so the next Upload creates a new GlTexture and sends each row.
    uploaded_.reset();
    Graphics::Invalidate();
}

void Texture::Paste(const Picture& piece, int x, int y) {
    pixels_.Paste(piece, x, y);
    // The stale rows are one range that grows to cover each paste, including rows in between.
    // Pasting at rows 10 to 14 and then 40 to 44 marks 10 to 44. Clamping keeps the range inside
    // the picture when the piece hangs over an edge.
    firstStaleRow_ = std::min(firstStaleRow_, std::max(y, 0));
    staleRowsEnd_ = std::max(staleRowsEnd_, std::min(y + piece.Height(), pixels_.Height()));
    isOpaque_.reset();
    Graphics::Invalidate();
}

void Texture::Bind() { Upload().Bind(filter_, wrap_); }

GlTexture& Texture::Upload() {
    if (!uploaded_) {
        uploaded_ = filter_ == TextureFilter::Mipmapped ? GlTexture::WithAllLevels(width_, height_)
                                                        : std::make_unique<GlTexture>(width_, height_);
    }
    if (firstStaleRow_ < staleRowsEnd_) uploaded_->SendRows(pixels_, firstStaleRow_, staleRowsEnd_);
    // This is the empty range: the start is at the height and the end at 0, so the next Paste's
    // minimum and maximum give exactly its own rows.
    firstStaleRow_ = height_;
    staleRowsEnd_ = 0;
    return *uploaded_;
}
