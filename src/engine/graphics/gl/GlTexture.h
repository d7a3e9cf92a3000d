#pragma once

#include "engine/graphics/Texture.h"

/// A texture on the graphics card: premultiplied alpha, the bottom row first. Needs the graphics context.
class GlTexture {
public:
    GlTexture(int width, int height);
    ~GlTexture();
    GlTexture(const GlTexture&) = delete;
    GlTexture& operator=(const GlTexture&) = delete;

    unsigned Id() const { return id_; }

    /// Sends the rows from `first` up to `end` of a picture that has this texture's size.
    void SendRows(const Picture& picture, int first, int end);
    /// To the active texture unit.
    void Bind(TextureFilter filter, TextureWrap wrap);

private:
    void SetSampling(TextureFilter filter, TextureWrap wrap);

    unsigned id_ = 0;
    TextureFilter filter_ = TextureFilter::Linear;
    TextureWrap wrap_ = TextureWrap::Clamp;
    bool mipmapsAreStale_ = true;
};
