#pragma once

#include "act/formations/Formation.h"
#include "engine/scene/Component.h"

namespace Qelt::Utils {

/// Creates a formation from a tree of objects: the children of its object are the slots, and the children of the slots
/// are the units.
class FormationBuilder : public Component {
public:
    /// Returns a new formation with the name of the object. The caller must destroy the formation.
    Ref<Formation> GenerateFormation() const;
};

}  // namespace Qelt::Utils
