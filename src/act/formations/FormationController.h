#pragma once

#include "act/formations/Formation.h"
#include "engine/scene/Component.h"

namespace Qelt {

/// Holds the formation that its object stands in.
class FormationController : public Component {
public:
    const Ref<Formation>& CurrentFormation() const { return formation_; }
    /// Takes the formation of that name in `FormationMgr`; an unknown name leaves none.
    void SetFormation(const std::string& formationId);

protected:
    /// A hook for when the formation has changed. It places nothing.
    virtual void BuildFormation() {}

private:
    Ref<Formation> formation_;
};

}  // namespace Qelt
