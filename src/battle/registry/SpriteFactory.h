#pragma once

#include <memory>

#include "engine/object/Ref.h"

class SpriteData;
class TActor;

/// Creates the units of the real and the idle battle.
class SpriteFactory {
public:
    /// Creates a unit for `data`, or reuses a unit from the camp's pool, and starts the unit. With `addQueue`, the unit
    /// is started later, and at most one such unit is started per frame. Returns null if `data` is null. The caller
    /// must keep the pointer to a unit of the idle battle, because nothing else owns the unit.
    static std::shared_ptr<TActor> CreateSprite(std::shared_ptr<SpriteData> data, bool addQueue = false);
    static void OnSpriteStartup(Ref<TActor> actor);
};
