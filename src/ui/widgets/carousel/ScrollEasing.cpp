/*
 * Turns the elapsed fraction of an animation into its progress, with one curve per easing. Four
 * base curves are written out. `Backwards` derives their counterparts, and `InHalves` joins two
 * curves at `p` = 0.5. The back and elastic curves leave the range from 0 to 1 on the way, so
 * callers must tolerate overshoot.
 */
#include "ui/widgets/carousel/ScrollEasing.h"

#include <cmath>

#include "engine/maths/Maths.h"

namespace {

using EasingCurve = float (*)(float);

float CubicIn(float p) { return p * p * p; }
// Dips below 0 before it rises: `p` = 0.5 gives 0.25 * (1.35079 - 1.70158), about -0.088.
float BackIn(float p) { return p * p * (2.70158f * p - 1.70158f); }

float ElasticOut(float p) {
    constexpr float kPeriod = 0.3f;
    // Without this, `p` = 1 would give about 1.0005, because the decaying wave has not quite
    // reached zero.
    if (p == 0 || p == 1) return p;
    return std::exp2(-10 * p) * std::sin((p - kPeriod / 4) * 2 * Maths::kPi / kPeriod) + 1;
}

float BounceOut(float p) {
    // Neighbouring arcs meet at progress 1: at `p` = 1 / 2.75, the first gives 1 and the second
    // 0.25 + 0.75.
    const auto arc = [p](float top, float height) { return 7.5625f * (p - top / 2.75f) * (p - top / 2.75f) + height; };
    if (p < 1 / 2.75f) return arc(0, 0);
    if (p < 2 / 2.75f) return arc(1.5f, 0.75f);
    return p < 2.5f / 2.75f ? arc(2.25f, 0.9375f) : arc(2.625f, 0.984375f);
}

// Mirrors a curve in time and in value: `CubicIn` gives 0.125 for 0.5, and its mirror gives 0.875.
template <EasingCurve curve>
float Backwards(float p) {
    return 1 - curve(1 - p);
}

constexpr EasingCurve kCubicOut = Backwards<CubicIn>;
constexpr EasingCurve kBackOut = Backwards<BackIn>;
constexpr EasingCurve kElasticIn = Backwards<ElasticOut>;
constexpr EasingCurve kBounceIn = Backwards<BounceOut>;

float InHalves(EasingCurve first, EasingCurve second, float p) {
    return p < 0.5f ? first(p * 2) / 2 : second(p * 2 - 1) / 2 + 0.5f;
}

}  // namespace

float Eased(ScrollEasing easing, float p) {
    using enum ScrollEasing;
    switch (easing) {
        case LINEAR: break;
        case EASE_IN: return CubicIn(p);
        case EASE_OUT: return kCubicOut(p);
        case EASE_IN_OUT: return InHalves(CubicIn, kCubicOut, p);
        case EASE_OUT_IN: return InHalves(kCubicOut, CubicIn, p);
        case EASE_IN_BACK: return BackIn(p);
        case EASE_OUT_BACK: return kBackOut(p);
        case EASE_IN_OUT_BACK: return InHalves(BackIn, kBackOut, p);
        case EASE_OUT_IN_BACK: return InHalves(kBackOut, BackIn, p);
        case EASE_IN_ELASTIC: return kElasticIn(p);
        case EASE_OUT_ELASTIC: return ElasticOut(p);
        case EASE_IN_OUT_ELASTIC: return InHalves(kElasticIn, ElasticOut, p);
        case EASE_IN_BOUNCE: return kBounceIn(p);
        case EASE_OUT_BOUNCE: return BounceOut(p);
        case EASE_IN_OUT_BOUNCE: return InHalves(kBounceIn, BounceOut, p);
        case EASE_OUT_IN_BOUNCE: return InHalves(BounceOut, kBounceIn, p);
        case EASE_IN_TO_OUT_ELASTIC: return InHalves(CubicIn, ElasticOut, p);
    }
    return p;
}
