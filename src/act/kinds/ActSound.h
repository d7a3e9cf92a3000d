#pragma once

#include <string>

#include "act/running/Act.h"

namespace Qelt::Act {

/// An act that plays a sound with the callback `ActMgr::ActSoundPlay`. The act lasts for the seconds in its property
/// "time", even if the callback plays nothing.
class ActSound final : public Act, public CustomAct {
public:
    ActSound(ActSet& actSet, const PropertiesParameter& para);

    bool Start() override;
    bool Update(const TimeDeltaInfo& info) override;

private:
    std::string name_;
    float volume_;
    float time_;
    float elapsed_ = 0;
};

}  // namespace Qelt::Act
