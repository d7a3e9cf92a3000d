#pragma once

#include "engine/graphics/assets/Texture.h"

/// A texture on the graphics card, with premultiplied alpha and the bottom row first. Needs the graphics context.
class GlTexture {
public:
    /// Creates a texture whose mipmaps are computed on the processor and uploaded with the pixels. The first call of
    /// `glGenerateMipmap` would cause a delay, because drivers compile a program for it.
    static std::unique_ptr<GlTexture> WithMipmaps(int width, int height);

    enum class Storage { Bytes, Floats, Depth };

    GlTexture(int width, int height, Storage storage = Storage::Bytes);
    ~GlTexture();
    GlTexture(const GlTexture&) = delete;
    GlTexture& operator=(const GlTexture&) = delete;

    unsigned Id() const { return id_; }

    /// Uploads the rows from `first` to `end` - 1, counted from the top, and possibly some neighbouring rows. `picture`
    /// must have this texture's size.
    void UploadRows(const Picture& picture, int first, int end);
    /// Uploads a part of the texture. `left`, `bottom`, and the width and height of `piece` must be multiples of
    /// `SpriteSheet::kPadding`.
    void UploadWithMipmaps(Picture piece, int left, int bottom);
    void Bind(TextureFilter filter, TextureWrap wrap);

private:
    /// `piece` must be premultiplied, with the bottom row first. Also uploads its mipmaps if `uploadsMipmaps_`.
    void Upload(Picture piece, int left, int bottom);
    void SetSampling(TextureFilter filter, TextureWrap wrap);

    unsigned id_ = 0;
    TextureFilter filter_ = TextureFilter::Linear;
    TextureWrap wrap_ = TextureWrap::Clamp;
    bool uploadsMipmaps_ = false;
    bool mipmapsAreStale_ = true;
};
