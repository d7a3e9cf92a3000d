#pragma once

#include "engine/maths/Bounds.h"
#include "engine/maths/Color.h"
#include "engine/maths/Rect.h"

class Camera;
class DrawList;

/// Puts wire shapes into one camera's picture. Places are the world's; lines are equally wide at every distance.
class GizmoPen {
public:
    static constexpr float kPixelsWide = 2;

    GizmoPen(const Camera& camera, DrawList& list) : camera_(camera), list_(list) {}

    void Line(Vector3 from, Vector3 to, Color color);
    void WireBox(const Bounds& box, Color color);
    /// On the plane y = 0; the rectangle's y is the world's z.
    void GroundRect(const Rect& rect, Color color);
    /// A circle round each of the three axes.
    void WireSphere(Vector3 center, float radius, Color color);

private:
    /// Half the width of a line that is this far in front of the camera.
    float HalfWidthAt(float distance) const;

    const Camera& camera_;
    DrawList& list_;
};
