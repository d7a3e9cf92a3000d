#pragma once

#include <optional>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/object/ObjectType.h"

class SceneObject;

namespace Game::Effect {

/// One path of a move: an object that flies along a line or a Bezier curve, or a waypoint of a chain.
struct MoveTranInfo {
    static void Describe(Fields& fields);

    Ref<SceneObject> tran;
    /// Bezier control points: in the template beside, above and ahead of the start; during a flight, in the world.
    std::vector<Vector3> points = {};
    /// The template's control points, once they have been put aside.
    std::optional<std::vector<Vector3>> clonePoints = {};
    /// The local position of `tran`, once it has been saved.
    std::optional<Vector3> pos = {};
    /// Where a line path flies.
    Vector3 dir = {};
    bool IsEnable = false;

    /// Puts the template's control points aside. Only the first call does anything.
    void ClonePoints();
    /// Saves the local position of `tran`. Only the first call does anything, and only that one gives true.
    bool SaveStartPos();
    void RevertPoints();
    void RevertStartPos() const;
    /// Shows or hides the object.
    void Enable(bool enable);
};

/// The box from which a Bezier control point is drawn. Its z is a share of the way to the target.
struct PointRangeInfo {
    static void Describe(Fields& fields);

    Vector3 min;
    Vector3 max;
};

}  // namespace Game::Effect
