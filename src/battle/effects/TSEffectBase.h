#pragma once

#include "engine/object/Ref.h"

namespace Game::Effect {

class TSEffect1;

/// The base class for the parts of a `TSEffect1`, such as its sound or its movement. The effect owns its parts.
class TSEffectBase {
public:
    explicit TSEffectBase(TSEffect1& effect);
    TSEffectBase(const TSEffectBase&) = delete;
    TSEffectBase& operator=(const TSEffectBase&) = delete;
    virtual ~TSEffectBase() = default;

    TSEffect1& Effect() const;
    /// Detaches the part from its effect. Reusable parts override this and reset their state instead.
    virtual void Clear() { effect_ = nullptr; }

protected:
    bool HasEffect() const { return static_cast<bool>(effect_); }

private:
    Ref<TSEffect1> effect_;
};

}  // namespace Game::Effect
