#pragma once

namespace Game::Effect {

class EffectTarget;
class TSEffectRelation;

/// Limits the number of projectiles that show hit effects at the same time: 20, or 10 on a weak device.
class EffectNumLimit {
public:
    /// Returns true if a projectile may show the hit effects `effect` on `target`. The projectile then counts towards
    /// the limit until its hit effects are inactive.
    /// When the limit is reached, the new projectile is compared with the counted projectile that has the lowest
    /// priority. If the new projectile has a lower priority, returns false. Otherwise hides the hit effects of the
    /// other projectile and returns true. If the priorities are equal, hits on the player's soldiers are preferred.
    /// The idle battle has no limit.
    static bool CheckShowRelationEffect(const EffectTarget* target, TSEffectRelation& effect);
};

}  // namespace Game::Effect
