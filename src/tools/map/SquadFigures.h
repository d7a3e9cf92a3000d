#pragma once

#include <optional>

#include "battle/animation/SpriteAnimEnums.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Qelt::Map {

/// Animates the soldiers of a squad, which are descendants of this object. The soldiers only face the four diagonal
/// directions.
class SquadFigures final : public Component {
public:
    void Face(Vector3 heading);

private:
    std::optional<SpriteDirectionEnum> facing_;
};

}  // namespace Qelt::Map
