#pragma once

#include <string>

#include "act/running/Act.h"

namespace Qelt::Act {

/// An act that plays a sound with the callback `ActMgr::ActSoundPlay`. It lasts for the sound's time, even if the
/// callback plays nothing.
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
