#pragma once

#include <filesystem>

#include "base/Result.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/assets/Texture.h"

namespace Qelt::TechArtTool {

/// Saves what a camera sees as a picture of any size. The caller must destroy the returned textures. Rows are counted
/// from the bottom. Pixels with an alpha of 0 count as empty.
class CameraViewScreenshot {
public:
    /// The picture has `size` times `scale` pixels, with the camera's background colour and its alpha. Fails if a side
    /// is 0 or more than `Picture::kMaxSide`, or there is no graphics context.
    static Result<Ref<Texture>> Do(Camera& camera, Vector2 size, int scale);
    /// Writes the picture as a PNG file. Replaces an existing file and creates missing folders. With `crop`, removes
    /// empty rows and columns, and fails if all pixels are empty. After a failure, no new file is left.
    static Result<Ref<Texture>> SaveScreenshotToFile(Camera& camera, const std::filesystem::path& filePath,
                                                     Vector2 size, int scale, bool crop);

    /// Removes the empty rows and columns on all sides. Returns nothing if all pixels are empty.
    static Ref<Texture> CropFromEmptyPixels(const Texture& texture);
    /// Removes the empty rows at the top and bottom. Returns nothing if all pixels are empty.
    static Ref<Texture> VerticalCrop(const Texture& texture);
    /// Removes the empty columns on both sides. Returns nothing if all pixels are empty.
    static Ref<Texture> HorizontalCrop(const Texture& texture);
    /// Despite the name, removes the empty rows at the lower edge, where row 0 is.
    static Ref<Texture> VerticalCropFromTop(const Texture& texture);
    /// Despite the name, removes the empty rows at the upper edge, where the last row is.
    static Ref<Texture> VerticalCropFromBottom(const Texture& texture);
    static Ref<Texture> HorizontalCropFromLeft(const Texture& texture);
    static Ref<Texture> HorizontalCropFromRight(const Texture& texture);

    /// Creates a texture as wide as the first row. Returns nothing if there are no pixels.
    static Ref<Texture> BuildTextureFromColors(const std::vector<std::vector<Color32>>& rows);
};

}  // namespace Qelt::TechArtTool
