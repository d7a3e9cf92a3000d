/*
 * Plays battles by advancing a test clock and running the application one frame at a time. The
 * constructor puts the services, the ground and the cameras in place; then armies are deployed, a
 * fight is started with a seed, and frames run until it is decided or the time is up. The outcome
 * is read from the two armies, with a hash for comparing runs. The functions at the end create
 * armies from text or by cycling through the kinds.
 */
#include "tests/support/battle/BattleRunner.h"

#include <algorithm>

#include "base/Digest.h"
#include "base/Format.h"
#include "base/SetIfNew.h"
#include "base/Strings.h"
#include "battle/fight/FightManager.h"
#include "battle/levels/GameLevelMgr.h"
#include "battle/scene/GameConfig.h"
#include "battle/timers/QueueAction.h"
#include "battle/units/TActor.h"
#include "core/resources/ResourceMgr.h"
#include "core/scenes/GameInstance.h"
#include "core/tasks/CoroutineMgr.h"
#include "engine/bundles/BuiltInBundle.h"
#include "engine/graphics/Camera.h"
#include "engine/loop/Application.h"
#include "engine/maths/Random.h"
#include "engine/scene/Scenes.h"
#include "foundation/frame/FrameUpdateMgr.h"
#include "foundation/frame/NTimer.h"
#include "net/events/EventMgr.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/TestClock.h"

using Game::Sprite::Fight::FightManager;

namespace {

/// The number of kinds in the mixed armies. Another value would change the fingerprints of their battles.
constexpr int kKindCount = 12;

/// Calls the game's frame functions that a battle needs.
class BattlePump final : public Component {
    void EachFrame() override {
        Qelt::FrameUpdateMgr::FixedUpdate(Time::Delta());
        QueueAction::Update();
    }
    void LateInFrame() override { Qelt::FrameUpdateMgr::LateUpdate(Time::Delta()); }
};

/// Soldiers compute their facings from the cameras, and would search the scene for a missing camera in each frame.
Ref<SceneObject> AddDisabledCamera(std::string name, Ref<SceneObject> parent) {
    const Ref<SceneObject> object = SceneObject::Create(std::move(name), parent);
    object->SetLocalEulerAngles(Game::Config::GameConfig::MAIN_CAMERA_DEFAULT_EULER);
    const Ref<Camera> camera = object->AddComponent<Camera>();
    camera->orthographic = true;
    camera->SetEnabled(false);
    return object;
}

// Lists the player's soldiers first, then the enemies. The fingerprint depends on this order.
std::vector<Ref<TActor>> AllSoldiers() {
    std::vector<Ref<TActor>> soldiers = GameLevelMgr::I().playerArmy->GetArmyActors();
    std::ranges::copy(GameLevelMgr::I().gameLevel->actorList, std::back_inserter(soldiers));
    return soldiers;
}

double HitPointsLeft() {
    double sum = 0;
    for (const Ref<TActor>& soldier : AllSoldiers()) sum += soldier->Data->GetAttribute(SpriteConfig::SPRITE_CURR_HP);
    return sum;
}

// Hashes the bytes of three floats per soldier, hit points, x and z, so 14 soldiers give 14 * 3 *
// 4 = 168 bytes. The height is left out. Even a rounding difference in one value changes the
// result.
uint32_t FingerprintOfField() {
    std::vector<float> values;
    for (const Ref<TActor>& soldier : AllSoldiers()) {
        const Vector3 place = soldier->WorldPos();
        values.insert(values.end(), {soldier->Data->GetAttribute(SpriteConfig::SPRITE_CURR_HP), place.x, place.z});
    }
    return Digest::Crc32({reinterpret_cast<const uint8_t*>(values.data()), values.size() * sizeof(float)});
}

}  // namespace

std::string BattleOutcome::ToString() const {
    // Indexed by the number of the camp, so the order has to follow SpriteCampEnum, whose zero
    // value stands for an undecided fight.
    constexpr std::array kResults{"undecided", "victory", "defeat"};
    return Format("{0} in {1:F1} s, {2} of {3} against {4} of {5}, fingerprint {6:x8}",
                  kResults[static_cast<int>(winner)], seconds, playersAlive, players, enemiesAlive, enemies,
                  fingerprint);
}

BattleRunner::BattleRunner() {
    // RunFrame casts the current clock to TestClock without asking, so one must be in place from
    // here on. An existing one is kept.
    if (!dynamic_cast<TestClock*>(&Time::CurrentClock())) TestClock::Install();
    // An existing task manager is taken as the sign that the built-in bundle is open too, so
    // neither is set up twice.
    if (!Scenes::FindComponent<Qelt::CoroutineMgr>()) {
        if (const Status opened = BuiltInBundle::Open(); !opened) throw std::runtime_error(opened.Error());
        SceneObject::Create("Tasks")->AddComponent<Qelt::CoroutineMgr>();
    }
    LoadShippedBundles();
    EventMgr::Initialize();
    Qelt::FrameUpdateMgr::Init();
    Qelt::NTimer::Init();
    Game::Config::GameInstance::Init();
    SceneObject::Create("Pump")->AddComponent<BattlePump>();
    Qelt::ResourceMgr::LoadGameObject("Assets/Battlefield/Ground.prefab");
    if (!Game::Config::GameInstance::MainCamera()) {
        const Ref<SceneObject> logo = SceneObject::Create("Logo");
        AddDisabledCamera("MainCamera", logo)->SetTag(std::string(Camera::kMainTag));
        AddDisabledCamera("FakeWarCamera", SceneObject::Create("Demo", logo));
    }
    RunFrame();
}

BattleOutcome BattleRunner::Fight(Practice armies, uint32_t seed) {
    Deploy(std::move(armies));
    Start(seed);
    return RunToEnd();
}

