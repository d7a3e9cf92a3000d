#pragma once

#include "act/formations/Formation.h"

namespace Qelt {

/// All formations by name.
class FormationMgr {
public:
    /// Replaces all formations. Logs and skips a path that does not load, and a formation whose name is in use.
    static void Init(const std::vector<std::string>& formationAssetPaths);
    /// Logs an error and returns null if the name is unknown.
    static Ref<Formation> GetFormation(const std::string& name);
};

}  // namespace Qelt
