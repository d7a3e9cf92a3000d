#pragma once

#include <map>
#include <vector>

namespace Qelt::Map {

class ModelTemplate;
struct ChildPrefabTransform;

/// One child of a tile template.
struct LODIndex {
    int lod = 0;
    int index = 0;

    auto operator<=>(const LODIndex&) const = default;
};

/// Links each child of a tile with the first child of the next LOD that stands at the same place, in both directions.
class TileModelTemplateLODConnectionManager {
public:
    void CalculateLODConnections(const ModelTemplate& tileTemplate);
    /// The first child that is linked with it, or -1.
    int GetConnectedPrefabIndexInNextLOD(int childIndex, int lod, int nextLOD) const;
    static bool IsPrefabConnected(const ChildPrefabTransform& a, const ChildPrefabTransform& b);

private:
    std::map<LODIndex, std::vector<LODIndex>> sharedPrefabs_;
};

}  // namespace Qelt::Map
