#include "battle/registry/WaysToEnemies.h"

#include <algorithm>

#include "battle/registry/SpriteManager.h"
#include "battle/units/TActor.h"
#include "engine/loop/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationGround.h"

namespace {

constexpr float kSecondsBetweenSurveys = 0.5f;
/// By which a way keeps clear of everybody.
constexpr float kClearance = 0.03f;
/// From here even the shortest arm strikes.
constexpr float kStrikingDistance = 0.57f;
/// The room for a way round all who are on the field.
constexpr Vector3 kRoomAround{1, 0, 1};

}  // namespace

std::optional<Vector3> WaysToEnemies::NextFrom(const TActor& unit) {
    const SpriteCampEnum camp = unit.Data->SpriteCamp;
    const float radius = unit.MoveComp().Agent()->radius;
    Survey& survey = surveys_[{camp, radius}];
    // Armies that stand up again have jumped, so no fight sees anything of the one before.
    if (Time::GameSeconds() >= survey.staleAt || survey.jumps != SpriteMoveComp::JumpCount())
        Renew(survey, camp, radius);
    const auto self = std::ranges::find(survey.standing, &unit, &Ref<TActor>::Get);
    const Vector3 place = unit.WorldPos();
    const std::optional<Vector2> next =
        survey.ways.NextFrom({place.XZ(), 2 * radius + kClearance}, self - survey.standing.begin());
    return next ? std::optional(Vector3{next->x, place.y, next->y}) : std::nullopt;
}

void WaysToEnemies::Renew(Survey& survey, SpriteCampEnum camp, float radius) {
    survey.staleAt = Time::GameTimeAfter(kSecondsBetweenSurveys);
    survey.jumps = SpriteMoveComp::JumpCount();
    survey.standing.clear();
    std::vector<WaysRound::Disc> bodies;
    std::vector<WaysRound::Disc> marks;
    Vector3 low = Vector3::One() * Maths::kInfinity;
    Vector3 high = -low;
    for (const SpriteCampEnum each : {SpriteCampEnum::CAMP_SELF, SpriteCampEnum::CAMP_ENEMY}) {
        for (const Roster::Entry& entry : SpriteManager::I().ControllerOf(each).OnField()) {
            if (!SpriteController::IsCandidate(*entry.unit)) continue;
            low = Min(low, entry.position);
            high = Max(high, entry.position);
            if (each != camp) {
                marks.push_back({entry.position.XZ(), kStrikingDistance});
            } else if (entry.unit->MoveComp().IsHeld()) {
                // Who walks will have moved on.
                bodies.push_back({entry.position.XZ(), entry.unit->MoveComp().Agent()->radius + radius + kClearance});
                survey.standing.emplace_back(*entry.unit);
            }
        }
    }
    // No way leads over the edge of the ground.
    survey.ways.Search(NavigationGround::PlaceNear(low - kRoomAround).at.point.XZ(),
                       NavigationGround::PlaceNear(high + kRoomAround).at.point.XZ(), bodies, marks);
}
