#pragma once

namespace Game::Effect {

class EffectTarget;
class TSEffectRelation;

/// Limits the number of projectiles that show hit effects at the same time: 20, or 10 on a weak device.
class EffectNumLimit {
public:
    /// Returns true if `effect` may show a hit on `target`. The effect then counts towards the limit until all its hit
    /// effects are inactive. At the limit, hides the hit effects of the projectile with the lowest priority; if that is
    /// `effect`, returns false. If priorities are equal, hits on the player's soldiers are preferred. There is no limit
    /// for the idle battle on the home screen.
    static bool CheckShowRelationEffect(const EffectTarget* target, TSEffectRelation& effect);
};

}  // namespace Game::Effect
