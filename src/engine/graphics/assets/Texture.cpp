/*
 * Keeps a picture in main memory and its copy on the graphics card in step. `SetPixels` and
 * `Paste` mark rows as stale, and `Bind` uploads them through `Upload`, which then frees the
 * pixels if they can be reloaded. `Pixels` brings freed pixels back by decoding the sheet file
 * again. This works only while the file still matches the texture, so each change of the pixels
 * sets `source_` to null.
 */
#include "engine/graphics/assets/Texture.h"

#include <algorithm>

#include "base/Format.h"
#include "base/Log.h"
#include "base/SetIfNew.h"
#include "engine/content/Content.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/assets/PictureFile.h"
#include "engine/graphics/assets/SpriteSheet.h"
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

Ref<Texture> Texture::FromSheet(std::string name, SpriteSheet& sheet, int page, TextureFilter filter) {
    const Ref<Texture> texture = Create(std::move(name), std::move(sheet.pages.at(page)), filter);
    // The constructor calls `SetPixels`, which clears `source_`, so the origin can only be set
    // after the texture is created.
    texture->file_ = sheet.file;
    texture->source_ = Content::SourceOf(sheet.file);
    texture->pageInFile_ = page;
    return texture;
}

Ref<Texture> Texture::White() {
    static Ref<Texture> white;
    if (!white) white = Create("White", Picture(1, 1, Color32::White()), TextureFilter::Nearest);
    return white;
}

Texture::Texture(Picture pixels, TextureFilter filter) : filter_(filter) { SetPixels(std::move(pixels)); }

Texture::Texture(int width, int height) : width_(width), height_(height) {}

Texture::~Texture() { Graphics::Invalidate(); }

Rect Texture::UvOf(const PixelRect& area) const {
    const auto across = [&](int x) { return static_cast<float>(x) / static_cast<float>(std::max(width_, 1)); };
    const auto up = [&](int y) { return static_cast<float>(y) / static_cast<float>(std::max(height_, 1)); };
    // Areas count y from the top, texture coordinates from the bottom. In a texture 100 pixels
    // high, an area with y 10 and height 20 starts at (100 - 10 - 20) / 100 = 0.7 and is 0.2 high.
    return {across(area.x), up(height_ - area.y - area.height), across(area.width), up(area.height)};
}

void Texture::SetFilter(TextureFilter filter) {
    if (SetIfNew(filter_, filter)) Graphics::Invalidate();
}

void Texture::SetWrap(TextureWrap wrap) {
    if (SetIfNew(wrap_, wrap)) Graphics::Invalidate();
}

bool Texture::IsOpaque() {
    if (!isOpaque_) {
        // Pixels that are reloaded only for this test are freed again afterwards. The answer is
        // kept until the pixels change.
        const bool wereReleased = pixels_.Width() == 0;
        const std::span pixels = Pixels().Pixels();
        // `all_of` is true for an empty range, so a texture without pixels needs the extra test.
        isOpaque_ = !pixels.empty() && std::ranges::all_of(pixels, [](Color32 pixel) { return pixel.a == 255; });
        if (wereReleased) ReleasePixels();
    }
    return *isOpaque_;
}

bool Texture::HasPixels(const PixelRect& area) const {
    const bool canBeRead = pixels_.Width() > 0 || source_;
    return canBeRead && area.FitsInto(width_, height_);
}

const Picture& Texture::Pixels() const {
    if (pixels_.Width() == 0 && source_) pixels_ = ReloadPixels();
    return pixels_;
}

Picture Texture::ReloadPixels() const {
    const Result<Bytes> bytes = Content::Read(file_, source_);
    Result<SpriteSheet> sheet = bytes ? SpriteSheet::Decode(*bytes) : Failure{bytes.Error()};
    if (sheet && pageInFile_ < std::ssize(sheet->pages)) {
        Picture& page = sheet->pages[pageInFile_];
        // The size must match, because `width_` and `height_` describe the texture on the graphics
        // card and the rows to upload.
        if (page.Width() == width_ && page.Height() == height_) return std::move(page);
    }
    Log::Error(Format("Failed to reload the pixels of {0}: the file is missing or has changed", file_));
    // A picture of the expected size keeps row ranges valid for callers. As its width is not 0,
    // the reload is not repeated until the pixels are released again.
    return Picture(width_, height_);
}

void Texture::ReleasePixels() {
    if (source_) pixels_ = {};
}

void Texture::SetPixels(Picture pixels) {
    pixels_ = std::move(pixels);
    source_ = nullptr;
    width_ = pixels_.Width();
    height_ = pixels_.Height();
    firstStaleRow_ = 0;
    staleRowsEnd_ = height_;
    isOpaque_.reset();
    // The new picture may have another size, so `Upload` must create a new texture for it.
    uploaded_.reset();
    Graphics::Invalidate();
}

void Texture::Paste(const Picture& piece, int x, int y) {
    // Reloads released pixels while `source_` is still set. In the other order, everything outside
    // `piece` would be lost.
    Pixels();
    source_ = nullptr;
    pixels_.Paste(piece, x, y);
    // One range covers all changes since the last upload: pasting into rows 10 to 20 and then 50
    // to 60 uploads rows 10 to 60.
    firstStaleRow_ = std::min(firstStaleRow_, std::max(y, 0));
    staleRowsEnd_ = std::max(staleRowsEnd_, std::min(y + piece.Height(), pixels_.Height()));
    isOpaque_.reset();
    Graphics::Invalidate();
}

void Texture::Bind() { Upload().Bind(filter_, wrap_); }

GlTexture& Texture::Upload() {
    if (!uploaded_) {
        uploaded_ = filter_ == TextureFilter::Mipmapped ? GlTexture::WithMipmaps(width_, height_)
                                                        : std::make_unique<GlTexture>(width_, height_);
    }
    if (firstStaleRow_ < staleRowsEnd_) {
        uploaded_->UploadRows(Pixels(), firstStaleRow_, staleRowsEnd_);
        ReleasePixels();
    }
    // An empty range from `height_` to 0 lets the `min` and `max` in `Paste` take over the next
    // piece's rows unchanged.
    firstStaleRow_ = height_;
    staleRowsEnd_ = 0;
    return *uploaded_;
}
