#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"

class Particles;

namespace Game::Effect {

struct ParticleSystemData {
    Ref<Particles> particleSystem;
    /// The particles' greatest count while the level applies.
    int setingEmitNum = 0;
    /// The particles' greatest count before the level applied.
    int originEmitNum = 0;
};

/// What an effect goes without at one level of render quality.
struct EffectQualityLevel {
    int GameQualityLevel = 0;
    /// Hidden while the level applies.
    std::vector<Ref<SceneObject>> visibleObjectList;
    std::vector<ParticleSystemData> particleDataList;
};

class EffectQualitySetting {
public:
    std::vector<EffectQualityLevel> effectQualityList;

    /// Undoes the level that applies and applies the one for `quality`. At first the quality is 0 and no level applies.
    void SetEffectByQuality(int quality);
    void Revert();
    /// The first level if none is for that quality; null without levels.
    const EffectQualityLevel* GetEffectQualityLevelByQuality(int quality) const;
    int GetCurrentEffectQuality() const { return currentEffectQuality_; }

private:
    int currentEffectQuality_ = 0;
    std::optional<EffectQualityLevel> applied_;
};

/// Gives an effect's object its quality levels. They are set by code, not by the template.
class AtomEffect : public Component {
public:
    EffectQualitySetting effectQualitySetting;
};

}  // namespace Game::Effect
