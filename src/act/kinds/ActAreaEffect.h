#pragma once

#include "act/kinds/PlacedEffectAct.h"

namespace Qelt::Act {

/// Shows an effect that marks an area. When the act ends, "end_effect" appears at the effect's initial position.
class ActAreaEffect final : public PlacedEffectAct, public CustomAct {
public:
    ActAreaEffect(ActSet& actSet, const PropertiesParameter& para);

    bool Start() override;
    bool Update(const TimeDeltaInfo& info) override;

private:
    bool takesBoneRotation_;
    bool followsBone_;
    bool isAtCentre_;
    Vector3 centre_;
    std::string endEffect_;
};

}  // namespace Qelt::Act
