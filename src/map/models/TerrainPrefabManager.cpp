/*
 * Stores prefab paths by type of ground and slot, and picks the slots for fully covered tiles. The
 * manager resolves the group and leaves the slot to it. Both lists grow on writing, and reading
 * beyond their end gives an empty result.
 */
#include "map/models/TerrainPrefabManager.h"

#include "base/Immortal.h"

namespace Qelt::Map {

void TerrainPrefabGroup::SetPrefabPath(int slot, std::string path) {
    if (slot < 0 || slot >= prefabCount()) return;
    // The list reaches only to the highest slot set so far. Setting slot 15 first makes 16
    // entries, and the empty ones count as slots without a prefab.
    if (slot >= std::ssize(prefabPaths_)) prefabPaths_.resize(slot + 1);
    prefabPaths_[slot] = std::move(path);
}

const std::string& TerrainPrefabGroup::GetPrefabPath(int slot) const {
    // The result is a reference, so a missing slot needs a string that outlives the call.
    static Immortal<const std::string> none;
    return slot >= 0 && slot < std::ssize(prefabPaths_) ? prefabPaths_[slot] : *none;
}

std::vector<int> TerrainPrefabGroup::GetPrefabValidFullTileIndices() const {
    std::vector<int> slots;
    for (int slot = 0; slot < prefabCount(); ++slot) {
        // With prefabs in the slots 3, 15 and 20, the result is 15 and 20. A fixed index of 3
        // gives just 3, although that slot is below 15.
        const bool mayBeChosen = fixedPrefabIndex >= 0 ? slot == fixedPrefabIndex : slot >= kFullTile;
        if (mayBeChosen && !GetPrefabPath(slot).empty()) slots.push_back(slot);
    }
    if (slots.empty()) slots.push_back(kFullTile);
    return slots;
}

void TerrainPrefabManager::ResizeGroups(int count) {
    // Growing may move the groups, so pointers from an earlier `GetGroup` must not be used
    // afterwards.
    if (count > groupCount()) groups_.resize(count);
}

TerrainPrefabGroup* TerrainPrefabManager::GetGroup(int groupIndex) {
    return groupIndex >= 0 && groupIndex < groupCount() ? &groups_[groupIndex] : nullptr;
}

void TerrainPrefabManager::SetPrefab(int groupIndex, int slot, std::string path) {
    ResizeGroups(groupIndex + 1);
    // A negative group index adds no group, and `at` then throws.
    groups_.at(groupIndex).SetPrefabPath(slot, std::move(path));
}

void TerrainPrefabManager::SetPrefabFixedIndex(int groupIndex, int fixedIndex) {
    if (TerrainPrefabGroup* group = GetGroup(groupIndex)) group->fixedPrefabIndex = fixedIndex;
}

std::string TerrainPrefabManager::GetPrefab(int groupIndex, int slot) {
    const TerrainPrefabGroup* group = GetGroup(groupIndex);
    return group ? group->GetPrefabPath(slot) : std::string();
}

std::vector<int> TerrainPrefabManager::GetPrefabValidFullTileIndices(int groupIndex) {
    const TerrainPrefabGroup* group = GetGroup(groupIndex);
    return group ? group->GetPrefabValidFullTileIndices() : std::vector<int>();
}

}  // namespace Qelt::Map
