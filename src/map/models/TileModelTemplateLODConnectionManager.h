#pragma once

#include <map>
#include <vector>

namespace Qelt::Map {

class ModelTemplate;
struct ChildPrefabTransform;

/// Identifies a child of a tile template by its LOD and its index in that LOD.
struct LODIndex {
    int lod = 0;
    int index = 0;

    auto operator<=>(const LODIndex&) const = default;
};

/// Connects the children of a tile that have the same position in neighbouring LODs. If several children of the next
/// LOD have that position, uses the first.
class TileModelTemplateLODConnectionManager {
public:
    void CalculateLODConnections(const ModelTemplate& tileTemplate);
    /// Returns the index of the first connected child in `nextLOD`, or -1 if there is none.
    int GetConnectedPrefabIndexInNextLOD(int childIndex, int lod, int nextLOD) const;
    static bool IsPrefabConnected(const ChildPrefabTransform& a, const ChildPrefabTransform& b);

private:
    std::map<LODIndex, std::vector<LODIndex>> sharedPrefabs_;
};

}  // namespace Qelt::Map
