/*
 * Holds what the skill kinds share: the projectile, the sounds and the delayed tasks. The
 * constructor loads the effects once, and later attacks reuse them. `PlaySkillEffect` launches the
 * projectile, at once or by timer, through `InitSkillEffectInfo`; when the flight ends,
 * `OnEffectMoveEndCallBack` passes the unit that was hit to `Land` of the derived class. Tasks are
 * registered under the skill itself, so `ResetEffect` can stop everything that is still pending.
 */
#include "battle/fight/TBaseSkillInfo.h"

#include "base/Format.h"
#include "battle/effects/TSEffect1.h"
#include "battle/fight/FightManager.h"
#include "battle/scene/Vector3Utils.h"
#include "battle/units/ContentFaults.h"
#include "battle/units/TActor.h"
#include "core/resources/ResourceMgr.h"
#include "core/scenes/GameInstance.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Scheduler.h"
#include "foundation/audio/AudioMgr.h"
#include "foundation/config/cells/CParse.h"
#include "foundation/config/rows/CArmySkillCfg.h"
#include "foundation/config/rows/CBulletCfg.h"

namespace Game::Fight::Skill {
namespace {

// Values of the column `Style` in the projectile table.
constexpr int kFixedFlightTime = 1;
// Any other style makes `GetBulletSpeed` return 0, and the effect then stays where it is created.
constexpr int kFixedSpeed = 2;

/// Creates a hidden effect for the battle. If that fails, logs an error and returns null.
Ref<Effect::TSEffect1> LoadSkillEffect(const std::string& path) {
    // An empty path means that no effect is wanted, so it returns null without a report.
    if (path.empty()) return nullptr;
    const Ref<SceneObject> object =
        Qelt::ResourceMgr::ExistsPrefab(path) ? Qelt::ResourceMgr::LoadGameObject(path) : nullptr;
    const Ref<Effect::TSEffect1> effect = object ? object->GetComponent<Effect::TSEffect1>() : nullptr;
    if (!effect) {
        ContentFaults::Report(Format("The effect {0} is missing, or has no TSEffect1", path));
        Qelt::ResourceMgr::Unload(object);
        return nullptr;
    }
    // Written as a negation so that NaN is caught as well as zero and negative distances. Without
    // the collider box, such an effect could not reach its target by distance.
    if (effect->ignoreColliderBox && !(effect->MaxCollideDis > 0)) {
        ContentFaults::Report(Format("The effect {0} never comes within {1} of anybody", path, effect->MaxCollideDis));
        effect->MaxCollideDis = 0.1f;
    }
    effect->EffectActiveControl().ShowObjActivity(false);
    object->SetParent(Config::GameInstance::EffectRootTran());
    return effect;
}

}  // namespace

// `row` must not be null, because it is read at once. `GetSkillInfo` ensures this, since a missing
// row matches no skill kind.
TBaseSkillInfo::TBaseSkillInfo(TActor& owner, SkillRow row) : skillId(row->Id()), actor(owner), skill(row) {
    InitBulletInfo();
}

TBaseSkillInfo::~TBaseSkillInfo() {
    // Has to come first: the derived part is already gone here, so a late task or flight end could
    // no longer reach its methods.
    ResetEffect();
    for (const Projectile& effect : {bulletEffect_, hitEffect_}) {
        if (effect) Qelt::ResourceMgr::Unload(effect->Owner());
    }
}

void TBaseSkillInfo::InitBulletInfo() {
    bullet_ = Cfg::C::CBulletCfg::I(skill->Bullet());
    // A skill with `Bullet` 0 has no projectile by design and is not reported. Only a positive
    // number that leads to no usable row is a content fault.
    if (skill->Bullet() > 0 && (!bullet_ || bullet_->BulletEffect().empty())) {
        ContentFaults::Report(Format("BulletCfg row {0} is missing, or names no effect", skill->Bullet()));
    }
    if (!bullet_) return;
    if (const auto& position = bullet_->Position(); position.size() == 3) {
        for (int axis = 0; axis < 3; ++axis) launchPoint_[axis] = Cfg::H::CParse::ReadFloat(position[axis]);
        // A NaN or infinite value on any axis makes the sum non-finite, so one test covers all
        // three. The launch point then falls back to the attacker's origin.
        if (!std::isfinite(launchPoint_.SquaredLength())) launchPoint_ = {};
    }
    bulletEffect_ = LoadSkillEffect(bullet_->BulletEffect());
    // The hit effect is attached to the projectile in the next step, so it is not loaded without
    // one.
    if (bulletEffect_) hitEffect_ = LoadSkillEffect(skill->AttackEffect());
    if (hitEffect_) bulletEffect_->EffectRelation().SetRelationObj(hitEffect_, skill->AttackEffectMange());
}

SkillCalculateHurtTriggerTypeEnum TBaseSkillInfo::GetSkillCalculateHurtTriggerType() const {
    using enum SkillCalculateHurtTriggerTypeEnum;
    // Decides which route deals the damage. With `BULLET_TRIGGER`, the `SkillCalculateHurt` of the
    // derived skills returns without a hit and leaves it to `Land`.
    return skill->Bullet() < 1 ? TIME_TRIGGER : BULLET_TRIGGER;
}

void TBaseSkillInfo::PlaySkillEffect(Ref<TActor> target) {
    if (!bulletEffect_ || !target) return;
    // Stored for the timer, whose callback takes no arguments. The unit may disappear during the
    // delay, so `DelayPlaySkillEffect` tests it again.
    pendingTarget_ = target;
    if (skill->BulletTime() > 0)
        bulletTimer_.After(skill->BulletTime(), Bind(this, &TBaseSkillInfo::DelayPlaySkillEffect));
    else
        InitSkillEffectInfo(*target);
}

void TBaseSkillInfo::DelayPlaySkillEffect() {
    // The phase in `FightManager` describes the real battle only, so units of the idle battle do
    // not depend on it.
    const bool fightIsRunning = actor.Data->IsOfIdleBattle() || !Sprite::Fight::FightManager::I().IsFightDone();
    if (fightIsRunning && !actor.Data->IsDie && pendingTarget_) InitSkillEffectInfo(*pendingTarget_);
}

void TBaseSkillInfo::InitSkillEffectInfo(TActor& target) {
    Effect::TSEffect1& projectile = *bulletEffect_;
    SceneObject& attacker = actor.MoveComp().Agent()->Owner();
    const Vector3 start = attacker.PointToWorld(launchPoint_);

    projectile.FlySpeed = GetBulletSpeed(start, target.WorldPos());
    // A speed of 0 means no flight: the effect stays at the launch point and is only turned
    // towards the target.
    projectile.IsFly = projectile.FlySpeed > 0;
    projectile.Src = attacker;
    projectile.Target = target.MoveComp().Agent()->Owner();
    projectile.Owner().SetPosition(start);

    projectile.EffectSound().Clear();
    projectile.SoundID = bullet_->BulletSound();
    projectile.IsFakeWarEff = actor.Data->IsOfIdleBattle();
    // Set before `OnInit` starts the flight, so the projectile knows whom to notify. The target
    // goes along as a shared pointer and comes back in the callback.
    projectile.EffectMoveEndCallBack().SetMoveEndCallBack(Bind(this, &TBaseSkillInfo::OnEffectMoveEndCallBack),
                                                          actor.Data->Id, skillId, target.shared_from_this());
    if (projectile.IsFly)
        projectile.OnInit();
    else
        projectile.Owner().LookAt(target.WorldPos());
    // Switching off first restarts an effect that is still visible from the previous attack. The
    // related hit effect is left alone both times.
    ShowObjActivity(false, /*isContainRelation=*/false);
    ShowObjActivity(true, /*isContainRelation=*/false);
}

float TBaseSkillInfo::GetBulletSpeed(Vector3 start, Vector3 end) const {
    const int style = bullet_->Style();
    if (style != kFixedSpeed && style != kFixedFlightTime) return 0;

    float parameter = style == kFixedSpeed ? bullet_->Parma1() : bullet_->Parma2();
    if (!(parameter > 0) || !std::isfinite(parameter)) {
        ContentFaults::Report(Format("BulletCfg row {0}: nothing flies with {1}", bullet_->Id(), parameter));
        parameter = style == kFixedSpeed ? 10 : 0.3f;
    }
    // With a fixed flight time, the speed follows from the ground distance: 6 units in 0.3 seconds
    // give a speed of 20. Height does not count.
    return style == kFixedSpeed ? parameter : std::sqrt(Vector3Utils::SquaredGroundDistance(start, end)) / parameter;
}

void TBaseSkillInfo::OnEffectMoveEndCallBack(uint64_t /*id*/, int /*skillId*/, int /*indexId*/,
                                             const std::shared_ptr<Effect::EffectTarget>& hit) {
    // The cast yields null if nothing was hit or if the target is not a `TActor`, and then there
    // is no hit.
    if (const Ref<TActor> target = dynamic_cast<TActor*>(hit.get())) Land(*target);
}

void TBaseSkillInfo::PlayActionSound() {
    if (skill->ActionSoundTime() > 0)
        StartTask(PlayActionSoundLater());
    else
        PlaySound(skill->ActionSound());
    // Independent of the action sound above. Without an impact time, no impact sound is scheduled
    // here.
    if (skill->ImpactTime() > 0) StartTask(PlayAttackEffectSoundLater());
}

Task TBaseSkillInfo::PlayActionSoundLater() {
    co_await Wait::Seconds(skill->ActionSoundTime());
    if (!actor.Data->IsDie) PlaySound(skill->ActionSound());
}

Task TBaseSkillInfo::PlayAttackEffectSoundLater() {
    co_await Wait::Seconds(skill->ImpactTime());
    PlayAttackEffectSound();
}

void TBaseSkillInfo::PlayAttackEffectSound() const { PlaySound(skill->AttackEffectSound()); }

void TBaseSkillInfo::PlaySound(int soundId) const {
    // `MayPlay` receives the idle flag, so it can treat sounds of the idle battle differently from
    // those of the real one.
    if (Effect::TSEffectSound::MayPlay(soundId, actor.Data->IsOfIdleBattle())) AudioMgr::Instance()->PlaySound(soundId);
}

// Registers the task under `this`, the key that `ResetEffect` uses to stop it. A task started in
// another way would outlive the skill.
void TBaseSkillInfo::StartTask(Task task) { Scheduler::Start(std::move(task), this); }

void TBaseSkillInfo::ResetEffect() {
    // Stops tasks and timer before the projectile, so nothing can launch it again. The projectile
    // is reset without callbacks, so a cancelled flight does not call `Land`.
    Scheduler::StopAllOf(this);
    bulletTimer_.Stop();
    if (bulletEffect_) bulletEffect_->ResetWithoutCallbacks();
}

void TBaseSkillInfo::ShowObjActivity(bool active, bool isContainRelation) {
    if (!bulletEffect_) return;
    bulletEffect_->EffectActiveControl().ShowObjActivity(active);
    if (isContainRelation) bulletEffect_->EffectRelation().RelationObjShowActivity(active);
}

void TBaseSkillInfo::SetEffectParent(Ref<SceneObject> parent) {
    for (const Projectile& effect : {bulletEffect_, hitEffect_}) {
        if (!effect) continue;
        // The world position is kept, so the effects do not jump when they change parents.
        effect->Owner().SetParent(parent, Keep::World);
        // If the project defines no layer of this name, the objects keep their layers.
        if (const std::optional<int> layer = Layers::NumberOf("Bullet"))
            Layers::SetRecursively(effect->Owner(), *layer, Among::All);
    }
}

}  // namespace Game::Fight::Skill
