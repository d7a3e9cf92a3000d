/*
 * Owns the units of a camp and moves them between the battlefield, the fallen units and a pool for
 * each kind. A unit that changes lists is first taken out of its old one, usually by
 * `RemoveFromLists`, so that it has one place at a time. The area lists are separate: they hold
 * references that own nothing, and a unit stays in them when it falls or goes to the pool.
 */
#include "battle/registry/SpriteController.h"

#include <algorithm>

#include "base/Format.h"
#include "battle/armies/TBaseArmyFormation.h"
#include "battle/units/TActor.h"
#include "core/scenes/GameInstance.h"
#include "engine/scene/SceneObject.h"

namespace {

Ref<SceneObject> RootFor(const SpriteData& data) {
    using Game::Config::GameInstance;
    using Game::Level::FakeTypeEnum;
    if (data.FakeType == FakeTypeEnum::SELF_FAKE) return GameInstance::SelfFakeWarRootTran();
    if (data.FakeType == FakeTypeEnum::ENEMY_FAKE) return GameInstance::EnemyFakeWarRootTran();
    return data.SpriteCamp == SpriteCampEnum::CAMP_SELF ? GameInstance::SelfSpriteRootTran()
                                                        : GameInstance::EnemySpriteRootTran();
}

}  // namespace

std::shared_ptr<TActor> SpriteController::CreateSprite(const std::shared_ptr<SpriteData>& data) {
    if (!data) return nullptr;
    std::shared_ptr<TActor> unit = data->IsOfIdleBattle() ? nullptr : GetIdleSprite(data->SpriteType, /*create=*/false);
    if (!unit) unit = std::make_shared<TActor>();

    unit->gameObject()->SetName(Format("{0}_{1}_{2}", data->Id, data->Row, data->Col));
    unit->gameObject()->SetParent(RootFor(*data), Keep::World);
    // Uses the type and id from `data`, because a reused unit still has its old `Data` until
    // `Init`.
    if (!data->IsOfIdleBattle()) active_.Add(unit, data->SpriteType, data->Id);
    return unit;
}

std::shared_ptr<TActor> SpriteController::GetIdleSprite(int type, bool create) {
    if (type == SpriteConfig::SPRITE_TYPE_NONE) return nullptr;
    Owned& pool = idle_[type];
    if (pool.empty()) return create ? std::make_shared<TActor>() : nullptr;
    const std::shared_ptr<TActor> unit = std::move(pool.back());
    pool.pop_back();
    return unit;
}

std::shared_ptr<TActor> SpriteController::GetActiveSprite(int type, int id, bool isRemove) {
    const std::shared_ptr<TActor> unit = active_.Find(type, id);
    if (unit && isRemove) RemoveFromLists(*unit)->VisibleComp().SetVisible(false);
    return unit;
}

void SpriteController::UpdateActiveSprite(TActor& actor, int type, int id) {
    active_.Add(RemoveFromLists(actor), type, id);
}

void SpriteController::SetIdleSprite(TActor& actor) {
    SpriteData& data = *actor.Data;
    actor.VisibleComp().SetVisible(false);
    // `RemoveFromLists` runs before the push, so a second call for the same unit adds no
    // duplicate. A fallen unit keeps its `Army`, while a pooled one loses it.
    if (data.Army && data.Army->IsOnBoard()) return fallen_.push_back(RemoveFromLists(actor));
    data.Army = nullptr;
    idle_[data.SpriteType].push_back(RemoveFromLists(actor));
}

void SpriteController::Remove(TActor& actor) {
    RemoveAreaSprite(actor);
    // Must come last: the discarded pointer may be the last owner, and then the unit is destroyed
    // here.
    RemoveFromLists(actor);
}

std::shared_ptr<TActor> SpriteController::RemoveFromLists(TActor& actor) {
    // Holds the unit while the lists drop their pointers. Without it, the unit could be destroyed
    // before `actor.Data` is read below.
    const std::shared_ptr<TActor> unit = actor.shared_from_this();
    active_.Remove(actor);
    std::erase(fallen_, unit);
    std::erase(idle_[actor.Data->SpriteType], unit);
    return unit;
}

void SpriteController::RevoceryIdleSprite() {
    for (const auto& unit : std::exchange(fallen_, {})) active_.Add(unit, unit->Data->SpriteType, unit->Data->Id);
    HaltPool();
}

void SpriteController::RevoceryActiveSprite() {
    for (const auto& unit : active_.TakeAll()) SetIdleSprite(*unit);
    HaltPool();
}

void SpriteController::HaltPool() {
    for (const auto& [type, pool] : idle_) {
        for (const auto& unit : pool) unit->Halt();
    }
}

void SpriteController::DropIdleKinds() {
    std::erase_if(idle_, [&](const auto& kind) {
        const auto& [type, pool] = kind;
        // Fallen units do not count here, so their kinds keep a pool only if the armies are
        // revived first.
        if (active_.HasKind(type)) return false;
        for (const auto& unit : pool) unit->Dispose();
        return true;
    });
}

void SpriteController::PurgeSprite() {
    // Taking the units out first leaves no kind on the battlefield, so `DropIdleKinds` disposes of
    // every pool.
    for (const auto& unit : active_.TakeAll()) unit->Dispose();
    for (const auto& unit : fallen_) unit->Dispose();
    DropIdleKinds();
    *this = {};
}

void SpriteController::RemoveAreaSprite(TActor& actor) {
    for (auto& [area, units] : areas_) {
        std::erase_if(units, [&](const Ref<TActor>& unit) { return unit.InstanceId() == actor.InstanceId(); });
    }
}
