#pragma once

#include "battle/animation/SpriteAnimEnums.h"
#include "engine/maths/Vector3.h"

class TActor;

class AnimUtils {
public:
    struct AnimInfo {
        /// The hash of a name like "NE_attack".
        int animNameHash = 0;
        /// The western facings are the eastern ones mirrored.
        Vector3 scale;
    };
    struct AnimTimeInfo {
        float commonAttackTime = 0;
        float skillAttackTime = 0;
    };

    /// Remembers what `GetAnimNameHashAndScale` has answered.
    static const AnimInfo& GetSpriteAnimInfo(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection);
    static AnimInfo GetAnimNameHashAndScale(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection);
    /// How long the attack frames last at the rate that the first unit of its kind to be asked about was playing at.
    static const AnimTimeInfo& GetAnimTimeInfo(const TActor& actor);
};
