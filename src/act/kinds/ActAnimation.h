#pragma once

#include "act/actors/SpeedControlType.h"
#include "act/kinds/Staging.h"
#include "act/running/Act.h"

namespace Qelt::Act {

/// Plays an animation on an actor, until it finishes or another one replaces it. Ending the act does not stop it.
class ActAnimation final : public Act, public CustomAct {
public:
    ActAnimation(ActSet& actSet, const PropertiesParameter& para);

    bool Start() override;
    bool Update(const TimeDeltaInfo& info) override;

private:
    /// Returns false if the act names no animation.
    bool StartAnimation();

    bool isEnabled_;
    std::shared_ptr<Actor> actor_;
    std::string name_;
    /// Where to restart an animation that is already playing; below 0, it continues.
    float resetTimePosition_;
    bool isLoop_;
    bool isRandomStart_;
    SpeedControlType speedType_;
};

}  // namespace Qelt::Act
