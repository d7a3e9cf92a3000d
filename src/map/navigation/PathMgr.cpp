#include "map/navigation/PathMgr.h"

#include <algorithm>

#include "base/FieldCodecs.h"
#include "engine/object/ObjectType.h"
#include "map/geometry/Boxes.h"
#include "map/geometry/Tolerance.h"
#include "map/navigation/MathUtils.h"

namespace Qelt::Navigation {

REGISTER_TYPE(PathMgr);

void PathMgr::Describe(Fields& fields) { fields.Field("mesh", &PathMgr::mesh_); }

void PathMgr::Prepare() {
    if (!visits_.empty()) return;
    graph_.Create(mesh_);
    tree_.Create(mesh_, Map::Utils::CalculateRect(mesh_.vertices));
    visits_.resize(graph_.nodeCnt());
}

const Triangle* PathMgr::GetIndex(Vector3 point) {
    if (!Map::Utils::IsFinite(point)) return nullptr;
    Prepare();
    candidates_.clear();
    tree_.Retrieve(0, candidates_, point);
    CheckCount += std::ssize(candidates_);
    for (const int candidate : candidates_) {
        ++FindCount;
        if (mesh_.PointIn(mesh_.Tria(candidate), point)) return &mesh_.Tria(candidate);
    }
    return nullptr;
}

std::vector<Vector3> PathMgr::FindPath(Vector3 start, Vector3 end) {
    const Triangle* first = GetIndex(start);
    const Triangle* last = GetIndex(end);
    if (!first || !last) return {};
    if (first == last) return {start, end};
    graph_.InitSearch(start, *first, end, *last);
    return Search() ? CreatPathPoint(start, GetPortals(*first)) : std::vector<Vector3>();
}

bool PathMgr::Search() {
    visits_[graph_.StartNode()] = {++search_};
    heap_ = {{0, graph_.StartNode()}};
    while (!heap_.empty()) {
        const int node = Pop();
        if (node == graph_.EndNode()) return true;
        Expand(node);
    }
    return false;
}

void PathMgr::Expand(int node) {
    const Vector2 from = graph_.head[node].pos;
    const Vector2 goal = graph_.head[graph_.EndNode()].pos;
    for (Node& link : graph_.head[node].edges) {
        if (visits_[link.nodeIndex].search == search_) continue;
        NodeList& next = graph_.head[link.nodeIndex];
        if (link.nodeIndex != graph_.EndNode()) {
            // If the straight line to the goal crosses the edge, use the intersection. Otherwise use the end of the
            // edge that is nearer to the goal.
            const Vector2 a = mesh_.Vert(next.aIndex).XZ(), b = mesh_.Vert(next.bIndex).XZ();
            next.pos = MathUtils::GetCrossCoord(from, goal, a, b).value_or(MathUtils::GetNearstCoord(goal, a, b));
        }
        link.cost = Distance(from, next.pos);
        visits_[link.nodeIndex] = {search_, node, visits_[node].gDist + link.cost};
        Push({visits_[link.nodeIndex].gDist + Distance(next.pos, goal), link.nodeIndex});
    }
}

// Does not use `std::push_heap`, because the path depends on the order of nodes with equal values, and the standard
// does not define this order.
void PathMgr::Push(OpenNode node) {
    size_t place = heap_.size();
    heap_.push_back(node);
    for (; place > 0 && node.fDist < heap_[(place - 1) / 2].fDist; place = (place - 1) / 2)
        heap_[place] = heap_[(place - 1) / 2];
    heap_[place] = node;
}

int PathMgr::Pop() {
    const int least = heap_.front().node;
    const OpenNode sinking = heap_.back();
    heap_.pop_back();
    size_t place = 0;
    for (size_t child = 1; child < heap_.size(); child = 2 * place + 1) {
        if (child + 1 < heap_.size() && heap_[child + 1].fDist < heap_[child].fDist) ++child;
        if (!(heap_[child].fDist < sinking.fDist)) break;
        heap_[std::exchange(place, child)] = heap_[child];
    }
    if (!heap_.empty()) heap_[place] = sinking;
    return least;
}

std::vector<PathMgr::Portal> PathMgr::GetPortals(const Triangle& first) const {
    // `GetLeftRightPoint` needs a point that is not on the edge. The start may be on the first edge, so use the centre
    // of the first triangle instead.
    const Vector3 inFirst = (mesh_.Vert(first.aIndex) + mesh_.Vert(first.bIndex) + mesh_.Vert(first.cIndex)) / 3;
    const Vector3 end = graph_.head[graph_.EndNode()].center;
    std::vector<Portal> portals{{end, end}};
    for (int node = visits_[graph_.EndNode()].pre; node != graph_.StartNode(); node = visits_[node].pre) {
        const int before = visits_[node].pre;
        portals.push_back(
            GetLeftRightPoint(before == graph_.StartNode() ? inFirst : graph_.head[before].center, graph_.head[node]));
    }
    std::ranges::reverse(portals);
    return portals;
}

PathMgr::Portal PathMgr::GetLeftRightPoint(Vector3 selfCenter, const NodeList& edge) const {
    const Vector3 a = mesh_.Vert(edge.aIndex), b = mesh_.Vert(edge.bIndex);
    return MathUtils::CrossY(selfCenter, b, a) < 0 ? Portal{a, b} : Portal{b, a};
}

/// The funnel algorithm. The funnel is the area between two lines that start at the last corner of the path. One line
/// ends at the left end of a portal, the other line at the right end of a portal. Each portal may narrow the funnel. If
/// a portal is completely beyond one of the lines, the end of that line is the next corner, where a new funnel starts.
std::vector<Vector3> PathMgr::CreatPathPoint(Vector3 start, std::span<const Portal> portals) {
    std::vector<Vector3> corners{start};
    const auto sideOf = [&](Vector3 towards, Vector3 point) {
        return MathUtils::RotationSign(towards - corners.back(), point - corners.back());
    };
    // The funnel's lines end at `portals[left].left` and `portals[right].right`.
    size_t left = 0, right = 0;
    bool isOpen = false;
    for (size_t index = 0; index < portals.size(); ++index) {
        const Portal& portal = portals[index];
        if (!isOpen) {
            // Skip the portal if the last corner and both ends of the portal are on one straight line.
            left = right = index;
            isOpen = sideOf(portal.left, portal.right) != 0;
            continue;
        }
        const Vector3 leftEnd = portals[left].left, rightEnd = portals[right].right;
        const bool turnsLeft = sideOf(leftEnd, portal.right) < 0 && sideOf(rightEnd, portal.right) < 0;
        const bool turnsRight = sideOf(leftEnd, portal.left) > 0 && sideOf(rightEnd, portal.left) > 0;
        if (turnsLeft || turnsRight) {
            corners.push_back(turnsLeft ? leftEnd : rightEnd);
            index = turnsLeft ? left : right;
            isOpen = false;
            continue;
        }
        if (sideOf(leftEnd, portal.left) >= 0 && sideOf(rightEnd, portal.left) <= 0) left = index;
        if (sideOf(leftEnd, portal.right) >= 0 && sideOf(rightEnd, portal.right) <= 0) right = index;
    }
    corners.push_back(portals.back().left);
    return corners;
}

}  // namespace Qelt::Navigation
