/*
 * Flies the projectile of each army skill in the game's tables that has a bullet, using the
 * effects the game ships. Each shot is launched twice and must report one arrival per use, show
 * its hit effect and end hidden.
 */
#include "engine/content/Content.h"
#include "engine/particles/Particles.h"
#include "engine/scene/Templates.h"
#include "foundation/config/rows/CArmySkillCfg.h"
#include "foundation/config/rows/CBulletCfg.h"
#include "tests/battle/effects/EffectTest.h"

namespace Game::Effect {
namespace {

class ShippedEffects : public EffectTest {
protected:
    static Ref<TSEffect1> Load(const std::string& path) {
        return Templates::Copy(*Content::Load<SceneObject>(path))->GetComponent<TSEffect1>();
    }

    // Counts particles of active objects only, so a hit effect that is not shown gives 0.
    static int ParticlesOf(const Ref<TSEffect1>& effect) {
        int count = 0;
        for (const auto& particles : effect->Owner().GetComponentsBelow<Particles>(Among::Active)) {
            count += particles->Count();
        }
        return count;
    }
};

TEST_F(ShippedEffects, EachProjectileArrivesOncePerUseAndCanBeReused) {
    target->SetPosition({0, 1, 1});
    for (const auto& skill : Cfg::C::CArmySkillCfg::RawList()) {
        const auto bullet = Cfg::C::CBulletCfg::I(skill->Bullet());
        // Skills without a bullet have nothing to fly.
        if (!bullet) continue;
        SCOPED_TRACE(skill->Name());
        const Ref<TSEffect1> shot = Load(bullet->BulletEffect());
        const Ref<TSEffect1> hit = skill->AttackEffect().empty() ? nullptr : Load(skill->AttackEffect());
        shot->EffectRelation().SetRelationObj(hit, 1);

        for (int use = 0; use < 2; ++use) {
            reports.clear();
            // For style 1 the table gives a flight time. The target is 1 unit away, so a speed of
            // 1 / time takes just that time. Another distance would break this.
            Launch(shot, bullet->Style() == 1 ? 1 / bullet->Parma2() : bullet->Parma1());
            Fly(shot);
            RunFrames(2);
            EXPECT_TRUE(!hit || ParticlesOf(hit) > 0);
            // Leaves time for the hit effect to end and for a wrong second report to appear.
            RunSeconds(1.5);
            EXPECT_EQ(reports.size(), 1u);
            EXPECT_FALSE(IsShown(shot) || shot->EffectRelation().IsActive());
        }
    }
}

}  // namespace
}  // namespace Game::Effect
