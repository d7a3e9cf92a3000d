#pragma once

#include "base/Format.h"
#include "battle/fight/FightManager.h"
#include "battle/levels/GameLevelMgr.h"
#include "battle/registry/SpriteManager.h"
#include "battle/units/TActor.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "foundation/config/rows/CArmySkillCfg.h"
#include "foundation/config/rows/CBulletCfg.h"
#include "foundation/config/rows/CDifficultyCfg.h"
#include "foundation/config/rows/CLevelRewardCfg.h"
#include "tests/support/EngineTest.h"
#include "tests/support/battle/BattleRunner.h"

/// Fights with the shipped soldiers and tables on an empty ground. Tests may change rows: each has its own process.
class BattleTest : public EngineTest {
protected:
    using FightManager = Game::Sprite::Fight::FightManager;
    using Units = std::vector<Ref<TActor>>;

    enum Kind { Pan = 1, Buckler, Poker, Twang, Sizzle, Bonk, Chop, Snip, Boom, Click, Brrr, King };

    BattleTest() {
        // Parses all rows now: parsing one later would overwrite the values set by a test.
        Cfg::C::CArmyCfg::LoadAllLine();
        Cfg::C::CArmySkillCfg::LoadAllLine();
        Cfg::C::CBulletCfg::LoadAllLine();
        Cfg::C::CDifficultyCfg::LoadAllLine();
        Cfg::C::CLevelRewardCfg::LoadAllLine();
    }

    static constexpr int Army(Kind kind, int level = 1) { return 100000 + 1000 * kind + level; }
    static Cfg::G::CArmyCfg& RowOf(Kind kind, int level = 1) { return *Cfg::C::CArmyCfg::I(Army(kind, level)); }

    /// `board` is "CELL:ARMY,...", and `levelText` the text of a level file.
    void Deploy(std::string_view board, std::string levelText) {
        runner.Deploy({.board = *ParseBoard(board), .levelText = std::move(levelText), .difficulty = 1});
    }
    /// Places one soldier per side, `distance` apart along x. The enemy deals almost no damage and does not die.
    void Duel(Kind kind, float distance, Kind enemyKind = Buckler) {
        RowOf(kind).ArmyCount.Set(1);
        Deploy(Format("3:{0}", Army(kind)), Format("1\n{0}", static_cast<int>(enemyKind)));
        Place(Enemy(), Player().WorldPos() + Vector3{distance, 0, 0});
        Enemy().Data->SetAttribute(SpriteConfig::SPRITE_CURR_HP, kPlentyOfLife);
        Enemy().Data->SetAttribute(SpriteConfig::SPRITE_ATK, 1);
    }
    static void Place(TActor& unit, Vector3 position) { unit.MoveComp().SetInitPosition(position); }
    static void Fell(TActor& unit) { unit.FightComp().Hurt(std::numeric_limits<int>::max()); }

    static Units Players() { return GameLevelMgr::I().playerArmy->GetArmyActors(); }
    static Units Enemies() { return GameLevelMgr::I().gameLevel->actorList; }
    static TActor& Player(int index = 0) { return *Players().at(index); }
    static TActor& Enemy(int index = 0) { return *Enemies().at(index); }
    static int StateOf(const TActor& unit) { return unit.StateComp().Fsm().GetCurrStateId(); }
    static float LifeOf(const TActor& unit) { return unit.Data->GetAttribute(SpriteConfig::SPRITE_CURR_HP); }
    static int OnField(SpriteCampEnum camp) { return SpriteManager::I().ControllerOf(camp).FindActiveSpriteCount(); }

    /// Runs frames until the condition is true. Returns false after `seconds` of game time.
    [[nodiscard]] bool Within(double seconds, const std::function<bool()>& condition) {
        for (double passed = 0; passed < seconds && !condition(); passed += kFrameSeconds) RunFrame();
        return condition();
    }

    static constexpr float kPlentyOfLife = 1e6f;

    BattleRunner runner;
};
