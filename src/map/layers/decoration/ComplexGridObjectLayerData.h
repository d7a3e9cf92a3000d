#pragma once

#include "map/geometry/GridWindow.h"
#include "map/layers/decoration/ComplexGrid.h"
#include "map/layers/objects/ObjectTable.h"

namespace Qelt::Map {

/// A decoration. Its bounds may cover several cells of the grid.
class ComplexGridModelData final : public ModelData {
public:
    ComplexGridModelData(int id, int flag, const Placement& placement, int modelTemplateID, uint8_t occupiedGridCount)
        : ModelData(id, flag, placement, modelTemplateID), occupiedGridCount_(occupiedGridCount) {}
    explicit ComplexGridModelData(const config::ComplexGridModelData& record)
        : ModelData(record), occupiedGridCount_(record.occupiedGridCount) {}

    /// The number of the decoration's cells in the viewport. 0 while the layer does not show the decoration's LOD.
    int activeGridCount() const { return activeGridCount_; }
    void ShowGrid() { ++activeGridCount_; }
    void HideGrid() { activeGridCount_ = std::max(activeGridCount_ - 1, 0); }
    /// The value from the map file or from `AddObject`. The layer ignores this value and computes the cells from the
    /// bounds.
    uint8_t occupiedGridCount() const { return occupiedGridCount_; }

private:
    friend class ComplexGridObjectLayerData;

    uint8_t occupiedGridCount_;
    /// The LOD at which the decoration is visible.
    int lod_ = 0;
    int activeGridCount_ = 0;
};

/// Decorations on a grid. Each decoration belongs to one LOD, and is visible at that LOD while one of its cells is in
/// the viewport.
///
/// Decorations and the viewport are converted to cells differently. For decorations, the layer's offset is ignored, and
/// the cell is rounded towards 0. For the viewport, the offset is subtracted, and the cell is rounded down.
class ComplexGridObjectLayerData final : public ObjectTable {
public:
    /// Throws if the grid has too many cells.
    explicit ComplexGridObjectLayerData(LayerSetup setup);

    /// Throws if the decorations cover too many cells.
    void LoadObjects(const config::MapLayerData& layer);
    /// Returns false if the id is in use, `lod` is negative, or the position is outside the layer. Does not notify the
    /// view of the new decoration.
    bool AddObjectData(const std::shared_ptr<ComplexGridModelData>& decoration, int lod);
    /// Hides the decoration and destroys it.
    bool RemoveObjectData(int id);
    /// Appends each decoration once, in the order of the cells.
    void GetObjectsOfLOD(std::vector<ComplexGridModelData*>& list, int lod) const;

    /// If only the LOD changes, the visible cells are updated with the next change of the viewport.
    bool UpdateViewport(const Rect& newViewport, float newZoom) override;
    void SetCurrentLOD(int lod);
    /// Removes the decorations of removed LODs.
    void OnLODCountChanged(int oldCount, int newCount);

    ComplexGridModelData* FindObjectAtPosition(Vector3 position, int lod) const;
    ComplexGridModelData* FindObjectAtExactSamePosition(Vector3 position, int lod) const;
    Vector2Int GetGridCoordinate(Vector2 point) const { return TruncatedCell(point); }
    Rect2D GetCoordinateBounds(const Rect& rect) const {
        return Rect2D::Between(TruncatedCell(rect.Min()), TruncatedCell(rect.Max()));
    }
    int CalculateOccupiedGridCount(float minX, float minZ, float maxX, float maxZ) const;

    void OnDestroy() override;

private:
    Rect2D CellsOf(const ComplexGridModelData& decoration) const {
        return GetCoordinateBounds(decoration.GetBounds()).Within(grid().cols, grid().rows);
    }
    void ShowCells(const Rect& viewport);
    void SetGridActive(int x, int y, bool active, int lod);
    /// Sets `activeGridCount`.
    void CountActiveCells(ComplexGridModelData& decoration) const;
    ComplexGridModelData* FindInCell(Vector3 position, int lod,
                                     const std::function<bool(const ModelData&)>& matches) const;

    std::vector<ComplexGrid> grids_;
    GridWindow window_{GridWindow::Order::Strips};
    std::optional<Rect> lastViewport_;
    /// If true, logs each shown and hidden cell. Enabled by {"ComplexGridObjectLayerData": true} in the file
    /// "FoundationConfig" in the persistent folder.
    bool logsCells_ = false;
};

}  // namespace Qelt::Map
