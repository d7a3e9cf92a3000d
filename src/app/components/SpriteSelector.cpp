/*
 * Both public setters end in `ShowSprite`, which ignores numbers without a sprite and objects
 * without a renderer.
 */
#include "app/components/SpriteSelector.h"

#include <algorithm>
#include <ranges>

#include "engine/scene/SceneObject.h"

namespace Wn3 {

REGISTER_TYPE(SpriteSelector);

void SpriteSelector::Describe(Fields& fields) {
    fields.Field("index", &SpriteSelector::index);
    fields.Field("sprites", &SpriteSelector::sprites);
}

void SpriteSelector::SetIndex(int value) {
    index = value;
    ShowSprite(value);
}

void SpriteSelector::SetRotation(Quaternion rotation) {
    constexpr int kFacings = 5;
    // Compares the rotation with five yaw angles, 72 degrees apart, and takes the number of the
    // closest. For a yaw of 40 degrees, facing 3 wins: 180 + 216 = 396, which is 36 degrees, only
    // 4 away.
    ShowSprite(std::ranges::min(std::views::iota(0, kFacings), {}, [&](int facing) {
        return Angle(Quaternion::Euler(0, static_cast<float>(180 + facing * 360 / kFacings), 0), rotation);
    }));
}

void SpriteSelector::ShowSprite(int number) {
    const auto renderer = Owner().GetComponent<SpriteRenderer>();
    if (renderer && number >= 0 && number < std::ssize(sprites)) renderer->sprite = sprites[number];
}

}  // namespace Wn3
