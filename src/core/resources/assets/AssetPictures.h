#pragma once

#include <optional>

#include "engine/object/Ref.h"

class Sprite;

namespace AB {

/// Returns a sprite that shows the asset. The asset can be a sprite, a texture, or a template with a sprite renderer or
/// an image. The sprite of a template may be empty. Returns nothing for other assets.
std::optional<Ref<Sprite>> PictureOf(Ref<Object> asset);

}  // namespace AB
