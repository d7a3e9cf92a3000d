#pragma once

#include "map/geometry/QuadTreeNode.h"
#include "map/models/ModelTemplate.h"

namespace Qelt::Map {

/// A decoration of a tile template, with its bounds in the tile.
struct TileObjectInfo {
    int lod = 0;
    int index = 0;
    Rect bounds;
};

/// A quad tree of all decorations of a tile template, for all LODs.
class TileQuadTree {
public:
    TileQuadTree(const ModelTemplate& tileTemplate, const Rect& extent, int maxDepth = 4);

    void AddObject(const TileObjectInfo& info) { root_.Add(info, maxDepth_, info.bounds); }
    /// Appends the decorations that overlap the area. Touching edges do not count.
    void GetIntersection(const Rect& rect, std::vector<TileObjectInfo>& results) const;
    /// Appends the decorations that overlap the bounding square of the circle.
    void GetIntersection(Vector3 centre, float radius, std::vector<TileObjectInfo>& results) const;

private:
    QuadTreeNode<TileObjectInfo> root_;
    int maxDepth_;
};

}  // namespace Qelt::Map
