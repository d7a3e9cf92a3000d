#pragma once

#include <optional>

#include "engine/object/Ref.h"

class Sprite;

namespace AB {

/// The picture that a loaded asset stands for: a sprite itself, a new sprite over a whole texture, or what a template's
/// sprite renderer, or else its image, shows (which may be empty). Nothing for any other asset.
std::optional<Ref<Sprite>> PictureOf(Ref<Object> asset);

}  // namespace AB
