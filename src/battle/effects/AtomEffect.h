#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"

class Particles;

namespace Game::Effect {

struct ParticleSystemData {
    Ref<Particles> particleSystem;
    /// The maximum number of particles while this quality level is applied.
    int setingEmitNum = 0;
    /// The maximum number of particles before this quality level was applied.
    int originEmitNum = 0;
};

/// The parts of an effect that are hidden or reduced at one render quality.
struct EffectQualityLevel {
    int GameQualityLevel = 0;
    /// Despite the name, these objects are hidden while this quality level is applied.
    std::vector<Ref<SceneObject>> visibleObjectList;
    std::vector<ParticleSystemData> particleDataList;
};

class EffectQualitySetting {
public:
    std::vector<EffectQualityLevel> effectQualityList;

    /// Reverts the current quality level and applies the level for `quality`. Does nothing if the quality is unchanged.
    /// The initial quality is 0.
    void SetEffectByQuality(int quality);
    void Revert();
    /// Returns the first level if no level has that quality. Returns null if there are no levels.
    const EffectQualityLevel* GetEffectQualityLevelByQuality(int quality) const;
    int GetCurrentEffectQuality() const { return currentEffectQuality_; }

private:
    int currentEffectQuality_ = 0;
    std::optional<EffectQualityLevel> applied_;
};

/// Stores which parts of an effect to hide or reduce at each render quality. The levels can be set only by code, not by
/// the effect's template.
class AtomEffect : public Component {
public:
    EffectQualitySetting effectQualitySetting;
};

}  // namespace Game::Effect
