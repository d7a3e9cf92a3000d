#pragma once

#include "battle/units/SpriteComp.h"

namespace Game::Comp {
class TBasePrewarBehavior;
}

/// Owns the opening move of a unit, given by the column `BeginTarget`, if any.
class SpritePrewarComp final : public SpriteComp {
public:
    explicit SpritePrewarComp(TActor& owner);
    ~SpritePrewarComp() override;

    void Init();
    void StartSpritePrewarBehavior();
    /// Cancels a delayed start.
    void Cancel();
    void Dispose() override;

private:
    std::unique_ptr<Game::Comp::TBasePrewarBehavior> prewarBehavior_;
};
