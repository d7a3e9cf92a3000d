/*
 * Finds the decorations of a tile template that overlap an area. The constructor sorts the
 * decorations of all LODs into one tree, and both queries search that tree. Areas must be relative
 * to the tile, like the stored bounds.
 */
#include "map/layers/front/TileQuadTree.h"

#include "map/geometry/Boxes.h"

namespace Qelt::Map {

TileQuadTree::TileQuadTree(const ModelTemplate& tileTemplate, const Rect& extent, int maxDepth)
    : root_(extent), maxDepth_(maxDepth) {
    for (int lod = 0; lod < tileTemplate.childLODCount(); ++lod) {
        const std::span<const ChildPrefabTransform> children = tileTemplate.GetChildPrefabTransform(lod);
        for (int index = 0; index < std::ssize(children); ++index) {
            // `index` counts the skipped children too, so it remains valid for
            // `GetChildPrefabTransform(lod)`.
            if (children[index].IsDecoration()) AddObject({lod, index, children[index].localBoundsInPrefab});
        }
    }
}

void TileQuadTree::GetIntersection(const Rect& rect, std::vector<TileObjectInfo>& results) const {
    root_.VisitDeepestFirst(rect, [&](const TileObjectInfo& info) {
        if (info.bounds.Overlaps(rect)) results.push_back(info);
    });
}

void TileQuadTree::GetIntersection(Vector3 centre, float radius, std::vector<TileObjectInfo>& results) const {
    // A radius of 3 gives a square with sides of 6. Results can include decorations that touch
    // just the square's corners, outside the circle.
    GetIntersection(Utils::RectAround(centre.XZ(), Vector2::One() * 2 * radius), results);
}

}  // namespace Qelt::Map
