#pragma once

#include "battle/effects/TSEffectBase.h"
#include "engine/maths/Quaternion.h"

class SceneObject;

namespace Game::Effect {

/// Scales the objects of the effect's `scale_tran_list`, unless `scale_type` is `NONE`.
class TSEffectScale : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    /// Multiplies the size of the objects by `scale`. Does nothing if `scale` is 0, 1 or the current scale.
    /// `ResetScale` reverts only the last multiplication.
    void EnableScale(float scale);
    void ResetScale();
    /// Multiplies the size of the object, or of its projector, by the last `scale`. If `up` is false, divides instead.
    void ScaleObjects(SceneObject& object, bool up) const;

private:
    bool MayScale() const;
    void ScaleAll(bool up) const;

    float scaleRatio_ = 1;
};

/// Returns random offsets from the effect's `birthOffsetRect` and `targetOffsetRect`.
class TSEffectBirthAndTargetPointRandomOffset : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    Vector3 GetBirthOffsetPos(Quaternion rotation) const;
    Vector3 GetTargetOffsetPos(Quaternion rotation) const;
    void StartPosRandomOffset(SceneObject& object) const;
};

}  // namespace Game::Effect
