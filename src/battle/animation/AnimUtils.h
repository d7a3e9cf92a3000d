#pragma once

#include "battle/animation/SpriteAnimEnums.h"
#include "engine/maths/Vector3.h"

class TActor;

class AnimUtils {
public:
    struct AnimInfo {
        /// The hash of a name like "NE_attack".
        int animNameHash = 0;
        /// {-1, 1, 1} for facings to the west, which use the mirrored picture of the east; else {1, 1, 1}.
        Vector3 scale;
    };
    struct AnimTimeInfo {
        float commonAttackTime = 0;
        float skillAttackTime = 0;
    };

    /// Returns the cached result of `GetAnimNameHashAndScale`.
    static const AnimInfo& GetSpriteAnimInfo(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection);
    static AnimInfo GetAnimNameHashAndScale(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection);
    /// Returns the duration of the attack animation of this kind of unit. The first call for each kind calculates the
    /// duration with the actor's current frame rate. Later calls return the same duration.
    static const AnimTimeInfo& GetAnimTimeInfo(const TActor& actor);
};
