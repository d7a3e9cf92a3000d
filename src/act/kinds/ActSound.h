#pragma once

#include <string>

#include "act/running/Act.h"

namespace Qelt::Act {

/// Passes a sound to the host's `ActMgr::ActSoundPlay`. Lasts as long as the sound, even if the host does not play it.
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
