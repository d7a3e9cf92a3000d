#pragma once

#include "developer/viewers/RegionPlanes.h"

namespace Qelt::Map {

/// A checkerboard of regions over a layer of the map.
class GridViewer {
public:
    struct Setup {
        std::string name;
        /// The columns and rows to show. Those that the layer does not have are left out.
        int minX = 0;
        int minY = 0;
        int width = 0;
        int height = 0;
        float layerWidth = 0;
        float layerHeight = 0;
        float regionWidth = 0;
        float regionHeight = 0;
        /// The colour where column and row add up to an even number.
        Color color0;
        /// The colour where column and row add up to an odd number.
        Color color1;
        /// Labels each region with its column and row.
        bool showText = false;
        float planeHeight = 0;
        Ref<SceneObject> parent;
    };

    /// Regions without a size, or too many, are logged and leave the viewer empty.
    explicit GridViewer(const Setup& setup);

    void OnDestroy() { planes_.reset(); }
    void SetVisible(bool visible);
    bool visible() const { return planes_ && planes_->visible(); }

private:
    void AddRegion(int x, int y, const Setup& setup);

    std::optional<RegionPlanes> planes_;
};

}  // namespace Qelt::Map
