#pragma once

#include <map>
#include <optional>
#include <vector>

#include "battle/units/SpriteEnums.h"
#include "engine/maths/Vector3.h"
#include "engine/navigation/WaysRound.h"
#include "engine/object/Ref.h"

class TActor;

/// How those who are stuck get at the enemy, round the comrades who stand in their way. Enemies are in nobody's way:
/// whoever comes up against one strikes him.
class WaysToEnemies {
public:
    /// Where the unit should walk next; nothing while it is shut out. The answer is up to half a second old.
    std::optional<Vector3> NextFrom(const TActor& unit);

private:
    /// Serves all of a camp who are equally wide.
    struct Survey {
        WaysRound ways;
        /// The comrades who stand.
        std::vector<Ref<TActor>> standing;
        double staleAt = 0;
    };

    /// Searches the field for the camp and width of `unit`.
    static void Renew(Survey& survey, const TActor& unit);

    std::map<std::pair<SpriteCampEnum, float>, Survey> surveys_;
};
