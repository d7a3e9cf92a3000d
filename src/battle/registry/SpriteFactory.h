#pragma once

#include <memory>

#include "engine/object/Ref.h"

class SpriteData;
class TActor;

/// Creates and starts all units.
class SpriteFactory {
public:
    /// Creates a unit for `data`, or reuses one from the camp's pool, and starts it. With `addQueue` the unit is
    /// started later. One such unit is started per frame. Returns null if `data` is null. A unit of the idle battle is
    /// destroyed with the returned pointer, since no list contains it.
    static std::shared_ptr<TActor> CreateSprite(std::shared_ptr<SpriteData> data, bool addQueue = false);
    static void OnSpriteStartup(Ref<TActor> actor);
};
