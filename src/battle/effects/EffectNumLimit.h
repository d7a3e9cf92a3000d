#pragma once

namespace Game::Effect {

class EffectTarget;
class TSEffectRelation;

/// Limits the number of projectiles that show their hit effects at the same time: 20, or 10 on a weak device.
class EffectNumLimit {
public:
    /// Returns true if `effect` may show a hit on `target`. The effect then counts until it is no longer active. At the
    /// limit, the least important one is hidden, unless the new one is less important. The priority decides first, then
    /// whether the target is the player's soldier. Effects of the idle battle are not limited.
    static bool CheckShowRelationEffect(const EffectTarget* target, TSEffectRelation& effect);
};

}  // namespace Game::Effect
