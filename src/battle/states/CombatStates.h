#pragma once

#include <optional>

#include "battle/states/FSM.h"
#include "engine/maths/Vector3.h"

class StandState final : public TBaseState {
public:
    StandState() : TBaseState(StateConfig::STATE_STAND) {}

    void Enter(const std::any& obj) override;
};

/// Turns to the fight's target and strikes. The end of the attack frames ends it.
class AttackState final : public TBaseState {
public:
    struct EnterParams {
        /// Below 1 for the common attack.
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

/// Walks to a point, and tells nobody when it is there.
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
    /// Nothing if it was entered without one.
    std::optional<Vector3> targetPos;
};
