#include "bench/player/SimulatedPlayer.h"

#include <cmath>

#include "app/services/BILog.h"
#include "battle/levels/GameLevelMgr.h"
#include "battle/registry/SpriteConfig.h"
#include "battle/scene/GameConfig.h"
#include "battle/units/TActor.h"
#include "bench/player/Barracks.h"
#include "core/MainConfig.h"
#include "engine/scene/SceneObject.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "foundation/config/rows/CConfigCfg.h"
#include "foundation/utilities/PseudoRandom.h"
#include "game/progress/Victory.h"
#include "game/save/GameData.h"
#include "game/shop/Purchases.h"
#include "tests/support/TestClock.h"

namespace {

namespace Purchases = Game::Data::Purchases;
using Game::Data::GameData;
using Purchases::Pack;

constexpr int kTriesBeforeWaiting = 3;
constexpr int kFirstWaitMinutes = 10;
constexpr int kFirstCharges = 2;

/// Returns how much of the soldiers' total strength is left, from 0 to 1.
float ShareLeft(const std::vector<Ref<TActor>>& soldiers) {
    float whole = 0;
    float left = 0;
    for (const Ref<TActor>& soldier : soldiers) {
        const SpriteData& data = *soldier->Data;
        const float worth = 1.0f * data.ArmyTable->CombatPoints() / data.ArmyTable->ArmyCount();
        whole += worth;
        left +=
            worth * data.GetAttribute(SpriteConfig::SPRITE_CURR_HP) / data.GetAttribute(SpriteConfig::SPRITE_MAX_HP);
    }
    return left / whole;
}

/// Estimates the loser's strength relative to the winner's. The exponent would be 1 if soldiers fought one by one, and
/// 2 if all fought at once. These battles are in between.
float LoserToWinner(float winnersShareLeft) {
    constexpr float kPower = 1.5f;
    return std::max(0.1f, std::pow(1 - std::pow(winnersShareLeft, kPower), 1 / kPower));
}

const Cfg::G::CConfigCfg& SpawnSettings() { return *Cfg::C::CConfigCfg::I(Cfg::G::CConfigCfg::kSpawnRow); }

/// The charges of the spawn button since the start of the fight.
int ChargesGained(float seconds) { return kFirstCharges + static_cast<int>(seconds) / SpawnSettings().K2(); }

}  // namespace

SimulatedPlayer::SimulatedPlayer(uint32_t seed, Habits habits) : habits_(habits), nextFightSeed_(seed << 16) {
    BILog::IsDebug = false;  // Disables analytics, because the platform's services do not run.
    SceneObject::Create("Switches")->AddComponent<MainConfig>()->isNoNet = true;
    GameData::I().ServerData().Init();
    // Does not call `GameLevelMgr::Init`, which would also start the idle battle of the home screen.
    ArmyFormationUtils::InitSoliderAreaInfo();
    GameLevelMgr::I().InitGameLevel(CurrentLevel());
    chest_.InitFakeWarReward();
    PseudoRandom::SetStartKey(static_cast<int>(seed));
}

int SimulatedPlayer::CurrentLevel() const { return GameData::I().LevelData().CurrGameLevel(); }

SimulatedPlayer::Level SimulatedPlayer::Play() {
    Level level{.number = CurrentLevel()};
    for (;;) {
        Prepare();
        for (int tries = 0; tries < kTriesBeforeWaiting; ++tries) {
            if (!level.fights.emplace_back(FightOnce()).won) continue;
            BookVictory();
            return level;
        }
        const int minutes =
            std::min(std::max(kFirstWaitMinutes, level.minutesWaited), kMinutesToFillChest - level.minutesWaited);
        if (minutes == 0) return level;
        static_cast<TestClock&>(Time::CurrentClock()).Advance(60.0 * minutes);
        level.minutesWaited += minutes;
    }
}

SimulatedPlayer::Level SimulatedPlayer::Sample() {
    Prepare();
    const Level level{.number = CurrentLevel(), .fights = {FightOnce()}};
    BookVictory();
    return level;
}

void SimulatedPlayer::Skip() {
    Prepare();
    BookVictory();
    runner_.RunFrame();
}

void SimulatedPlayer::Prepare() {
    // The tutorial starts the first fight without preparation.
    const int level = CurrentLevel();
    if (level == 1) return;
    chest_.GetReward();
    const auto merge = [&] {
        if (level <= habits_.mergesUntil) Barracks::MergeAll();
    };
    merge();
    for (const Pack pack : {Pack::Diamond, Pack::Gold}) {
        if (level > habits_.buysUntil || (pack == Pack::Diamond && level > habits_.spendsDiamondsUntil)) continue;
        while (Purchases::Buy(pack)) merge();
        if (Purchases::Check(pack) == Purchases::Refusal::NoRoom) lackedRoom_ = true;
    }
    Barracks::FieldTheStrongest();
}

SimulatedPlayer::Fight SimulatedPlayer::FightOnce() {
    GameLevelMgr& armies = GameLevelMgr::I();
    armies.GameLevelRecovery();
    const std::vector<Ref<TActor>> own = armies.playerArmy->GetArmyActors();
    const std::vector<Ref<TActor>> enemies = armies.gameLevel->actorList;

    runner_.eachFrame = [spent = 0](float seconds) mutable {
        for (; spent < ChargesGained(seconds); ++spent) {
            BattleRunner::Spawn(SpawnSettings().K1(), Game::Config::GameConfig::BATTLE_SPAWN_FLAG_INIT_POS);
        }
    };
    runner_.Start(nextFightSeed_++);
    const BattleOutcome outcome = runner_.RunToEnd();

    const bool won = outcome.winner == SpriteCampEnum::CAMP_SELF;
    const Fight fight{.won = won,
                      .seconds = outcome.seconds,
                      .soldiers = static_cast<int>(own.size()),
                      .fallen = static_cast<int>(
                          std::ranges::count_if(own, [](const auto& soldier) { return soldier->Data->IsDie; })),
                      .enemies = static_cast<int>(enemies.size()),
                      .pressure = won ? LoserToWinner(ShareLeft(own)) : 1 / LoserToWinner(ShareLeft(enemies))};
    // Leaves before the end of the victory animation, when the game would book the victory and open a screen.
    armies.GameLevelRecovery();
    return fight;
}

void SimulatedPlayer::BookVictory() {
    const Game::Data::Victory& victory = Game::Data::Victory::GrantRewards();
    if (victory.armyId != 0 && !victory.isArmyPlaced) lackedRoom_ = true;
}
