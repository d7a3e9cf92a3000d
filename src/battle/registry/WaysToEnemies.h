#pragma once

#include <map>
#include <optional>
#include <vector>

#include "battle/units/SpriteEnums.h"
#include "engine/maths/Vector3.h"
#include "engine/navigation/WaysRound.h"
#include "engine/object/Ref.h"

class TActor;

/// Finds ways to any enemy, around standing comrades, for units that are stuck. Enemies do not block a way, since the
/// unit attacks the first one that it reaches.
class WaysToEnemies {
public:
    /// Returns the next point on the way, or nothing if there is no way. The positions of the others may be half a
    /// second old.
    std::optional<Vector3> NextFrom(const TActor& unit);

private:
    /// A search shared by all units of a camp with the same radius.
    struct Survey {
        WaysRound ways;
        /// The comrades whose bodies block ways, in the order of the search's bodies.
        std::vector<Ref<TActor>> standing;
        double staleAt = 0;
    };

    /// Searches the field for the camp and width of `unit`.
    static void Renew(Survey& survey, const TActor& unit);

    std::map<std::pair<SpriteCampEnum, float>, Survey> surveys_;
};
