#pragma once

#include <vector>

#include "engine/scene/Component.h"

class Texture;

namespace AB {

/// When created, stores the textures of all images on the component's object and on the objects below it.
class HookSpriteTextures : public Component {
public:
    std::vector<Ref<Texture>> textures;

private:
    void WhenCreated() override;
    void WhenDestroyed() override { textures.clear(); }
};

}  // namespace AB
