#pragma once

#include "battle/animation/SpriteAnimEnums.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class Camera;
class TActor;

/// Finds the facing, one of eight, from one position to another as seen on the screen.
class DirUtils {
public:
    /// Uses the main camera. If `refActor` is a unit of the idle battle on the home screen, uses the camera of that
    /// battle.
    static SpriteDirectionEnum GetDirNew(Vector3 targetPos, Vector3 currentPos, Ref<TActor> refActor = {});
    static Vector2 GetScreenPosition(Vector3 worldPos, const Camera& camera);
    /// The y axis points up. On the border between two facings, returns N, E, S or W. Returns `S` if the points are
    /// equal.
    static SpriteDirectionEnum GetDirectionByTan(double targetX, double targetY, double currentX, double currentY);
};
