#pragma once

#include "engine/graphics/SpriteRenderer.h"

namespace Wn3 {

/// Selects the sprite that this object's sprite renderer shows, by index or by a rotation.
class SpriteSelector final : public Component {
public:
    static void Describe(Fields& fields);

    /// `SetRotation` uses the first five sprites. They must show the object at the yaw angles 180, 252, 324, 36 and 108
    /// degrees, in this order.
    std::vector<Ref<Sprite>> sprites;

    int Index() const { return index; }
    /// If there is no sprite with this index, changes only `Index`.
    void SetIndex(int value);
    /// Shows the sprite with the nearest yaw angle. Does not change `Index`.
    void SetRotation(Quaternion rotation);

private:
    void ShowSprite(int number);

    int index = 0;
};

}  // namespace Wn3
