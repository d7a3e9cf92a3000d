#pragma once

#include <unordered_map>

#include "map/geometry/QuadTreeNode.h"
#include "map/geometry/VisibilityTests.h"

namespace Qelt::Map {

/// A quad tree of records by their bounds on the ground. `ObjectType` needs `GetEntityID`, `GetBounds` and
/// `visibilityValue`. Remove a record before it is destroyed. After a record has moved, remove it and add it again.
template <class ObjectType>
class QuadTree {
public:
    using Node = QuadTreeNode<ObjectType*>;

    QuadTree(const Rect& extent, int maxDepth) : root_(extent), maxDepth_(maxDepth) {}
    QuadTree(const QuadTree&) = delete;

    const Node& GetRootNode() const { return root_; }

    /// Does nothing if a record with the same id is in the tree.
    void AddObject(ObjectType& record) {
        Node*& node = nodeOf_[record.GetEntityID()];
        if (!node) node = &root_.Add(&record, maxDepth_, record.GetBounds());
    }

    void RemoveObject(const ObjectType& record) {
        const int id = record.GetEntityID();
        const auto filed = nodeOf_.extract(id);
        if (!filed) return;
        std::vector<ObjectType*>& objects = filed.mapped()->objects;
        *std::ranges::find(objects, id, &ObjectType::GetEntityID) = objects.back();
        objects.pop_back();
    }

    /// Appends the records that pass the test to `intersections`. Adds `step` to the `visibilityValue` of each of these
    /// records, so that the caller can find out which queries have found a record. Tests only the records of the root
    /// and of the nodes that touch `worldBounds`.
    void GetIntersection(const Rect& worldBounds, CheckQuadTreeObjectVisibility func,
                         std::vector<ObjectType*>& intersections, int step) const {
        root_.VisitDeepestFirst(worldBounds, [&](ObjectType* record) {
            if (!func.Check(record->GetBounds(), worldBounds)) return;
            intersections.push_back(record);
            record->visibilityValue += step;
        });
    }

    /// Appends all records to `list`.
    void GetAllObjects(std::vector<ObjectType*>& list) const {
        root_.AnyFromTop(root_.bounds(), [&](ObjectType* record) {
            list.push_back(record);
            return false;
        });
    }

private:
    Node root_;
    int maxDepth_;
    std::unordered_map<int, Node*> nodeOf_;
};

}  // namespace Qelt::Map
