#pragma once

#include "battle/animation/SpriteAnimComp.h"
#include "battle/effects/EffectTarget.h"
#include "battle/units/SpriteData.h"
#include "battle/units/SpriteEffectComp.h"
#include "battle/units/SpriteFightComp.h"
#include "battle/units/SpriteLoadComp.h"
#include "battle/units/SpriteMoveComp.h"
#include "battle/units/SpritePrewarComp.h"
#include "battle/units/SpriteStateComp.h"
#include "battle/units/SpriteVisibleComp.h"

/// One soldier: a record, a model, and eight components that do the work.
///
///     const auto soldier = SpriteFactory::CreateSprite(SpriteData::FromRow(row, SpriteCampEnum::CAMP_SELF));
///     soldier->Reset(place, area);
///     soldier->FightComp().Attack(enemy);
///
/// The registry and its army own it; all others keep a `Ref`. It outlives its record: a unit from the pool gets a new
/// one by `Init`, and keeps its model if the template is the same.
class TActor final : public SpriteCompController,
                     public Game::Effect::EffectTarget,
                     public std::enable_shared_from_this<TActor> {
public:
    TActor();
    ~TActor() override;

    SpriteStateComp& StateComp() const { return stateComp_; }
    SpriteLoadComp& LoadComp() const { return loadComp_; }
    SpriteAnimComp& AnimComp() const { return animComp_; }
    SpriteMoveComp& MoveComp() const { return moveComp_; }
    SpriteVisibleComp& VisibleComp() const { return visibleComp_; }
    SpriteFightComp& FightComp() const { return fightComp_; }
    SpriteEffectComp& EffectComp() const { return effectComp_; }
    SpritePrewarComp& PrewarComp() const { return prewarComp_; }

    void Init(std::shared_ptr<SpriteData> data);
    /// Loads the record's model and reads its numbers. A model that is missing or lacks a part is reported; the unit
    /// then stays hidden and takes no part.
    void Startup();
    /// Stands the unit at `pos`, alive and with the hit points of its row.
    void Reset(Vector3 pos, SoliderAreaEnum areaType);
    /// The flank of its opening move, and where enemies look for it in theirs.
    void SetArea(SoliderAreaEnum areaType);
    /// The unit stands still, and nothing that it has begun comes any more: no start, no blow, no projectile.
    void Halt();
    /// Shows the next frame now, for a unit that was shown or turned outside a fight.
    void UpdateAnimImmediately() const;

    Vector3 WorldPos() const { return moveComp_.WorldPos(); }
    /// Alive and seen: what the armies count.
    bool IsStanding() const { return !Data->IsDie && visibleComp_.VisibleSpriteRender(); }
    Facts FactsForEffects() const override;

    /// Null until `Init`.
    std::shared_ptr<SpriteData> Data;
    /// Record and model are both in place.
    bool IsInitDone = false;
    /// A model that arrives while this is false is not taken on.
    bool IsActive = false;

private:
    void DropModel();
    void OnLoadEvent(TEventDispatcher& sender, const XEventArgs& ea);
    void InitModules(SceneObject& model);
    void InitSpriteAnimComp(AutoAnimator& animator, SpriteRenderer& body);
    void ReadRecord();

    SpriteStateComp& stateComp_ = AddSpriteComp<SpriteStateComp>(*this);
    SpriteLoadComp& loadComp_ = AddSpriteComp<SpriteLoadComp>(*this);
    SpriteAnimComp& animComp_ = AddSpriteComp<SpriteAnimComp>(*this);
    SpriteMoveComp& moveComp_ = AddSpriteComp<SpriteMoveComp>(*this);
    SpriteVisibleComp& visibleComp_ = AddSpriteComp<SpriteVisibleComp>(*this);
    SpriteFightComp& fightComp_ = AddSpriteComp<SpriteFightComp>(*this);
    SpriteEffectComp& effectComp_ = AddSpriteComp<SpriteEffectComp>(*this);
    SpritePrewarComp& prewarComp_ = AddSpriteComp<SpritePrewarComp>(*this);
};
