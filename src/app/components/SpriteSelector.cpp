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
    ShowSprite(std::ranges::min(std::views::iota(0, kFacings), {}, [&](int facing) {
        return Angle(Quaternion::Euler(0, static_cast<float>(180 + facing * 360 / kFacings), 0), rotation);
    }));
}

void SpriteSelector::WhenCreated() { m_SpriteRenderer = Owner().GetComponent<SpriteRenderer>(); }

void SpriteSelector::ShowSprite(int number) {
    if (m_SpriteRenderer && number >= 0 && number < std::ssize(sprites)) m_SpriteRenderer->sprite = sprites[number];
}

}  // namespace Wn3
