#pragma once

#include <memory>

#include "game/armies/Solider.h"

class TActor;

/// One soldier of an army on the board.
class FormationSolider final : public Game::Data::Solider {
public:
    FormationSolider() = default;
    FormationSolider(int armyId, int posID) : Solider(armyId), posID_(posID) {}

    /// The number of the board's cell, or -1.
    int PosID() const { return posID_; }
    void SetDeploy(int /*row*/, int /*col*/) {}

    std::shared_ptr<TActor> actor;

private:
    int posID_ = -1;
};
