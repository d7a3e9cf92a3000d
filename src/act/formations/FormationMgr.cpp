/*
 * Loads formations into one table shared by the whole program, from which they are then fetched by
 * name. `Init` must run before `GetFormation` can find anything.
 */
#include "act/formations/FormationMgr.h"

#include <map>

#include "base/Immortal.h"
#include "core/log/D.h"
#include "core/resources/ResourceMgr.h"

namespace Qelt {
namespace {

Immortal<std::map<std::string, Ref<Formation>>> gFormationsByName;

}  // namespace

void FormationMgr::Init(const std::vector<std::string>& formationAssetPaths) {
    auto& formations = *gFormationsByName;
    formations.clear();
    for (const std::string& path : formationAssetPaths) {
        const Ref<Formation> formation = ResourceMgr::LoadResource<Formation>(path);
        // The key is the name inside the asset, not its path. `emplace` does not overwrite, so if
        // two assets share a name, the earlier path in the list wins.
        if (!formation)
            D::Error("[FormationMgr] Failed to load '{0}', it was ignored.", path);
        else if (!formations.emplace(formation->name, formation).second)
            D::Error("[FormationMgr] '{0}' repeats the name '{1}', it was ignored.", path, formation->name);
    }
}

Ref<Formation> FormationMgr::GetFormation(const std::string& name) {
    const auto& formations = *gFormationsByName;
    if (const auto found = formations.find(name); found != formations.end()) return found->second;
    D::Error("[FormationMgr] Formation not '" + name + "' found.");
    return nullptr;
}

}  // namespace Qelt
