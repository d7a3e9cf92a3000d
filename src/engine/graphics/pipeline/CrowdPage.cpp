#include "engine/graphics/pipeline/CrowdPage.h"

#include <algorithm>

#include "engine/graphics/Graphics.h"
#include "engine/graphics/gl/GlTexture.h"
#include "engine/loop/Time.h"

namespace {

constexpr int kFirstCrowdPageSide = 2048;
constexpr int kLargestCrowdPageSide = 4096;
/// Larger sprites would fill the page but save few draw calls.
constexpr int kLargestCrowdSprite = 500;
/// The height that is kept free for the sprites that one frame may add, in pixels.
constexpr int kSpareRows = 256;
/// If the page is full and its oldest sprites were added less than this time ago, they are probably still in use.
/// `MakeRoom` then creates a larger page, if possible, instead of removing them.
constexpr double kSecondsInUse = 1;
/// The heights of shelves (rows of sprites) are multiples of this number, so that sprites of similar height share a
/// shelf.
constexpr int kShelfStep = 8;
constexpr int kCrowdPadding = SpriteSheet::kPadding;

constinit Ref<CrowdPage> gCrowdPage;

int RoundedUp(int length, int step) { return (length + step - 1) / step * step; }

/// Copies the sprite's pixels and repeats the edge pixels in the padding.
Picture Padded(const Picture& source, const PixelRect& area, int width, int height) {
    Picture padded(width, height);
    for (int y = 0; y < height; ++y) {
        const auto from = source.Row(area.y + std::clamp(y - kCrowdPadding, 0, area.height - 1)).subspan(area.x);
        const std::span<Color32> to = padded.Row(y);
        for (int x = 0; x < width; ++x) to[x] = from[std::clamp(x - kCrowdPadding, 0, area.width - 1)];
    }
    return padded;
}

}  // namespace

CrowdPage& CrowdPage::Current() {
    if (!gCrowdPage) gCrowdPage = Asset::Create<CrowdPage>(kFirstCrowdPageSide, kFirstCrowdPageSide, 1);
    return *gCrowdPage;
}

void CrowdPage::MakeRoom() {
    if (!gCrowdPage || gCrowdPage->RoomFor(kSpareRows)) return;
    CrowdPage& full = *gCrowdPage;
    const bool isInUse = Time::UnscaledSeconds() - full.shelves_.front().madeAt < kSecondsInUse;
    if (!isInUse || full.Height() == kLargestCrowdPageSide) return full.RemoveOldest();
    // Double the area: a square page becomes twice as wide, and any other page becomes square.
    const bool isSquare = full.Width() == full.Height();
    const int width = isSquare ? 2 * full.Width() : full.Width();
    const int height = isSquare ? full.Height() : full.Width();
    const int nextShelf = full.oldestShelf_ + static_cast<int>(full.shelves_.size());
    Destroy(std::exchange(gCrowdPage, Asset::Create<CrowdPage>(width, height, nextShelf)));
}

CrowdPage::CrowdPage(int width, int height, int firstShelf) : Texture(width, height), oldestShelf_(firstShelf) {
    SetFilter(TextureFilter::Mipmapped);
}

CrowdPage::~CrowdPage() = default;

std::optional<int> CrowdPage::RoomFor(int height) const {
    const int end = shelves_.empty() ? 0 : shelves_.back().top + shelves_.back().height;
    const int top = end + height > Height() ? 0 : end;
    const bool isFree = std::ranges::none_of(
        shelves_, [&](const Shelf& shelf) { return shelf.top < top + height && top < shelf.top + shelf.height; });
    return isFree ? std::optional(top) : std::nullopt;
}

void CrowdPage::RemoveOldest() {
    while (!RoomFor(Height() / 4)) {
        shelves_.pop_front();
        ++oldestShelf_;
    }
    // Repaint the whole screen. New sprites can get the texture coordinates of removed sprites, so comparing the
    // coordinates would not detect the change.
    Graphics::Invalidate();
}

std::optional<Rect> CrowdPage::Add(Sprite& sprite) {
    if (sprite.crowdShelf_ >= oldestShelf_) return sprite.crowdUv_;
    const Ref<Texture> texture = sprite.GetTexture();
    const PixelRect& area = sprite.Area();
    if (!texture || !texture->HasPixels(area) || std::min(area.width, area.height) < 1 ||
        std::max(area.width, area.height) > kLargestCrowdSprite) {
        return std::nullopt;
    }
    const int width = RoundedUp(area.width + 2 * kCrowdPadding, kCrowdPadding);
    const int height = RoundedUp(area.height + 2 * kCrowdPadding, kShelfStep);
    auto shelf = std::ranges::find_if(
        shelves_, [&](const Shelf& each) { return each.height == height && each.filled + width <= Width(); });
    if (shelf == shelves_.end()) {
        const std::optional<int> top = RoomFor(height);
        if (!top) return std::nullopt;
        shelf = shelves_.insert(shelf, {*top, height, 0, Time::UnscaledSeconds()});
    }
    const PixelRect place{std::exchange(shelf->filled, shelf->filled + width), shelf->top, width, height};
    pendingCopies_.push_back({sprite, place});
    sprite.crowdShelf_ = oldestShelf_ + static_cast<int>(shelf - shelves_.begin());
    return sprite.crowdUv_ = UvOf({place.x + kCrowdPadding, place.y + kCrowdPadding, area.width, area.height});
}

GlTexture& CrowdPage::Upload() {
    if (!glTexture_) glTexture_ = GlTexture::WithMipmaps(Width(), Height());
    for (const auto& [sprite, place] : pendingCopies_) {
        const Ref<Texture> texture = sprite ? sprite->GetTexture() : nullptr;
        if (!texture || !texture->HasPixels(sprite->Area())) continue;
        glTexture_->UploadWithMipmaps(Padded(texture->Pixels(), sprite->Area(), place.width, place.height), place.x,
                                      Height() - place.y - place.height);
    }
    pendingCopies_.clear();
    return *glTexture_;
}
