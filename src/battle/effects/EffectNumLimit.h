#pragma once

namespace Game::Effect {

class EffectTarget;
class TSEffectRelation;

/// Limits the number of projectiles that show hit effects at the same time: 20, or 10 on a weak device.
class EffectNumLimit {
public:
    /// Returns true if the projectile may show its hit effects on `target`. When the limit is reached, the new
    /// projectile replaces the projectile with the lowest priority, whose hit effects are then hidden. Returns false if
    /// the new projectile has an even lower priority. If the priorities are equal, hits on the player's soldiers are
    /// preferred. The idle battle has no limit.
    static bool CheckShowRelationEffect(const EffectTarget* target, TSEffectRelation& effect);
};

}  // namespace Game::Effect
