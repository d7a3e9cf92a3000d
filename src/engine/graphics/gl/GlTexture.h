#pragma once

#include "engine/graphics/assets/Texture.h"

/// A texture on the graphics card: premultiplied alpha, the bottom row first. Needs the graphics context.
class GlTexture {
public:
    /// With room for smaller copies, which are sent along with the pixels. A driver would have to compile a program
    /// before it could make them.
    static std::unique_ptr<GlTexture> WithAllLevels(int width, int height);

    enum class Storage { Bytes, Floats, Depth };

    GlTexture(int width, int height, Storage storage = Storage::Bytes);
    ~GlTexture();
    GlTexture(const GlTexture&) = delete;
    GlTexture& operator=(const GlTexture&) = delete;

    unsigned Id() const { return id_; }

    /// Sends the rows from `first` up to `end` of a picture that has this texture's size, with their smaller copies.
    void SendRows(const Picture& picture, int first, int end);
    /// Sends a piece and its smaller copies. Its sides, and its place from the bottom left, must be multiples of
    /// `SpriteSheet::kPadding`.
    void SendToAllLevels(Picture piece, int left, int bottom);
    /// To the active texture unit.
    void Bind(TextureFilter filter, TextureWrap wrap);

private:
    /// Premultiplied pixels, the bottom row first, and their smaller copies if there is room for them.
    void Send(Picture piece, int left, int bottom);
    void SetSampling(TextureFilter filter, TextureWrap wrap);

    unsigned id_ = 0;
    TextureFilter filter_ = TextureFilter::Linear;
    TextureWrap wrap_ = TextureWrap::Clamp;
    bool hasAllLevels_ = false;
    bool mipmapsAreStale_ = true;
};
