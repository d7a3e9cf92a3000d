#pragma once

#include "battle/animation/SpriteAnimEnums.h"
#include "engine/maths/Vector3.h"

class TActor;

class AnimUtils {
public:
    struct AnimInfo {
        /// The hash of a name like "NE_attack".
        int animNameHash = 0;
        /// Facings to the west use the mirrored pictures of the east: x is -1.
        Vector3 scale;
    };
    struct AnimTimeInfo {
        float commonAttackTime = 0;
        float skillAttackTime = 0;
    };

    /// Returns the cached result of `GetAnimNameHashAndScale`.
    static const AnimInfo& GetSpriteAnimInfo(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection);
    static AnimInfo GetAnimNameHashAndScale(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection);
    /// Returns the duration of the attack animation in seconds. The duration is calculated at the first call for each
    /// kind of unit, with the actor's frame rate at that moment.
    static const AnimTimeInfo& GetAnimTimeInfo(const TActor& actor);
};
