#pragma once

#include <memory>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"
#include "foundation/config/Row.h"
#include "foundation/frame/OwnedTimer.h"

class SceneObject;
class TActor;
class Task;

namespace Cfg::G {
struct CArmySkillCfg;
struct CBulletCfg;
}  // namespace Cfg::G
namespace Game::Effect {
class EffectTarget;
class TSEffect1;
}  // namespace Game::Effect

namespace Game::Fight::Skill {

enum class SkillCalculateHurtTriggerTypeEnum { BULLET_TRIGGER, TIME_TRIGGER };

struct SkillConst {
    /// Not used by the battle, which reads the limit from the skill table.
    static constexpr int SKILL_RANGE_ATTACK_TARGET_COUNT = 20;
};

/// A skill of one unit: its projectile, its sounds, and the time and targets of its damage. The skill has at most one
/// projectile, which is restarted for each attack.
class TBaseSkillInfo : public Object {
public:
    using SkillRow = Cfg::Row<Cfg::G::CArmySkillCfg>;

    TBaseSkillInfo(TActor& owner, SkillRow row);
    ~TBaseSkillInfo() override;

    /// The column `Range` of the skill table: 1 for a skill that hits only the target, 2 for a group skill.
    virtual int GetSkillAttackRangeType() const = 0;
    SkillCalculateHurtTriggerTypeEnum GetSkillCalculateHurtTriggerType() const;

    // For an attack, call the next three functions in this order.

    /// If the skill has a projectile, launches the projectile after the delay in the skill table. The projectile then
    /// deals the damage.
    void PlaySkillEffect(Ref<TActor> target);
    void PlayActionSound();
    /// If the skill has no projectile, deals the damage after the delay in the skill table.
    virtual void SkillCalculateHurt(Ref<TActor> target) = 0;

    /// Cancels the current attack: hides its effects, and cancels the sounds and the damage that are still pending.
    void ResetEffect();
    void ShowObjActivity(bool active, bool isContainRelation);
    /// Sets the parent of the projectile and the hit effect, and moves both to the layer "Bullet". Used by the idle
    /// battle.
    void SetEffectParent(Ref<SceneObject> parent);

    const int skillId;

protected:
    /// Called when the projectile arrives. Beams and circles never arrive, so for them `Land` is called when the effect
    /// is reset.
    virtual void Land(TActor& target) = 0;
    /// Runs the task until it finishes or `ResetEffect` is called.
    void StartTask(Task task);
    void PlayAttackEffectSound() const;

    TActor& actor;
    const SkillRow skill;

private:
    using Projectile = Ref<Effect::TSEffect1>;

    void InitBulletInfo();
    void DelayPlaySkillEffect();
    void InitSkillEffectInfo(TActor& target);
    float GetBulletSpeed(Vector3 start, Vector3 end) const;
    void OnEffectMoveEndCallBack(uint64_t id, int skillId, int indexId,
                                 const std::shared_ptr<Effect::EffectTarget>& hit);
    Task PlayActionSoundLater();
    Task PlayAttackEffectSoundLater();
    void PlaySound(int soundId) const;

    Cfg::Row<Cfg::G::CBulletCfg> bullet_;
    Projectile bulletEffect_;
    Projectile hitEffect_;
    /// The position from which the projectile starts, in the local space of the attacker's model.
    Vector3 launchPoint_;
    /// The delay before the projectile is launched.
    OwnedTimer bulletTimer_;
    /// The target of the projectile that will be launched after the delay.
    Ref<TActor> pendingTarget_;
};

class SpriteSkillUtils {
public:
    /// Returns null if the id has no row, or if the row's `Range` is unknown.
    static std::unique_ptr<TBaseSkillInfo> GetSkillInfo(TActor& actor, int skillId);
};

}  // namespace Game::Fight::Skill
