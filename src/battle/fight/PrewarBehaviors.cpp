/*
 * Carries out the first move of a unit when a fight starts. `CreatePrewarBehavior` maps the
 * table's value to one of two kinds: `TargetBehavior` follows an enemy, `PointBehavior` goes to a
 * spot in the other camp's grid. Both use `FirstHeld` to turn the unit's own area and a list of
 * depths into an enemy area. The caller starts the move with `PrewarBehavior`, and `Cancel` only
 * matters while a delayed move is still waiting.
 */
#include "battle/fight/PrewarBehaviors.h"

#include "battle/levels/GameLevelMgr.h"
#include "battle/registry/SpriteManager.h"
#include "battle/units/TActor.h"
#include "core/log/D.h"
#include "engine/maths/Random.h"
#include "engine/scene/SceneObject.h"

namespace Game::Comp {
namespace {

using Behavior = SoliderPrewarBehaviorEnum;
using Pick = FindAreaTargetTypeEnum;

/// Follows an enemy in the target area. If the area is empty, follows the enemy that `FindNearestTarget` returns.
template <Behavior Type, Pick How, auto... Depths>
class TargetBehavior final : public TBasePrewarBehavior {
public:
    using TBasePrewarBehavior::TBasePrewarBehavior;

    Behavior PrewarBehaviorType() const override { return Type; }
    // The order of `Depths` is the order of preference. `Back, Middle, Front` tries the back first
    // and comes to the front last.
    SoliderAreaEnum FindAreaTargetType() const override { return FirstHeld({Depths...}); }

    Ref<TActor> FindAreaTarget() const override {
        // `FirstHeld` returns its last area even if that one is empty, so the area has to be
        // checked again before the search.
        const SoliderAreaEnum area = FindAreaTargetType();
        return IsAreaTargetValid(area) ? SpriteManager::I().FindAreaSprite(area, actor, How) : nullptr;
    }

    void PrewarBehavior() override {
        const Ref<TActor> enemy = FindAreaTarget();
        if (Type == Behavior::BEHAVIOR_FRONT_FRONT_POINT) {
            Qelt::D::Log("   target   {0} 000 {1}", actor.Data->Id, enemy ? enemy->gameObject()->Name() : "");
        }
        // `enemy` is null if the unit has no area or the chosen area holds nobody. The search then
        // covers the other camp without regard to areas.
        actor.StateComp().PrewarBehaviorFollow(enemy ? enemy : FindNearestTarget(actor));
    }
};

/// Moves to a point. A unit that teleports starts immediately. Units that fly or run start after a random delay of up
/// to one second.
class PointBehavior : public TBasePrewarBehavior {
public:
    using TBasePrewarBehavior::TBasePrewarBehavior;

    void PrewarBehavior() override {
        // The point is chosen now and not when the delay ends, so the random shift is drawn once
        // and `SetOff` uses the stored result.
        point_ = FindAreaTargetPos();
        if (actor.Data->SpriteType == SpriteConfig::SPRITE_TYPE_ASSASSIN)
            actor.StateComp().PrewarBehaviorFlashToPos(point_);
        else
            delay_.After(Random::Value(), Bind(this, &PointBehavior::SetOff));
    }
    // Stops only the waiting timer. A move that has already been handed to `StateComp` is not
    // affected.
    void Cancel() override { delay_.Stop(); }

protected:
    /// Returns a random point near the left or right end of `row` in the other camp's soldier grid. `area` selects the
    /// end.
    Vector3 EdgePoint(SoliderAreaEnum area, int row) const {
        // Odd areas lie at column 0 and even areas at the last column. Area 3 gives column 0, area
        // 4 the last one.
        const int col = static_cast<int>(area) % 2 == 1 ? 0 : ArmyConfig::GAME_LEVLE_ARMY_COL_COUNT - 1;
        Vector3 point = actor.Data->SpriteCamp == SpriteCampEnum::CAMP_SELF
                            ? GameLevelMgr::I().GetGameLevelSoliderPos(row, col)
                            : GameLevelMgr::I().GetPlayerArmySoliderPos(row, col);
        // The shift keeps units that are sent to the same end from all heading for exactly the
        // same point. The height stays that of the grid cell.
        point.x += Random::Range(-1, 1);
        point.z += Random::Range(-1, 1);
        return point;
    }

private:
    // Called by the timer. Units of the assassin type do not come here, because they have already
    // left in `PrewarBehavior`.
    void SetOff() {
        if (actor.Data->SpriteType == SpriteConfig::SPRITE_TYPE_ICE_MASTER)
            actor.StateComp().PrewarBehaviorFlyToPos(point_);
        else
            actor.StateComp().PrewarBehaviorMoveToPos(point_);
    }

    Vector3 point_;
    OwnedTimer delay_;
};

class PrewarBehaviorFrontMiddleOutside final : public PointBehavior {
public:
    using PointBehavior::PointBehavior;

    Behavior PrewarBehaviorType() const override { return Behavior::BEHAVIOR_FRONT_MIDDLE_OUTSIDE; }
    // With a single depth, the middle area is returned whether or not anybody stands there. That
    // is enough here, because `EdgePoint` takes only the side from it.
    SoliderAreaEnum FindAreaTargetType() const override { return FirstHeld({Middle}); }
    Vector3 FindAreaTargetPos() const override { return EdgePoint(FindAreaTargetType(), /*row=*/10); }
};

class PrewarBehaviorFrontBackVertex final : public PointBehavior {
public:
    using PointBehavior::PointBehavior;

