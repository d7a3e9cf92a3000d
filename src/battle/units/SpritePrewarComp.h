#pragma once

#include "battle/units/SpriteComp.h"

namespace Game::Comp {
class TBasePrewarBehavior;
}

/// Holds the opening move that a unit's row names in `BeginTarget`, if it names one.
class SpritePrewarComp final : public SpriteComp {
public:
    explicit SpritePrewarComp(TActor& owner);
    ~SpritePrewarComp() override;

    void Init();
    void StartSpritePrewarBehavior();
    /// Drops a start that is still to come.
    void Cancel();
    void Dispose() override;

private:
    std::unique_ptr<Game::Comp::TBasePrewarBehavior> prewarBehavior_;
};
