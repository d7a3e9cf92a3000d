#pragma once

namespace Game::Effect {

class EffectTarget;
class TSEffectRelation;

/// Keeps a large battle readable and quick: at most 20 projectiles show their hit effects at once, 10 on a weak device.
class EffectNumLimit {
public:
    /// Whether `effect` may show its hit on `target`; if so, it holds a place until it is no longer active. When all
    /// places are held the least important is hidden for it, unless the newcomer is less important still. Higher
    /// priorities count more, and then hits on the player's soldiers. The idle battle needs no places.
    static bool CheckShowRelationEffect(const EffectTarget* target, TSEffectRelation& effect);
};

}  // namespace Game::Effect
