#pragma once

#include <functional>

#include "map/geometry/Rect2D.h"

namespace Qelt::Map {

using CellVisitor = std::function<void(int x, int y)>;
using CellSwitch = std::function<void(int x, int y, bool active, int lod)>;

/// Visits the cells row by row, beginning at the lowest x and y.
void ForEachCell(const Rect2D& cells, const CellVisitor& visit);

/// The cells of a grid that are in view. Each move of the view reports all cells that leave, then all that enter. Cells
/// outside the grid are never reported, so even a huge view costs no more than the grid.
class GridWindow {
public:
    enum class Order {
        Rows,
        /// First the columns to the left and right of the cells that stay, then the rows below and above them.
        Strips
    };

    explicit GridWindow(Order order = Order::Rows) : order_(order) {}

    /// Empty until the first `Move`.
    const Rect2D& Cells() const { return cells_; }

    /// The LOD at which the cells are shown.
    int LOD() const { return lod_; }

    /// Calls `setActive` for each cell that enters or leaves the view, with the LOD at which the cell is or was shown.
    /// If `lod` has changed, all old cells leave and all new cells enter. `gridSize` may differ from the last call only
    /// if `lod` has changed or `Shift` was called.
    void Move(const Rect2D& view, Vector2Int gridSize, int lod, const CellSwitch& setActive);
    /// Call this after resizing the grid, if the contents of its cells have moved by `cells` along both axes.
    void Shift(int cells, Vector2Int gridSize);

private:
    void ForEachCellAround(const Rect2D& cells, const Rect2D& shared, const CellVisitor& visit) const;

    Order order_;
    Rect2D cells_;
    int lod_ = 0;
};

class RectDiff {
public:
    /// Does nothing. The layers use `GridWindow` to find the cells that have entered or left the view.
    static void GetDiff(const Rect2D& /*before*/, const Rect2D& /*now*/) {}
};

}  // namespace Qelt::Map
