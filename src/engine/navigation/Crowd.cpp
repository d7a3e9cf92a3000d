#include "engine/navigation/Crowd.h"

#include <algorithm>

namespace {

/// The widest gap between two bodies at which a walker avoids the other.
constexpr float kSight = 0.25f;
/// The cosine of 110 degrees, the widest angle between a detour and the direction to the goal.
constexpr float kWidestTurn = -0.34f;
/// A walker changes the side on which it passes obstacles only if the detour on the other side is clearly more direct.
/// The cosine of the detour's angle to the goal must be greater by more than this amount.
constexpr float kGainToChangeSide = 0.7f;
/// A walker that has avoided no obstacle for this many seconds may choose either side at the next obstacle.
constexpr float kSecondsToForgetSide = 0.4f;
/// The time constant, in seconds, with which a walker's velocity approaches the desired velocity.
constexpr float kReactionTime = 0.06f;
/// The time constant, in seconds, with which overlapping walkers are pushed apart.
constexpr float kEasingTime = 0.08f;
/// The maximum speed at which a walker is pushed out of overlaps, in units a second.
constexpr float kFastestEasing = 3;
/// Walkers with a smaller overlap are not pushed apart.
constexpr float kAllowedOverlap = 0.01f;
/// A walker whose desired velocity is zero stops at once below this speed, in units a second.
constexpr float kSlowestSpeed = 0.01f;

Vector2 QuarterTurn(Vector2 direction) { return {-direction.y, direction.x}; }

/// Returns the fraction of the overlap, in 0..1, by which `walker` must move.
float ShareOfCorrection(const Walker& walker, const Walker& other) {
    if (walker.Walks() != other.Walks()) return walker.Walks() ? 1 : 0;
    return walker.priority > other.priority ? 1 : walker.priority < other.priority ? 0 : 0.5f;
}

/// Returns the direction in which to push a walker away from another walker at the same point. The other walker gets
/// the opposite direction.
Vector2 DirectionApart(int index, int otherIndex) {
    constexpr Vector2 kDirections[] = {{1, 0}, {0.6f, 0.8f}, {-0.28f, 0.96f}, {-0.8f, 0.6f}, {0.28f, 0.96f}};
    return kDirections[(index + otherIndex) % std::size(kDirections)] * (index < otherIndex ? 1.0f : -1.0f);
}

}  // namespace

std::span<const StepResult> Crowd::Step(std::span<const Walker> walkers, float seconds) {
    walkers_ = walkers;
    seconds_ = seconds;
    grid_.Fill(walkers, kSight);
    results_.clear();
    for (int index = 0; index < std::ssize(walkers); ++index) results_.push_back(ComputeStep(index));
    return results_;
}

StepResult Crowd::ComputeStep(int index) {
    const Walker& walker = walkers_[index];
    const std::span<const int> neighbours = grid_.NeighboursOf(walker, index);
    StepResult result{walker.position, walker.state};
    const Vector2 wish = walker.Walks() ? Steer(walker, neighbours, result) : Vector2();

    Vector2& velocity = result.state.velocity;
    velocity = Lerp(velocity, wish, seconds_ / kReactionTime);
    if (Identical(wish, {}) && velocity.SquaredLength() < kSlowestSpeed * kSlowestSpeed) velocity = {};
    const Vector2 easing = OverlapCorrection(index, neighbours) * std::min(0.5f, seconds_ / kEasingTime);
    result.position += velocity * seconds_ + ClampLength(easing, kFastestEasing * seconds_);
    return result;
}

Vector2 Crowd::Steer(const Walker& walker, std::span<const int> neighbours, StepResult& result) {
    const float distance = Distance(walker.goal, walker.position);
    if (distance < Maths::kVectorTolerance) return {};
    const Vector2 heading = (walker.goal - walker.position) / distance;
    float room = distance;

    fans_.clear();
    for (const int neighbour : neighbours) {
        const Walker& other = walkers_[neighbour];
        const float contact = walker.radius + other.radius;
        const bool isOnGoal = (other.position - walker.goal).SquaredLength() < contact * contact &&
                              Dot(other.position - walker.position, heading) > 0;
        if (!isOnGoal) {
            BlockFanOf(other, walker, heading, std::min(kSight, distance));
            continue;
        }
        // The other walker blocks the goal. Approach it and stop there. Avoiding it would make the steered walker
        // circle around the goal forever.
        const float gap = Distance(other.position, walker.position) - contact;
        room = std::min(room, std::max(0.0f, gap));
        result.goalIsTaken |= !other.Walks() && gap < 2 * kAllowedOverlap;
    }

    const std::optional<Vector2> way = ChooseWay(heading, result.state);
    if (!way) return {};
    const float speedShare = std::min(1.0f, 0.6f + 0.5f * Dot(*way, heading));
    return *way * std::min(walker.speed * speedShare, room / (2 * kReactionTime));
}

