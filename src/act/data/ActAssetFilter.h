#pragma once

#include "base/Describe.h"
#include "engine/object/Asset.h"

namespace Qelt::Act {

struct ActAsset {
    static void Describe(Fields& fields);

    /// The path of an `ActSetData`.
    std::string path;
    /// Only for authoring tools: excluded sets are loaded too.
    bool excluded = false;
};

/// The list of act sets that `ActMgr` loads.
class ActAssetFilter : public Asset {
public:
    static void Describe(Fields& fields);

    std::vector<ActAsset> assets;
};

}  // namespace Qelt::Act
