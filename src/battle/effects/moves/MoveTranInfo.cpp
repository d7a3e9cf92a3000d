/*
 * Keeps what a path needs to be flown again: its original control points, the start position of
 * its object and whether that object is shown.
 */
#include "battle/effects/moves/MoveTranInfo.h"

#include "engine/maths/MathsFields.h"
#include "engine/scene/SceneObject.h"

namespace Game::Effect {

void MoveTranInfo::Describe(Fields& fields) {
    fields.Field("tran", &MoveTranInfo::tran);
    fields.Field("points", &MoveTranInfo::points);
}

void MoveTranInfo::ClonePoints() {
    if (!clonePoints) clonePoints = points;
}

bool MoveTranInfo::SaveStartPos() {
    // Only the first position is kept, so a restart in mid-flight does not replace it.
    if (!tran || pos) return false;
    pos = tran->LocalPosition();
    return true;
}

void MoveTranInfo::RevertPoints() {
    // The size shows whether the points were laid out for a flight, because `LayOutPaths` adds the
    // start and sometimes the target. Two points become three or four; an equal size means nothing
    // to restore.
    if (clonePoints && !points.empty() && points.size() != clonePoints->size()) points = *clonePoints;
}

void MoveTranInfo::RevertStartPos() const {
    if (tran && pos) tran->SetLocalPosition(*pos);
}

void MoveTranInfo::Enable(bool enable) {
    if (enable == IsEnable || !tran) return;
    tran->SetActive(enable);
    IsEnable = enable;
}

void PointRangeInfo::Describe(Fields& fields) {
    fields.Field("min", &PointRangeInfo::min);
    fields.Field("max", &PointRangeInfo::max);
}

}  // namespace Game::Effect
