#include <set>

#include "battle/levels/GameLevelMgr.h"
#include "battle/units/TActor.h"
#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "engine/ui/controls/Button.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "tools/battle/BattleScene.h"

/// One kind after the other, in its three looks, spars with the scene's enemies. Nobody falls; "Next" goes on.
class BattleKindsScene final : public BattleScene {
    static constexpr int kKindCount = SpriteConfig::SPRITE_TYPE_GIANT;

    void FirstFrame() override {
        ButtonAt("Next").onClick.Add(Bind(this, &BattleKindsScene::Next));
        BattleScene::FirstFrame();
    }

    void EachFrame() override {
        BattleScene::EachFrame();
        for (const Ref<TActor>& soldier : GameLevelMgr::I().playerArmy->GetArmyActors()) {
            if (!soldier->StateComp().Fsm().IsCurrStateId(StateConfig::STATE_ATTACK)) continue;
            const int skillId = soldier->EffectComp().UseSkillId();
            if (!seenSkills_.insert(skillId).second) continue;
            Qelt::D::Log("{0} {1}", Name(), skillId == soldier->Data->skillId ? "shows his special" : "attacks");
        }
    }

    Practice Armies() const override {
        constexpr int kPlainCell = 2, kSilverCell = 3, kGoldCell = 4;
        Practice armies = BattleScene::Armies();
        armies.board[kPlainCell] = ArmyAt(1);
        armies.board[kSilverCell] = ArmyAt(5);
        armies.board[kGoldCell] = ArmyAt(10);
        return armies;
    }

    void WhenArmiesStand() override {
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
        kind_ = kind_ % kKindCount + 1;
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
