#pragma once

#include "engine/graphics/SpriteRenderer.h"

namespace Wn3 {

/// Gives the sprite renderer on its object one of several sprites, by number or by the way something faces.
class SpriteSelector final : public Component {
public:
    static void Describe(Fields& fields);

    /// The first five are the facings, from a yaw of 180 degrees in steps of 72.
    std::vector<Ref<Sprite>> sprites;

    int Index() const { return index; }
    /// A number without a sprite is kept, and changes nothing that is seen.
    void SetIndex(int value);
    /// Shows the nearest facing, and leaves `Index` as it is.
    void SetRotation(Quaternion rotation);

private:
    void WhenCreated() override;
    void ShowSprite(int number);

    int index = 0;
    Ref<SpriteRenderer> m_SpriteRenderer;
};

}  // namespace Wn3
