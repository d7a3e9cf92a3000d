/*
 * Places grids of large blocks behind the tile LODs of the blended ground. The constructor gives
 * the highest LOD numbers to the stored grids. The LOD queries then go through `BlocksAt`, which
 * yields such a grid or sends them to the base layer's tiles. Block coordinates come from world
 * positions relative to the layer's offset.
 */
#include "map/layers/ground/RenderTextureBlendTerrainLayerData.h"

#include "map/geometry/Boxes.h"
#include "map/kernel/CameraRig.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {
namespace {

// Uses one custom id for the block and for its template request. Without a template the block
// still exists, with template id 0, so the grid has no gap and lookups by row and column stay
// correct.
std::shared_ptr<ModelData> CreateBlock(Vector3 position, const std::string& path) {
    const int id = Map::Current().nextCustomObjectID();
    const ModelTemplate* shown = Map::Current().GetOrCreateModelTemplate(id, path, {.preload = true});
    return BaseObject::Create<ModelData>(id, kNoObjectFlag, Placement{position, Quaternion::Euler(0, 180, 0)},
                                         shown ? shown->id() : 0);
}

}  // namespace

// With 6 LODs and 2 settings, `defaultLODCount_` is 4, so LOD 4 is the first grid and LOD 5 the
// second. Its initializer reads `settings_`, which must therefore stay declared before it.
RenderTextureBlendTerrainLayerData::RenderTextureBlendTerrainLayerData(LayerSetup setup,
                                                                       const TerrainLODFile& farLevels)
    : BlendTerrainLayerData(std::move(setup)),
      settings_(farLevels.settings),
      defaultLODCount_(lodCount() - static_cast<int>(settings_.size())) {
    for (const TerrainLODGrid& stored : farLevels.grids) {
        BlockGrid& level = otherLODTiles_.emplace_back(BlockGrid{{stored.cols, stored.rows}});
        for (const TerrainLODTileData& block : stored.blocks) {
            level.blocks.push_back(CreateBlock(block.position, farLevels.paths.at(block.prefabIndex)));
        }
    }
}

int RenderTextureBlendTerrainLayerData::CalculateExtraLODFromCameraHeight() const {
    // Searches from the last setting down, which relies on heights that rise with the index. For
    // heights 100 and 200, a camera at 150 gives 0 and a camera at 50 gives -1.
    int level = static_cast<int>(settings_.size()) - 1;
    while (level >= 0 && settings_[level].cameraHeight > CameraRig::Get().currentHeight) --level;
    return level;
}

const RenderTextureBlendTerrainLayerData::BlockGrid* RenderTextureBlendTerrainLayerData::BlocksAt(int lod) const {
    const int level = lod - defaultLODCount_;
    return level >= 0 && level < std::ssize(otherLODTiles_) ? &otherLODTiles_[level] : nullptr;
}

MapObjectData* RenderTextureBlendTerrainLayerData::GetLODTile(int lod, int x, int y) const {
    const BlockGrid* level = BlocksAt(lod);
    if (!level) return GetTile(x, y);
    const bool isInGrid = x >= 0 && x < level->size.x && y >= 0 && y < level->size.y;
    // In a grid with 4 columns, block (1, 2) is at 1 + 2 * 4 = 9.
    return isInGrid ? level->blocks[x + y * level->size.x].get() : nullptr;
}

Vector2Int RenderTextureBlendTerrainLayerData::GetLODDimension(int lod) const {
    return BlocksAt(lod) ? BlocksAt(lod)->size : GridSize();
}

Rect2D RenderTextureBlendTerrainLayerData::GetTerrainViewRect(int lod, const Rect& viewport) const {
    // Settings and grids share the same offset, so each grid needs its setting at the same index.
    return BlocksAt(lod) ? GetLODTileViewRect(viewport, settings_[lod - defaultLODCount_].realBlockSize)
                         : GetViewRect(viewport);
}

Rect2D RenderTextureBlendTerrainLayerData::GetLODTileViewRect(const Rect& viewport, int blockSize) const {
    // Rounds outwards to include blocks that are partly in view. If blocks are 10 units wide, x
    // from 12 to 27 becomes 1 to 3.
    return Rect2D::Between(WorldPosToCoordFloor(Utils::ToVector3(viewport.Min()), blockSize),
                           WorldPosToCoordCeil(Utils::ToVector3(viewport.Max()), blockSize));
}

Vector2 RenderTextureBlendTerrainLayerData::InBlocks(Vector3 position, int blockSize) const {
    // The ground lies in the x-z plane, so z becomes the block's y. With tiles 2 wide and 8 tiles
    // to a block, a local x of 40 gives 40 / 16 = 2.5.
    const Vector3 local = position - layerOffset();
    return {local.x / (tileWidth() * blockSize), local.z / (tileHeight() * blockSize)};
}

Vector2Int RenderTextureBlendTerrainLayerData::WorldPosToCoordFloor(Vector3 position, int blockSize) const {
    return FloorToCell(InBlocks(position, blockSize));
}

Vector2Int RenderTextureBlendTerrainLayerData::WorldPosToCoordCeil(Vector3 position, int blockSize) const {
    return CeilToCell(InBlocks(position, blockSize));
}

void RenderTextureBlendTerrainLayerData::RefreshObjectsInViewport() { ShowCells(Map::Current().viewport()); }

void RenderTextureBlendTerrainLayerData::OnDestroy() {
    BlendTerrainLayerData::OnDestroy();
    // Empties the member before destroying anything, so a call back into this layer finds no
    // half-destroyed grid. The temporary keeps the blocks alive during the loop.
    for (const BlockGrid& level : std::exchange(otherLODTiles_, {})) {
        for (const auto& block : level.blocks) Map::Current().DestroyObject(block.get());
    }
}

}  // namespace Qelt::Map
