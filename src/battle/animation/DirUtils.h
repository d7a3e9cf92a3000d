#pragma once

#include "battle/animation/SpriteAnimEnums.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class Camera;
class TActor;

/// Turns two places into one of the eight facings, by where they appear on the screen.
class DirUtils {
public:
    /// Seen by the idle battle's camera if `refActor` belongs to that, otherwise by the main camera.
    static SpriteDirectionEnum GetDirNew(Vector3 targetPos, Vector3 currentPos, Ref<TActor> refActor = {});
    static Vector2 GetScreenPosition(Vector3 worldPos, const Camera& camera);
    /// With y up. A border between two facings belongs to the straight one, and the same spot gives `S`.
    static SpriteDirectionEnum GetDirectionByTan(double targetX, double targetY, double currentX, double currentY);
};
