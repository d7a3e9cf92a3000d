#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// What the three arcs share: each step the effect faces its target, and either has arrived or flies on.
class ArcMove : public TSEffectBaseMove {
public:
    using TSEffectBaseMove::TSEffectBaseMove;

    bool InitMove() final;
    bool Update() final;

protected:
    virtual void Launch() = 0;
    virtual void FlyOn() = 0;
    /// By distance or by the collider, whichever the effect asks for.
    virtual bool HasArrived() const;

    /// From the start to where the target was then.
    float startDistance_ = 0;
};

/// Homes in with its nose pitched up, the less the nearer it comes.
class TSEffectCurveMove : public ArcMove {
public:
    using ArcMove::ArcMove;

private:
    void Launch() override;
    void FlyOn() override;
    bool HasArrived() const override { return TouchesTarget() || IsNearTarget(); }
    void PitchUp(float share);
};

/// Rides a parabola above the line to where the target stood at the start, and so misses one that has moved.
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

/// Moves evenly to the target in two seconds or more, at the height that the effect's curve gives.
class TSEffectAnimationCurveMove : public ArcMove {
public:
    static constexpr float kShortestFlight = 2;

    using ArcMove::ArcMove;

    /// The lift at that share of the flight.
    Vector3 UpdateAnimCurvePos(float share) const;

private:
    void Launch() override;
    void FlyOn() override;

    float totalTime_ = kShortestFlight;
    float currTime_ = 0;
};

}  // namespace Game::Effect
