#pragma once

#include <memory>

#include "battle/units/SpriteEnums.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class TActor;

/// The column `BeginTarget`. A unit always keeps to its own flank.
enum class SoliderPrewarBehaviorEnum {
    /// The nearest of the enemy's front.
    BEHAVIOR_FRONT_NEAREST = 1,
    /// The farthest of his hindmost area.
    BEHAVIOR_BACK_FARTHEST,
    // Any one of his front; of his middle, or else his front; of his back.
    BEHAVIOR_FRONT_FRONT,
    BEHAVIOR_FRONT_MIDDLE,
    BEHAVIOR_FRONT_BACK,
    /// To the edge of his grid, half way back.
    BEHAVIOR_FRONT_MIDDLE_OUTSIDE,
    /// To the outer corner of his hindmost area.
    BEHAVIOR_FRONT_BACK_VERTEX,
    /// Any one of his front, and the log tells whom.
    BEHAVIOR_FRONT_FRONT_POINT,
};

namespace Game::Comp {

/// A unit's opening move: at an enemy in a certain area, or to a point of the other side's grid.
class TBasePrewarBehavior : public Object {
public:
    enum Depth { Front, Middle, Back };

    TBasePrewarBehavior(SoliderAreaEnum area, TActor& unit) : areaType(area), actor(unit) {}

    virtual SoliderPrewarBehaviorEnum PrewarBehaviorType() const = 0;
    /// Once, at the start of a fight.
    virtual void PrewarBehavior() = 0;
    /// Drops a move that has not begun yet.
    virtual void Cancel() {}

    virtual SoliderAreaEnum FindAreaTargetType() const { return SoliderAreaEnum::SOLIDER_AREA_NONE; }
    virtual Ref<TActor> FindAreaTarget() const { return nullptr; }
    virtual Vector3 FindAreaTargetPos() const { return {}; }
    /// Whether the other camp has placed anybody there.
    bool IsAreaTargetValid(SoliderAreaEnum targetAreaType) const;
    static Ref<TActor> FindNearestTarget(const TActor& unit);
    /// No kind has a skill for the way.
    bool BeginPrewarSkill(Vector3 /*targetPos*/) const { return false; }

    /// The unit's own.
    SoliderAreaEnum areaType;

protected:
    /// On the unit's flank: the first of these that holds an enemy, or else the last. None for a unit without area.
    SoliderAreaEnum FirstHeld(std::initializer_list<Depth> depths) const;

    TActor& actor;
};

class PrewarUtils {
public:
    /// Null for a number that names no behaviour.
    static std::unique_ptr<TBasePrewarBehavior> CreatePrewarBehavior(TActor& actor, SoliderAreaEnum areaType,
                                                                     SoliderPrewarBehaviorEnum type);
};

}  // namespace Game::Comp
