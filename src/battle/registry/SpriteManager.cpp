/*
 * Passes each request to the controller of the right camp: `ControllerOf` picks a unit's own side,
 * `Against` the side of its targets. The controllers own the units, while the returned `Ref`s,
 * `selfSpriteDic_` and the surveys in `ways_` only refer to them. Creating a unit does not enter
 * it in the dictionary; that takes a separate call of `AddToSelfSpriteDic`.
 */
#include "battle/registry/SpriteManager.h"

#include "battle/armies/TBaseArmyFormation.h"
#include "battle/units/TActor.h"

std::shared_ptr<TActor> SpriteManager::CreateSprite(const std::shared_ptr<SpriteData>& data) {
    if (!data) return nullptr;
    // `CAMP_NONE` is tested here because `ControllerOf` would treat it as the enemy.
    return (data->SpriteCamp == SpriteCampEnum::CAMP_NONE ? fakeWar_ : ControllerOf(data->SpriteCamp))
        .CreateSprite(data);
}

Ref<TActor> SpriteManager::FindIdleSprite(SpriteCampEnum camp, int spriteType) {
    const std::shared_ptr<TActor> unit = ControllerOf(camp).GetIdleSprite(spriteType, /*create=*/false);
    // The pool has already given up the unit, so `unit` keeps it alive until the roster takes it.
    if (unit) ControllerOf(camp).UpdateActiveSprite(*unit, unit->Data->SpriteType, unit->Data->Id);
    return unit.get();
}

void SpriteManager::SetIdleSprite(TActor& actor) {
    // A unit that falls while its army is on the board stays in the dictionary, so `GetActor` can
    // still find it before the revival.
    if (!actor.Data->Army || !actor.Data->Army->IsOnBoard()) selfSpriteDic_.erase(actor.Data->Id);
    ControllerOf(actor.Data->SpriteCamp).SetIdleSprite(actor);
}

void SpriteManager::Remove(TActor& actor) {
    // The id is read first, because the controller's `Remove` may destroy the unit.
    selfSpriteDic_.erase(actor.Data->Id);
    ControllerOf(actor.Data->SpriteCamp).Remove(actor);
}

void SpriteManager::DropIdleKinds() {
    // The surveys refer to units and to where they stood. Without them, the next request searches
    // again, since a new survey has a `staleAt` of 0.
    ways_ = {};
    self_.DropIdleKinds();
    enemy_.DropIdleKinds();
}

void SpriteManager::PurgeSprite() {
    ways_ = {};
    self_.PurgeSprite();
    enemy_.PurgeSprite();
    selfSpriteDic_.clear();
}

// If the id is already present, `emplace` keeps the old entry.
void SpriteManager::AddToSelfSpriteDic(TActor& actor) { selfSpriteDic_.emplace(actor.Data->Id, actor); }

Ref<TActor> SpriteManager::GetActor(int id, SpriteCampEnum camp) const {
    const auto found = selfSpriteDic_.find(id);
    return camp == SpriteCampEnum::CAMP_SELF && found != selfSpriteDic_.end() ? found->second : nullptr;
}

Ref<TActor> SpriteManager::FindSprite(SpriteCampEnum camp, int type, int id) {
    return ControllerOf(camp).GetActiveSprite(type, id, /*isRemove=*/false).get();
}

void SpriteManager::AddAreaSprite(SpriteCampEnum camp, SoliderAreaEnum areaType, TActor& actor) {
    ControllerOf(camp).AddAreaSprite(areaType, actor);
}

void SpriteManager::ClearAreaSprite() {
    self_.ClearAreaSprite();
    enemy_.ClearAreaSprite();
}

Ref<TActor> SpriteManager::FindAreaSprite(SoliderAreaEnum area, const TActor& actor, FindAreaTargetTypeEnum how) {
    return Against(actor.Data->SpriteCamp).FindAreaSprite(area, actor, how);
}

int SpriteManager::FindAreaSpriteCount(SpriteCampEnum camp, SoliderAreaEnum area) {
    return Against(camp).FindAreaSpriteCount(area);
}

Ref<TActor> SpriteManager::FindOtherCampNearSprite(const TActor& actor) {
    SpriteController& enemies = Against(actor.Data->SpriteCamp);
    return SpriteConfig::IsLongRangeSprite(actor.Data->SpriteType) ? enemies.FindFirstTarget_LongRange(actor)
                                                                   : enemies.FindNearTarget(actor);
}

SpriteManager::Units SpriteManager::FindOtherCampNearSprite(const TActor& actor, float width, float length, int count) {
    return Against(actor.Data->SpriteCamp).FindNearTarget(actor, width, length, count);
}

SpriteManager::Units SpriteManager::FindSurroundRectTarget(const TActor& actor, float width, float length, int count) {
    // Takes `ControllerOf`, not `Against`, because this box search is for the actor's own side.
    return ControllerOf(actor.Data->SpriteCamp).FindSurroundRectTarget(actor, width, length, count);
}
