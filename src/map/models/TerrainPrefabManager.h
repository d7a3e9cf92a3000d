#pragma once

#include <string>
#include <vector>

namespace Qelt::Map {

/// The tile prefabs for one type of ground, in numbered slots. The slots 1 to 14 are for tiles that the ground covers
/// only partly: each set bit of the slot's number is a covered corner. The slots from 15 on are for fully covered
/// tiles, which can replace each other.
class TerrainPrefabGroup {
public:
    static constexpr int kFullTile = 15;

    /// If not negative, `GetPrefabValidFullTileIndices` returns only this slot, or slot 15 if this slot has no prefab.
    int fixedPrefabIndex = -1;

    static constexpr int prefabCount() { return 32; }
    /// Does nothing if there is no such slot.
    void SetPrefabPath(int slot, std::string path);
    /// Returns an empty path if the slot has no prefab.
    const std::string& GetPrefabPath(int slot) const;
    /// Returns the slots that may be used for fully covered tiles. If there are none, returns slot 15.
    std::vector<int> GetPrefabValidFullTileIndices() const;

private:
    /// Indexed by slot.
    std::vector<std::string> prefabPaths_;
};

/// The tile prefabs of the ground, with one group for each type of ground.
class TerrainPrefabManager {
public:
    int groupCount() const { return static_cast<int>(groups_.size()); }
    /// Adds groups until there are `count`. Never removes groups.
    void ResizeGroups(int count);
    /// Returns null if there is no such group.
    TerrainPrefabGroup* GetGroup(int groupIndex);

    /// Creates the group if it is missing.
    void SetPrefab(int groupIndex, int slot, std::string path);
    void SetPrefabFixedIndex(int groupIndex, int fixedIndex);

    // The following two functions return an empty result if there is no such group.

    std::string GetPrefab(int groupIndex, int slot);
    std::vector<int> GetPrefabValidFullTileIndices(int groupIndex);

private:
    std::vector<TerrainPrefabGroup> groups_;
};

}  // namespace Qelt::Map
