#pragma once

#include "act/formations/Formation.h"
#include "engine/scene/Component.h"

namespace Qelt::Utils {

/// Reads a formation off a tree of objects: the children of its object are the slots, and theirs the units.
class FormationBuilder : public Component {
public:
    /// Named after the object. The caller destroys it.
    Ref<Formation> GenerateFormation() const;
};

}  // namespace Qelt::Utils
