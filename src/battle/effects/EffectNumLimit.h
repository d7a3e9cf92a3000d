#pragma once

namespace Game::Effect {

class EffectTarget;
class TSEffectRelation;

/// Limits the number of projectiles that show hit effects at the same time: 20, or 10 on a weak device.
class EffectNumLimit {
public:
    /// Returns true if a projectile may show its hit effects, `effect`, on `target`. The projectile then counts towards
    /// the limit until its hit effects are inactive. When the limit is reached, only the projectiles with the highest
    /// priorities keep their hit effects: either this function returns false, or it hides the hit effects of another
    /// projectile. If priorities are equal, hits on the player's soldiers are preferred. The idle battle has no limit.
    static bool CheckShowRelationEffect(const EffectTarget* target, TSEffectRelation& effect);
};

}  // namespace Game::Effect
