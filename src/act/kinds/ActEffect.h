#pragma once

#include "act/kinds/PlacedEffectAct.h"

namespace Qelt::Act {

/// An act that shows a main effect (property "prefab") at a position, on an actor or on a bone. When the act ends,
/// shows the final effect (property "fade_away") at the last position of the main effect. Does not show the final
/// effect if the main effect has an end animation or was destroyed.
class ActEffect final : public PlacedEffectAct, public CustomAct {
public:
    ActEffect(ActSet& actSet, const PropertiesParameter& para);

    bool Start() override;
    bool Update(const TimeDeltaInfo& info) override;
    void End(bool isCancel) override;

private:
    Vector3 targetPosition_;
    Vector3 scale_;
    std::string fadeAway_;
};

}  // namespace Qelt::Act
