#pragma once

#include <memory>
#include <vector>

#include "battle/timers/UnitTimer.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"
#include "foundation/config/Row.h"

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
    /// The searches take their limit from the skill's row instead.
    static constexpr int SKILL_RANGE_ATTACK_TARGET_COUNT = 20;
};

/// One attack of one unit: its projectile, its sounds, and when and on whom its damage lands. It has a single
/// projectile, which each launch takes back, and which ends with the skill.
class TBaseSkillInfo : public Object {
public:
    using SkillRow = Cfg::Row<Cfg::G::CArmySkillCfg>;

    TBaseSkillInfo(TActor& owner, SkillRow row);
    ~TBaseSkillInfo() override;

    /// The column `Range`: 1 hits the target, 2 a group.
    virtual int GetSkillAttackRangeType() const = 0;
    SkillCalculateHurtTriggerTypeEnum GetSkillCalculateHurtTriggerType() const;

    // An attack is these three, in this order.
    /// Launches the projectile, if there is one, after the wind-up. Its arrival deals the damage.
    void PlaySkillEffect(Ref<TActor> target);
    void PlayActionSound();
    /// Deals the damage of a skill without a projectile, when its time has come.
    virtual void SkillCalculateHurt(Ref<TActor> target) = 0;

    /// Nothing that an attack has begun comes any more.
    void ResetEffect();
    void ShowObjActivity(bool active, bool isContainRelation);
    /// For the idle battle: projectile and hit effect also go to the layer "Bullet".
    void SetEffectParent(Ref<SceneObject> parent);

    const int skillId;

protected:
    /// The projectile has arrived.
    virtual void Land(TActor& target) = 0;
    /// Runs the task until it ends or the skill is reset.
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
    /// Where the projectile starts, in the space of the attacker's model.
    Vector3 launchPoint_;
    /// The wind-up of the projectile.
    UnitTimer bulletTimer_;
    /// Whom the wind-up is meant for.
    Ref<TActor> aimedAt_;
};

class SpriteSkillUtils {
public:
    /// Null for an id without a row, and for a row whose `Range` is neither kind.
    static std::unique_ptr<TBaseSkillInfo> GetSkillInfo(TActor& actor, int skillId);
};

}  // namespace Game::Fight::Skill
