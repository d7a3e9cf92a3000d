#pragma once

#include <filesystem>

#include "base/Result.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/assets/Texture.h"

namespace Qelt::TechArtTool {

/// Pictures of what one camera sees, at any size. Every texture that comes from here is new, and the caller's to
/// destroy. Rows count from the bottom; a pixel is empty when its alpha is 0.
class CameraViewScreenshot {
public:
    /// `size` times `scale` pixels, over the camera's background colour and with its alpha. Fails for a side of 0 or
    /// beyond `Picture::kMaxSide`.
    static Result<Ref<Texture>> Do(Camera& camera, Vector2 size, int scale);
    /// Writes the picture as a PNG, in place of a file that is there; missing folders are made. After a failure there
    /// is no new file.
    static Result<Ref<Texture>> SaveScreenshotToFile(Camera& camera, const std::filesystem::path& filePath,
                                                     Vector2 size, int scale, bool crop);

    /// Cuts off the empty rows and columns on all sides; an empty result where nothing is left.
    static Ref<Texture> CropFromEmptyPixels(const Texture& texture);
    /// Cuts off the empty rows above and below; an empty result where nothing is left.
    static Ref<Texture> VerticalCrop(const Texture& texture);
    /// Cuts off the empty columns on both sides; an empty result where nothing is left.
    static Ref<Texture> HorizontalCrop(const Texture& texture);
    /// Cuts off empty rows from row 0 on, which is the picture's lower edge.
    static Ref<Texture> VerticalCropFromTop(const Texture& texture);
    /// Cuts off empty rows from the last row back, which is the picture's upper edge.
    static Ref<Texture> VerticalCropFromBottom(const Texture& texture);
    static Ref<Texture> HorizontalCropFromLeft(const Texture& texture);
    static Ref<Texture> HorizontalCropFromRight(const Texture& texture);

    /// As wide as the first row. Empty without pixels.
    static Ref<Texture> BuildTextureFromColors(const std::vector<std::vector<Color32>>& rows);
};

}  // namespace Qelt::TechArtTool
