#pragma once

#include "engine/maths/Bounds.h"
#include "engine/scene/Component.h"

/// A flat ground for agents: the top side of the `BoxCollider` of the same object. The collider must not be rotated,
/// and its position and size are read only when the ground is enabled.
///
///     {"name": "Ground", "components": {"BoxCollider": {"center": [0, -0.5, 0], "size": [30, 1, 16]},
///                                       "NavigationGround": {}}}
class NavigationGround final : public Component {
public:
    /// Returns the nearest enabled ground whose `ClosestPoint` is within 3 units of the point along x and z, and within
    /// 2 along y. Returns null if there is none.
    static Ref<NavigationGround> Near(Vector3 point);

    /// Returns the nearest point on which an agent can stand.
    Vector3 ClosestPoint(Vector3 point) const { return top_.ClosestPoint(point); }

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    /// The area in which agents may stand: the top side of the box, reduced by a margin at the edges.
    Bounds top_;
};
