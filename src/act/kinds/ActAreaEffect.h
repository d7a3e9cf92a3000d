#pragma once

#include "act/kinds/PlacedEffectAct.h"

namespace Qelt::Act {

/// An act that shows an area effect (property "prefab"). When the act ends, shows the end effect (property
/// "end_effect") at the initial position of the area effect. Does not show the end effect if the area effect has an end
/// animation or was destroyed.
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
