#pragma once

#include <memory>

#include "game/armies/Solider.h"

class TActor;

/// One soldier of one of the player's armies.
class FormationSolider final : public Game::Data::Solider {
public:
    FormationSolider() = default;
    FormationSolider(int armyId, int posID) : Solider(armyId), posID_(posID) {}

    /// The `posId` of the army when the soldier was created. Not updated when the army moves.
    int PosID() const { return posID_; }
    void SetDeploy(int /*row*/, int /*col*/) {}

    std::shared_ptr<TActor> actor;

private:
    int posID_ = -1;
};
