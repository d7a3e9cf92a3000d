#pragma once

#include <optional>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/object/ObjectType.h"

class SceneObject;

namespace Game::Effect {

/// An entry of an effect's `MTList`. For most moves, `tran` is an object that flies along its own line or Bezier curve.
/// For `TSEffectEjectionMove`, `tran` is a waypoint.
struct MoveTranInfo {
    static void Describe(Fields& fields);

    Ref<SceneObject> tran;
    /// The control points of a Bezier curve. In the template they are relative to the start (right, up, ahead); during
    /// a flight they are in world space.
    std::vector<Vector3> points = {};
    /// The original control points, saved by `ClonePoints`.
    std::optional<std::vector<Vector3>> clonePoints = {};
    /// The local position of `tran`, saved by `SaveStartPos`.
    std::optional<Vector3> pos = {};
    /// The direction of a straight path.
    Vector3 dir = {};
    bool IsEnable = false;

    /// Saves the control points. Further calls do nothing.
    void ClonePoints();
    /// Saves the local position of `tran` and returns true. Further calls do nothing and return false.
    bool SaveStartPos();
    void RevertPoints();
    void RevertStartPos() const;
    /// Shows or hides the object.
    void Enable(bool enable);
};

/// The box in which a random control point of a Bezier curve is chosen. The z values are fractions of the distance to
/// the target, from 0 to 1.
struct PointRangeInfo {
    static void Describe(Fields& fields);

    Vector3 min;
    Vector3 max;
};

}  // namespace Game::Effect
