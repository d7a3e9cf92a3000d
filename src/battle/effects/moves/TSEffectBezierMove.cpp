/*
 * Moves the objects of an effect's paths along Bezier curves, or hands the flight to `lineMove_`
 * if the target is close. `InitMove` lets `LayOutPaths` turn the template points into world space
 * and derives the flight time; `Update` advances one clock for all paths and calls `StepPath` for
 * each. The points are changed in place in `MTList`, and a straight flight changes the effect's
 * `FlyType`, so `RevretBezierPos` has to undo both before the effect is used afresh.
 */
#include "battle/effects/moves/TSEffectBezierMove.h"

#include "battle/effects/TSEffect1.h"
#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"

namespace Game::Effect {

namespace {

Vector3 CurveOfDegree(TSEffectBezierMove::Points points, int degree, float t) {
    // A curve of degree 2 needs three points; with fewer, the result is zero.
    return std::ssize(points) > degree ? TSEffectBezierMove::OnBezier(points.first(degree + 1), t) : Vector3();
}

}  // namespace

// De Casteljau's algorithm. Uses a loop, because the recursive form takes exponential time.
Vector3 TSEffectBezierMove::OnDeCasteljau(Points points, int i, int j, float t) {
    // The buffer is shared by all calls to avoid an allocation per point, so this function must
    // not run on two threads at once.
    static std::vector<Vector3> row;
    // With four points, `i` = 3 fits only `j` = 0; `j` = 1 would read past the end and gives zero.
    if (i < 0 || j < 0 || i >= std::ssize(points) - j) return {};
    row.assign(points.begin() + j, points.begin() + j + i + 1);
    for (; i > 0; --i) {
        // Each pass blends neighbours and shortens the row by one. The values 0, 4, 8 at `t` =
        // 0.25 become 1, 5 and then 2. Working in place is fine, because `row[index + 1]` still
        // holds its old value.
        for (int index = 0; index < i; ++index) row[index] = row[index] * (1 - t) + row[index + 1] * t;
    }
    return row.front();
}

Vector3 TSEffectBezierMove::OnBezier(Points points, float t) {
    const int degree = static_cast<int>(points.size()) - 1;
    Vector3 sum;
    for (int index = 0; degree > 0 && index <= degree; ++index) sum += points[index] * fn(1, degree, index, t);
    return sum;
}

Vector3 TSEffectBezierMove::OnOneBezier(Points points, float t) { return CurveOfDegree(points, 1, t); }
Vector3 TSEffectBezierMove::OnTwoBezier(Points points, float t) { return CurveOfDegree(points, 2, t); }
Vector3 TSEffectBezierMove::OnThreeBezier(Points points, float t) { return CurveOfDegree(points, 3, t); }

float TSEffectBezierMove::fn(float x, int n, int i, float t) {
    // One weighted term of the curve's sum: for `n` = 2, `i` = 1, `t` = 0.5 and `x` = 1 it is 2 *
    // 0.5 * 0.5 = 0.5.
    return static_cast<float>(OnArrangement(n, i) * x * std::pow(1 - t, n - i) * std::pow(t, i));
}

int TSEffectBezierMove::OnArrangement(int n, int r) {
    // For `n` = 4 and `r` = 2 this is 2 * 2, and 24 / 4 gives 6. The cast to `int` can turn a
    // large product into 0, hence the test before the division.
    const int64_t divisor = static_cast<int>(int64_t{OnFactorial(r)} * OnFactorial(n - r));
    return divisor == 0 ? 0 : static_cast<int>(OnFactorial(n) / divisor);
}

int TSEffectBezierMove::OnFactorial(int num) {
    uint32_t product = 1;
    // Unsigned arithmetic makes the overflow well defined. Once the product has wrapped to 0,
    // further factors cannot change it.
    for (; num > 1 && product != 0; --num) product *= static_cast<uint32_t>(num);
    return static_cast<int>(product);
}

bool TSEffectBezierMove::InitMove() {
    if (!TSEffectBaseMove::InitMove()) return false;
    TSEffect1& effect = Effect();
    // `FlyType` may still be `LINE`, because the previous flight was straight.
    if (std::exchange(fliesStraight_, false)) effect.FlyType = FlyEnum::BEZIER;
    startPos_ = currPos = tran->Position();
    FollowTarget();
    RemoveMoveTranInfoNull();
    // Without paths, the effect's own object flies along a random curve.
    if (effect.MTList.empty()) effect.MTList.push_back({tran, GetRandomPointList()});

    // Heights are ignored, so a target straight above the effect counts as close.
    if (Distance(currPos.XZ(), targetPos.XZ()) < effect.BezierMinDis) {
        fliesStraight_ = true;
        effect.FlyType = FlyEnum::LINE;
        lineMove_.InitMove();
        return true;
    }
    LayOutPaths();
    // The curve then ends at its last control point and not at the target, and the flight time is
    // based on that end. The list is not empty, since `LayOutPaths` has inserted the start.
    if (effect.IsOnlyCheckDis) targetPos = effect.MTList.front().points.back();
    currTime_ = 0;
    // Uses the straight distance, so a strongly bent curve is flown faster than `FlySpeed`.
    totalTime_ = Distance(currPos, targetPos) / effect.FlySpeed;
    effect.EffectRelation().relationCount = 1;
    return true;
}

bool TSEffectBezierMove::Update() {
    if (!TSEffectBaseMove::Update()) return false;
    if (fliesStraight_ && Effect().FlyType == FlyEnum::LINE) return lineMove_.Update();
    if (!targetTran && targetPos == Vector3()) return false;
    FollowTarget();
    currTime_ += Time::Delta();
    // The size is read again for each path, because the callback for an arrival may change
    // `MTList`.
    for (int index = 0; index < std::ssize(Effect().MTList); ++index) StepPath(index);
    return true;
}

void TSEffectBezierMove::Clear() {
    TSEffectBaseMove::Clear();
    currTime_ = totalTime_ = 0;
    RevretBezierPos();
}

void TSEffectBezierMove::RevretBezierPos() {
    TSEffect1& effect = Effect();
    if (std::exchange(fliesStraight_, false)) effect.FlyType = FlyEnum::BEZIER;
    // For other fly types the entries can mean something else, such as the waypoints of an
    // ejection, which must not be moved.
    if (effect.FlyType != FlyEnum::BEZIER && effect.FlyType != FlyEnum::LINE) return;
    for (MoveTranInfo& path : effect.MTList) {
        if (effect.FlyType == FlyEnum::BEZIER) path.RevertPoints();
        if (!effect.IsRebound) path.RevertStartPos();
    }
}

// Converts the control points from local space to world space. For the flight back to the source, the points are
// converted a second time, although they are already in world space. Therefore, the effect returns along a different
// curve.
void TSEffectBezierMove::LayOutPaths() {
    TSEffect1& effect = Effect();
    const Quaternion aim = Quaternion::LookRotation(targetPos - currPos);
    const float standard = effect.BezierStandardDistance;
    const float scale = standard > 0 ? Distance(currPos, targetPos) / standard : 1;
    for (MoveTranInfo& path : effect.MTList) {
        // Must come before the loop below, which overwrites the points. If the standard distance
        // is 10 and the target is 20 away, the scale is 2, and a point (1, 2, 5) ends up 2 to the
        // right, 4 up and 10 ahead of the start.
        path.ClonePoints();
        if (!effect.IsRebound) path.SaveStartPos();
        for (Vector3& point : path.points) point = currPos + aim * point * scale;
        path.points.insert(path.points.begin(), currPos);
        if (!effect.IsOnlyCheckDis) path.points.push_back(targetPos);
    }
}

void TSEffectBezierMove::StepPath(int index) {
    TSEffect1& effect = Effect();
    MoveTranInfo& path = effect.MTList[index];
    if (!path.tran) return;
    currPos = path.tran->Position();
    // The negated comparison also counts a flight time that is not a number as arrived. Below this
    // test, `totalTime_` is above 0 and the share is less than 1.
    if (TouchesTarget() || (!effect.IsOnlyCheckDis && IsNearTarget()) || !(currTime_ < totalTime_)) {
        return Arrive(index);
    }
    if (path.points.empty()) return;

    // Bends the curve towards a moving target. This relies on `LayOutPaths` having appended the
    // target as the last point.
    if (!effect.IsOnlyCheckDis) path.points.back() = targetPos;
    const int degree = static_cast<int>(path.points.size()) - 1;
    const float share = currTime_ / totalTime_;
    path.tran->SetPosition(OnDeCasteljau(path.points, degree, 0, share));
    // Looks at a point further along the curve: at a share of 0.5 and a time stamp of 0.1, the
    // point at 0.6. The clamp keeps it on the curve near the end.
    path.tran->LookAt(OnDeCasteljau(path.points, degree, 0, Maths::Clamp01(share + effect.BezierRotateTimeStamp)));
    // Shown only after it was placed, so that the object does not appear away from its curve.
    path.Enable(true);
}

}  // namespace Game::Effect
