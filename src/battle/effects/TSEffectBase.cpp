/*
 * Links a part to its effect; `Effect` needs that link to be set.
 */
#include "battle/effects/TSEffectBase.h"

#include "battle/effects/TSEffect1.h"

namespace Game::Effect {

TSEffectBase::TSEffectBase(TSEffect1& effect) : effect_(effect) {}

TSEffect1& TSEffectBase::Effect() const { return *effect_; }

}  // namespace Game::Effect
