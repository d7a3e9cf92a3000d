#pragma once

namespace Game::Effect {

/// The interface of a unit for effects that hit it.
class EffectTarget {
public:
    struct Facts {
        bool isDead = false;
        bool isOfIdleBattle = false;
        /// 1 for the player's units, 2 for the enemy's, 0 for units of the idle battle on the home screen.
        int camp = 0;
        /// The id of the soldier. Changes when the unit is reused with new `SpriteData`.
        int id = 0;
    };

    virtual Facts FactsForEffects() const = 0;

protected:
    ~EffectTarget() = default;
};

}  // namespace Game::Effect
