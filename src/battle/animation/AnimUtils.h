#pragma once

#include "battle/animation/SpriteAnimEnums.h"
#include "engine/maths/Vector3.h"

class TActor;

class AnimUtils {
public:
    struct AnimInfo {
        /// The hash of a name like "NE_attack".
        int animNameHash = 0;
        /// Mirrors the picture for facings to the west.
        Vector3 scale;
    };
    struct AnimTimeInfo {
        float commonAttackTime = 0;
        float skillAttackTime = 0;
    };

    /// Returns the cached result of `GetAnimNameHashAndScale`.
    static const AnimInfo& GetSpriteAnimInfo(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection);
    static AnimInfo GetAnimNameHashAndScale(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection);
    /// Returns the duration of the attack frames. Cached by kind: the current frame rate of the first unit is used for
    /// all.
    static const AnimTimeInfo& GetAnimTimeInfo(const TActor& actor);
};
