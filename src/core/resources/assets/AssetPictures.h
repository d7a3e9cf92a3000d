#pragma once

#include <optional>

#include "engine/object/Ref.h"

class Sprite;

namespace AB {

/// Returns the picture of an asset: the sprite itself, a new sprite with the whole texture, or the sprite (possibly
/// empty) of a template's sprite renderer or image. Returns nothing for other assets.
std::optional<Ref<Sprite>> PictureOf(Ref<Object> asset);

}  // namespace AB
