// The searches of `SpriteController`. Searches of the whole battlefield first test the positions in the `Roster`, and
// read a unit only if needed.

#include <limits>

#include "battle/registry/SpriteController.h"
#include "battle/scene/Vector3Utils.h"
#include "battle/units/TActor.h"
#include "engine/maths/Random.h"

namespace {

// Collects candidates in roster order. The position test comes first because it needs only the
// copied position, while `IsCandidate` reads the unit.
template <class Test>
SpriteController::Units FirstCandidatesWhere(Roster& roster, int count, Test isInside) {
    SpriteController::Units found;
    for (const Roster::Entry& entry : roster.Entries()) {
        if (!isInside(entry.position) || !SpriteController::IsCandidate(*entry.unit)) continue;
        found.emplace_back(*entry.unit);
        // The size is at least 1 here, so a `count` of 0 never matches and the loop collects all
        // candidates.
        if (std::ssize(found) == count) break;
    }
    return found;
}

// Splits `way` into a part along the attacker's forward direction and a part to its side. With
// forward (0, 0, 1), right (1, 0, 0) and `way` (1, 5, 3), the parts are 3 and 1, so distances of 4
// and 2 accept it. The far edge belongs to the box, the side edges do not. A target at the
// attacker's own position is 0 ahead and is rejected.
bool IsAhead(const TActor& attacker, Vector3 way, float forwardDistance, float rightDistance) {
    const float ahead = Vector3Utils::GetVector3Dot(way, attacker.AnimComp().Forward(), /*isContainY=*/false);
    if (ahead <= 0 || ahead > forwardDistance) return false;
    return std::abs(Vector3Utils::GetVector3Dot(way, attacker.AnimComp().Right(), /*isContainY=*/false)) <
           rightDistance;
}

/// Returns the nearest living unit if `sign` is 1, and the farthest if it is -1.
Ref<TActor> LeastByDistance(const TActor& actor, const SpriteController::Units& list, float sign) {
    const Vector3 from = actor.WorldPos();
    Ref<TActor> best;
    float least = std::numeric_limits<float>::max();
    for (const Ref<TActor>& unit : list) {
        // A reference may outlive its unit, so it is tested before `Data` is read. Hidden units
        // are not skipped here, unlike in `IsCandidate`.
        if (!unit || unit->Data->IsDie) continue;
        // The sign turns the search for the farthest into one for the least: squared distances 4
        // and 9 become -4 and -9, and the unit at 9 wins.
        const float distance = sign * Vector3Utils::SquaredGroundDistance(from, unit->WorldPos());
        if (distance >= least) continue;
        least = distance;
        best = unit;
    }
    return best;
}

}  // namespace

bool SpriteController::IsCandidate(const TActor& unit) { return !unit.Data->IsDie && unit.VisibleComp().Visible(); }

int SpriteController::FindAreaSpriteCount(SoliderAreaEnum area) const {
    const auto found = areas_.find(area);
    return found == areas_.end() ? 0 : std::ssize(found->second);
}

Ref<TActor> SpriteController::FindAreaSprite(SoliderAreaEnum area, const TActor& actor,
                                             FindAreaTargetTypeEnum how) const {
    const auto found = areas_.find(area);
    if (found == areas_.end()) return nullptr;
    switch (how) {
        case FindAreaTargetTypeEnum::FIND_TARGET_NEAREST: return FindNearestAreaSprite(actor, found->second);
        case FindAreaTargetTypeEnum::FIND_TARGET_FARTHEST: return FindFarthestAreaSprite(actor, found->second);
        case FindAreaTargetTypeEnum::FIND_TARGET_RANDOM: return FindRandomAreaSprite(found->second);
    }
    return nullptr;
}

Ref<TActor> SpriteController::FindNearestAreaSprite(const TActor& actor, const Units& list) {
    return LeastByDistance(actor, list, 1);
}

Ref<TActor> SpriteController::FindFarthestAreaSprite(const TActor& actor, const Units& list) {
    return LeastByDistance(actor, list, -1);
}

Ref<TActor> SpriteController::FindRandomAreaSprite(const Units& list) {
    // Relies on an exclusive upper bound: for three units the index is 0, 1 or 2.
    return list.empty() ? nullptr : list[Random::Range(0, static_cast<int>(list.size()))];
}

Ref<TActor> SpriteController::FindNearTarget(const TActor& actor) {
    if (actor.Data->IsDie) return nullptr;
    const Vector3 from = actor.WorldPos();
    TActor* nearest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (const Roster::Entry& entry : active_.Entries()) {
        const float distance = Vector3Utils::SquaredGroundDistance(from, entry.position);
        // The distance is compared first, so that only units nearer than the best so far are read.
        if (distance >= least || !IsCandidate(*entry.unit)) continue;
        least = distance;
        nearest = entry.unit.get();
    }
    return nearest;
}

Ref<TActor> SpriteController::FindFirstTarget_LongRange(const TActor& actor) {
    const Vector3 from = actor.WorldPos();
    const float reach = actor.FightComp().MaxAttackRangeSquare();
    // With the size of the roster as `count`, no candidate in range is cut off, and the random
    // choice below covers all of them. Both sides of the comparison are squared, which avoids a
    // square root.
    const Units inReach = FirstCandidatesWhere(active_, active_.Count(), [&](Vector3 position) {
        return Vector3Utils::SquaredGroundDistance(from, position) <= reach;
    });
    return inReach.empty() ? FindNearTarget(actor) : FindRandomAreaSprite(inReach);
}

SpriteController::Units SpriteController::FindNearTarget(const TActor& actor, float width, float length, int count) {
    if (actor.Data->IsDie) return {};
    const Vector3 from = actor.WorldPos();
    return FirstCandidatesWhere(active_, count,
                                [&](Vector3 position) { return IsAhead(actor, position - from, width, length); });
}

bool SpriteController::IsInRectRange(const TActor& attack, const TActor& target, float forwardDistance,
                                     float rightDistance) {
    // Tests the positions only: a dead or hidden target can also be in range.
    return IsAhead(attack, target.WorldPos() - attack.WorldPos(), forwardDistance, rightDistance);
}

SpriteController::Units SpriteController::FindSurroundRectTarget(const TActor& actor, float width, float length,
                                                                 int count) {
    // The low edges belong to the box, the high edges do not: for an actor at x 10 and a `width`
    // of 4, x 8 is inside and x 12 is outside.
    const Vector3 half{width / 2, 0, length / 2};
    const Vector3 low = actor.WorldPos() - half;
    const Vector3 high = actor.WorldPos() + half;
    return FirstCandidatesWhere(active_, count, [&](Vector3 position) {
        return position.x >= low.x && position.x < high.x && position.z >= low.z && position.z < high.z;
    });
}
