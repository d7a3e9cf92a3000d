/*
 * Lets an effect circle around its source. `InitMove` merges effects of the same name into this
 * one and attaches it to the source; `Update` advances the angle, drifts towards a random height
 * and sets the world position from the source's current place. `currPos` is the offset from the
 * centre here, not a world position.
 */
#include "battle/effects/moves/TSEffectCircleMove.h"

#include "battle/effects/TSEffect1.h"
#include "engine/loop/Time.h"
#include "engine/maths/Random.h"
#include "engine/scene/SceneObject.h"

namespace Game::Effect {

bool TSEffectCircleMove::InitMove() {
    TSEffect1& effect = Effect();
    if (!TSEffectBaseMove::InitMove() || !effect.Src) return false;
    const auto onSource = effect.Src->GetComponentsBelow<TSEffect1>(Among::All);
    for (const Ref<TSEffect1>& other : onSource) {
        if (onSource.size() == 1 || other.Get() == &effect || other->Owner().Name() != tran->Name()) continue;
        // A replaced effect with scale 1.5 and an overlay of 0.25 give 1.75, before the limit
        // below.
        effect.CircleScale = other->CircleScale + effect.CircleOverlayScale;
        Destroy(&other->Owner());
    }
    effect.CircleScale = std::min(effect.CircleScale, effect.MaxCircleScale);

    currPos = {};
    circleAngle_ = offectY_ = 0;
    tran->SetLocalScale(Vector3::One() * effect.CircleScale);
    OnSetStartPos(effect, effect.Src);
    return true;
}

bool TSEffectCircleMove::Update() {
    TSEffect1& effect = Effect();
    if (!TSEffectBaseMove::Update() || !effect.Src) return false;
    // The frame's distance is used as an angle in radians, so the radius does not affect the time
    // per turn: a `FlySpeed` of 2 takes about 3.1 seconds.
    circleAngle_ = std::fmod(circleAngle_ + DistancePerFrame(), 2 * Maths::kPi);
    currPos.x = std::cos(circleAngle_) * effect.CircleRadius;
    currPos.z = std::sin(circleAngle_) * effect.CircleRadius;
    // Both heights start at 0, so the first step already chooses a goal.
    if (std::abs(offectY_ - currPos.y) < 0.1f)
        GetCircleOffsetY();
    else
        currPos.y = Maths::MoveTowards(currPos.y, offectY_, effect.CircleOffsetSpeed * Time::Delta());

    SceneObject& object = effect.Owner();
    if (object.LocalScale().x != effect.CircleScale) object.SetLocalScale(Vector3::One() * effect.CircleScale);
    Vector3 center = effect.Src->Position();
    center.y = object.Parent() ? object.Parent()->Position().y : 0;
    object.SetPosition(center + currPos);
    return true;
}

void TSEffectCircleMove::GetCircleOffsetY() {
    float& range = Effect().CircleOffset;
    // Makes a negative setting positive, so that the lower bound of the range does not exceed the
    // upper one.
    range = std::abs(range);
    offectY_ = Random::Range(-range, range);
}

}  // namespace Game::Effect
