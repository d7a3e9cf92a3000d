#pragma once

#include <map>
#include <string>

#include "base/Enum.h"

namespace Qelt {

DESCRIBED_ENUM(ModelQuality, High = 1, Low = 2);

struct ModelSoundEffectInfo {
    std::string ActionName;
    std::string SoundName;
};

/// A model in the model table.
struct ModelConfigInfo {
    std::string ID;
    std::string Name;
    /// `ResLow`, `ResHigh` and `DisplayModel` are paths of templates. If the table has none, they contain the model's
    /// name.
    std::string ResLow;
    std::string ResHigh;
    std::string DisplayModel;
    float BattleScale = 1;
    float IntroScale = 1;
    /// The attribute "mbs" of the model in the table. Despite the field's name, the value is not inverted.
    float InverseMBS = 1;
    /// The time at which an animation such as "atk_close" or "cast_hit" hits its target, in seconds after its start.
    /// Always contains all ten names.
    std::map<std::string, float> HitTimes;
    /// The keys are action names.
    std::map<std::string, ModelSoundEffectInfo> ActionSounds;
    /// The names of the model's act sets. The keys are "remote_set" and "close_set", if the model has them.
    std::map<std::string, std::string> AtkSet;

    /// Logs an error and returns an empty text if `quality` is invalid.
    std::string GetModelResName(ModelQuality quality) const;
};

}  // namespace Qelt
