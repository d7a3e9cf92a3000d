#pragma once

#include <optional>
#include <vector>

#include "engine/graphics/Sprite.h"
#include "engine/loop/Time.h"

/// One texture on the graphics card into which the sprites of a crowd are copied when they are first drawn. Figures
/// from many atlases can then stand in any order and still cost one draw call. Their pixels must not change afterwards.
///
/// A page that is nearly full gives way, between two pictures, to an empty one: to a larger one only if it has filled so
/// fast that its sprites are still in use.
class CrowdPage final : public Texture {
public:
    static CrowdPage& Current();
    /// Before a picture is gathered. It may void all that `Hold` has answered, and the page itself.
    static void MakeRoom();

    CrowdPage(int width, int height);
    ~CrowdPage() override;

    /// The texture coordinates of the copy. Nothing for a sprite that does not fit, or has no pixels in memory.
    std::optional<Rect> Hold(Sprite& sprite);

private:
    /// A strip of the page that is filled from the left with sprites of about its height.
    struct Shelf {
        int top;
        int height;
        int filled;
    };
    struct Delivery {
        Ref<Sprite> sprite;
        /// With the padding.
        PixelRect place;
    };

    bool IsNearlyFull() const;
    std::optional<PixelRect> Reserve(int width, int height);
    GlTexture& Upload() override;

    const double madeAt_ = Time::UnscaledSeconds();
    std::vector<Shelf> shelves_;
    /// Where the last shelf ends.
    int usedHeight_ = 0;
    /// What the graphics card has not got yet.
    std::vector<Delivery> deliveries_;
    std::unique_ptr<GlTexture> onCard_;
};
