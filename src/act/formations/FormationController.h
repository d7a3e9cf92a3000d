#pragma once

#include "act/formations/Formation.h"
#include "engine/scene/Component.h"

namespace Qelt {

/// Stores the current formation of its object.
class FormationController : public Component {
public:
    const Ref<Formation>& CurrentFormation() const { return formation_; }
    /// Gets the formation from `FormationMgr`. An unknown name clears the current formation.
    void SetFormation(const std::string& formationId);

protected:
    /// Called by `SetFormation`, unless the same formation is already set. Does nothing by default; a derived class can
    /// move the units.
    virtual void BuildFormation() {}

private:
    Ref<Formation> formation_;
};

}  // namespace Qelt
