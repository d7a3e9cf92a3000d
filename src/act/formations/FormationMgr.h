#pragma once

#include "act/formations/Formation.h"

namespace Qelt {

/// The formations by their names.
class FormationMgr {
public:
    /// Replaces the formations from before. A path that gives no formation, or one whose name is taken, is logged and
    /// left out.
    static void Init(const std::vector<std::string>& formationAssetPaths);
    /// An unknown name is logged and gives nothing.
    static Ref<Formation> GetFormation(const std::string& name);
};

}  // namespace Qelt
