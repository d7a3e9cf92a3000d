/*
 * Hides objects and lowers particle maximums to suit a render quality, and undoes this before
 * another quality is applied. The applied level is a copy that also stores the original maximums,
 * which `Revert` needs to restore them.
 */
#include "battle/effects/AtomEffect.h"

#include <algorithm>

#include "base/SetIfNew.h"
#include "battle/effects/EffectControls.h"
#include "engine/particles/Particles.h"

namespace Game::Effect {

REGISTER_TYPE(AtomEffect);

void EffectQualitySetting::SetEffectByQuality(int quality) {
    if (!SetIfNew(currentEffectQuality_, quality)) return;
    // Must run before the new level is applied. Otherwise the lowered maximums would be saved as
    // the originals.
    Revert();
    const EffectQualityLevel* level = GetEffectQualityLevelByQuality(quality);
    applied_ = level ? std::optional(*level) : std::nullopt;
    if (!applied_) return;
    SetEachActive(applied_->visibleObjectList, false);
    for (auto& [particles, lowered, original] : applied_->particleDataList) {
        // If the maximum is 100 and the lowered value 30, the particles get 30 and `original`
        // keeps 100.
        if (particles) original = std::exchange(particles->maxCount, lowered);
    }
}

void EffectQualitySetting::Revert() {
    if (!applied_) return;
    SetEachActive(applied_->visibleObjectList, true);
    for (const ParticleSystemData& data : applied_->particleDataList) {
        if (data.particleSystem) data.particleSystem->maxCount = data.originEmitNum;
    }
}

const EffectQualityLevel* EffectQualitySetting::GetEffectQualityLevelByQuality(int quality) const {
    if (effectQualityList.empty()) return nullptr;
    const auto level = std::ranges::find(effectQualityList, quality, &EffectQualityLevel::GameQualityLevel);
    return level == effectQualityList.end() ? &effectQualityList.front() : &*level;
}

}  // namespace Game::Effect
