#pragma once

#include "engine/maths/Bounds.h"
#include "engine/maths/Color.h"
#include "engine/maths/Rect.h"

class Camera;
class DrawList;

/// Draws wire shapes for one camera. Positions are in world space. Lines are `kPixelsWide` pixels wide at every
/// distance.
class GizmoPen {
public:
    static constexpr float kPixelsWide = 2;

    GizmoPen(const Camera& camera, DrawList& list) : camera_(camera), list_(list) {}

    void Line(Vector3 from, Vector3 to, Color color);
    void WireBox(const Bounds& box, Color color);
    /// A rectangle in the plane y = 0. `rect.y` is the world's z.
    void GroundRect(const Rect& rect, Color color);
    /// Draws one circle around each axis.
    void WireSphere(Vector3 center, float radius, Color color);

private:
    /// Half the width of a line at this distance from the camera, in world units.
    float HalfWidthAt(float distance) const;

    const Camera& camera_;
    DrawList& list_;
};
