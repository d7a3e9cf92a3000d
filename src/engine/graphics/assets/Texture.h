#pragma once

#include <memory>
#include <optional>

#include "base/Bytes.h"
#include "base/Result.h"
#include "engine/graphics/assets/Picture.h"
#include "engine/maths/Rect.h"
#include "engine/object/Asset.h"

class GlTexture;
struct SpriteSheet;

enum class TextureFilter {
    Nearest,
    Linear,
    /// Linear, with smaller copies that keep a picture from flickering when it is drawn below its size.
    Mipmapped,
};

enum class TextureWrap { Clamp, Repeat };

/// A picture to draw with. Texture coordinates run from (0, 0) at the bottom left to (1, 1) at the top right.
/// The pixels reach the graphics card when they are first drawn, so textures work without a graphics context.
class Texture : public Asset {
public:
    static Ref<Texture> Create(std::string name, Picture pixels, TextureFilter filter = TextureFilter::Mipmapped);
    /// From the bytes of a PNG or JPEG file, a web answer for example.
    static Result<Ref<Texture>> FromFile(std::string name, ByteView file);
    /// Takes a page out of the sheet. Its pixels are in memory only while somebody needs them.
    static Ref<Texture> FromSheet(std::string name, SpriteSheet& sheet, int page,
                                  TextureFilter filter = TextureFilter::Mipmapped);
    /// What is drawn where no texture is given.
    static Ref<Texture> White();

    Texture(Picture pixels, TextureFilter filter);
    ~Texture() override;

    int Width() const { return width_; }
    int Height() const { return height_; }
    Vector2 Size() const { return {static_cast<float>(width_), static_cast<float>(height_)}; }
    /// The texture coordinates that cover `area` of the picture.
    Rect UvOf(const PixelRect& area) const;

    void SetFilter(TextureFilter filter);
    void SetWrap(TextureWrap wrap);

    /// Whether there are pixels to read there. A render texture's are on the graphics card alone.
    bool HasPixels(const PixelRect& area) const;
    /// Empty for a render texture. Pixels that were given back are read from their file again, and stay.
    const Picture& Pixels() const;
    /// Gives the memory of the pixels back, if they can be read again. It happens by itself once the graphics card has
    /// them.
    void ReleasePixels();
    /// False for pixels that are on the graphics card alone, as nobody knows.
    bool IsOpaque();
    /// Replaces the whole picture; the size may change.
    void SetPixels(Picture pixels);
    /// Replaces a part, counted from the top left. Only changed rows are sent again: this is how glyph pages grow.
    void Paste(const Picture& piece, int x, int y);

    /// For the painter: brings the copy on the graphics card up to date and binds it to the active unit.
    void Bind();

protected:
    Texture(int width, int height);

private:
    virtual GlTexture& Upload();
    Picture ReadAgain() const;

    int width_ = 0;
    int height_ = 0;
    TextureFilter filter_ = TextureFilter::Linear;
    TextureWrap wrap_ = TextureWrap::Clamp;
    /// Empty while they are given back.
    mutable Picture pixels_;
    /// The sheet that the pixels can be read from, and its page; empty for pixels that were made here.
    std::string file_;
    int pageInFile_ = 0;
    int firstStaleRow_ = 0;
    int staleRowsEnd_ = 0;
    /// Nothing until somebody asks.
    std::optional<bool> isOpaque_;
    std::unique_ptr<GlTexture> uploaded_;
};
