/*
 * Gets a unit from `SpriteManager`, gives it its data and starts it, at once or through
 * `QueueAction`. `Init` must come before `Startup`.
 */
#include "battle/registry/SpriteFactory.h"

#include "battle/registry/SpriteManager.h"
#include "battle/timers/QueueAction.h"
#include "battle/units/TActor.h"

std::shared_ptr<TActor> SpriteFactory::CreateSprite(std::shared_ptr<SpriteData> data, bool addQueue) {
    const std::shared_ptr<TActor> unit = SpriteManager::I().CreateSprite(data);
    if (!unit) return nullptr;
    unit->Init(std::move(data));
    if (addQueue)
        QueueAction::AddCallback(Callback<Ref<TActor>>(&OnSpriteStartup), {unit.get()}, /*duration=*/0);
    else
        unit->Startup();
    return unit;
}

void SpriteFactory::OnSpriteStartup(Ref<TActor> actor) {
    // The unit may have been destroyed while it waited in the queue.
    if (actor) actor->Startup();
}
