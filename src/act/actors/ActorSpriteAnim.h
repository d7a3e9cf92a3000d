#pragma once

#include "engine/scene/Component.h"

class Sprite;
class SpriteRenderer;

namespace Qelt::Act {

/// A renderer and the sprites that it can show.
struct ActorSpriteGroup {
    std::vector<Ref<Sprite>> m_Sprites;
    Ref<SpriteRenderer> m_SpriteRenderer;

    static void Describe(Fields& fields);
    /// Ignores an index out of range.
    void SetSprite(int spriteIdx) const;
};

/// Changes the sprites on the parts of a model.
class ActorSpriteAnim : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<ActorSpriteGroup> m_SpriteGroups;

    /// Ignores an index out of range.
    void SetSpriteGroup(int groupIdx, int spriteIdx) const;
};

}  // namespace Qelt::Act
