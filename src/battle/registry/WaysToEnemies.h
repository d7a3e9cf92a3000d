#pragma once

#include <map>
#include <optional>
#include <vector>

#include "battle/units/SpriteEnums.h"
#include "engine/maths/Vector3.h"
#include "engine/navigation/WaysRound.h"
#include "engine/object/Ref.h"

class TActor;

/// Finds ways to an enemy for units that are stuck behind standing units of their own camp. Enemies do not block a way,
/// since the unit attacks the first enemy that it reaches.
class WaysToEnemies {
public:
    /// Returns the next point on the way, or nothing if there is no way. The positions of the other units may be half a
    /// second old.
    std::optional<Vector3> NextFrom(const TActor& unit);

private:
    /// The result of a search, shared by all units of a camp with the same radius.
    struct Survey {
        WaysRound ways;
        /// The units of the own camp that block ways, in the same order as the obstacles of the search.
        std::vector<Ref<TActor>> standing;
        double staleAt = 0;
    };

    /// Repeats the search and stores the result in `survey`. The search uses the camp and the radius of `unit`.
    static void Renew(Survey& survey, const TActor& unit);

    std::map<std::pair<SpriteCampEnum, float>, Survey> surveys_;
};
