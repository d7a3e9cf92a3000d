#pragma once

#include "battle/effects/TSEffectBase.h"
#include "engine/maths/Quaternion.h"

class SceneObject;

namespace Game::Effect {

/// Scales the objects of the effect's `scale_tran_list`, unless `scale_type` is `NONE`.
class TSEffectScale : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    /// Multiplies the size of the objects by `scale`. Does nothing if `scale` is 0 or is the current scale. After
    /// several calls, `ResetScale` reverts only the last call.
    void EnableScale(float scale);
    void ResetScale();
    /// Multiplies the size of the object, or of its projector, by the last `scale`. If `up` is false, divides instead.
    void ScaleObjects(SceneObject& object, bool up) const;

private:
    bool MayScale() const;
    void ScaleAll(bool up) const;

    float scaleRatio_ = 1;
};

/// Picks random points in the effect's `birthOffsetRect` and `targetOffsetRect`.
class TSEffectBirthAndTargetPointRandomOffset : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    Vector3 GetBirthOffsetPos(Quaternion rotation) const;
    Vector3 GetTargetOffsetPos(Quaternion rotation) const;
    void StartPosRandomOffset(SceneObject& object) const;
};

}  // namespace Game::Effect
