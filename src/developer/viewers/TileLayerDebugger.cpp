#include "developer/viewers/TileLayerDebugger.h"

#include "base/Format.h"
#include "developer/gizmos/DrawRegion.h"
#include "developer/viewers/RegionPlanes.h"
#include "engine/text/WorldText.h"
#include "map/layers/front/TileGridObjectLayerData.h"

namespace Qelt::Map {

REGISTER_TYPE(TileLayerDebugger);

void TileLayerDebugger::Create(const TileGridObjectLayerData& layerData) {
    if (std::exchange(hasLayer_, true) || !RegionPlanes::MayShow(layerData.GridSize())) return;
    for (int y = 0; y < layerData.verticalTileCount(); ++y) {
        for (int x = 0; x < layerData.horizontalTileCount(); ++x) AddTile(layerData, x, y);
    }
}

void TileLayerDebugger::WhenDestroyed() {
    for (const Ref<SceneObject> tile : std::exchange(tiles_, {})) Destroy(tile);
}

void TileLayerDebugger::AddTile(const TileGridObjectLayerData& layerData, int x, int y) {
    constexpr Color32 kEven{34, 177, 76};
    constexpr Color32 kOdd{163, 73, 164};
    /// With this size, five digits fill about two thirds of a tile's width.
    constexpr float kPixelSizeByTileWidth = 0.0007f;

    const int index = layerData.CellIndex(x, y);
    const Vector3 center = layerData.FromCoordinateToWorldPositionCenter(x, y);
    const Ref<WorldText> label = CreateRegionLabel(Format("{0}, ({1},{2})", index, x, y), std::to_string(index), center,
                                                   /*fontSize=*/32, /*scale=*/10);
    label->pixelSize = kPixelSizeByTileWidth * layerData.tileWidth();
    SceneObject& tile = *tiles_.emplace_back(label->Owner());
    tile.SetParent(Owner(), Keep::World);
    tile.AddComponent<DrawRegion>()->Init(center, {layerData.tileWidth(), 10, layerData.tileHeight()},
                                          (index % 2 == 0 ? kEven : kOdd).ToColor());
}

}  // namespace Qelt::Map
