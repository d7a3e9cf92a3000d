#pragma once

#include "engine/gizmos/Gizmo.h"
#include "engine/maths/Color.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector3.h"

namespace Qelt::Map {

/// Draws a blue rectangle on the ground. After a move, the strips that the rectangle no longer covers are red, and the
/// newly covered strips are green.
class RectangleMoveDebugger final : public Gizmo {
public:
    /// The areas that the last move uncovered (`hide`) and newly covered (`show`), for each axis. Empty if the
    /// rectangle has not moved along that axis. `Rect::y` is the world's z.
    struct Strips {
        Rect hideX;
        Rect hideZ;
        Rect showX;
        Rect showZ;
    };

    /// Moves the rectangle, or creates it if it does not exist.
    static RectangleMoveDebugger& CreateTestCase(Vector3 position);

    /// `newAnchor` is the corner with the least x and z.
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
