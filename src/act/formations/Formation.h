#pragma once

#include "base/Describe.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Asset.h"

namespace Qelt {

/// A group of units, which has one place (slot) in a formation.
struct SlotFormation {
    std::string name;
    /// The position in the space of the formation.
    Vector3 position;
    /// The positions of the units in the space of the slot.
    std::vector<Vector3> unitsPosition;

    static void Describe(Fields& fields);
    /// Returns one line for the slot and one for each unit.
    std::string ToString() const;
};

/// A named layout of several groups of units, stored in an ".asset" file.
class Formation : public Asset {
public:
    static void Describe(Fields& fields);

    std::string name;
    std::vector<SlotFormation> slotFormations;
};

}  // namespace Qelt
