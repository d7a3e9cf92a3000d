#pragma once

#include "act/kinds/PlacedEffectAct.h"

namespace Qelt::Act {

/// Shows an effect at a position, at an actor or on one of his bones. Its "fade_away" appears where the effect was
/// last.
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
