/*
 * Decides which prefab slot a ground tile uses as its corners are covered and uncovered, treating
 * slots below the full tile as corner masks and the rest as full tiles.
 */
#include "map/layers/ground/BlendTerrainTileData.h"

#include "engine/maths/Random.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

void BlendTerrainTileData::SetTile(int index, int type) {
    index_ = index;
    type_ = type;
}

int BlendTerrainTileData::GetPushTileResult(int index, int type, bool changeRandomTile,
                                            std::span<const int> excludedTileIndices) const {
    if (type != type_) return index;
    // Masks combine bit by bit, so corners 1 and 4 give 5. A slot beyond the full tile is no mask
    // and stays as it is.
    const int combined = index_ < TerrainPrefabGroup::kFullTile ? index_ | index : index_;
    if (combined < TerrainPrefabGroup::kFullTile || !changeRandomTile) return combined;

    const std::vector<int> all = Map::Current().data().terrainPrefabManager().GetPrefabValidFullTileIndices(type);
    const std::vector<int> allowed = Utils::Substract(all, excludedTileIndices);
    const std::vector<int>& choice = allowed.empty() ? all : allowed;
    return choice.empty() ? combined : choice[Random::Range(0, static_cast<int>(choice.size()))];
}

// Reduces any full variant to the full mask first, because clearing bits in its slot number would
// not give the remaining corners.
void BlendTerrainTileData::PopTile(int index) { index_ = std::min(index_, TerrainPrefabGroup::kFullTile) & ~index; }

}  // namespace Qelt::Map
