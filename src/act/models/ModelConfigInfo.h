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

/// What the model table knows of one model.
struct ModelConfigInfo {
    std::string ID;
    std::string Name;
    /// Like `ResHigh` and `DisplayModel` the path of a template, which is the model's name unless the table says
    /// otherwise.
    std::string ResLow;
    std::string ResHigh;
    std::string DisplayModel;
    float BattleScale = 1;
    float IntroScale = 1;
    /// The model's "mbs" as it is written, not inverted.
    float InverseMBS = 1;
    /// Seconds into an animation, such as "atk_close" and "cast_hit". All ten names are always there.
    std::map<std::string, float> HitTimes;
    /// By the name of the action.
    std::map<std::string, ModelSoundEffectInfo> ActionSounds;
    /// The names of act sets under "remote_set" and "close_set", as far as the model has them.
    std::map<std::string, std::string> AtkSet;

    /// A value that is no quality is logged and gives an empty text.
    std::string GetModelResName(ModelQuality quality) const;
};

}  // namespace Qelt
