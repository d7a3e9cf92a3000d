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
    /// The farthest of the enemy's hindmost area.
    BEHAVIOR_BACK_FARTHEST,
    /// Any one of the enemy's front.
    BEHAVIOR_FRONT_FRONT,
    /// Any one of the enemy's middle, or else of his front.
    BEHAVIOR_FRONT_MIDDLE,
    /// Any one of the enemy's back.
    BEHAVIOR_FRONT_BACK,
    /// To the edge of the enemy's grid, half way back.
    BEHAVIOR_FRONT_MIDDLE_OUTSIDE,
    /// To the outer corner of the enemy's hindmost area.
    BEHAVIOR_FRONT_BACK_VERTEX,
    /// Any one of the enemy's front, and the log tells whom.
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
    /// Whether the other camp has placed anybody in that area.
    bool IsAreaTargetValid(SoliderAreaEnum targetAreaType) const;
    static Ref<TActor> FindNearestTarget(const TActor& unit);
    /// Always false: no opening move has a skill for the way.
    bool BeginPrewarSkill(Vector3 /*targetPos*/) const { return false; }

    /// The area of the unit itself.
    SoliderAreaEnum areaType;

protected:
    /// The first of `depths` that holds an enemy on the unit's flank, or else the last. None for a unit without area.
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
