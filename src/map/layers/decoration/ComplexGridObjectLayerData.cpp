/*
 * Lists decorations in the grid cells that their bounds cover and shows those that touch the
 * viewport. Each decoration counts its cells inside `window_`: it appears when the count rises
 * from 0 and disappears when it returns to 0. A new viewport passes from `UpdateViewport` through
 * `ShowCells` and `window_` to `SetGridActive`, which recounts the decorations of a changed cell
 * and reports those whose visibility has flipped. Cells hold plain pointers, so a decoration must
 * leave its cells before it is destroyed.
 */
#include "map/layers/decoration/ComplexGridObjectLayerData.h"

#include <unordered_set>

#include "base/SetIfNew.h"
#include "core/log/D.h"
#include "map/geometry/Tolerance.h"
#include "map/kernel/Map.h"
#include "sdk/device/Foundation.h"

namespace Qelt::Map {
namespace {

/// The maximum number of entries in all cells together when a file is loaded. Without this limit, a small file with
/// huge decorations could request gigabytes of memory.
constexpr int64_t kMaxCellEntries = 1 << 23;

// Widens before multiplying: 70,000 by 70,000 cells are 4.9 billion, which does not fit in 32
// bits.
int64_t CountCells(const Rect2D& cells) { return int64_t{cells.width()} * cells.height(); }

}  // namespace

ComplexGridObjectLayerData::ComplexGridObjectLayerData(LayerSetup setup)
    : ObjectTable(std::move(setup)), grids_(CheckedCellCount()) {}

void ComplexGridObjectLayerData::LoadObjects(const config::MapLayerData& layer) {
    // While this is set, `AddObjectData` leaves `window_` alone, so loading does not depend on the
    // map's present viewport.
    isLoading = true;
    Reserve(layer.Objects().size());
    int64_t cellEntries = 0;
    for (const auto& object : layer.Objects()) {
        const auto* stored = dynamic_cast<const config::ComplexGridModelData*>(object.get());
        if (!stored) continue;
        const auto decoration = BaseObject::Create<ComplexGridModelData>(*stored);
        if (!AddObjectData(decoration, 0)) {
            DiscardRejected(*decoration);
        } else if (cellEntries += CountCells(CellsOf(*decoration)); cellEntries > kMaxCellEntries) {
            // A cell counts once for each decoration that covers it, because each one adds a list
            // entry. 100 decorations of 300 by 300 cells make 9,000,000 entries, more than the
            // limit of 8,388,608.
            throw std::runtime_error("its decorations cover too many cells");
        }
    }
    isLoading = false;
}

bool ComplexGridObjectLayerData::AddObjectData(const std::shared_ptr<ComplexGridModelData>& decoration, int lod) {
    // Update `window_` first, because the decoration is visible only if one of its cells is in `window_`.
    if (!isLoading) ShowCells(Map::Current().viewport());
    const Rect extent{0, 0, GetLayerWidthInMeter(), GetLayerHeightInMeter()};
    // `AddRecord` is tested last, so a decoration that fails an earlier test leaves no record
    // behind.
    if (lod < 0 || !extent.Contains(decoration->GetPosition().XZ()) || !AddRecord(decoration)) return false;

    ForEachCell(CellsOf(*decoration), [&](int x, int y) { grids_[CellIndex(x, y)].AddObject(*decoration, lod); });
    decoration->lod_ = lod;
    // Needs `lod_`, which is set just above: a decoration of another LOD than the window's gets a
    // count of 0.
    CountActiveCells(*decoration);
    SetObjectActiveImpl(*decoration, decoration->activeGridCount_ > 0);
    return true;
}

void ComplexGridObjectLayerData::CountActiveCells(ComplexGridModelData& decoration) const {
    // For example, a decoration in columns 2 to 4 of one row shares columns 3 and 4 with a window
    // that starts at column 3, so its count is 2.
    const bool isCounted = decoration.lod_ == window_.LOD() && !HidesObjectsAt(decoration.lod_);
    decoration.activeGridCount_ =
        isCounted ? static_cast<int>(CountCells(CellsOf(decoration).SharedWith(window_.Cells()))) : 0;
}

bool ComplexGridObjectLayerData::RemoveObjectData(int id) {
    auto* const decoration = static_cast<ComplexGridModelData*>(GetObjectData(id));
    if (!decoration) return false;
    // The table may hold the last reference, and the decoration is still used after `Discard`.
    const auto keptAlive = decoration->shared_from_this();
    // The cells are computed again from the bounds, so the bounds must be the same as when the
    // decoration was added. Otherwise, a cell would keep a pointer to it.
    ForEachCell(CellsOf(*decoration),
                [&](int x, int y) { grids_[CellIndex(x, y)].RemoveObject(*decoration, decoration->lod_); });
    Discard(*decoration);
    decoration->SetObjActive(false);
    // Must be the last step, because a component of the model may add another decoration with the same id.
    onActiveStateChange_(*decoration, window_.LOD());
    return true;
}

void ComplexGridObjectLayerData::GetObjectsOfLOD(std::vector<ComplexGridModelData*>& list, int lod) const {
    std::unordered_set<int> listed;
    for (const ComplexGrid& cell : grids_) {
        for (ComplexGridModelData* decoration : cell.GetLODObjects(lod)) {
            // A decoration that covers several cells is met once in each of them. `insert` reports
            // true only the first time.
            if (listed.insert(decoration->id()).second) list.push_back(decoration);
        }
    }
}

bool ComplexGridObjectLayerData::UpdateViewport(const Rect& newViewport, float newZoom) {
    // Must come before `ShowCells`, which passes the current LOD on to `window_`.
    const bool lodChanged = SetZoomIfChanged(newZoom);
    ShowCells(newViewport);
    return lodChanged;
}

void ComplexGridObjectLayerData::ShowCells(const Rect& viewport) {
    // `AddObjectData` calls this function for each decoration added after loading, so an unchanged
    // viewport must cost little.
    if (!SetIfNew(lastViewport_, viewport)) return;
    logsCells_ = Zorv::Foundation::DebugLogEnable("ComplexGridObjectLayerData");
    window_.Move(GetViewRect(viewport), GridSize(), currentLOD(),
                 std::bind_front(&ComplexGridObjectLayerData::SetGridActive, this));
}

void ComplexGridObjectLayerData::SetGridActive(int x, int y, bool active, int lod) {
    if (logsCells_) D::Log(active ? "Show Grid {0}_{1}" : "Hide Grid {0}_{1}", x, y);
    // `CountActiveCells` gives 0 for such a LOD, so there is nothing to switch.
    if (HidesObjectsAt(lod)) return;
    // Copy the list, because a component of a model may add or remove decorations.
    const auto listed = grids_[CellIndex(x, y)].GetLODObjects(lod);
    for (ComplexGridModelData* decoration : std::vector(listed.begin(), listed.end())) {
        const bool wasShown = decoration->activeGridCount() > 0;
        // Counts afresh instead of adding or subtracting 1, so the count cannot drift when several
        // cells of one decoration change. A drop from 2 cells to 1 keeps the decoration shown, and
        // a drop from 1 to 0 hides it.
        CountActiveCells(*decoration);
        const int count = decoration->activeGridCount();
        if (logsCells_) D::Log(active ? "Data Show Grid {0}" : "Data Hide Grid {0}", count);
        if (wasShown != (count > 0)) SetObjectActive(*decoration, active, lod);
    }
}

void ComplexGridObjectLayerData::SetCurrentLOD(int lod) {
    // Use a zoom just above the threshold, because a rounding error at the threshold itself could select the LOD below
    // `lod`.
    if (lodConfig())
        SetZoom(std::nextafter(lodConfig()->GetLODChangeZoom(lod, /*considerThreshold=*/true), Maths::kInfinity));
}

void ComplexGridObjectLayerData::OnLODCountChanged(int oldCount, int newCount) {
    if (oldCount == newCount) return;
    // Collects first and removes afterwards, because `RemoveObjectData` changes the cell lists
    // that `GetObjectsOfLOD` walks through. Going from 4 LODs to 2 removes the decorations of LODs
    // 2 and 3, and a current LOD of 3 becomes 1. If the count grows, nothing is collected.
    std::vector<ComplexGridModelData*> gone;
    for (int lod = newCount; lod < oldCount; ++lod) GetObjectsOfLOD(gone, lod);
    for (const ComplexGridModelData* decoration : gone) RemoveObjectData(decoration->id());
    SetCurrentLOD(std::min(currentLOD(), newCount - 1));
}

ComplexGridModelData* ComplexGridObjectLayerData::FindObjectAtPosition(Vector3 position, int lod) const {
    return FindInCell(position, lod,
                      [&](const ModelData& record) { return record.GetBounds().Contains(position.XZ()); });
}

ComplexGridModelData* ComplexGridObjectLayerData::FindObjectAtExactSamePosition(Vector3 position, int lod) const {
    return FindInCell(position, lod,
                      [&](const ModelData& record) { return Utils::Approximately(record.GetPosition(), position); });
}

ComplexGridModelData* ComplexGridObjectLayerData::FindInCell(
    Vector3 position, int lod, const std::function<bool(const ModelData&)>& matches) const {
    // One cell is enough: a decoration is listed in each grid cell that its bounds cover, and
    // points are converted to cells in the same way as bounds. If several decorations match, the
    // one added first is returned.
    const auto [x, y] = GetGridCoordinate(position.XZ());
    if (!HasCell(x, y)) return nullptr;
    for (ComplexGridModelData* decoration : grids_[CellIndex(x, y)].GetLODObjects(lod)) {
        if (matches(*decoration)) return decoration;
    }
    return nullptr;
}

int ComplexGridObjectLayerData::CalculateOccupiedGridCount(float minX, float minZ, float maxX, float maxZ) const {
    // Unlike `CellsOf`, does not clip to the grid, so cells outside the layer are counted too.
    return static_cast<int>(CountCells(GetCoordinateBounds(Rect::FromMinMax({minX, minZ}, {maxX, maxZ}))));
}

void ComplexGridObjectLayerData::OnDestroy() {
    // Drops the cells' pointers before the base class lets go of the decorations. The number of
    // cells stays the same.
    std::ranges::fill(grids_, ComplexGrid());
    ObjectTable::OnDestroy();
}

}  // namespace Qelt::Map
