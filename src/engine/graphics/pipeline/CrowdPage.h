#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "engine/graphics/assets/Sprite.h"

/// A texture on the graphics card that collects copies of sprites from many atlases. Thousands of soldiers can then be
/// sorted by depth and still be drawn by one draw call. A sprite is copied when it is first drawn; its pixels must not
/// change afterwards.
///
/// When the page is nearly full, `MakeRoom` removes the oldest sprites. If the oldest sprites were added only recently,
/// `MakeRoom` creates a larger page instead, up to a maximum size.
class CrowdPage final : public Texture {
public:
    static CrowdPage& Current();
    /// Call this only between pictures, because it may invalidate all results of `Add`.
    static void MakeRoom();

    /// `firstShelf` is the number of the first shelf (row of sprites). Sprites store the number of their shelf, so a
    /// new page must not reuse the numbers of earlier pages.
    CrowdPage(int width, int height, int firstShelf);
    ~CrowdPage() override;

    /// Copies the sprite to the page unless it is there already, and returns its texture coordinates on the page.
    /// Returns nothing if the sprite is too large, there is no room, or the pixels cannot be read.
    std::optional<Rect> Add(Sprite& sprite);

private:
    /// A row of sprites of about the same height, filled from the left.
    struct Shelf {
        int top;
        int height;
        int filled;
        double madeAt;
    };
    struct PendingCopy {
        Ref<Sprite> sprite;
        /// The area of the copy, including its padding.
        PixelRect place;
    };

    /// Returns the top of the next shelf: below the newest one, or at the top of the page if there is no room below.
    /// Returns nothing if another shelf is still in that area.
    std::optional<int> RoomFor(int height) const;
    void RemoveOldest();
    GlTexture& Upload() override;

    /// Sorted by age, the oldest first. The first has the number `oldestShelf_`.
    std::deque<Shelf> shelves_;
    int oldestShelf_;
    std::vector<PendingCopy> pendingCopies_;
    std::unique_ptr<GlTexture> glTexture_;
};
