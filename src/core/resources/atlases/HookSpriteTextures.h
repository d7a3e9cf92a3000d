#pragma once

#include <vector>

#include "engine/scene/Component.h"

class Texture;

namespace AB {

/// Stores the textures that the images below it show when it is created, one for each image.
class HookSpriteTextures : public Component {
public:
    std::vector<Ref<Texture>> textures;

private:
    void WhenCreated() override;
    void WhenDestroyed() override { textures.clear(); }
};

}  // namespace AB
