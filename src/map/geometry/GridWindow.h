#pragma once

#include <functional>

#include "map/geometry/Rect2D.h"

namespace Qelt::Map {

using CellVisitor = std::function<void(int x, int y)>;
using CellSwitch = std::function<void(int x, int y, bool active, int lod)>;

/// Row by row from the lowest, each from left to right.
void ForEachCell(const Rect2D& cells, const CellVisitor& visit);

/// The cells of a grid that are in view. It tells which of them leave and enter as the view moves: first all that
/// leave, then all that enter. It never names a cell outside the grid, so a view of any size costs at most the grid.
class GridWindow {
public:
    enum class Order {
        Rows,
        /// The columns to the left and to the right, then the rows below and above what is left.
        Strips
    };

    explicit GridWindow(Order order = Order::Rows) : order_(order) {}

    /// Empty at first.
    const Rect2D& Cells() const { return cells_; }

    /// The LOD at which the cells are shown.
    int LOD() const { return lod_; }

    /// Names only the cells that the move changes, each with the LOD that it is or was shown at. With another LOD all
    /// present cells leave and all new ones enter, row by row, and the grid may be another too.
    void Move(const Rect2D& view, Vector2Int gridSize, int lod, const CellSwitch& setActive);
    /// The grid has been resized, and what its cells hold has moved by `cells` along both axes.
    void Shift(int cells, Vector2Int gridSize);

private:
    void ForEachCellAround(const Rect2D& cells, const Rect2D& shared, const CellVisitor& visit) const;

    Order order_;
    Rect2D cells_;
    int lod_ = 0;
};

class RectDiff {
public:
    /// Does nothing: the layers ask a `GridWindow`.
    static void GetDiff(const Rect2D& /*before*/, const Rect2D& /*now*/) {}
};

}  // namespace Qelt::Map
