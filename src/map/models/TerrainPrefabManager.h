#pragma once

#include <string>
#include <vector>

namespace Qelt::Map {

/// What shows one type of ground, by blend index. The indices 1 to 14 have a bit for each corner of the tile that the
/// type covers; 15 and all above it are full tiles, any of which will do.
class TerrainPrefabGroup {
public:
    static constexpr int kFullTile = 15;

    /// From 0 up, the slot of the only full tile that may be chosen.
    int fixedPrefabIndex = -1;

    static constexpr int prefabCount() { return 32; }
    /// Ignored for a slot that the group does not have.
    void SetPrefabPath(int slot, std::string path);
    /// Empty if there is none.
    const std::string& GetPrefabPath(int slot) const;
    /// Never empty.
    std::vector<int> GetPrefabValidFullTileIndices() const;

private:
    /// By slot, up to the last one that was set.
    std::vector<std::string> prefabPaths_;
};

/// A group for each type of ground.
class TerrainPrefabManager {
public:
    int groupCount() const { return static_cast<int>(groups_.size()); }
    /// The number of groups only grows.
    void ResizeGroups(int count);
    /// Null for an unknown type.
    TerrainPrefabGroup* GetGroup(int groupIndex);

    /// Makes the group if it is missing.
    void SetPrefab(int groupIndex, int slot, std::string path);
    void SetPrefabFixedIndex(int groupIndex, int fixedIndex);
    // Both results are empty for an unknown type.
    std::string GetPrefab(int groupIndex, int slot);
    std::vector<int> GetPrefabValidFullTileIndices(int groupIndex);

private:
    std::vector<TerrainPrefabGroup> groups_;
};

}  // namespace Qelt::Map
