#pragma once

#include <memory>

#include "engine/object/Ref.h"

class SpriteData;
class TActor;

/// Where every unit comes from.
class SpriteFactory {
public:
    /// Takes a unit of the record's kind from its camp's pool, or makes one, and starts it: at once, or with `addQueue`
    /// in its turn, one a frame. Null without a record. A unit of the idle battle is the caller's alone.
    static std::shared_ptr<TActor> CreateSprite(std::shared_ptr<SpriteData> data, bool addQueue = false);
    static void OnSpriteStartup(Ref<TActor> actor);
};
