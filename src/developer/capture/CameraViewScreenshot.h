#pragma once

#include <filesystem>

#include "base/Result.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/assets/Texture.h"

namespace Qelt::TechArtTool {

/// Saves a camera's view as a picture. The caller must destroy the returned textures. Pixels with an alpha of 0 count
/// as empty.
class CameraViewScreenshot {
public:
    /// The picture has `size` times `scale` pixels, with the camera's background colour and its alpha. Fails if a side
    /// is 0 or more than `Picture::kMaxSide`, or there is no graphics context.
    static Result<Ref<Texture>> Do(Camera& camera, Vector2 size, int scale);
    /// Writes the picture as a PNG file. Replaces an existing file and creates missing folders. With `crop`, calls
    /// `CropFromEmptyPixels` first, and fails if all pixels are empty. After a failure, no new file is left.
    static Result<Ref<Texture>> SaveScreenshotToFile(Camera& camera, const std::filesystem::path& filePath,
                                                     Vector2 size, int scale, bool crop);

    /// Removes the empty rows and columns on all sides. Returns nothing if all pixels are empty.
    static Ref<Texture> CropFromEmptyPixels(const Texture& texture);
    /// Removes the empty rows at the top and bottom. Returns nothing if all pixels are empty.
    static Ref<Texture> VerticalCrop(const Texture& texture);
    /// Removes the empty columns on both sides. Returns nothing if all pixels are empty.
    static Ref<Texture> HorizontalCrop(const Texture& texture);
    /// Despite the name, removes the empty rows at the bottom.
    static Ref<Texture> VerticalCropFromTop(const Texture& texture);
    /// Despite the name, removes the empty rows at the top.
    static Ref<Texture> VerticalCropFromBottom(const Texture& texture);
    static Ref<Texture> HorizontalCropFromLeft(const Texture& texture);
    static Ref<Texture> HorizontalCropFromRight(const Texture& texture);

    /// Creates a texture from rows of pixels, the lowest row first. The texture is as wide as the first row. Returns
    /// nothing if there are no pixels.
    static Ref<Texture> BuildTextureFromColors(const std::vector<std::vector<Color32>>& rows);
};

}  // namespace Qelt::TechArtTool
