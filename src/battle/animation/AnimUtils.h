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
    /// Returns the duration of the attack animation, cached for each kind of unit. Calculated for the first unit of the
    /// kind, at the frame rate of the animation that this unit is playing.
    static const AnimTimeInfo& GetAnimTimeInfo(const TActor& actor);
};
