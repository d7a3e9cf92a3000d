/*
 * Turns a squad's soldiers towards its heading, and touches their animators only when the diagonal
 * changes.
 */
#include "tools/map/SquadFigures.h"

#include "base/SetIfNew.h"
#include "battle/animation/AutoAnimator.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

REGISTER_TYPE(SquadFigures);

void SquadFigures::Face(Vector3 heading) {
    using enum SpriteDirectionEnum;
    const bool goesLeft = heading.x < 0;
    // A zero component counts as south or east, so the heading {0, 0, 0} gives SE.
    const SpriteDirectionEnum facing = heading.z > 0 ? (goesLeft ? NW : NE) : (goesLeft ? SW : SE);
    if (!SetIfNew(facing_, facing)) return;
    for (const Ref<AutoAnimator> soldier : Owner().GetComponentsBelow<AutoAnimator>(Among::Active)) {
        soldier->SwitchState(SpriteAnimStateEnum::ANIM_MOVE, facing);
        soldier->UpdateImmediately();
        soldier->Owner().SetLocalScale({goesLeft ? -1.0f : 1.0f, 1, 1});
    }
}

}  // namespace Qelt::Map
