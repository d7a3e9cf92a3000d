#pragma once

#include "map/geometry/GridWindow.h"
#include "map/layers/decoration/ComplexGrid.h"
#include "map/layers/objects/ObjectTable.h"

namespace Qelt::Map {

/// A decoration, which may lie in several cells.
class ComplexGridModelData final : public ModelData {
public:
    ComplexGridModelData(int id, int flag, const Placement& placement, int modelTemplateID, uint8_t occupiedGridCount)
        : ModelData(id, flag, placement, modelTemplateID), occupiedGridCount_(occupiedGridCount) {}
    explicit ComplexGridModelData(const config::ComplexGridModelData& record)
        : ModelData(record), occupiedGridCount_(record.occupiedGridCount) {}

    /// How many of the decoration's cells are shown.
    int activeGridCount() const { return activeGridCount_; }
    void ShowGrid() { ++activeGridCount_; }
    void HideGrid() { activeGridCount_ = std::max(activeGridCount_ - 1, 0); }
    /// As the file has it. The decoration's cells follow from its bounds alone.
    uint8_t occupiedGridCount() const { return occupiedGridCount_; }

private:
    friend class ComplexGridObjectLayerData;

    uint8_t occupiedGridCount_;
    /// The LOD at which the decoration is shown.
    int lod_ = 0;
    int activeGridCount_ = 0;
};

/// Decorations on a grid. Each belongs to one LOD, and is shown at that LOD while any of its cells is in view.
///
/// A decoration's cells are found without the layer's offset and by rounding towards 0, those of the viewport with it
/// and by rounding down.
class ComplexGridObjectLayerData final : public ObjectTable {
public:
    /// Throws for a grid of too many cells.
    explicit ComplexGridObjectLayerData(LayerSetup setup);

    /// Throws if they would take more memory than any map has a use for.
    void LoadObjects(const config::MapLayerData& layer);
    /// False for a known id, a negative LOD and a position outside the layer. The view is not told.
    bool AddObjectData(const std::shared_ptr<ComplexGridModelData>& decoration, int lod);
    /// Hides and destroys the decoration.
    bool RemoveObjectData(int id);
    /// Appends each decoration once, cell by cell.
    void GetObjectsOfLOD(std::vector<ComplexGridModelData*>& list, int lod) const;

    /// The cells follow a change of LOD with the next change of the viewport.
    bool UpdateViewport(const Rect& newViewport, float newZoom) override;
    void SetCurrentLOD(int lod);
    /// Removes the decorations of the LODs that are gone.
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
    ComplexGridModelData* FindInCell(Vector3 position, int lod,
                                     const std::function<bool(const ModelData&)>& matches) const;

    std::vector<ComplexGrid> grids_;
    GridWindow window_{GridWindow::Order::Strips};
    std::optional<Rect> lastViewport_;
    /// For hunting decorations that stick: a line for every cell and every count, if the file "FoundationConfig" in the
    /// save folder has {"ComplexGridObjectLayerData": true}.
    bool logsCells_ = false;
};

}  // namespace Qelt::Map
