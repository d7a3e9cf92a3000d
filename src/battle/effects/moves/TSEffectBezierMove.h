#pragma once

#include "battle/effects/moves/TSEffectLineMove.h"

namespace Game::Effect {

/// Flies each path along a Bezier curve whose end follows the target; at a close target, it flies straight instead.
class TSEffectBezierMove : public TSEffectBaseMove {
public:
    using Points = std::span<const Vector3>;

    /// The curve of degree `i` over the points from `j` on.
    static Vector3 OnDeCasteljau(Points points, int i, int j, float t);
    /// The curve over all points, as a sum of `fn` terms. Zero with fewer than two.
    static Vector3 OnBezier(Points points, float t);
    /// The curve over the first two points; zero with fewer.
    static Vector3 OnOneBezier(Points points, float t);
    /// The curve over the first three points; zero with fewer.
    static Vector3 OnTwoBezier(Points points, float t);
    /// The curve over the first four points; zero with fewer.
    static Vector3 OnThreeBezier(Points points, float t);
    static float fn(float x, int n, int i, float t);
    /// The number of choices of `r` out of `n`. It wraps in 32 bits, so it is right up to 12 only.
    static int OnArrangement(int n, int r);
    /// Wraps in 32 bits, so it is right up to 12 only.
    static int OnFactorial(int num);

    explicit TSEffectBezierMove(TSEffect1& effect) : TSEffectBaseMove(effect), lineMove_(effect) {}

    bool InitMove() override;
    bool Update() override;
    void Clear() override;
    /// Gives the effect its template's kind, control points and places back.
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
