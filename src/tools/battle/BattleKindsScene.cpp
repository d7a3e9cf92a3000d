#include <set>

#include "battle/levels/GameLevelMgr.h"
#include "battle/scene/FightingCamController.h"
#include "battle/units/TActor.h"
#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "engine/tasks/Task.h"
#include "engine/ui/controls/Button.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "foundation/config/rows/CArmySkillCfg.h"
#include "tools/battle/BattleScene.h"

/// Shows one kind of soldier at a time: three armies of this kind, with the levels 1, 5 and 10, fight the scene's
/// enemies. The armies have infinite hit points. The button "Next" shows the next kind.
class BattleKindsScene final : public BattleScene {
    void FirstFrame() override {
        ButtonAt("Next").onClick.Add(Bind(this, &BattleKindsScene::Next));
        // Fast enough to follow soldiers that teleport or fly.
        FightingCamController::I()->followSpeed = 10;
        BattleScene::FirstFrame();
    }

    void EachFrame() override {
        BattleScene::EachFrame();
        for (const Ref<TActor>& soldier : GameLevelMgr::I().playerArmy->GetArmyActors()) {
            if (!soldier->StateComp().Fsm().IsCurrStateId(StateConfig::STATE_ATTACK)) continue;
            const int skillId = soldier->EffectComp().UseSkillId();
            if (seenSkills_.insert(skillId).second) StartTask(Announce(skillId, skillId == soldier->Data->skillId));
        }
    }

    /// Logs an attack shortly after its projectile or effect has started, so that a script can then take a picture.
    Task Announce(int skillId, bool isSpecial) {
        co_await Wait::Seconds(Cfg::C::CArmySkillCfg::I(skillId)->BulletTime() + (isSpecial ? 0.15f : 0.1f));
        Qelt::D::Log("{0} {1}", Name(), isSpecial ? "shows his special" : "attacks");
    }

    Practice Armies() const override {
        // Puts the player's armies on one side of the board, so that soldiers that walk around the enemy stay in the
        // picture.
        constexpr int kPlainCell = 0, kSilverCell = 1, kGoldCell = 2;
        Practice armies = BattleScene::Armies();
        armies.board[kPlainCell] = ArmyAt(1);
        armies.board[kSilverCell] = ArmyAt(5);
        armies.board[kGoldCell] = ArmyAt(10);
        return armies;
    }

    void WhenArmiesStand() override {
        StopAllTasks();
        seenSkills_.clear();
        SetLabel("Tally/Title", Name());
        for (const auto& side :
             {GameLevelMgr::I().playerArmy->GetArmyActors(), GameLevelMgr::I().gameLevel->actorList}) {
            for (const Ref<TActor>& soldier : side) {
                soldier->Data->SetAttribute(SpriteConfig::SPRITE_CURR_HP, Maths::kInfinity);
            }
        }
    }

    void Next() {
        ++kind_;
        if (!Cfg::C::CArmyCfg::I(ArmyAt(1))) kind_ = 1;
        Deploy();
        Start();
    }

    int ArmyAt(int armyLevel) const { return 100000 + 1000 * kind_ + armyLevel; }
    std::string Name() const {
        return Qelt::Localization::LocalizationMgr::Get(Cfg::C::CArmyCfg::I(ArmyAt(1))->Name());
    }

    int kind_ = 1;
    std::set<int> seenSkills_;
};

REGISTER_TYPE(BattleKindsScene);
