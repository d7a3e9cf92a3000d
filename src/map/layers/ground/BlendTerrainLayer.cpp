/*
 * Builds the ground layer from the stored map and keeps its view in step with edits. `Build` reads
 * the far levels, creates data and view, and then pushes the stored tiles one by one. Later
 * changes to a cell go through `EditTile`, because the data does not tell the view about them.
 */
#include "map/layers/ground/BlendTerrainLayer.h"

#include "core/log/D.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

void BlendTerrainLayerView::ShowObject(const MapObjectData& record, int lod) {
    const Ref<SceneObject> object = Show(record, lod);
    if (!object) return;
    object->SetPosition(record.GetPosition());
    object->SetRotation(record.GetRotation());
}

void BlendTerrainLayer::Build(const config::MapLayerData& record) {
    const auto& stored = Expect<config::BlendTerrainLayerData>(record);
    const LayerSetup setup = LayerSetup::Of(record);
    const TerrainLODFile farLevels =
        LoadLODData(Map::Current().dataFolder() + std::string(TerrainLODFile::kPath), setup);
    auto& data = MakeData<RenderTextureBlendTerrainLayerData>(setup, farLevels);
    data.ReportTo(MakeView<BlendTerrainLayerView>(data, /*loadsLater=*/false));

    // While this is set, `OnAddObjectData` leaves new tiles inactive, even those inside the
    // viewport.
    data.isLoading = true;
    int withoutTemplate = 0;
    // The tiles are stored row by row: with 4 columns, cell 6 is column 2 of row 1. The test of
    // `cols` prevents a division by zero.
    for (int cell = 0; cell < std::ssize(stored.tiles) && stored.cols > 0; ++cell) {
        const config::BlendTerrainTileData* wanted = stored.tiles[cell].get();
        if (!wanted) continue;
        const BlendTerrainTileData* tile =
            data.PushTile(cell % stored.cols, cell / stored.cols, wanted->index, wanted->type,
                          /*setAbsoluteValue=*/false, /*changeRandomTile=*/false);
        // Adds 1 for a tile whose template id is 0. Null, the result for a cell outside the grid
        // or an index below 1, is not counted.
        withoutTemplate += tile && tile->GetModelTemplateID() == 0;
    }
    data.isLoading = false;
    ReportUnknownTemplates(withoutTemplate);
}

TerrainLODFile BlendTerrainLayer::LoadLODData(const std::string& path, const LayerSetup& setup) {
    const std::optional<Bytes> bytes = Utils::GetBytes(path);
    if (!bytes) return {};
    // Without a LOD configuration, the file is read with a LOD count of 0.
    Result<TerrainLODFile> file =
        TerrainLODFile::Read(*bytes, setup.header.grid, setup.lodConfig ? setup.lodConfig->lodCount() : 0);
    if (file) return std::move(*file);
    D::Error("The ground's far levels in {0} are ignored: {1}", path, file.Error());
    return {};
}

void BlendTerrainLayer::PushTile(int x, int y, int index, int type, bool changeRandomTile) {
    EditTile(x, y, [&] { layerData().PushTile(x, y, index, type, /*setAbsoluteValue=*/false, changeRandomTile); });
}

void BlendTerrainLayer::PopTile(int x, int y, int index) {
    EditTile(x, y, [&] { layerData().PopTile(x, y, index); });
}

void BlendTerrainLayer::SetTile(int x, int y, int index, int type) {
    EditTile(x, y, [&] {
        if (index == 0) return layerData().ClearTile(x, y);
        layerData().PushTile(x, y, index, type, /*setAbsoluteValue=*/true, /*changeRandomTile=*/true);
    });
}

// The old tile must be hidden before the edit, because the edit can remove it and its id would
// then be lost. The tile is looked up again afterwards, since the cell may now be empty or hold a
// new tile.
void BlendTerrainLayer::EditTile(int x, int y, const std::function<void()>& edit) {
    if (const BlendTerrainTileData* before = GetTile(x, y)) layerView().HideObject(before->id());
    edit();
    if (const BlendTerrainTileData* after = GetTile(x, y)) layerView().ShowObject(*after, 0);
}

void BlendTerrainLayer::Resize(int newSize) {
    if (newSize == horizontalTileCount()) return;
    // This call throws on an invalid size, before the view has been changed.
    layerData().Resize(newSize);
    // `EditTile` can show tiles outside the data's window, so hiding the window's cells is not
    // enough.
    layerView().HideAllObjects();
    RefreshObjectsInViewport();
}

}  // namespace Qelt::Map
