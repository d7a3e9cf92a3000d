#pragma once

#include "act/kinds/PlacedEffectAct.h"

namespace Qelt::Act {

/// An act that shows an effect to mark an area. When the act ends, the effect in its property "end_effect" is shown at
/// the initial position of the first effect, unless the first effect plays an end animation or was destroyed.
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
