#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "engine/graphics/assets/Sprite.h"

/// One texture on the graphics card into which the sprites of a crowd are copied when they are first drawn. Figures
/// from many atlases can then stand in any order and still cost one draw call. Their pixels must not change afterwards.
///
/// Between two pictures, a page that is nearly full forgets what it has held for longest. If that is still in use, a
/// larger page takes its place.
class CrowdPage final : public Texture {
public:
    static CrowdPage& Current();
    /// To be called before a picture is gathered. It may void all that `Hold` has answered, and the page itself.
    static void MakeRoom();

    /// `firstShelf` is a number that no shelf of an earlier page has had: sprites remember them.
    CrowdPage(int width, int height, int firstShelf);
    ~CrowdPage() override;

    /// The texture coordinates of the sprite's copy. Nothing for a sprite that does not fit, or has no pixels in
    /// memory.
    std::optional<Rect> Hold(Sprite& sprite);

private:
    /// A strip of the page that is filled from the left with sprites of about its height.
    struct Shelf {
        int top;
        int height;
        int filled;
        double madeAt;
    };
    struct Delivery {
        Ref<Sprite> sprite;
        /// Where the copy lies, with its padding.
        PixelRect place;
    };

    /// The top of the next shelf: below the newest one or, where the page ends, at its top again.
    std::optional<int> RoomFor(int height) const;
    void ForgetOldest();
    GlTexture& Upload() override;

    /// The oldest first, numbered from `oldestShelf_`.
    std::deque<Shelf> shelves_;
    int oldestShelf_;
    /// What the graphics card has not got yet.
    std::vector<Delivery> deliveries_;
    std::unique_ptr<GlTexture> onCard_;
};