void BattleRunner::Deploy(Practice armies) {
    GameLevelMgr::I().InitPractice(std::move(armies));
    RunFrame();
}

void BattleRunner::Start(uint32_t seed) {
    Random::Seed(seed);
    // RunFrame also counted the frames of the setup and the deployment. The time of the fight
    // starts at 0 here.
    framesFought_ = 0;
    FightManager::I().PlayerArmyFindTarget();
    FightManager::I().EnemyArmyFindTarget();
}

// The time comes from `framesFought_`, which goes on counting from `Start`. Frames run in between,
// for example by RunSeconds, therefore use up part of `timeLimit`, and a second call continues the
// same fight instead of getting a new limit.
BattleOutcome BattleRunner::RunToEnd() {
    constexpr int kFramesBetweenChecks = 30;
    BattleOutcome outcome;
    double hitPoints = HitPointsLeft();
    float lastHit = framesFought_ * kFrameSeconds;

    // Assigns the time before testing it, so that `seconds` is also right when the loop ends. With
    // the default limit of 300 s, an undecided fight stops after 300 * 60 = 18000 frames.
    while ((outcome.seconds = framesFought_ * kFrameSeconds) < timeLimit && FightManager::I().IsRunning()) {
        if (eachFrame) eachFrame(outcome.seconds);
        RunFrame();
        if (framesFought_ % kFramesBetweenChecks != 0) continue;
        // Runs on every 30th frame, so lulls are measured in steps of about half a second. The
        // lull is updated before `lastHit` moves, so that one which ends at this check still
        // counts: a last change at 2 s and the next at 5.5 s give 3.5 s.
        outcome.longestLull = std::max(outcome.longestLull, outcome.seconds - lastHit);
        if (const double left = HitPointsLeft(); SetIfNew(hitPoints, left)) lastHit = outcome.seconds;
    }

    const GameLevelMgr& sides = GameLevelMgr::I();
    // `IsWin` is read only for a decided fight. After a time-out, `winner` keeps its zero value.
    if (!FightManager::I().IsRunning()) {
        outcome.winner = FightManager::IsWin ? SpriteCampEnum::CAMP_SELF : SpriteCampEnum::CAMP_ENEMY;
    }
    outcome.players = sides.playerArmy->runtimeSpawnArmyFormation.size();
    for (const auto& cell : sides.playerArmy->armyFormation) outcome.players += cell->formationSoliderList.size();
    outcome.playersAlive = sides.playerArmy->AliveSpriteCount();
    outcome.enemies = sides.gameLevel->LevelSoliderCount;
    outcome.enemiesAlive = sides.gameLevel->AliveSpriteCount();
    outcome.fingerprint = FingerprintOfField();
    return outcome;
}

void BattleRunner::RunFrame() {
    static_cast<TestClock&>(Time::CurrentClock()).Advance(kFrameSeconds);
    Application::RunFrame();
    ++framesFought_;
}

void BattleRunner::RunSeconds(double seconds) {
    // Rounds to whole frames, so 0.5 s gives 30. Truncation could lose a frame when the quotient
    // is just below a whole number.
    for (long frames = std::lround(seconds / kFrameSeconds); frames > 0; --frames) RunFrame();
}

void BattleRunner::Spawn(int armyId, Vector3 position) {
    // The spawn call takes no position, so the flag has to be placed first.
    GameLevelMgr::I().playerArmy->SetSpawnFlag(position, /*show=*/false);
    GameLevelMgr::I().playerArmy->SpwanRuntimeSolider(armyId);
}

// Cells that are not named stay 0, and a cell that is named twice keeps the last army. An entry
// without a colon has the same text as front and back, and is rejected because it does not have
// two halves. The first bad entry ends the parsing, and no partial board is returned.
Result<PlayerArmy::Board> ParseBoard(std::string_view text) {
    PlayerArmy::Board board{};
    if (text.empty()) return board;
    for (const std::string_view entry : Strings::Split(text, ',')) {
        const std::vector<std::string_view> halves = Strings::Split(entry, ':');
        const std::optional<size_t> cell = Strings::ParseNumber<size_t>(halves.front());
        const std::optional<int> armyId = Strings::ParseNumber<int>(halves.back());
        if (halves.size() != 2 || !cell || !armyId || *cell >= board.size()) {
            return Failure{Format("\"{0}\" is not CELL:ARMY with a cell from 0 to 48", entry)};
        }
        board[*cell] = *armyId;
    }
    return board;
}

// For level 1, cell 0 gets 100000 + 1000 * 1 + 1 = 101001, cell 11 gets 112001, and cell 12 starts
// over with 101001. `at` throws if `cells` is larger than the board.
PlayerArmy::Board MixedBoard(int cells, int armyLevel) {
    PlayerArmy::Board board{};
    for (int cell = 0; cell < cells; ++cell) board.at(cell) = 100000 + 1000 * (cell % kKindCount + 1) + armyLevel;
    return board;
}

// The first line is the level, followed by one line per row. Soldiers are dealt to the rows in
// turn, so row 0 holds the soldiers 0, kRows, 2 * kRows and so on. With fewer soldiers than rows,
// the remaining rows get no line, and with none the text is only the level.
std::string MixedLevel(int soldiers, int armyLevel) {
    constexpr int kRows = ArmyConfig::GAME_LEVLE_ARMY_ROW_COUNT;
    std::string text = std::to_string(armyLevel);
    for (int row = 0; row < std::min(soldiers, kRows); ++row) {
        for (int place = row; place < soldiers; place += kRows) {
            text += (place == row ? "\n" : ",") + std::to_string(place % kKindCount + 1);
        }
    }
    return text;
}
