#include "battle/registry/WaysToEnemies.h"

#include <algorithm>

#include "battle/registry/SpriteManager.h"
#include "battle/units/TActor.h"
#include "engine/loop/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationGround.h"

namespace {

constexpr float kSecondsBetweenSurveys = 0.5f;
/// The gap between the walking unit and the standing units that it passes.
constexpr float kClearance = 0.01f;
/// The distance to an enemy at which a way ends. Must be at most 0.5, because the shortest attack range is 0.6 and a
/// soldier may stop 0.1 before the end of its way.
constexpr float kDistanceToEnemy = 0.5f;
/// The search covers the bounding box of all units, extended by this margin on each side, so that ways can lead around
/// the crowd.
constexpr Vector3 kRoomAround{1, 0, 1};

}  // namespace

std::optional<Vector3> WaysToEnemies::NextFrom(const TActor& unit) {
    const float radius = unit.MoveComp().Agent()->radius;
    Survey& survey = surveys_[{unit.Data->SpriteCamp, radius}];
    if (Time::GameSeconds() >= survey.staleAt) Renew(survey, unit);
    const auto self = std::ranges::find(survey.standing, &unit, &Ref<TActor>::Get);
    const Vector3 place = unit.WorldPos();
    const std::optional<Vector2> next =
        survey.ways.NextFrom({place.XZ(), 2 * radius + kClearance}, self - survey.standing.begin());
    return next ? std::optional(Vector3{next->x, place.y, next->y}) : std::nullopt;
}

void WaysToEnemies::Renew(Survey& survey, const TActor& unit) {
    const float radius = unit.MoveComp().Agent()->radius;
    survey.staleAt = Time::GameTimeAfter(kSecondsBetweenSurveys);
    survey.standing.clear();
    std::vector<WaysRound::Disc> bodies;
    std::vector<WaysRound::Disc> marks;
    Vector3 low = Vector3::One() * Maths::kInfinity;
    Vector3 high = -low;
    for (const SpriteCampEnum each : {SpriteCampEnum::CAMP_SELF, SpriteCampEnum::CAMP_ENEMY}) {
        for (const Roster::Entry& entry : SpriteManager::I().ControllerOf(each).OnField()) {
            // Skip units in the air: they block no way, and `FollowState` does not attack them.
            if (!SpriteController::IsCandidate(*entry.unit) || !entry.unit->MoveComp().Agent()->Enabled()) continue;
            low = Min(low, entry.position);
            high = Max(high, entry.position);
            if (each != unit.Data->SpriteCamp) {
                marks.push_back({entry.position.XZ(), kDistanceToEnemy});
            } else if (entry.unit->MoveComp().HardlyMoves()) {
                // Only standing units of the own camp block a way, because walking units will have moved on.
                bodies.push_back({entry.position.XZ(), entry.unit->MoveComp().Agent()->radius + radius + kClearance});
                survey.standing.emplace_back(*entry.unit);
            }
        }
    }
    const Ref<NavigationGround> ground = NavigationGround::Near(unit.WorldPos());
    if (!ground) {
        survey.ways = {};
        return;
    }
    survey.ways.Search(ground->ClosestPoint(low - kRoomAround).XZ(), ground->ClosestPoint(high + kRoomAround).XZ(),
                       bodies, marks);
}
