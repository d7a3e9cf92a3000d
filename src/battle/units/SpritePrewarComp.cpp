/*
 * Chooses a unit's first move from its army row and passes start and cancel on to it.
 */
#include "battle/units/SpritePrewarComp.h"

#include "battle/fight/PrewarBehaviors.h"
#include "battle/units/TActor.h"
#include "foundation/config/rows/CArmyCfg.h"

SpritePrewarComp::SpritePrewarComp(TActor& owner) : SpriteComp(owner) {}

// Defined here because the `unique_ptr` needs the complete behaviour type, which the header only
// declares.
SpritePrewarComp::~SpritePrewarComp() = default;

void SpritePrewarComp::Init() {
    const auto type = static_cast<SoliderPrewarBehaviorEnum>(actor.Data->ArmyTable->BeginTarget());
    // A reused unit whose row asks for the same type keeps its behaviour object; just the area is
    // refreshed.
    if (prewarBehavior_ && prewarBehavior_->PrewarBehaviorType() == type)
        prewarBehavior_->areaType = actor.Data->AreaType;
    else
        prewarBehavior_ = Game::Comp::PrewarUtils::CreatePrewarBehavior(actor, actor.Data->AreaType, type);
}

void SpritePrewarComp::StartSpritePrewarBehavior() {
    if (prewarBehavior_ && actor.IsInitDone) prewarBehavior_->PrewarBehavior();
}

void SpritePrewarComp::Cancel() {
    if (prewarBehavior_) prewarBehavior_->Cancel();
}

void SpritePrewarComp::Dispose() { prewarBehavior_.reset(); }
