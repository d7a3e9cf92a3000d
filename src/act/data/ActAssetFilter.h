#pragma once

#include "base/Describe.h"
#include "engine/object/Asset.h"

namespace Qelt::Act {

struct ActAsset {
    static void Describe(Fields& fields);

    /// The path of an `ActSetData`.
    std::string path;
    /// Stored but not used: `ActMgr` also loads excluded sets.
    bool excluded = false;
};

/// The list of act sets that `ActMgr` loads.
class ActAssetFilter : public Asset {
public:
    static void Describe(Fields& fields);

    std::vector<ActAsset> assets;
};

}  // namespace Qelt::Act
