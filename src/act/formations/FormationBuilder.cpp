/*
 * Builds a formation asset from the names and positions of the object's children and
 * grandchildren.
 */
#include "act/formations/FormationBuilder.h"

#include "engine/scene/SceneObject.h"

namespace Qelt::Utils {

REGISTER_TYPE(FormationBuilder);

Ref<Formation> FormationBuilder::GenerateFormation() const {
    const Ref<Formation> formation = Asset::Create<Formation>();
    formation->name = Owner().Name();
    for (const Ref<SceneObject>& slot : Owner().Children()) {
        std::vector<Vector3> units;
        // Local positions keep each unit relative to its slot, as `unitsPosition` requires.
        for (const Ref<SceneObject>& unit : slot->Children()) units.push_back(unit->LocalPosition());
        formation->slotFormations.push_back({slot->Name(), slot->LocalPosition(), std::move(units)});
    }
    return formation;
}

}  // namespace Qelt::Utils
