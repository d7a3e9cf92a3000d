#pragma once

#include <memory>

#include "engine/object/Ref.h"

class SpriteData;
class TActor;

/// Creates the units of the real and the idle battle.
class SpriteFactory {
public:
    /// Creates a unit for `data`, or reuses one from the camp's pool, and starts it. With `addQueue` the unit is
    /// started later. At most one such unit is started per frame. Returns null if `data` is null. No list contains a
    /// unit of the idle battle, so the caller must keep the returned pointer.
    static std::shared_ptr<TActor> CreateSprite(std::shared_ptr<SpriteData> data, bool addQueue = false);
    static void OnSpriteStartup(Ref<TActor> actor);
};
