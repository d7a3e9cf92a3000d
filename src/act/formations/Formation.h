#pragma once

#include "base/Describe.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Asset.h"

namespace Qelt {

/// The place of one group of units in a formation.
struct SlotFormation {
    std::string name;
    /// From the formation's origin.
    Vector3 position;
    /// From the slot.
    std::vector<Vector3> unitsPosition;

    static void Describe(Fields& fields);
    /// A line for the slot, and one for each unit.
    std::string ToString() const;
};

/// A named layout of slots, stored in an ".asset" file.
class Formation : public Asset {
public:
    static void Describe(Fields& fields);

    std::string name;
    std::vector<SlotFormation> slotFormations;
};

}  // namespace Qelt
