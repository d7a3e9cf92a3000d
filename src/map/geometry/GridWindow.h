#pragma once

#include <functional>

#include "map/geometry/Rect2D.h"

namespace Qelt::Map {

using CellVisitor = std::function<void(int x, int y)>;
using CellSwitch = std::function<void(int x, int y, bool active, int lod)>;

/// Visits the cells row by row, beginning at the lowest x and y.
void ForEachCell(const Rect2D& cells, const CellVisitor& visit);

/// The cells of a grid that are in view. `Move` reports the cells that have left the view, then the cells that have
/// entered the view. Ignores the part of the view that is outside the grid.
class GridWindow {
public:
    enum class Order {
        Rows,
        /// First the changed columns at the left and right, then the changed rows below and above. If all cells change,
        /// the order is the same as for `Rows`.
        Strips
    };

    explicit GridWindow(Order order = Order::Rows) : order_(order) {}

    /// Empty until the first `Move`.
    const Rect2D& Cells() const { return cells_; }

    /// The LOD of the last `Move`.
    int LOD() const { return lod_; }

    /// Calls `setActive` for each cell that leaves or enters the view. A cell that leaves is reported with the previous
    /// LOD. If `lod` has changed, all old cells leave and all new cells enter. If `gridSize` has changed and `lod` has
    /// not, call `Shift` first.
    void Move(const Rect2D& view, Vector2Int gridSize, int lod, const CellSwitch& setActive);
    /// Call this after resizing the grid, if the contents of the cells have moved. `cells` is the number of columns and
    /// rows by which the contents have moved.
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
