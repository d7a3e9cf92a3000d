#pragma once

#include <optional>

#include "battle/animation/SpriteAnimEnums.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Qelt::Map {

/// Lets the soldiers below it walk. They have frames for the four slanting directions.
class SquadFigures final : public Component {
public:
    void Face(Vector3 heading);

private:
    std::optional<SpriteDirectionEnum> facing_;
};

}  // namespace Qelt::Map
