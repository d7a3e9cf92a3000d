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
    /// `ResLow`, `ResHigh` and `DisplayModel` are paths of templates. A path that is missing in the table is replaced
    /// by the model's name.
    std::string ResLow;
    std::string ResHigh;
    std::string DisplayModel;
    float BattleScale = 1;
    float IntroScale = 1;
    /// The model's attribute "mbs". Despite the name of this field, the value is not inverted. Not used by the game.
    float InverseMBS = 1;
    /// The attributes of the element <hit_time>, such as "atk_close", in seconds. Contains all names in `kHitNames`
    /// (ModelTable.cpp). The value of a missing attribute is 0.
    std::map<std::string, float> HitTimes;
    std::map<std::string, ModelSoundEffectInfo> ActionSounds;
    /// The names of the model's act sets. The keys are "remote_set" and "close_set", if the model has them.
    std::map<std::string, std::string> AtkSet;

    /// Logs an error and returns an empty text if `quality` is invalid.
    std::string GetModelResName(ModelQuality quality) const;
};

}  // namespace Qelt
