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

/// One soldier: its data, its model, and eight components that do the work.
///
///     const auto soldier = SpriteFactory::CreateSprite(SpriteData::FromRow(row, SpriteCampEnum::CAMP_SELF));
///     soldier->Reset(place, area);
///     soldier->FightComp().Attack(enemy);
///
/// A soldier is owned by `SpriteManager`, by an army of the player, or by the idle battle. Keep only a `Ref` elsewhere.
/// Soldiers are reused: `Init` sets new data, and `Startup` keeps the model if the template is the same.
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
    /// Loads the model and reads the attributes from `Data`. If the model is missing or incomplete, logs an error and
    /// leaves the unit hidden.
    void Startup();
    /// Revives the unit at `pos` with full hit points.
    void Reset(Vector3 pos, SoliderAreaEnum areaType);
    /// Sets the unit's area (front, middle or back), which influences the first moves of the unit and of its enemies.
    void SetArea(SoliderAreaEnum areaType);
    /// Makes the unit stand, and cancels its attack, its projectile and a first move that has not started yet.
    void Halt();
    /// Shows the next animation frame now, instead of after the duration of the current frame.
    void UpdateAnimImmediately() const;

    Vector3 WorldPos() const { return moveComp_.WorldPos(); }
    /// A fight ends when no unit of a camp is standing.
    bool IsStanding() const { return !Data->IsDie && visibleComp_.VisibleSpriteRender(); }
    Facts FactsForEffects() const override;

    /// Null until `Init`.
    std::shared_ptr<SpriteData> Data;
    /// True once data and model are loaded.
    bool IsInitDone = false;
    /// If false, the unit ignores a newly loaded model.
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
