#pragma once

#include <filesystem>

#include "base/Result.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/assets/Texture.h"

namespace Qelt::TechArtTool {

/// Creates pictures of a camera's view. The caller must destroy the returned textures. Pixels with an alpha of 0 count
/// as empty.
class CameraViewScreenshot {
public:
    /// The picture has `size` times `scale` pixels. Its background has the camera's background colour and alpha. Fails
    /// if a side has less than 1 or more than `Picture::kMaxSide` pixels, or if there is no graphics context.
    static Result<Ref<Texture>> Do(Camera& camera, Vector2 size, int scale);
    /// Writes the picture as a PNG file. Replaces an existing file and creates missing folders. With `crop`, calls
    /// `CropFromEmptyPixels` first, and fails if all pixels are empty.
    static Result<Ref<Texture>> SaveScreenshotToFile(Camera& camera, const std::filesystem::path& filePath,
                                                     Vector2 size, int scale, bool crop);

    // The crop functions return a cropped copy, or null if all pixels are empty.

    /// Removes the empty rows and columns on all sides.
    static Ref<Texture> CropFromEmptyPixels(const Texture& texture);
    /// Removes the empty rows at the top and bottom.
    static Ref<Texture> VerticalCrop(const Texture& texture);
    /// Removes the empty columns on both sides.
    static Ref<Texture> HorizontalCrop(const Texture& texture);
    /// Despite the name, removes the empty rows at the bottom.
    static Ref<Texture> VerticalCropFromTop(const Texture& texture);
    /// Despite the name, removes the empty rows at the top.
    static Ref<Texture> VerticalCropFromBottom(const Texture& texture);
    static Ref<Texture> HorizontalCropFromLeft(const Texture& texture);
    static Ref<Texture> HorizontalCropFromRight(const Texture& texture);

    /// Creates a texture from rows of pixels, the lowest row first. The texture is as wide as the first row. Returns
    /// null if there are no rows or the first row is empty.
    static Ref<Texture> BuildTextureFromColors(const std::vector<std::vector<Color32>>& rows);
};

}  // namespace Qelt::TechArtTool
