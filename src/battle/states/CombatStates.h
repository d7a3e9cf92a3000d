#pragma once

#include <optional>

#include "battle/states/FSM.h"
#include "engine/maths/Vector3.h"

class StandState final : public TBaseState {
public:
    StandState() : TBaseState(StateConfig::STATE_STAND) {}

    void Enter(const std::any& obj) override;
};

/// Faces the unit's target and attacks it. `SpriteStateComp` leaves the state after the last attack frame.
class AttackState final : public TBaseState {
public:
    struct EnterParams {
        /// An id below 1 selects the common attack.
        int skillId = 0;
    };

    AttackState() : TBaseState(StateConfig::STATE_ATTACK) {}

    void Enter(const std::any& obj) override { Attack(obj); }
    void Attack(const std::any& obj);
    int GetCurrAttackSkillId() const;
};

class WinState final : public TBaseState {
public:
    WinState() : TBaseState(StateConfig::STATE_WIN) {}

    void Enter(const std::any& obj) override;
};

/// Walks to a point, without an event on arrival.
class MoveToPosState : public TBaseState {
public:
    struct EnterParams {
        Vector3 targetPos;
    };

    explicit MoveToPosState(int stateId = StateConfig::STATE_MOVE) : TBaseState(stateId) {}

    void Enter(const std::any& obj) override;
    void Update() override;
    void Exit(int nextStateId, const std::any& obj) override;

protected:
    /// Empty if the state was entered without `EnterParams`.
    std::optional<Vector3> targetPos;
};
