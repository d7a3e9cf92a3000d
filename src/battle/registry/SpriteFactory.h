#pragma once

#include <memory>

#include "engine/object/Ref.h"

class SpriteData;
class TActor;

/// Creates and starts all units.
class SpriteFactory {
public:
    /// Takes a unit of the record's kind from the camp's pool, or creates one, and starts it. With `addQueue` the start
    /// is queued, and one unit starts per frame. Returns null without a record. The result is the only owner of a unit
    /// of the idle battle.
    static std::shared_ptr<TActor> CreateSprite(std::shared_ptr<SpriteData> data, bool addQueue = false);
    static void OnSpriteStartup(Ref<TActor> actor);
};
