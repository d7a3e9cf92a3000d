#pragma once

#include "battle/units/SpriteComp.h"

namespace Game::Comp {
class TBasePrewarBehavior;
}

/// Starts the first move of a unit in a fight, for example to the enemy's back area. The column `BeginTarget` of the
/// army table selects the move. Some units have no first move.
class SpritePrewarComp final : public SpriteComp {
public:
    explicit SpritePrewarComp(TActor& owner);
    ~SpritePrewarComp() override;

    void Init();
    void StartSpritePrewarBehavior();
    /// Cancels the first move if it has not started yet.
    void Cancel();
    void Dispose() override;

private:
    std::unique_ptr<Game::Comp::TBasePrewarBehavior> prewarBehavior_;
};
