#pragma once

#include "developer/viewers/RegionPlanes.h"

namespace Qelt::Map {

/// Shows a checkerboard of regions over a layer of the map.
class GridViewer {
public:
    struct Setup {
        std::string name;
        /// The columns and rows to show. Parts outside the layer are ignored. If the whole range is after the layer's
        /// end, the last column or row is shown.
        int minX = 0;
        int minY = 0;
        int width = 0;
        int height = 0;
        float layerWidth = 0;
        float layerHeight = 0;
        float regionWidth = 0;
        float regionHeight = 0;
        /// The colour of regions whose column and row have an even sum.
        Color color0;
        /// The colour of regions whose column and row have an odd sum.
        Color color1;
        /// If true, labels each region with its column and row.
        bool showText = false;
        float planeHeight = 0;
        Ref<SceneObject> parent;
    };

    /// If the region size is not positive or there are too many regions, logs an error and shows nothing.
    explicit GridViewer(const Setup& setup);

    void OnDestroy() { planes_.reset(); }
    void SetVisible(bool visible);
    bool visible() const { return planes_ && planes_->visible(); }

private:
    void AddRegion(int x, int y, const Setup& setup);

    std::optional<RegionPlanes> planes_;
};

}  // namespace Qelt::Map
