#include "developer/viewers/RectangleMoveDebugger.h"

#include "engine/gizmos/GizmoPen.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

REGISTER_TYPE(RectangleMoveDebugger);

RectangleMoveDebugger& RectangleMoveDebugger::CreateTestCase(Vector3 position) {
    static constinit Ref<RectangleMoveDebugger> testCase;
    if (testCase) {
        testCase->MoveRectangle(position);
    } else {
        testCase = SceneObject::Create("Rectangle test")->AddComponent<RectangleMoveDebugger>();
        testCase->anchor_ = position;
        testCase->Owner().SetPosition(position);
    }
    return *testCase;
}

void RectangleMoveDebugger::MoveRectangle(Vector3 newAnchor) {
    const Rect from{anchor_.x, anchor_.z, kWidth, kHeight};
    const Rect to{newAnchor.x, newAnchor.z, kWidth, kHeight};
    const float dx = to.x - from.x;
    const float dz = to.y - from.y;
    strips_ = {};
    if (dx != 0) {
        strips_.hideX = {dx > 0 ? from.x : to.XMax(), from.y, std::abs(dx), kHeight};
        strips_.showX = {dx > 0 ? from.XMax() : to.x, to.y, std::abs(dx), kHeight};
    }
    if (dz != 0) {
        strips_.hideZ = {from.x, dz > 0 ? from.y : to.YMax(), kWidth, std::abs(dz)};
        strips_.showZ = {to.x, dz > 0 ? from.YMax() : to.y, kWidth, std::abs(dz)};
    }
    anchor_ = newAnchor;
}

void RectangleMoveDebugger::DrawGizmos(GizmoPen& pen) {
    for (const Rect& left : {strips_.hideX, strips_.hideZ}) DrawRect(pen, left, Color::Red());
    for (const Rect& covered : {strips_.showX, strips_.showZ}) DrawRect(pen, covered, Color::Green());
    // Draw the rectangle last. Otherwise the strips would hide its edges.
    DrawRect(pen, {anchor_.x, anchor_.z, kWidth, kHeight}, Color::Blue());
}

void RectangleMoveDebugger::DrawRect(GizmoPen& pen, const Rect& rect, Color color) { pen.GroundRect(rect, color); }

}  // namespace Qelt::Map
