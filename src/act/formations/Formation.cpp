/*
 * Describes the stored fields of formations and their slots, and formats a slot as readable text.
 */
#include "act/formations/Formation.h"

#include "base/Format.h"
#include "engine/maths/MathsFields.h"
#include "engine/object/ObjectType.h"

namespace Qelt {
namespace {

// Rounds to one decimal, so (1, 0, 2.5) becomes "(1.0, 0.0, 2.5)". The text is too coarse to
// restore positions from.
std::string PositionText(Vector3 point) { return Format("({0:F1}, {1:F1}, {2:F1})", point.x, point.y, point.z); }

}  // namespace

REGISTER_TYPE(Formation);

void SlotFormation::Describe(Fields& fields) {
    fields.Field("name", &SlotFormation::name);
    fields.Field("position", &SlotFormation::position);
    fields.Field("unitsPosition", &SlotFormation::unitsPosition);
}

std::string SlotFormation::ToString() const {
    std::string text = Format("[Formation] {0} {1}", name, PositionText(position));
    // The line break comes before each unit, so the text has none at its end.
    for (const Vector3 unit : unitsPosition) text += "\n" + PositionText(unit);
    return text;
}

void Formation::Describe(Fields& fields) {
    fields.Field("name", &Formation::name);
    fields.Field("slotFormations", &Formation::slotFormations);
}

}  // namespace Qelt
