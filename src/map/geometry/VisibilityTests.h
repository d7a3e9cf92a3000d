#pragma once

#include <functional>

#include "engine/maths/Rect.h"
#include "map/geometry/Rect2D.h"
#include "map/geometry/Tolerance.h"

namespace Qelt::Map {

/// Tests an object's bounds against the area of a query.
template <class Area>
struct CheckObjectVisibility {
    bool (*checkFunc)(const Area& bounds, const Area& view);

    bool Check(const Area& bounds, const Area& view) const { return checkFunc(bounds, view); }
};

using CheckQuadTreeObjectVisibility = CheckObjectVisibility<Rect>;
using CheckQuadTreeRectObjectVisibility = CheckObjectVisibility<Rect>;
using CheckGridObjectVisibility = CheckObjectVisibility<Rect2D>;

/// Tests of an object's bounds against the area `view`. Touching edges count. Each of the first four tests checks one
/// edge of the bounds. The test is true if this edge is inside `view` and the bounds overlap `view`:
/// - `LeftCondition`: the edge with the greatest x
/// - `RightCondition`: the edge with the least x
/// - `TopCondition`: the edge with the greatest z
/// - `BottomCondition`: the edge with the least z
template <class Area, class AtMost = std::less_equal<>>
class EdgeConditions {
public:
    static bool LeftCondition(const Area& bounds, const Area& view) {
        return Holds(AlongX(view), AlongX(bounds).max) && Overlap(AlongZ(bounds), AlongZ(view));
    }
    static bool RightCondition(const Area& bounds, const Area& view) {
        return Holds(AlongX(view), AlongX(bounds).min) && Overlap(AlongZ(bounds), AlongZ(view));
    }
    static bool TopCondition(const Area& bounds, const Area& view) {
        return Holds(AlongZ(view), AlongZ(bounds).max) && Overlap(AlongX(bounds), AlongX(view));
    }
    static bool BottomCondition(const Area& bounds, const Area& view) {
        return Holds(AlongZ(view), AlongZ(bounds).min) && Overlap(AlongX(bounds), AlongX(view));
    }
    static bool IntersectCondition(const Area& bounds, const Area& view) {
        return Overlap(AlongX(bounds), AlongX(view)) && Overlap(AlongZ(bounds), AlongZ(view));
    }
    static bool AnyCondition(const Area&, const Area&) { return true; }

private:
    template <class Number>
    struct Range {
        Number min;
        Number max;
    };

    static Range<float> AlongX(const Rect& area) { return {area.x, area.XMax()}; }
    static Range<float> AlongZ(const Rect& area) { return {area.y, area.YMax()}; }
    static Range<int> AlongX(const Rect2D& area) { return {area.minX, area.maxX}; }
    static Range<int> AlongZ(const Rect2D& area) { return {area.minY, area.maxY}; }
    static bool Holds(auto range, auto value) { return AtMost()(range.min, value) && AtMost()(value, range.max); }
    static bool Overlap(auto a, auto b) { return AtMost()(a.min, b.max) && AtMost()(b.min, a.max); }
};

struct AtMostWithinTolerance {
    bool operator()(float a, float b) const { return Utils::LE(a, b); }
};

using QuadTreeIntersectionTest = EdgeConditions<Rect>;
using QuadTreeRectIntersectionTest = EdgeConditions<Rect, AtMostWithinTolerance>;
using GridObjectIntersectionTest = EdgeConditions<Rect2D>;

}  // namespace Qelt::Map
