#pragma once

#include "base/Describe.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Asset.h"

namespace Qelt {

/// A group of units in a formation.
struct SlotFormation {
    std::string name;
    /// Relative to the formation.
    Vector3 position;
    /// Relative to the slot.
    std::vector<Vector3> unitsPosition;

    static void Describe(Fields& fields);
    /// Returns one line for the slot and one for each unit.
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
