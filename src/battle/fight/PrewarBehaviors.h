#pragma once

#include <memory>

#include "battle/units/SpriteEnums.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class TActor;

/// The first move of a soldier in a fight, from the column `BeginTarget` of the army table. The enemy's front, middle
/// and back are each divided into a left and a right area. A soldier uses the areas on its own side of the battlefield.
/// If a soldier should follow an enemy but the area is empty, the soldier follows an enemy from any other area.
enum class SoliderPrewarBehaviorEnum {
    /// Follows the nearest unit of the enemy's front.
    BEHAVIOR_FRONT_NEAREST = 1,
    /// Follows the farthest unit of the enemy's back. If the back is empty, uses the middle, then the front.
    BEHAVIOR_BACK_FARTHEST,
    /// Follows a random unit of the enemy's front.
    BEHAVIOR_FRONT_FRONT,
    /// Follows a random unit of the enemy's middle, or of the front if the middle is empty.
    BEHAVIOR_FRONT_MIDDLE,
    /// Follows a random unit of the enemy's back.
    BEHAVIOR_FRONT_BACK,
    /// Moves to the left or right edge of the enemy's grid, next to the middle area.
    BEHAVIOR_FRONT_MIDDLE_OUTSIDE,
    /// Moves to the left or right edge of the enemy's grid, next to the rearmost area that contains units.
    BEHAVIOR_FRONT_BACK_VERTEX,
    /// Like `BEHAVIOR_FRONT_FRONT`, but logs the target.
    BEHAVIOR_FRONT_FRONT_POINT,
};

namespace Game::Comp {

/// The first move of a unit in a fight: to an enemy in a certain area, or to a point of the enemy's grid.
class TBasePrewarBehavior : public Object {
public:
    enum Depth { Front, Middle, Back };

    TBasePrewarBehavior(SoliderAreaEnum area, TActor& unit) : areaType(area), actor(unit) {}

    virtual SoliderPrewarBehaviorEnum PrewarBehaviorType() const = 0;
    /// Starts the move. Called at the start of a fight.
    virtual void PrewarBehavior() = 0;
    /// Cancels the move if it has not started yet.
    virtual void Cancel() {}

    virtual SoliderAreaEnum FindAreaTargetType() const { return SoliderAreaEnum::SOLIDER_AREA_NONE; }
    virtual Ref<TActor> FindAreaTarget() const { return nullptr; }
    virtual Vector3 FindAreaTargetPos() const { return {}; }
    /// True if the other camp has living or dead units in that area.
    bool IsAreaTargetValid(SoliderAreaEnum targetAreaType) const;
    static Ref<TActor> FindNearestTarget(const TActor& unit);
    /// Always false, because no unit uses a skill in its first move.
    bool BeginPrewarSkill(Vector3 /*targetPos*/) const { return false; }

    /// The area of the unit itself.
    SoliderAreaEnum areaType;

protected:
    /// Returns the first area of `depths` that contains enemies. Checks only the areas on the unit's side of the
    /// battlefield (left or right). If all these areas are empty, returns the last area. Returns `SOLIDER_AREA_NONE` if
    /// the unit has no area.
    SoliderAreaEnum FirstHeld(std::initializer_list<Depth> depths) const;

    TActor& actor;
};

class PrewarUtils {
public:
    /// Returns null for an unknown type.
    static std::unique_ptr<TBasePrewarBehavior> CreatePrewarBehavior(TActor& actor, SoliderAreaEnum areaType,
                                                                     SoliderPrewarBehaviorEnum type);
};

}  // namespace Game::Comp
