/*
 * Renders a camera into a temporary target, copies the result to a texture, and can crop it and
 * save it as PNG. A capture borrows the camera: its target and clear mode are swapped for one
 * render and then put back. The crop functions share one scan for non-empty pixels and differ only
 * in the edges they may move. They return a new texture and leave their input alone, so the input
 * still has to be destroyed separately.
 */
#include "developer/capture/CameraViewScreenshot.h"

#include "base/Format.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/assets/PictureFile.h"
#include "engine/maths/Maths.h"
#include "engine/platform/GraphicsContext.h"
#include "engine/storage/Files.h"

namespace Qelt::TechArtTool {
namespace {

constexpr char kScreenshotName[] = "Screenshot";

/// The edges of a picture to crop.
struct Edges {
    bool left = false;
    bool right = false;
    bool upper = false;
    bool lower = false;
};

/// Returns the picture's area after removing empty rows and columns at the given edges. Returns nothing if all pixels
/// are empty.
std::optional<PixelRect> AreaOfContent(const Picture& picture, Edges moved) {
    // The bounds start inverted so that the first non-empty pixel sets all four. `right` and
    // `lower` are exclusive: a single pixel at (2, 1) gives 2 to 3 and 1 to 2, an area of 1x1.
    int left = picture.Width(), right = 0, upper = picture.Height(), lower = 0;
    for (int y = 0; y < picture.Height(); ++y) {
        for (int x = 0; x < picture.Width(); ++x) {
            if (picture.At(x, y).a == 0) continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            upper = std::min(upper, y);
            lower = y + 1;
        }
    }
    // Must come before the edges are reset, which can make `right` non-zero for an empty picture
    // too.
    if (right == 0) return std::nullopt;
    if (!moved.left) left = 0;
    if (!moved.right) right = picture.Width();
    if (!moved.upper) upper = 0;
    if (!moved.lower) lower = picture.Height();
    return PixelRect{left, upper, right - left, lower - upper};
}

Ref<Texture> Cropped(const Texture& texture, Edges moved) {
    const std::optional<PixelRect> area = AreaOfContent(texture.Pixels(), moved);
    return area ? Texture::Create(kScreenshotName, texture.Pixels().Cut(*area)) : nullptr;
}

}  // namespace

Result<Ref<Texture>> CameraViewScreenshot::Do(Camera& camera, Vector2 size, int scale) {
    // Fractions are cut off: 100.5 at scale 3 gives 301 pixels.
    const int width = Maths::TruncateToInt(size.x * static_cast<float>(scale));
    const int height = Maths::TruncateToInt(size.y * static_cast<float>(scale));
    if (width < 1 || height < 1 || !Picture::IsValidSize(width, height))
        return Failure{Format("invalid size {0}x{1}: sides need 1 to {2} pixels", width, height, Picture::kMaxSide)};
    if (!GraphicsContext::Ensure()) return Failure{"there is no graphics context"};

    const Ref<RenderTexture> target = RenderTexture::Create(kScreenshotName, width, height);
    const CameraClear ownClear = std::exchange(camera.clear, CameraClear::Color);
    const Ref<RenderTexture> ownTarget = std::exchange(camera.targetTexture, target);
    camera.Render();
    // There is no return between the swap and this point, so the camera gets its own settings back
    // after each render.
    camera.targetTexture = ownTarget;
    camera.clear = ownClear;

    const Ref<Texture> view = Texture::Create(kScreenshotName, Graphics::Read(*target), TextureFilter::Linear);
    // The target is needed only until its pixels have been read.
    DestroyNow(target);
    return view;
}

Result<Ref<Texture>> CameraViewScreenshot::SaveScreenshotToFile(Camera& camera, const std::filesystem::path& filePath,
                                                                Vector2 size, int scale, bool crop) {
    const Result<Ref<Texture>> whole = Do(camera, size, scale);
    if (!whole) return whole;
    const Ref<Texture> kept = crop ? CropFromEmptyPixels(**whole) : *whole;
    // The crop made a second texture, so the whole one is destroyed here, even if nothing was left
    // to keep. Without a crop, `kept` is that same texture and must survive.
    if (crop) DestroyNow(*whole);
    if (!kept) return Failure{"all pixels are empty"};

    const Status written = Files::Write(filePath, PictureFile::EncodePng(kept->Pixels()));
    if (written) return kept;
    // The caller receives only the error and could not destroy the texture.
    DestroyNow(kept);
    return Failure{written.Error()};
}

Ref<Texture> CameraViewScreenshot::CropFromEmptyPixels(const Texture& texture) {
    return Cropped(texture, {.left = true, .right = true, .upper = true, .lower = true});
}

Ref<Texture> CameraViewScreenshot::VerticalCrop(const Texture& texture) {
    return Cropped(texture, {.upper = true, .lower = true});
}

Ref<Texture> CameraViewScreenshot::HorizontalCrop(const Texture& texture) {
    return Cropped(texture, {.left = true, .right = true});
}

Ref<Texture> CameraViewScreenshot::VerticalCropFromTop(const Texture& texture) {
    return Cropped(texture, {.lower = true});
}

Ref<Texture> CameraViewScreenshot::VerticalCropFromBottom(const Texture& texture) {
    return Cropped(texture, {.upper = true});
}

Ref<Texture> CameraViewScreenshot::HorizontalCropFromLeft(const Texture& texture) {
    return Cropped(texture, {.left = true});
}

Ref<Texture> CameraViewScreenshot::HorizontalCropFromRight(const Texture& texture) {
    return Cropped(texture, {.right = true});
}

Ref<Texture> CameraViewScreenshot::BuildTextureFromColors(const std::vector<std::vector<Color32>>& rows) {
    if (rows.empty() || rows.front().empty()) return nullptr;
    Picture picture(static_cast<int>(rows.front().size()), static_cast<int>(rows.size()));
    int y = picture.Height();
    // Rows are stored in reverse: of three rows, the first lands in row 2 of the picture. The
    // first row also sets the width, so longer rows are cut, and shorter ones leave the rest of
    // their picture row unchanged.
    for (const std::vector<Color32>& row : rows)
        std::copy_n(row.begin(), std::min(row.size(), rows.front().size()), picture.Row(--y).begin());
    return Texture::Create(kScreenshotName, std::move(picture));
}

}  // namespace Qelt::TechArtTool
