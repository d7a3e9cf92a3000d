/*
 * Tracks which grid cells are in view and reports only the changes. Move clips the new view to the
 * grid, finds the cells shared with the old one, and visits the rest of each range: first the old
 * cells, then the new ones. Both limits of a range are inclusive, and a range whose maximum is
 * below its minimum visits nothing.
 */
#include "map/geometry/GridWindow.h"

#include <utility>

namespace Qelt::Map {

void ForEachCell(const Rect2D& cells, const CellVisitor& visit) {
    for (int y = cells.minY; y <= cells.maxY; ++y) {
        for (int x = cells.minX; x <= cells.maxX; ++x) visit(x, y);
    }
}

void GridWindow::Move(const Rect2D& view, Vector2Int gridSize, int lod, const CellSwitch& setActive) {
    // The new range is stored before the callbacks run, so Cells and LOD already return the new
    // state inside them.
    const Rect2D before = std::exchange(cells_, view.Within(gridSize.x, gridSize.y));
    const int lodBefore = std::exchange(lod_, lod);
    if (before == cells_ && lodBefore == lod) return;
    const Rect2D staying = lodBefore == lod ? before.SharedWith(cells_) : Rect2D::empty;
    ForEachCellAround(before, staying, [&](int x, int y) { setActive(x, y, false, lodBefore); });
    ForEachCellAround(cells_, staying, [&](int x, int y) { setActive(x, y, true, lod); });
}

void GridWindow::Shift(int cells, Vector2Int gridSize) {
    // Renumbers the cells without reporting them: after a shift by 2, cell (3, 3) is (5, 5).
    cells_ = Rect2D{cells_.minX + cells, cells_.minY + cells, cells_.maxX + cells, cells_.maxY + cells}.Within(
        gridSize.x, gridSize.y);
}

void GridWindow::ForEachCellAround(const Rect2D& cells, const Rect2D& shared, const CellVisitor& visit) const {
    if (shared.IsEmpty()) return ForEachCell(cells, visit);

    if (order_ == Order::Strips) {
        // The columns take the full height and the rows only the shared width, so corners are
        // visited once. For cells 0..4 on both axes with x 1..4 and y 0..3 shared, this visits
        // column 0 (5 cells), then row 4 (4 cells).
        ForEachCell({cells.minX, cells.minY, shared.minX - 1, cells.maxY}, visit);
        ForEachCell({shared.maxX + 1, cells.minY, cells.maxX, cells.maxY}, visit);
        ForEachCell({shared.minX, cells.minY, shared.maxX, shared.minY - 1}, visit);
        ForEachCell({shared.minX, shared.maxY + 1, shared.maxX, cells.maxY}, visit);
        return;
    }
    ForEachCell({cells.minX, cells.minY, cells.maxX, shared.minY - 1}, visit);
    for (int y = shared.minY; y <= shared.maxY; ++y) {
        ForEachCell({cells.minX, y, shared.minX - 1, y}, visit);
        ForEachCell({shared.maxX + 1, y, cells.maxX, y}, visit);
    }
    ForEachCell({cells.minX, shared.maxY + 1, cells.maxX, cells.maxY}, visit);
}

}  // namespace Qelt::Map
