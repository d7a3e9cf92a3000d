#pragma once

#include "engine/gizmos/Gizmo.h"
#include "engine/maths/Color.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector3.h"

namespace Qelt::Map {

/// A blue rectangle on the ground, with the strips that its latest move has left in red and newly covered in green.
class RectangleMoveDebugger final : public Gizmo {
public:
    /// What the latest move has left and newly covered, empty along an axis on which the rectangle has not moved. The
    /// strips' y is the world's z.
    struct Strips {
        Rect hideX;
        Rect hideZ;
        Rect showX;
        Rect showZ;
    };

    /// The first call makes the rectangle, and later ones move it.
    static RectangleMoveDebugger& CreateTestCase(Vector3 position);

    /// The anchor is the rectangle's corner with the least x and z.
    void MoveRectangle(Vector3 newAnchor);
    const Strips& strips() const { return strips_; }

private:
    static constexpr float kWidth = 10;
    static constexpr float kHeight = 10;

    void DrawGizmos(GizmoPen& pen) override;
    static void DrawRect(GizmoPen& pen, const Rect& rect, Color color);

    Strips strips_;
    Vector3 anchor_;
};

}  // namespace Qelt::Map
