#pragma once

namespace Game::Effect {

class EffectTarget;
class TSEffectRelation;

/// Limits the number of projectiles that show their hit effects at the same time: 20, or 10 on a weak device.
class EffectNumLimit {
public:
    /// Returns true if `effect` may show a hit on `target`. The effect then counts towards the limit until none of its
    /// hit effects is active. At the limit, hides the hit effects of the least important effect, or returns false if
    /// `effect` is even less important. The priority decides first, then whether the target is the player's soldier.
    /// Effects of the idle battle are not limited.
    static bool CheckShowRelationEffect(const EffectTarget* target, TSEffectRelation& effect);
};

}  // namespace Game::Effect
