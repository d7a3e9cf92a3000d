/*
 * Holds references to the textures that a tree of images shows at creation, until the component is
 * destroyed.
 */
#include "core/resources/atlases/HookSpriteTextures.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/graphics/Image.h"

namespace AB {

REGISTER_TYPE(HookSpriteTextures);

void HookSpriteTextures::WhenCreated() {
    for (const Ref<Image>& image : Owner().GetComponentsBelow<Image>(Among::All)) {
        if (image->GetSprite()) textures.push_back(image->GetSprite()->GetTexture());
    }
}

}  // namespace AB
