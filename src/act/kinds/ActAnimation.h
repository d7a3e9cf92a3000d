#pragma once

#include "act/actors/SpeedControlType.h"
#include "act/kinds/Staging.h"
#include "act/running/Act.h"

namespace Qelt::Act {

/// An act that plays an animation on an actor. The act ends when the animation finishes or another animation replaces
/// it. If the act is cancelled, the animation continues.
class ActAnimation final : public Act, public CustomAct {
public:
    ActAnimation(ActSet& actSet, const PropertiesParameter& para);

    bool Start() override;
    bool Update(const TimeDeltaInfo& info) override;

private:
    /// Returns false if the act has no animation name.
    bool StartAnimation();

    bool isEnabled_;
    std::shared_ptr<Actor> actor_;
    std::string name_;
    /// If the animation is already playing and does not loop, it restarts at this normalised time. If this time is
    /// below 0, the animation continues instead.
    float resetTimePosition_;
    bool isLoop_;
    bool isRandomStart_;
    SpeedControlType speedType_;
};

}  // namespace Qelt::Act
