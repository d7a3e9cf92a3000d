#pragma once

#include <vector>

#include "engine/scene/Component.h"

class Texture;

namespace AB {

/// When created, stores the textures of all images on its object and the objects below.
class HookSpriteTextures : public Component {
public:
    std::vector<Ref<Texture>> textures;

private:
    void WhenCreated() override;
    void WhenDestroyed() override { textures.clear(); }
};

}  // namespace AB
