#pragma once

#include "battle/effects/TSEffectBase.h"
#include "engine/maths/Quaternion.h"

class SceneObject;

namespace Game::Effect {

/// Scales the objects of the effect's `scale_tran_list`, unless its `scale_type` is `NONE`.
class TSEffectScale : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    /// A second scale multiplies on top of the first, and only the last one is undone. 0 cannot be, and is ignored.
    void EnableScale(float scale);
    void ResetScale();
    /// Multiplies the object's scale, or its projector's size, by the present ratio, or divides by it.
    void ScaleObjects(SceneObject& object, bool up) const;

private:
    bool MayScale() const;
    void ScaleAll(bool up) const;

    float scaleRatio_ = 1;
};

/// Random points of the effect's `birthOffsetRect` and `targetOffsetRect`.
class TSEffectBirthAndTargetPointRandomOffset : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    Vector3 GetBirthOffsetPos(Quaternion rotation) const;
    Vector3 GetTargetOffsetPos(Quaternion rotation) const;
    void StartPosRandomOffset(SceneObject& object) const;
};

}  // namespace Game::Effect
