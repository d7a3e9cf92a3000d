#pragma once

#include <array>
#include <memory>
#include <vector>

#include "map/geometry/Intersections.h"

namespace Qelt::Map {

/// A node of a quad tree with its children. Child nodes are created when an item needs them, and removed only by
/// `Clear`. The caller decides which items fit into a quadrant, and which items of a node match a query.
template <class Item>
class QuadTreeNode {
public:
    explicit QuadTreeNode(Rect bounds, int depth = 0) : bounds_(bounds), depth_(depth) {}

    /// The quadrants in this order: low x and low z, high x and low z, low x and high z, high x and high z.
    std::array<std::unique_ptr<QuadTreeNode>, 4> children;
    std::vector<Item> objects;

    const Rect& bounds() const { return bounds_; }
    int depth() const { return depth_; }
    bool IsFullInside(const Rect& objectBounds) const { return Utils::FullContains(bounds_, objectBounds); }
    bool IsIntersected(const Rect& area) const { return Utils::RectOverlap(bounds_, area); }

    /// Descends into the first quadrant for which `fits` is true, as deep as possible, and adds the item there.
    template <std::predicate<const Rect&> Fits>
    QuadTreeNode& Add(Item item, int maxDepth, const Fits& fits) {
        for (int index = 0; index < 4 && depth_ < maxDepth; ++index) {
            const Rect quadrant = Quadrant(index);
            if (!fits(quadrant)) continue;
            if (!children[index]) children[index] = std::make_unique<QuadTreeNode>(quadrant, depth_ + 1);
            return children[index]->Add(std::move(item), maxDepth, fits);
        }
        objects.push_back(std::move(item));
        return *this;
    }

    /// Adds the item to the deepest node that completely contains the bounds, or to this node if there is none.
    /// Touching edges are allowed.
    QuadTreeNode& Add(Item item, int maxDepth, const Rect& itemBounds) {
        return Add(std::move(item), maxDepth,
                   [&](const Rect& quadrant) { return Utils::FullContains(quadrant, itemBounds); });
    }

    /// Visits the items of this node and its descendants, children first. Skips descendants that do not touch the area.
    /// Never skips this node, because the root may contain items outside its bounds.
    void VisitDeepestFirst(const Rect& area, const auto& visit) const {
        for (const auto& child : children) {
            if (child && child->IsIntersected(area)) child->VisitDeepestFirst(area, visit);
        }
        for (const Item& item : objects) visit(item);
    }

    /// True if `test` is true for an item of a node that touches the area. Tests the items of a node before those of
    /// its children.
    bool AnyFromTop(const Rect& area, const auto& test) const {
        if (!IsIntersected(area)) return false;
        for (const Item& item : objects) {
            if (test(item)) return true;
        }
        for (const auto& child : children) {
            if (child && child->AnyFromTop(area, test)) return true;
        }
        return false;
    }

    void Clear() {
        children = {};
        objects.clear();
    }

private:
    Rect Quadrant(int index) const {
        const Vector2 half = bounds_.Size() / 2;
        return {bounds_.x + (index % 2 ? half.x : 0), bounds_.y + (index / 2 ? half.y : 0), half.x, half.y};
    }

    Rect bounds_;
    int depth_;
};

}  // namespace Qelt::Map
