#pragma once

#include "act/actors/SpeedControlType.h"
#include "act/kinds/Staging.h"
#include "act/running/Act.h"

namespace Qelt::Act {

/// Plays an animation on an actor, and lasts until that has ended or another has taken over. Its own end stops nothing.
class ActAnimation final : public Act, public CustomAct {
public:
    ActAnimation(ActSet& actSet, const PropertiesParameter& para);

    bool Start() override;
    bool Update(const TimeDeltaInfo& info) override;

private:
    /// False without a name.
    bool StartAnimation();

    bool isEnabled_;
    std::shared_ptr<Actor> actor_;
    std::string name_;
    /// Where an animation that is playing already begins again; below 0 it just goes on.
    float resetTimePosition_;
    bool isLoop_;
    bool isRandomStart_;
    SpeedControlType speedType_;
};

}  // namespace Qelt::Act