void Crowd::BlockFanOf(const Walker& other, const Walker& walker, Vector2 heading, float sight) {
    Vector2 offset = other.position - walker.position;
    const float pace = Dot(other.state.velocity, heading) / walker.speed;
    const bool comesAndMustGiveWay = pace < -0.5f && other.Walks() && other.priority > walker.priority;
    if (comesAndMustGiveWay) return;
    // Use the predicted position of a walker that is ahead and moves in the same direction.
    if (pace > 0 && Dot(offset, heading) > 0) offset += heading * (pace * sight);

    const float contact = walker.radius + other.radius;
    const float squaredDistance = offset.SquaredLength();
    if (squaredDistance >= (contact + sight) * (contact + sight) || squaredDistance < Maths::kVectorTolerance) return;
    // Block the directions in which the two walkers would touch. If the other walker is moving and not yet close, block
    // fewer directions, because this makes the turns smoother. Do not do this if the other walker is standing, because
    // the steered walker would enter gaps that are too narrow.
    const float squaredTangent = std::max(0.0f, squaredDistance - contact * contact);
    const bool grazes = !other.Walks() || squaredTangent < sight * sight;
    const float along = grazes ? std::sqrt(squaredTangent) : (squaredTangent + sight * sight) / (2 * sight);
    const float distance = std::sqrt(squaredDistance);
    fans_.push_back({offset / distance, along / distance});
}

std::optional<Vector2> Crowd::ChooseWay(Vector2 heading, WalkerState& state) const {
    state.secondsSinceObstacle += seconds_;
    if (state.secondsSinceObstacle > kSecondsToForgetSide) state.side = 0;
    if (!FanAround(heading)) return heading;

    const auto worth = [&](const std::optional<Vector2>& way) { return way ? Dot(*way, heading) : kWidestTurn; };
    const int keptSide = state.side != 0 ? state.side : 1;
    const std::optional<Vector2> kept = WayRound(heading, keptSide);
    const std::optional<Vector2> other = WayRound(heading, -keptSide);
    const bool changes = worth(other) > worth(kept) + (state.side != 0 ? kGainToChangeSide : 0);
    if (changes || kept) state = {state.velocity, changes ? -keptSide : keptSide, 0};
    return changes ? other : kept;
}

std::optional<Vector2> Crowd::WayRound(Vector2 heading, int side) const {
    const float sign = static_cast<float>(side);
    Vector2 direction = heading;
    for (size_t turns = 0; turns <= fans_.size(); ++turns) {
        const Fan* fan = FanAround(direction);
        if (!fan) return direction;
        const float sine = std::sqrt(std::max(0.0f, 1 - fan->cosine * fan->cosine));
        direction = fan->middle * fan->cosine + QuarterTurn(fan->middle) * (sine * sign);
        if (Dot(direction, heading) < kWidestTurn || Dot(direction, QuarterTurn(heading)) * sign < 0) break;
    }
    return std::nullopt;
}

const Crowd::Fan* Crowd::FanAround(Vector2 direction) const {
    // `WayRound` checks directions at the edges of blocked ranges. This tolerance makes these directions count as free.
    constexpr float kEdge = 1e-4f;
    const auto fan =
        std::ranges::find_if(fans_, [&](const Fan& each) { return Dot(direction, each.middle) > each.cosine + kEdge; });
    return fan == fans_.end() ? nullptr : &*fan;
}

Vector2 Crowd::OverlapCorrection(int index, std::span<const int> neighbours) const {
    const Walker& walker = walkers_[index];
    Vector2 way;
    for (const int neighbour : neighbours) {
        const Walker& other = walkers_[neighbour];
        const Vector2 apart = walker.position - other.position;
        const float contact = walker.radius + other.radius - kAllowedOverlap;
        if (contact <= 0 || apart.SquaredLength() >= contact * contact) continue;
        const float distance = apart.Length();
        const Vector2 direction =
            distance > Maths::kVectorTolerance ? apart / distance : DirectionApart(index, neighbour);
        // Push slightly further than necessary. The push weakens as the overlap shrinks. Without the extra distance,
        // the overlap would never shrink to the allowed value.
        way += direction * ((contact - distance + kAllowedOverlap / 4) * ShareOfCorrection(walker, other));
    }
    return way;
}
