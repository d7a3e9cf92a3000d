/*
 * Turns a share of the time into a share of the way. A few base curves are written out; the others
 * mirror one of them or join two at half size, so a change to a base curve reaches all its
 * relatives. `Eased` only picks the combination and keeps no state.
 */
#include "ui/widgets/lists/ScrollEasing.h"

#include "engine/maths/Maths.h"

namespace {

using EasingCurve = float (*)(float);

float CubicIn(float p) { return p * p * p; }

float BackIn(float p) {
    constexpr float kOvershoot = 1.70158f;
    // The curve first runs backwards: at 0.5 it gives 0.25 * (1.351 - 1.702), about -0.09.
    return p * p * ((kOvershoot + 1) * p - kOvershoot);
}

float ElasticOut(float p) {
    constexpr float kPeriod = 0.3f;
    // Keeps the end exact: at 1 the formula alone would give about 1.0005.
    if (p == 0 || p == 1) return p;
    return std::exp2(-10 * p) * std::sin((p - kPeriod / 4) * 2 * Maths::kPi / kPeriod) + 1;
}

float BounceOut(float p) {
    const auto arc = [p](float middle, float lowest) {
        const float away = p - middle / 2.75f;
        return 7.5625f * away * away + lowest;
    };
    if (p < 1 / 2.75f) return arc(0, 0);
    if (p < 2 / 2.75f) return arc(1.5f, 0.75f);
    if (p < 2.5f / 2.75f) return arc(2.25f, 0.9375f);
    return arc(2.625f, 0.984375f);
}

/// Turns an easing in into the easing out of the same kind, and back.
template <EasingCurve curve>
float Reversed(float p) {
    return 1 - curve(1 - p);
}

float Combined(EasingCurve firstHalf, EasingCurve secondHalf, float p) {
    // With the cubic pair, 0.75 is the middle of the second half: 0.875 / 2 + 0.5 = 0.9375.
    return p < 0.5f ? firstHalf(2 * p) / 2 : secondHalf(2 * p - 1) / 2 + 0.5f;
}

}  // namespace

float Eased(ScrollEasing method, float progress) {
    using enum ScrollEasing;
    switch (method) {
        case LINEAR: break;
        case EASE_IN: return CubicIn(progress);
        case EASE_OUT: return Reversed<CubicIn>(progress);
        case EASE_IN_OUT: return Combined(CubicIn, Reversed<CubicIn>, progress);
        case EASE_OUT_IN: return Combined(Reversed<CubicIn>, CubicIn, progress);
        case EASE_IN_BACK: return BackIn(progress);
        case EASE_OUT_BACK: return Reversed<BackIn>(progress);
        case EASE_IN_OUT_BACK: return Combined(BackIn, Reversed<BackIn>, progress);
        case EASE_OUT_IN_BACK: return Combined(Reversed<BackIn>, BackIn, progress);
        case EASE_IN_ELASTIC: return Reversed<ElasticOut>(progress);
        case EASE_OUT_ELASTIC: return ElasticOut(progress);
        case EASE_IN_OUT_ELASTIC: return Combined(Reversed<ElasticOut>, ElasticOut, progress);
        case EASE_IN_BOUNCE: return Reversed<BounceOut>(progress);
        case EASE_OUT_BOUNCE: return BounceOut(progress);
        case EASE_IN_OUT_BOUNCE: return Combined(Reversed<BounceOut>, BounceOut, progress);
        case EASE_OUT_IN_BOUNCE: return Combined(BounceOut, Reversed<BounceOut>, progress);
        case EASE_IN_TO_OUT_ELASTIC: return Combined(CubicIn, ElasticOut, progress);
    }
    // `LINEAR` ends here, and so would a value outside the enum.
    return progress;
}