    Behavior PrewarBehaviorType() const override { return Behavior::BEHAVIOR_FRONT_BACK_VERTEX; }
    SoliderAreaEnum FindAreaTargetType() const override { return FirstHeld({Back, Middle, Front}); }

    Vector3 FindAreaTargetPos() const override {
        // Indexed by depth: the front uses row 5, the middle row 14 and the back row 20. Areas 5
        // and 6 both give (area - 1) / 2 = 2, which is row 20.
        constexpr std::array kRowByDepth{5, 14, 20};
        const SoliderAreaEnum area = FindAreaTargetType();
        // Must precede the lookup, because a unit without an area has no depth to index the table
        // with.
        if (area == SoliderAreaEnum::SOLIDER_AREA_NONE) return {};
        return EdgePoint(area, kRowByDepth[(static_cast<int>(area) - 1) / 2]);
    }
};

using enum SoliderPrewarBehaviorEnum;
using enum FindAreaTargetTypeEnum;
using enum TBasePrewarBehavior::Depth;

using PrewarBehaviorFrontNearest = TargetBehavior<BEHAVIOR_FRONT_NEAREST, FIND_TARGET_NEAREST, Front>;
using PrewarBehaviorBackFarthest = TargetBehavior<BEHAVIOR_BACK_FARTHEST, FIND_TARGET_FARTHEST, Back, Middle, Front>;
using PrewarBehaviorFrontFront = TargetBehavior<BEHAVIOR_FRONT_FRONT, FIND_TARGET_RANDOM, Front>;
using PrewarBehaviorFrontMiddle = TargetBehavior<BEHAVIOR_FRONT_MIDDLE, FIND_TARGET_RANDOM, Middle, Front>;
using PrewarBehaviorFrontBack = TargetBehavior<BEHAVIOR_FRONT_BACK, FIND_TARGET_RANDOM, Back>;
using PrewarBehaviorFrontFrontPoint = TargetBehavior<BEHAVIOR_FRONT_FRONT_POINT, FIND_TARGET_RANDOM, Front>;

}  // namespace

// `SOLIDER_AREA_NONE` is rejected first, so the registry is asked only about real areas. The camp
// passed on is the unit's own.
bool TBasePrewarBehavior::IsAreaTargetValid(SoliderAreaEnum targetAreaType) const {
    return targetAreaType != SoliderAreaEnum::SOLIDER_AREA_NONE &&
           SpriteManager::I().FindAreaSpriteCount(actor.Data->SpriteCamp, targetAreaType) > 0;
}

Ref<TActor> TBasePrewarBehavior::FindNearestTarget(const TActor& unit) {
    return SpriteManager::I().FindOtherCampNearSprite(unit);
}

SoliderAreaEnum TBasePrewarBehavior::FirstHeld(std::initializer_list<Depth> depths) const {
    using enum SoliderAreaEnum;
    if (areaType < SOLIDER_AREA_1 || areaType > SOLIDER_AREA_6) return SOLIDER_AREA_NONE;
    // The front area on the unit's own side: 1 for odd areas, 2 for even ones. Each depth adds 2,
    // so a unit in area 4 finds the middle at 2 + 2 = 4 and the back at 2 + 4 = 6. This relies on
    // the numeric values of both `Depth` and the area enum.
    const int front = static_cast<int>(areaType) % 2 == 1 ? 1 : 2;
    SoliderAreaEnum area = SOLIDER_AREA_NONE;
    for (const Depth depth : depths) {
        area = static_cast<SoliderAreaEnum>(front + 2 * depth);
        // Leaves `area` at the first match. Without a match, it keeps the last depth tried, and
        // callers that need a unit must check it.
        if (IsAreaTargetValid(area)) break;
    }
    return area;
}

std::unique_ptr<TBasePrewarBehavior> PrewarUtils::CreatePrewarBehavior(TActor& actor, SoliderAreaEnum areaType,
                                                                       SoliderPrewarBehaviorEnum type) {
    // The value can come from a table and need not match an enumerator, in which case the function
    // falls through to null. A new enumerator needs its own case here.
    switch (type) {
        case BEHAVIOR_FRONT_NEAREST: return std::make_unique<PrewarBehaviorFrontNearest>(areaType, actor);
        case BEHAVIOR_BACK_FARTHEST: return std::make_unique<PrewarBehaviorBackFarthest>(areaType, actor);
        case BEHAVIOR_FRONT_FRONT: return std::make_unique<PrewarBehaviorFrontFront>(areaType, actor);
        case BEHAVIOR_FRONT_MIDDLE: return std::make_unique<PrewarBehaviorFrontMiddle>(areaType, actor);
        case BEHAVIOR_FRONT_BACK: return std::make_unique<PrewarBehaviorFrontBack>(areaType, actor);
        case BEHAVIOR_FRONT_MIDDLE_OUTSIDE: return std::make_unique<PrewarBehaviorFrontMiddleOutside>(areaType, actor);
        case BEHAVIOR_FRONT_BACK_VERTEX: return std::make_unique<PrewarBehaviorFrontBackVertex>(areaType, actor);
        case BEHAVIOR_FRONT_FRONT_POINT: return std::make_unique<PrewarBehaviorFrontFrontPoint>(areaType, actor);
    }
    return nullptr;
}

}  // namespace Game::Comp
