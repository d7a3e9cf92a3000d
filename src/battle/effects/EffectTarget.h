#pragma once

namespace Game::Effect {

/// A unit, as far as the effects that hit it are concerned.
class EffectTarget {
public:
    struct Facts {
        bool isDead = false;
        bool isOfIdleBattle = false;
        /// 1 is the player's, 2 the enemy's.
        int camp = 0;
    };

    virtual Facts FactsForEffects() const = 0;

protected:
    ~EffectTarget() = default;
};

}  // namespace Game::Effect
