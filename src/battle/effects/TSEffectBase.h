#pragma once

#include "engine/object/Ref.h"

namespace Game::Effect {

class TSEffect1;

/// One of the small parts that an effect's behaviour is divided into. It lives as long as its effect.
class TSEffectBase {
public:
    explicit TSEffectBase(TSEffect1& effect);
    TSEffectBase(const TSEffectBase&) = delete;
    TSEffectBase& operator=(const TSEffectBase&) = delete;
    virtual ~TSEffectBase() = default;

    TSEffect1& Effect() const;
    /// Lets go of the effect for good. Parts that are used again override it, and reset themselves instead.
    virtual void Clear() { effect_ = nullptr; }

protected:
    bool HasEffect() const { return static_cast<bool>(effect_); }

private:
    Ref<TSEffect1> effect_;
};

}  // namespace Game::Effect
