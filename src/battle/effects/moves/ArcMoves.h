#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// The base class of the moves along an arc. In each frame, the effect turns to its target and flies on, until it
/// arrives.
class ArcMove : public TSEffectBaseMove {
public:
    using TSEffectBaseMove::TSEffectBaseMove;

    bool InitMove() final;
    bool Update() final;

protected:
    virtual void Launch() = 0;
    virtual void FlyOn() = 0;
    /// Returns true if the effect touches the target's collider. If `ignoreColliderBox` is set, returns true if the
    /// effect is near the target.
    virtual bool HasArrived() const;

    float startDistance_ = 0;
};

/// Flies to the current position of the target, pitched up by an angle that shrinks with the distance.
class TSEffectCurveMove : public ArcMove {
public:
    using ArcMove::ArcMove;

private:
    void Launch() override;
    void FlyOn() override;
    bool HasArrived() const override { return TouchesTarget() || IsNearTarget(); }
    void PitchUp(float share);
};

/// Flies along a parabola that is calculated at the start of the flight. Can miss a target that moves, and then never
/// arrives.
class TSEffectFixHeightCurveMove : public ArcMove {
public:
    using ArcMove::ArcMove;

private:
    void Launch() override;
    void FlyOn() override;
    bool HasArrived() const override;

    Vector3 linePos_;
    Vector3 lineDir_;
};

/// Flies to the current position of the target. The planned flight time is at least two seconds. The effect's
/// `animationCurve` sets the height.
class TSEffectAnimationCurveMove : public ArcMove {
public:
    static constexpr float kShortestFlight = 2;

    using ArcMove::ArcMove;

    /// Returns the height above the straight line as a vector. `share` is the elapsed part of the flight, from 0 to 1.
    Vector3 UpdateAnimCurvePos(float share) const;

private:
    void Launch() override;
    void FlyOn() override;

    float totalTime_ = kShortestFlight;
    float currTime_ = 0;
};

}  // namespace Game::Effect
