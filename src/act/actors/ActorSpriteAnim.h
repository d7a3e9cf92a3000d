#pragma once

#include "engine/scene/Component.h"

class Sprite;
class SpriteRenderer;

namespace Qelt::Act {

/// A renderer and the sprites that it may show.
struct ActorSpriteGroup {
    std::vector<Ref<Sprite>> m_Sprites;
    Ref<SpriteRenderer> m_SpriteRenderer;

    static void Describe(Fields& fields);
    /// An index outside the sprites changes nothing.
    void SetSprite(int spriteIdx) const;
};

/// Lets code choose the pictures of a model's parts by number.
class ActorSpriteAnim : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<ActorSpriteGroup> m_SpriteGroups;

    /// An index outside the groups changes nothing.
    void SetSpriteGroup(int groupIdx, int spriteIdx) const;
};

}  // namespace Qelt::Act
