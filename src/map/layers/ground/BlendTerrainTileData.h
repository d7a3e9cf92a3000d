#pragma once

#include <span>

#include "map/models/MapObjectData.h"

namespace Qelt::Map {

/// A ground tile. `type` is the type of ground. `index` is the number of a slot in `TerrainPrefabGroup`, and determines
/// which corners the ground covers. The tile's position is the corner with the least x and z.
class BlendTerrainTileData final : public ModelData {
public:
    BlendTerrainTileData(int id, Vector3 position, int modelTemplateID, int index, int type)
        : ModelData(id, kNoObjectFlag, {position}, modelTemplateID), type_(type), index_(index) {}

    int type() const { return type_; }
    int index() const { return index_; }
    void SetTile(int index, int type);

    /// Covers corners of the tile with a type of ground. Each set bit of `index` is a corner.
    /// - If the tile has another type of ground, replaces its type and index.
    /// - If the tile has the same type, adds the corners. If all corners are then covered and `changeRandomTile` is
    ///   true, selects one of the fully covered tiles at random.
    void PushTile(int index, int type, bool changeRandomTile) {
        SetTile(GetPushTileResult(index, type, changeRandomTile), type);
    }
    /// Returns the new index for `PushTile`. A random index is not one of `excludedTileIndices`, unless all possible
    /// indices are excluded.
    int GetPushTileResult(int index, int type, bool changeRandomTile,
                          std::span<const int> excludedTileIndices = {}) const;
    /// Removes the corners whose bits are set in `index`.
    void PopTile(int index);

private:
    int type_;
    int index_;
};

}  // namespace Qelt::Map
