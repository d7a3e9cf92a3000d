/*
 * Links the children of a tile template to their counterparts in the neighbouring LODs.
 * `CalculateLODConnections` must run before the lookups, and again when the template changes; it
 * discards the previous links. Until then, lookups return -1.
 */
#include "map/models/TileModelTemplateLODConnectionManager.h"

#include <algorithm>

#include "map/models/ModelTemplate.h"

namespace Qelt::Map {

void TileModelTemplateLODConnectionManager::CalculateLODConnections(const ModelTemplate& tileTemplate) {
    sharedPrefabs_.clear();
    for (int lod = 0; lod < tileTemplate.childLODCount(); ++lod) {
        const auto children = tileTemplate.GetChildPrefabTransform(lod);
        const auto above = tileTemplate.GetChildPrefabTransform(lod + 1);
        for (int index = 0; index < std::ssize(children); ++index) {
            const auto found = std::ranges::find_if(
                above, [&](const auto& other) { return IsPrefabConnected(children[index], other); });
            if (found == above.end()) continue;
            const LODIndex child{lod, index}, partner{lod + 1, static_cast<int>(found - above.begin())};
            // The link is stored in both directions, so a lookup can also go from a higher LOD to
            // a lower one. If child 2 of LOD 0 matches child 0 of LOD 1, each of them lists the
            // other.
            sharedPrefabs_[child].push_back(partner);
            sharedPrefabs_[partner].push_back(child);
        }
    }
}

int TileModelTemplateLODConnectionManager::GetConnectedPrefabIndexInNextLOD(int childIndex, int lod,
                                                                            int nextLOD) const {
    const auto links = sharedPrefabs_.find({lod, childIndex});
    if (links == sharedPrefabs_.end()) return -1;
    // A child can have links to the LODs on both sides, so the list is searched by LOD. Asking for
    // LOD 2 from LOD 0 gives -1, because links span just one step.
    const auto link = std::ranges::find(links->second, nextLOD, &LODIndex::lod);
    return link == links->second.end() ? -1 : link->index;
}

bool TileModelTemplateLODConnectionManager::IsPrefabConnected(const ChildPrefabTransform& a,
                                                              const ChildPrefabTransform& b) {
    return a.position == b.position;
}

}  // namespace Qelt::Map
