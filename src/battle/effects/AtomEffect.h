#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"

class Particles;

namespace Game::Effect {

struct ParticleSystemData {
    Ref<Particles> particleSystem;
    /// The maximum number of particles while the level is applied.
    int setingEmitNum = 0;
    /// The maximum number of particles before the level was applied.
    int originEmitNum = 0;
};

/// The parts of an effect that are hidden or reduced at one render quality.
struct EffectQualityLevel {
    int GameQualityLevel = 0;
    /// Hidden while the level is applied.
    std::vector<Ref<SceneObject>> visibleObjectList;
    std::vector<ParticleSystemData> particleDataList;
};

class EffectQualitySetting {
public:
    std::vector<EffectQualityLevel> effectQualityList;

    /// Reverts the applied level and applies the one for `quality`. Does nothing if the quality is unchanged; the
    /// initial quality is 0.
    void SetEffectByQuality(int quality);
    void Revert();
    /// Returns the first level if none has that quality, and null if there are no levels.
    const EffectQualityLevel* GetEffectQualityLevelByQuality(int quality) const;
    int GetCurrentEffectQuality() const { return currentEffectQuality_; }

private:
    int currentEffectQuality_ = 0;
    std::optional<EffectQualityLevel> applied_;
};

/// Holds the quality levels of an effect's object. They are set by code, not by the template.
class AtomEffect : public Component {
public:
    EffectQualitySetting effectQualitySetting;
};

}  // namespace Game::Effect
