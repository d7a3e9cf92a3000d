/*
 * Packs copies of small sprites into one shared texture, on horizontal shelves that are filled
 * from the left. `Hold` reserves a place and answers its coordinates at once, while the pixels
 * wait in `deliveries_` until `Upload` sends them. `MakeRoom` swaps a nearly full page for an
 * empty one and must therefore run before a picture is gathered.
 */
#include "engine/graphics/CrowdPage.h"

#include <algorithm>

#include "engine/graphics/gl/GlTexture.h"

namespace {

constexpr int kFirstCrowdPageSide = 2048;
constexpr int kLargestCrowdPageSide = 4096;
/// Larger sprites would fill the page for the sake of a few draw calls.
constexpr int kLargestCrowdSprite = 500;
/// Rows that are kept free for what one picture may add.
constexpr int kSpareRows = 256;
/// About a long fight.
constexpr double kSecondsInUse = 60;
/// Shelves come in few heights, so that each is soon full.
constexpr int kShelfStep = 8;
constexpr int kCrowdPadding = SpriteSheet::kPadding;

constinit Ref<CrowdPage> currentCrowdPage;

// 37 with a step of 8 gives 44 / 8 * 8 = 40; a multiple of the step stays as it is.
int RoundedUp(int length, int step) { return (length + step - 1) / step * step; }

/// The sprite's pixels inside a padding that repeats its edge.
Picture Padded(const Picture& source, const PixelRect& area, int width, int height) {
    Picture padded(width, height);
    for (int y = 0; y < height; ++y) {
        // Clamping repeats the edge rows in the padding and in whatever rounding has added, so
        // that filtering at the border does not mix in a neighbouring sprite.
        const auto from = source.Row(area.y + std::clamp(y - kCrowdPadding, 0, area.height - 1)).subspan(area.x);
        const std::span<Color32> to = padded.Row(y);
        for (int x = 0; x < width; ++x) to[x] = from[std::clamp(x - kCrowdPadding, 0, area.width - 1)];
    }
    return padded;
}

}  // namespace

CrowdPage& CrowdPage::Current() {
    if (!currentCrowdPage) currentCrowdPage = Asset::Create<CrowdPage>(kFirstCrowdPageSide, kFirstCrowdPageSide);
    return *currentCrowdPage;
}

void CrowdPage::MakeRoom() {
    if (!currentCrowdPage || !currentCrowdPage->IsNearlyFull()) return;
    int width = currentCrowdPage->Width();
    int height = currentCrowdPage->Height();
    // Doubling the shorter side takes a page from 2048 x 2048 to 4096 x 2048, then to 4096 x 4096,
    // where it stays.
    int& shorter = width > height ? height : width;
    if (Time::UnscaledSeconds() - currentCrowdPage->madeAt_ < kSecondsInUse)
        shorter = std::min(2 * shorter, kLargestCrowdPageSide);
    // The new page has another instance id, so `crowdEdition_` no longer matches and `Hold` places
    // each sprite afresh.
    Destroy(std::exchange(currentCrowdPage, Asset::Create<CrowdPage>(width, height)));
}

CrowdPage::CrowdPage(int width, int height) : Texture(width, height) { SetFilter(TextureFilter::Mipmapped); }

CrowdPage::~CrowdPage() = default;

// A page 2048 high counts as nearly full once 1792 rows are used.
bool CrowdPage::IsNearlyFull() const { return usedHeight_ + kSpareRows >= Height(); }

std::optional<Rect> CrowdPage::Hold(Sprite& sprite) {
    if (sprite.crowdEdition_ == InstanceId()) return sprite.crowdUv_;
    const Ref<Texture> texture = sprite.GetTexture();
    const PixelRect& area = sprite.Area();
    if (!texture || !texture->HasPixels(area) || std::min(area.width, area.height) < 1 ||
        std::max(area.width, area.height) > kLargestCrowdSprite) {
        return std::nullopt;
    }
    const std::optional<PixelRect> place = Reserve(RoundedUp(area.width + 2 * kCrowdPadding, kCrowdPadding),
                                                   RoundedUp(area.height + 2 * kCrowdPadding, kShelfStep));
    if (!place) return std::nullopt;
    deliveries_.push_back({sprite, *place});
    sprite.crowdEdition_ = InstanceId();
    return sprite.crowdUv_ = UvOf({place->x + kCrowdPadding, place->y + kCrowdPadding, area.width, area.height});
}

std::optional<PixelRect> CrowdPage::Reserve(int width, int height) {
    auto shelf = std::ranges::find_if(
        shelves_, [&](const Shelf& each) { return each.height == height && each.filled + width <= Width(); });
    if (shelf == shelves_.end()) {
        // `usedHeight_` advances even if the shelf does not fit. With 2000 of 2048 rows used and a
        // height of 56, it becomes 2048, so that `IsNearlyFull` holds and the next `MakeRoom`
        // replaces the page.
        const int top = std::exchange(usedHeight_, std::min(usedHeight_ + height, Height()));
        if (top + height > Height()) return std::nullopt;
        shelf = shelves_.insert(shelf, {top, height, 0});
    }
    return PixelRect{std::exchange(shelf->filled, shelf->filled + width), shelf->top, width, height};
}

GlTexture& CrowdPage::Upload() {
    if (!onCard_) onCard_ = GlTexture::WithAllLevels(Width(), Height());
    for (const auto& [sprite, place] : deliveries_) {
        const Ref<Texture> texture = sprite ? sprite->GetTexture() : nullptr;
        // The sprite or its pixels may have gone since `Hold`; its place then stays unfilled.
        if (!texture || !texture->HasPixels(sprite->Area())) continue;
        // Places count rows from the top, but the upload counts from the bottom: in a page 2048
        // high, a place at y = 0 with height 40 goes to 2008.
        onCard_->SendToAllLevels(Padded(texture->Pixels(), sprite->Area(), place.width, place.height), place.x,
                                 Height() - place.y - place.height);
    }
    deliveries_.clear();
    return *onCard_;
}
