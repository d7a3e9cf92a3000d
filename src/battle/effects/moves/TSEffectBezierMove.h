#pragma once

#include "battle/effects/moves/TSEffectLineMove.h"

namespace Game::Effect {

/// Moves the object of each path along a Bezier curve to the target's current position. Flies straight if the target is
/// close.
class TSEffectBezierMove : public TSEffectBaseMove {
public:
    using Points = std::span<const Vector3>;

    /// Returns the point at `t` (0 to 1) of the Bezier curve with the control points `points[j]` to `points[j + i]`.
    static Vector3 OnDeCasteljau(Points points, int i, int j, float t);
    /// Returns the point at `t` of the Bezier curve with these control points. Returns zero for fewer than two points.
    static Vector3 OnBezier(Points points, float t);
    /// Like `OnBezier`, with the first two points only.
    static Vector3 OnOneBezier(Points points, float t);
    /// Like `OnBezier`, with the first three points only.
    static Vector3 OnTwoBezier(Points points, float t);
    /// Like `OnBezier`, with the first four points only.
    static Vector3 OnThreeBezier(Points points, float t);
    static float fn(float x, int n, int i, float t);
    /// Returns the binomial coefficient. Correct only for `n` up to 12, since the factorials overflow 32 bits.
    static int OnArrangement(int n, int r);
    /// Correct only up to 12, since larger results overflow 32 bits.
    static int OnFactorial(int num);

    explicit TSEffectBezierMove(TSEffect1& effect) : TSEffectBaseMove(effect), lineMove_(effect) {}

    bool InitMove() override;
    bool Update() override;
    void Clear() override;
    /// Restores the effect's `FlyType` and the control points of its paths. Also restores the start positions of the
    /// paths, unless `IsRebound` is true.
    void RevretBezierPos();

private:
    void LayOutPaths();
    void StepPath(int index);

    TSEffectLineMove lineMove_;
    bool fliesStraight_ = false;
    float currTime_ = 0;
    float totalTime_ = 0;
};

}  // namespace Game::Effect
