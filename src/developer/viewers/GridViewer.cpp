#include "developer/viewers/GridViewer.h"

#include "base/Format.h"
#include "engine/text/WorldText.h"

namespace Qelt::Map {
namespace {

struct GridSpan {
    int first = 0;
    int count = 0;
};

/// Clips a range of regions to the layer. If the range begins after the layer's end, returns the last region.
GridSpan WithinLayer(int first, int count, int layerCount) {
    const int64_t end = std::min<int64_t>(layerCount, int64_t{first} + count);
    if (end <= 0) return {};
    const auto start = static_cast<int>(std::clamp<int64_t>(first, 0, end - 1));
    return {start, static_cast<int>(end) - start};
}

}  // namespace

GridViewer::GridViewer(const Setup& setup) {
    const Vector2 regionSize{setup.regionWidth, setup.regionHeight};
    const auto regions = RegionPlanes::CountRegions({setup.layerWidth, setup.layerHeight}, regionSize);
    if (!regions) return;
    const GridSpan columns = WithinLayer(setup.minX, setup.width, regions->x);
    const GridSpan rows = WithinLayer(setup.minY, setup.height, regions->y);
    if (!RegionPlanes::MayShow({columns.count, rows.count})) return;

    planes_.emplace(setup.name, "Plivet/ColorTransparent", regionSize);
    planes_->root()->SetParent(setup.parent, Keep::World);
    for (int y = rows.first; y < rows.first + rows.count; ++y) {
        for (int x = columns.first; x < columns.first + columns.count; ++x) AddRegion(x, y, setup);
    }
}

void GridViewer::SetVisible(bool visible) {
    if (planes_) planes_->SetVisible(visible);
}

void GridViewer::AddRegion(int x, int y, const Setup& setup) {
    const Vector3 center = planes_->CenterOf(x, y, setup.planeHeight);
    const bool isOdd = x % 2 != y % 2;
    planes_->Add(x, y, center, isOdd, isOdd ? setup.color1 : setup.color0);
    if (!setup.showText) return;
    const auto label =
        CreateRegionLabel("Text", Format("{0}_{1}", x, y), center, /*fontSize=*/16, 0.1f * setup.regionWidth);
    label->Owner().SetParent(planes_->root(), Keep::World);
}

}  // namespace Qelt::Map
