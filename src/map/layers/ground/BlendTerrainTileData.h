#pragma once

#include <span>

#include "map/models/MapObjectData.h"

namespace Qelt::Map {

/// One tile of the ground, placed by its lowest corner: a type of ground, and the blend index of `TerrainPrefabGroup`.
class BlendTerrainTileData final : public ModelData {
public:
    BlendTerrainTileData(int id, Vector3 position, int modelTemplateID, int index, int type)
        : ModelData(id, kNoObjectFlag, {position}, modelTemplateID), type_(type), index_(index) {}

    int type() const { return type_; }
    int index() const { return index_; }
    void SetTile(int index, int type);

    /// Adds corners of the same type; another type replaces all. With `changeRandomTile` a full tile becomes any of
    /// the type's full tiles.
    void PushTile(int index, int type, bool changeRandomTile) {
        SetTile(GetPushTileResult(index, type, changeRandomTile), type);
    }
    /// The index that a push would give. The excluded full tiles are drawn only if there is no other.
    int GetPushTileResult(int index, int type, bool changeRandomTile,
                          std::span<const int> excludedTileIndices = {}) const;
    /// Takes corners away.
    void PopTile(int index);

private:
    int type_;
    int index_;
};

}  // namespace Qelt::Map
