/*
 * Shows a chosen sprite on one part of a model: the group index selects the renderer, and the
 * sprite index selects its picture.
 */
#include "act/actors/ActorSpriteAnim.h"

#include "engine/graphics/SpriteRenderer.h"

namespace Qelt::Act {

REGISTER_TYPE(ActorSpriteAnim);

void ActorSpriteGroup::Describe(Fields& fields) {
    fields.Field("m_Sprites", &ActorSpriteGroup::m_Sprites);
    fields.Field("m_SpriteRenderer", &ActorSpriteGroup::m_SpriteRenderer);
}

void ActorSpriteGroup::SetSprite(int spriteIdx) const {
    // With three sprites, 0 to 2 are accepted, while -1 and 3 leave the renderer's present sprite
    // in place.
    if (m_SpriteRenderer && spriteIdx >= 0 && spriteIdx < std::ssize(m_Sprites))
        m_SpriteRenderer->sprite = m_Sprites[spriteIdx];
}

void ActorSpriteAnim::Describe(Fields& fields) { fields.Field("m_SpriteGroups", &ActorSpriteAnim::m_SpriteGroups); }

void ActorSpriteAnim::SetSpriteGroup(int groupIdx, int spriteIdx) const {
    if (groupIdx >= 0 && groupIdx < std::ssize(m_SpriteGroups)) m_SpriteGroups[groupIdx].SetSprite(spriteIdx);
}

}  // namespace Qelt::Act
