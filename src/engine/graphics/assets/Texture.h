#pragma once

#include <memory>
#include <optional>

#include "base/Bytes.h"
#include "base/Result.h"
#include "engine/graphics/assets/Picture.h"
#include "engine/maths/Rect.h"
#include "engine/object/Asset.h"

class ContentSource;
class GlTexture;
struct SpriteSheet;

enum class TextureFilter {
    Nearest,
    Linear,
    /// Linear, with mipmaps, which prevent flickering when the texture is drawn at a smaller size.
    Mipmapped,
};

enum class TextureWrap { Clamp, Repeat };

/// A picture for drawing. Texture coordinates run from (0, 0) at the bottom left to (1, 1) at the top right. The pixels
/// are uploaded to the graphics card when they are first drawn, so textures can be created without a graphics context.
class Texture : public Asset {
public:
    static Ref<Texture> Create(std::string name, Picture pixels, TextureFilter filter = TextureFilter::Mipmapped);
    /// Decodes a PNG or JPEG file, for example a downloaded one.
    static Result<Ref<Texture>> FromFile(std::string name, ByteView file);
    /// Moves the pixels of a page out of the sheet into a new texture. `ReleasePixels` can free them if they can be
    /// reloaded from `sheet.file`.
    static Ref<Texture> FromSheet(std::string name, SpriteSheet& sheet, int page,
                                  TextureFilter filter = TextureFilter::Mipmapped);
    /// Used where no texture is set.
    static Ref<Texture> White();

    Texture(Picture pixels, TextureFilter filter);
    ~Texture() override;

    int Width() const { return width_; }
    int Height() const { return height_; }
    Vector2 Size() const { return {static_cast<float>(width_), static_cast<float>(height_)}; }
    Rect UvOf(const PixelRect& area) const;

    void SetFilter(TextureFilter filter);
    void SetWrap(TextureWrap wrap);

    /// True if `Pixels` can return this area. The pixels of a render texture exist only on the graphics card.
    bool HasPixels(const PixelRect& area) const;
    /// Returns the pixels, and reloads them first if they were released. Empty for a render texture.
    const Picture& Pixels() const;
    /// Frees the memory of the pixels if they can be reloaded. Happens automatically after each upload.
    void ReleasePixels();
    /// True if no pixel is transparent. Always false if the pixels exist only on the graphics card.
    bool IsOpaque();
    /// Replaces the whole picture. The size may change.
    void SetPixels(Picture pixels);
    /// Copies `piece` to the position (x, y), counted from the top left. Only the changed rows and some neighbouring
    /// rows are uploaded again.
    void Paste(const Picture& piece, int x, int y);

    /// Uploads changed pixels and binds the texture to the active texture unit.
    void Bind();

protected:
    Texture(int width, int height);

private:
    virtual GlTexture& Upload();
    Picture ReloadPixels() const;

    int width_ = 0;
    int height_ = 0;
    TextureFilter filter_ = TextureFilter::Linear;
    TextureWrap wrap_ = TextureWrap::Clamp;
    /// Empty while the pixels are released.
    mutable Picture pixels_;
    /// The source of the sheet `file_`, from which the pixels can be reloaded. Null if the pixels cannot be reloaded.
    std::shared_ptr<const ContentSource> source_;
    std::string file_;
    int pageInFile_ = 0;
    int firstStaleRow_ = 0;
    int staleRowsEnd_ = 0;
    std::optional<bool> isOpaque_;
    std::unique_ptr<GlTexture> uploaded_;
};
