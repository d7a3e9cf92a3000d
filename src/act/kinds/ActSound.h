#pragma once

#include <string>

#include "act/running/Act.h"

namespace Qelt::Act {

/// Hands a sound to the host's `ActMgr::ActSoundPlay`, and lasts its time whether or not anybody plays it.
class ActSound final : public Act, public CustomAct {
public:
    ActSound(ActSet& actSet, const PropertiesParameter& para);

    bool Start() override;
    bool Update(const TimeDeltaInfo& info) override;

private:
    std::string name_;
    float volume_;
    float time_;
    float lived_ = 0;
};

}  // namespace Qelt::Act
